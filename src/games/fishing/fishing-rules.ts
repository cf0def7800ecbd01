// Two rounds on one pond: the fish has to stay free until the time is up, the angler has to fill the catch meter.
// Two machines step a duel side by side, so each formula of the rules keeps the order in which it is written.
import { clamp } from "../../shell/numbers";
import type { PlayerId } from "../host/session/participants";
import { assignMirroredRoles, findPlayerForRole } from "../kit/dual-roles";
import { ROUND_MS } from "./constants";
import { stepFish } from "./fish";
import { fishAiInput, rodAiBrace, rodAiInput } from "./fishing-ai";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "./fishing-input";
import {
  countDown,
  createFish,
  createRod,
  createScore,
  emitFishingEvent,
  type FishingDuelState,
  type FishingRole,
} from "./fishing-state";
import { advanceNet, stepNetSnare } from "./net";
import { stepRod } from "./rod";
import { finishFishingMatch, resolveFishingRound } from "./scoring";
import { advanceTide, tideStateAt } from "./tide";

export type FishingDuelOptions = Partial<Pick<FishingDuelState, "mode" | "startingFishId">>;
export type FishingInputs = Partial<Record<PlayerId, FishingInput>>;

const MAX_STEP_MS = 250;
const READY_MS = 1450;
const ROUND_OVER_MS = 2350;

const roundOpening = (startingFishId: PlayerId, roundIndex: number) => ({
  roles: assignMirroredRoles<FishingRole>(["fish", "rod"], startingFishId, roundIndex),
  phase: "ready" as const,
  roundIndex,
  readyMs: READY_MS,
  remainingMs: ROUND_MS,
  transitionMs: 0,
});

const freshPond = () => ({ fish: createFish(), rod: createRod(), tide: tideStateAt(0) });

export function createFishingDuelState({
  mode = "solo",
  startingFishId = "p1",
}: FishingDuelOptions = {}): FishingDuelState {
  const state: FishingDuelState = {
    mode,
    controllers: { p1: "human", p2: mode === "solo" ? "ai" : "human" },
    startingFishId,
    ...roundOpening(startingFishId, 0),
    elapsedMs: 0,
    ...freshPond(),
    scores: { p1: createScore(), p2: createScore() },
    records: [],
    events: [],
    nextEventId: 1,
    winnerId: null,
    resultMessage: null,
  };
  emitFishingEvent(state, { type: "round-start" });
  return state;
}

export const restartFishingDuelState = ({ mode, startingFishId }: FishingDuelState) =>
  createFishingDuelState({ mode, startingFishId });

function startSecondRound(draft: FishingDuelState) {
  Object.assign(draft, roundOpening(draft.startingFishId, 1), freshPond(), { resultMessage: null });
  draft.scores.p1.round = 0;
  draft.scores.p2.round = 0;
  emitFishingEvent(draft, { type: "round-start" });
}

function play(draft: FishingDuelState, dtMs: number, inputs: FishingInputs, skill?: number) {
  const fromMs = ROUND_MS - draft.remainingMs;
  countDown(draft, dtMs, "remainingMs");
  const flow = advanceTide(draft, fromMs, ROUND_MS - draft.remainingMs);
  const net = advanceNet(draft, dtMs);

  const isAi = (role: FishingRole) => draft.controllers[findPlayerForRole(draft.roles, role)] === "ai";
  const humanInput = (role: FishingRole) => inputs[findPlayerForRole(draft.roles, role)] ?? NEUTRAL_FISHING_INPUT;
  if (isAi("rod")) rodAiBrace(draft, dtMs, skill);
  // Both decide before anything moves.
  const fishInput = isAi("fish") ? fishAiInput(draft, skill) : humanInput("fish");
  const rodInput = isAi("rod") ? rodAiInput(draft, skill) : humanInput("rod");
  stepFish(draft, fishInput, dtMs, flow, net);
  stepRod(draft, rodInput, dtMs);
  stepNetSnare(draft, dtMs, net);

  const capture = draft.fish.hooked && draft.rod.tension >= 100;
  if (capture || draft.remainingMs <= 0) resolveFishingRound(draft, capture);
}

/** Copies all that a step may change. The records of finished rounds never do, and are shared. */
const draftOf = (state: FishingDuelState): FishingDuelState => ({
  ...state,
  fish: { ...state.fish },
  rod: { ...state.rod },
  tide: { ...state.tide },
  scores: { p1: { ...state.scores.p1 }, p2: { ...state.scores.p2 } },
  records: [...state.records],
  events: [],
});

/**
 * Returns the duel `dtMs` later, with the events of that time. The given record stays as it is.
 * An input given for the AI is ignored; `aiSkill` runs from 0 to 1.
 */
export function stepFishingDuel(
  state: FishingDuelState,
  dtMs: number,
  inputs: FishingInputs = {},
  aiSkill?: number,
): FishingDuelState {
  const draft = draftOf(state);
  const dt = Number.isFinite(dtMs) ? clamp(dtMs, 0, MAX_STEP_MS) : 0;
  if (dt <= 0 || draft.phase === "match-over") return draft;
  draft.elapsedMs += dt;

  switch (draft.phase) {
    case "ready":
      countDown(draft, dt, "readyMs");
      if (draft.readyMs === 0) draft.phase = "playing";
      break;
    case "playing":
      play(draft, dt, inputs, aiSkill && clamp(aiSkill, 0, 1));
      break;
    case "resolving":
      countDown(draft, dt, "transitionMs");
      if (draft.transitionMs === 0) Object.assign(draft, { phase: "round-over", transitionMs: ROUND_OVER_MS });
      break;
    case "round-over":
      countDown(draft, dt, "transitionMs");
      if (draft.transitionMs > 0) break;
      if (draft.roundIndex === 0) startSecondRound(draft);
      else finishFishingMatch(draft);
  }
  return draft;
}
