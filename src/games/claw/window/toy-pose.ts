import { clamp01, lerp } from "../../../shell/numbers";
import type { ClawToy } from "../cabinet";
import { CLAW_PHASE_MS, CLAW_TOP_Y, type ClawState, clawPhaseProgress, WOBBLE_MS } from "../claw-state";

export interface ToyPose {
  x: number;
  y: number;
  rotation: number;
}

/** From the claw point down to a toy that it holds. */
const HANG = 80;
const CHUTE_FALL = 345;
const SLIP_FALL_MS = 210;

/** The claw takes a toy that it cannot hold a little way up, the further the better it was aimed. */
function slippingPose(toy: ClawToy, { claw, lastGrab }: ClawState): ToyPose {
  const sinceMs = WOBBLE_MS - toy.wobbleMs;
  const heldMs = lastGrab?.reason === "too-heavy" ? 250 : 80;
  const risen = ((claw.grabY - CLAW_TOP_Y) * Math.min(sinceMs, heldMs)) / CLAW_PHASE_MS.lifting;
  const aloft = 1 - clamp01((sinceMs - heldMs) / SLIP_FALL_MS) ** 2;
  return {
    x: lerp(toy.x, claw.dropOriginX, 0.5 * aloft * clamp01(sinceMs / 250)),
    y: toy.y - risen * 0.85 * aloft,
    rotation: toy.rotation + Math.sin(sinceMs / 40) * Math.min(0.16, toy.wobbleMs / 1600),
  };
}

/** Where a toy is shown. The rules never move one: it is in the cabinet, in the claw, or gone. */
export function toyPose(toy: ClawToy, state: ClawState, swing: number, reducedMotion: boolean): ToyPose {
  const { claw, phase, phaseMs } = state;
  const inClaw = { x: claw.x - Math.sin(swing) * HANG, y: claw.y + HANG, rotation: toy.rotation * 0.25 + swing };
  if (claw.carriedToyId === toy.id) {
    const fallen = phase === "releasing" ? clawPhaseProgress(phaseMs, CLAW_PHASE_MS.releasing) ** 2 : 0;
    return { ...inClaw, x: lerp(inClaw.x, claw.x, fallen), y: inClaw.y + fallen * CHUTE_FALL };
  }
  if (phase === "closing" && claw.lockedAim?.targetToyId === toy.id && claw.lockedAim.predictedOutcome === "success") {
    const gripped = clawPhaseProgress(phaseMs, CLAW_PHASE_MS.closing);
    return {
      x: lerp(toy.x, inClaw.x, gripped),
      y: lerp(toy.y, inClaw.y, gripped),
      rotation: lerp(toy.rotation, inClaw.rotation, gripped),
    };
  }
  return toy.wobbleMs > 0 && !reducedMotion ? slippingPose(toy, state) : toy;
}
