// The rounds of a match and its step.

import type { AiDifficultyProfile } from "../host/session/ai-difficulty";
import type { PlayerId } from "../host/session/participants";
import { assignMirroredRoles, compareRoundScores, findPlayerForRole, outcomeFor } from "../kit/dual-roles";
import type { PlayerInput } from "../kit/player-input";
import { normalizeGameSeed } from "../kit/seeded-random";
import { stepHammer } from "./hammer";
import { stepMole } from "./mole";
import { advanceStar, generateStarRoute, starAt } from "./star";
import { resolveWhackInput } from "./whack-ai";
import {
  countDown,
  draftOf,
  emit,
  FRESH_AI_MEMORY,
  FRESH_HAMMER,
  FRESH_MOLE,
  FRESH_SCORE,
  READY_MS,
  ROUND_MS,
  type WhackDuelState,
  type WhackRole,
} from "./whack-state";

export interface WhackCreateOptions {
  seed: number;
  mode?: string;
  startingMoleId?: PlayerId;
}

export type WhackInputs = Partial<Record<PlayerId, PlayerInput>>;

const ROUND_OVER_MS = 2650;
/**
 * A longer gap is cut to this and the rest is dropped: a step of 1000 ms moves the match on by
 * 250.
 */
const MAX_STEP_MS = 250;

/**
 * What both rounds share. A whole WhackDuelState fits it too, which lets startSecondRound pass the
 * draft itself.
 */
type MatchSetup = Pick<WhackDuelState, "baseSeed" | "startingMoleId" | "starSequence">;

/** Everything that starts afresh with a round, but for the scores. */
const freshRound = ({ baseSeed, startingMoleId, starSequence }: MatchSetup, roundIndex: number) => ({
  roundIndex,
  roles: assignMirroredRoles<WhackRole>(["mole", "hammer"], startingMoleId, roundIndex),
  phase: "ready" as const,
  readyMs: READY_MS,
  remainingMs: ROUND_MS,
  transitionMs: 0,
  mole: { ...FRESH_MOLE },
  hammer: { ...FRESH_HAMMER },
  star: starAt(starSequence, 0),
  ai: { p1: { ...FRESH_AI_MEMORY }, p2: { ...FRESH_AI_MEMORY } },
  ruleRngState: normalizeGameSeed(baseSeed ^ 0x9e3779b9),
  aiRngState: normalizeGameSeed(baseSeed ^ (roundIndex === 0 ? 0xa511e9b3 : 0x63d83595)),
});

export function createWhackState({ seed, mode = "solo", startingMoleId = "p1" }: WhackCreateOptions): WhackDuelState {
  const baseSeed = normalizeGameSeed(seed);
  // One star route serves the whole match; freshRound puts the star back at its first stop for
  // each round.
  const setup = { baseSeed, startingMoleId, starSequence: generateStarRoute(baseSeed) };
  return {
    mode,
    controllers: { p1: "human", p2: mode === "solo" ? "ai" : "human" },
    ...setup,
    ...freshRound(setup, 0),
    elapsedMs: 0,
    scores: { p1: { ...FRESH_SCORE }, p2: { ...FRESH_SCORE } },
    records: [],
    events: [{ type: "round-start", id: 1 }],
    nextEventId: 2,
    winnerId: null,
  };
}

/** How the current round stands, or ended, for the local player. */
export const roundOutcome = ({ scores }: WhackDuelState) =>
  outcomeFor("p1", compareRoundScores({ p1: scores.p1.round, p2: scores.p2.round }));

function startSecondRound(draft: WhackDuelState) {
  Object.assign(draft, freshRound(draft, 1));
  // Only the round's points go back to zero. The totals stay, as finishWhackMatch decides the
  // match by them.
  draft.scores.p1.round = 0;
  draft.scores.p2.round = 0;
  emit(draft, { type: "round-start" });
}

/**
 * Must run before startSecondRound, which clears the round points that are recorded here.
 */
function endWhackRound(draft: WhackDuelState) {
  const points = { p1: draft.scores.p1.round, p2: draft.scores.p2.round };
  // draftOf shares this array with the given state, so a push would change that state too.
  draft.records = [...draft.records, { roles: draft.roles, points }];
  draft.phase = "round-over";
  draft.transitionMs = ROUND_OVER_MS;
  emit(draft, { type: "round-over" });
}

/**
 * Compares totals, which need not be the sum of the two rounds, because addWhackPoints stops each
 * at 0 separately. With a total of 100 and 0 in the round, a loss of 40 leaves 60 and 0.
 */
function finishWhackMatch(draft: WhackDuelState) {
  const winnerId = compareRoundScores({ p1: draft.scores.p1.total, p2: draft.scores.p2.total });
  draft.phase = "match-over";
  draft.winnerId = winnerId;
  emit(draft, winnerId === "draw" ? { type: "match-over" } : { type: "match-over", actorId: winnerId });
}

function stepPlay(draft: WhackDuelState, elapsedMs: number, inputs: WhackInputs, pet?: AiDifficultyProfile) {
  countDown(draft, ["remainingMs"], elapsedMs);
  countDown(draft.star, ["remainingMs"], elapsedMs);
  if (draft.star.remainingMs === 0) advanceStar(draft);

  // Both inputs are settled before either figure moves, so neither can rest on a move made in this
  // same step.
  const resolved = {
    p1: resolveWhackInput(draft, "p1", inputs.p1, elapsedMs, pet),
    p2: resolveWhackInput(draft, "p2", inputs.p2, elapsedMs, pet),
  };
  const mole = findPlayerForRole(draft.roles, "mole");
  const hammer = findPlayerForRole(draft.roles, "hammer");
  // The mole goes first, so stepHammer works on a draft that already holds this step's mole.
  stepMole(draft, mole, resolved[mole], elapsedMs);
  stepHammer(draft, hammer, resolved[hammer], elapsedMs);
  // Checked last, so that points won in the final step still enter the record.
  if (draft.remainingMs === 0) endWhackRound(draft);
}

/** Returns the next record, with the events of this step. The given record stays as it is. */
export function stepWhackDuel(
  state: WhackDuelState,
  dtMs: number,
  inputs: WhackInputs = {},
  pet?: AiDifficultyProfile,
): WhackDuelState {
  const draft = draftOf(state);
  // NaN and the infinities count as no time. A negative step passes here and is caught by the next
  // line.
  const elapsedMs = Number.isFinite(dtMs) ? Math.min(MAX_STEP_MS, dtMs) : 0;
  if (elapsedMs <= 0 || state.phase === "match-over") return draft;
  draft.elapsedMs += elapsedMs;

  // The phase is read from the given state, so a step runs one phase and time left over is lost:
  // with readyMs at 10, a step of 16 opens play but takes nothing from remainingMs.
  if (state.phase === "playing") {
    stepPlay(draft, elapsedMs, inputs, pet);
  } else if (state.phase === "ready") {
    countDown(draft, ["readyMs"], elapsedMs);
    if (draft.readyMs === 0) draft.phase = "playing";
  } else {
    countDown(draft, ["transitionMs"], elapsedMs);
    if (draft.transitionMs === 0) (draft.roundIndex === 0 ? startSecondRound : finishWhackMatch)(draft);
  }
  return draft;
}
