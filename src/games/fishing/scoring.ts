/*
 * Turns the end of a round into points, a record and a message, and the end of the match into a
 * winner. `resolveFishingRound` changes the draft's scores and appends to its records, and
 * `finishFishingMatch` then judges the match from those totals, so it must come after the last
 * round is resolved. The settlement is built from the same scores through the same judgement, so
 * both name the same winner. It changes nothing, and can be asked for at any time.
 */
import { clamp } from "../../shell/numbers";
import type { PlayerId } from "../host/session/participants";
import { compareRoundScores, findPlayerForRole, outcomeFor } from "../kit/dual-roles";
import type { GameSettlement } from "../kit/game-props";
import { ROUND_MS } from "./constants";
import { emitFishEvent, emitFishingEvent, emitRodEvent, type FishingDuelState } from "./fishing-state";
import { endTide } from "./tide";

const RESOLVING_MS = 760;
/** By the number of escapes: each counts for less than the one before. */
const ESCAPE_BONUS = [0, 12, 19, 22, 24, 25];

/** The record's result line is hashed, and never shown. */
const RESULT_WORDS = {
  capture: "成功起竿！",
  escape: "游出安全水域！",
  draw: "平局！回合与技巧分都势均力敌。",
  win: "赢得“鱼竿对决”！",
  winOnTechnique: "凭技巧分赢得“鱼竿对决”！",
};

function nameOf({ mode }: FishingDuelState, playerId: PlayerId) {
  if (playerId === "p1") return "你";
  return mode === "solo" ? "训练 AI" : "好友";
}

/** The winner of a round always ends at least ten points above the loser. */
function keepLead(winner: number, loser: number): [winner: number, loser: number] {
  // A loser held to 90 leaves room for the lead below 100. Points of 52 and 95 become 100 and 90.
  const capped = clamp(loser, 0, 90);
  return [clamp(Math.max(winner, capped + 10), 0, 100), capped];
}

/**
 * The winner's points come first: the angler's on a capture, the fish's otherwise. A capture with
 * half the time left and one rewarded brace gives 45 + 15 + 4 = 64. An escape at tension 50, with
 * no skill points, gives the fish 55 + 9 = 64 and the angler 15.
 */
function techniquePoints({ fish, rod, remainingMs }: FishingDuelState, capture: boolean) {
  // More than five escapes earn the same as five, which keeps the index inside the table.
  const fishSkill = ESCAPE_BONUS[Math.min(fish.escapeCount, 5)]! + fish.perfectDashCount * 4;
  const rodSkill = rod.braceCount * 4;
  return capture
    ? keepLead(
        Math.round(45 + (remainingMs / ROUND_MS) * 30 + rodSkill),
        Math.round(8 + fishSkill + fish.energy * 0.12),
      )
    : keepLead(Math.round(55 + (1 - rod.tension / 100) * 18 + fishSkill), Math.round(rod.tension * 0.3 + rodSkill));
}

/** Ends the round for the angler on a capture, and for the fish otherwise. */
export function resolveFishingRound(draft: FishingDuelState, capture: boolean) {
  // Comes first, so that a current still flowing reports its end before the round reports its own.
  endTide(draft);
  const { scores, roles } = draft;
  const fishId = findPlayerForRole(roles, "fish");
  const rodId = findPlayerForRole(roles, "rod");
  // Must keep the order in which `techniquePoints` returns its pair, or the points go to the wrong
  // players.
  const [winnerId, loserId] = capture ? [rodId, fishId] : [fishId, rodId];
  const [winnerPoints, loserPoints] = techniquePoints(draft, capture);

  scores[winnerId].total++;
  scores[winnerId].round = 1;
  scores[winnerId].technique += winnerPoints;
  scores[loserId].technique += loserPoints;
  scores[fishId].escapes += draft.fish.escapeCount;
  if (capture) scores[rodId].captures++;

  // The roles are copied, so a later change to the draft's roles leaves this record as it was.
  draft.records.push({ roundNumber: draft.roundIndex + 1, roles: { ...roles }, winnerId, capture });
  draft.phase = "resolving";
  draft.transitionMs = RESOLVING_MS;
  draft.resultMessage = `${nameOf(draft, winnerId)} ${RESULT_WORDS[capture ? "capture" : "escape"]}`;
  if (capture) emitRodEvent(draft, "fish-captured");
  else emitFishEvent(draft, "round-over");
}

/** Round wins decide the match, and technique points a tie. */
function judgeFishingMatch({ scores: { p1, p2 } }: FishingDuelState) {
  const byRounds = compareRoundScores({ p1: p1.total, p2: p2.total });
  // Technique is compared only when the round wins are level, and may itself end in a draw.
  const winnerId = byRounds === "draw" ? compareRoundScores({ p1: p1.technique, p2: p2.technique }) : byRounds;
  return { byRounds, winnerId };
}

export function finishFishingMatch(draft: FishingDuelState) {
  const { byRounds, winnerId } = judgeFishingMatch(draft);
  draft.phase = "match-over";
  draft.winnerId = winnerId;
  if (winnerId === "draw") {
    draft.resultMessage = RESULT_WORDS.draw;
    emitFishingEvent(draft, { type: "match-over" });
  } else {
    draft.resultMessage = `${nameOf(draft, winnerId)} ${RESULT_WORDS[byRounds === "draw" ? "winOnTechnique" : "win"]}`;
    emitFishingEvent(draft, { type: "match-over", actorId: winnerId });
  }
}

/** There once both rounds are over, while the last one is still being shown. */
export function buildFishingSettlement(state: FishingDuelState): GameSettlement | null {
  // The record is added when a round is resolved, so the second one is there before the phase
  // becomes "match-over".
  if (state.records.length < 2) return null;
  const { p1, p2 } = state.scores;
  return {
    mode: state.mode,
    outcomeForLocalPlayer: outcomeFor("p1", judgeFishingMatch(state).winnerId),
    score: { p1: p1.total, p2: p2.total, p1Technique: p1.technique, p2Technique: p2.technique },
  };
}
