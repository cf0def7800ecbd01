/*
 * Judges a round from its record and translates the verdict into the settlement that the game
 * frame receives. computeClawResult derives the win, the stars and the grade from the catches, the
 * score and the rarities. buildClawSettlement prefers a result already stored in the state and
 * computes one itself while the last catch is still being celebrated. Neither function changes the
 * state.
 */
import type { GameSettlement } from "../kit/game-props";
import type { ClawRoundResult, ClawState } from "./claw-state";
import { clawToyOf } from "./toys";

/**
 * Indexed by stars, 0 to 3. The grade S isn't listed, as it comes from the gold star.
 */
const GRADE_BY_STARS = ["C", "C", "B", "A"] as const;

/**
 * Half the attempts, rounded up: 5 need 3 catches, 8 need 4.
 */
export const requiredClawCatches = (attempts: number) => Math.ceil(attempts / 2);

export function computeClawResult({
  attempts,
  caughtCount: catches,
  score,
  perfectCatches,
  collection,
}: ClawState): ClawRoundResult {
  // Leaves out the owned toys, so that the haul holds just what this round added. The copy keeps
  // the result unchanged when the state's lists grow.
  const { ownedToyIds, ...haul } = structuredClone(collection);
  const rarities = haul.capturedToyIds.map((id) => clawToyOf(id).rarity);
  const rareOrBetter = rarities.filter((rarity) => rarity !== "common").length;
  const requiredCatches = requiredClawCatches(attempts.total);
  const won = catches >= requiredCatches;
  // An epic toy lowers the score needed from 1050 to 850, but four catches are needed either way.
  const goldStar = won && catches >= 4 && score >= (rarities.includes("epic") ? 850 : 1050);
  const starsOfWin = score >= 720 || rareOrBetter >= 2 ? 3 : 2;
  // A win gives two or three stars. A lost round gives one if anything was caught, otherwise none.
  const stars = won ? starsOfWin : Math.min(1, catches);
  return {
    won,
    requiredCatches,
    catches,
    attempts: attempts.total,
    score,
    stars,
    goldStar,
    rareOrBetter,
    perfectCatches,
    grade: goldStar ? "S" : GRADE_BY_STARS[stars]!,
    collection: haul,
  };
}

/** Null until the last toy has been delivered or lost, and in a timed round, which another screen judges. */
export function buildClawSettlement(state: ClawState): GameSettlement | null {
  // With no attempts left, celebrating is the first phase in which the last drop can be counted.
  // In earlier phases its toy may still be hanging from the claw.
  const isDecided = state.phase === "celebrating" && state.attempts.remaining === 0;
  if (state.timeLimitMs !== undefined || !(state.roundResult || isDecided)) return null;
  const { won, score, catches, attempts, stars, goldStar, perfectCatches, collection } =
    state.roundResult ?? computeClawResult(state);
  return {
    mode: "solo",
    outcomeForLocalPlayer: won ? "win" : "loss",
    score: {
      score,
      catches,
      attempts,
      stars,
      goldStar: Number(goldStar),
      newToys: collection.newToyIds.length,
      buttons: collection.duplicateButtons,
      perfectCatches,
    },
  };
}
