// What becomes of the toy under the claw. These functions change the record that a step is building.
import { clamp } from "../../shell/numbers";
import { LEAST_ALIGNMENT } from "./aim";
import type { ClawToy } from "./cabinet";
import { roundTo3 } from "./claw-rounding";
import {
  type ClawAim,
  type ClawGrade,
  type ClawSlipReason,
  type ClawState,
  emitClawEvent,
  MAX_ASSIST_LEVEL,
  WOBBLE_MS,
} from "./claw-state";
import { type ClawRarity, clawToyOf } from "./toys";

/**
 * Added to the toy's own value when it reaches the chute. Catching it alone scores nothing.
 */
const GRADE_BONUS: Record<ClawGrade, number> = { perfect: 80, solid: 40, risky: 15, none: 0 };
const DUPLICATE_BUTTONS: Record<ClawRarity, number> = { epic: 24, rare: 12, common: 6 };

/**
 * Called for a failed grab, so the last case is found by elimination: there was a target and it
 * was met closely enough, hence its weight is blamed. The target has to be tested first, since
 * alignment says nothing without one.
 */
function clawSlipReason({ targetToyId, alignment }: ClawAim): ClawSlipReason {
  if (!targetToyId) return "no-contact";
  return alignment < LEAST_ALIGNMENT ? "misaligned" : "too-heavy";
}

function recordGrab(draft: ClawState, aim: ClawAim, reason: ClawSlipReason | null) {
  draft.lastGrab = {
    definitionId: aim.targetDefinitionId,
    outcome: reason ? "slipped" : "caught",
    reason,
    grade: aim.grade,
    alignment: aim.alignment,
    scoreAwarded: 0,
  };
}

/**
 * Ties the toy to the claw and leaves the scoring to deliverPrize, which finds it again by
 * carriedToyId. The friendship grip is emptied by each catch, even one that would have held
 * without it.
 */
function hold(draft: ClawState, aim: ClawAim, toy: ClawToy) {
  toy.state = "held";
  draft.claw.carriedToyId = toy.id;
  draft.consecutiveMisses = 0;
  draft.assistLevel = 0;
  recordGrab(draft, aim, null);
  const names = { toyId: toy.id, definitionId: toy.definitionId };
  emitClawEvent(draft, { type: "caught", ...names, grade: aim.grade, assisted: aim.guaranteed });
  if (aim.grade === "perfect") emitClawEvent(draft, { type: "perfect-grab", ...names });
}

function slip(draft: ClawState, aim: ClawAim, toy: ClawToy | undefined) {
  const reason = clawSlipReason(aim);
  // Read before the level changes below, so that assist-ready is sent only when the charge becomes
  // full: a slip from 2 to 3 announces it, another slip at 3 doesn't.
  const wasCharged = draft.assistLevel === MAX_ASSIST_LEVEL;
  draft.combo = 0;
  // A drop that met no toy still breaks the combo and is recorded, but it neither charges the grip
  // nor counts as a miss.
  if (toy) {
    toy.slipCount++;
    toy.wobbleMs = WOBBLE_MS;
    // The count has already gone up, so the first slip tilts by +0.065 and the second by -0.065,
    // back to where the toy began. The clamp keeps the tilt within 0.28 either way.
    toy.rotation = roundTo3(clamp(toy.rotation + (toy.slipCount % 2 ? 0.065 : -0.065), -0.28, 0.28));
    draft.consecutiveMisses = Math.min(MAX_ASSIST_LEVEL, draft.consecutiveMisses + 1);
    draft.assistLevel = draft.consecutiveMisses;
  }
  recordGrab(draft, aim, reason);
  emitClawEvent(draft, { type: "slipped", toyId: aim.targetToyId, definitionId: aim.targetDefinitionId, reason });
  if (!wasCharged && draft.assistLevel === MAX_ASSIST_LEVEL)
    emitClawEvent(draft, { type: "assist-ready", assistLevel: MAX_ASSIST_LEVEL });
}

/**
 * Carries out what the given aim predicted and evaluates nothing anew. A null target matches no
 * toy and ends as a slip.
 */
export function closeClaw(draft: ClawState, aim: ClawAim) {
  const toy = draft.toys.find(({ id }) => id === aim.targetToyId);
  if (toy && aim.predictedOutcome === "success") hold(draft, aim, toy);
  else slip(draft, aim, toy);
}

/** Scores the toy that the claw has let fall into the chute, if it carried one. */
export function deliverPrize(draft: ClawState) {
  const { claw, collection, lastGrab } = draft;
  const toy = draft.toys.find(({ id }) => id === claw.carriedToyId);
  // Cleared after the lookup but before the early return, so the claw ends up empty in either case
  // and a second call can't score the same toy again.
  claw.carriedToyId = null;
  if (!toy || !lastGrab) return;

  const { id: definitionId, displayName, rarity, value } = clawToyOf(toy.definitionId);
  toy.state = "delivered";
  draft.caughtCount++;
  draft.combo++;
  if (lastGrab.grade === "perfect") draft.perfectCatches++;
  // The combo already includes this toy: the first delivery in a row adds 0, the second 15, and
  // from the fifth on 60. A standard bunny gripped perfectly as the second in a row gives 100 + 80
  // + 15 = 195.
  const scoreAwarded = value + GRADE_BONUS[lastGrab.grade] + Math.min(60, (draft.combo - 1) * 15);
  lastGrab.scoreAwarded = scoreAwarded;
  draft.score += scoreAwarded;

  // Must be asked before the id is added below. As ownedToyIds grows during the round, a second
  // toy of the same kind counts as a duplicate even if the first was new. The two editions of a
  // family have different ids and count separately.
  const isNew = !collection.ownedToyIds.includes(definitionId);
  collection.capturedToyIds.push(definitionId);
  if (isNew) {
    collection.ownedToyIds.push(definitionId);
    collection.newToyIds.push(definitionId);
  } else {
    const buttons = DUPLICATE_BUTTONS[rarity];
    collection.duplicateToyIds.push(definitionId);
    collection.duplicateButtons += buttons;
    emitClawEvent(draft, { type: "duplicate-converted", definitionId, buttons });
  }
  emitClawEvent(draft, {
    type: "prize-delivered",
    toyId: toy.id,
    definitionId,
    displayName,
    rarity,
    scoreAwarded,
    isNew,
  });
}
