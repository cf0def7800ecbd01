// A friend's machine replays these steps to check a round, so each formula keeps the order in which it is written.
import { clamp } from "../../shell/numbers";
import { evaluateClawAim } from "./aim";
import { roundTo3 } from "./claw-rounding";
import {
  CLAW_CHUTE_X,
  CLAW_LOWEST_Y,
  CLAW_MAX_X,
  CLAW_MIN_X,
  CLAW_PHASE_MS,
  CLAW_SPEED,
  CLAW_TOP_Y,
  type ClawState,
  clawPhaseProgress,
  cloneClawState,
  emitClawEvent,
} from "./claw-state";
import { closeClaw, deliverPrize } from "./grab";
import { computeClawResult } from "./result";

export interface ClawInput {
  /** Only the sign counts. */
  moveX: number;
  dropPressed: boolean;
}

const NEUTRAL_CLAW_INPUT: ClawInput = { moveX: 0, dropPressed: false };
/**
 * The most time one call can play. Anything beyond it is dropped, not carried over to the next
 * call.
 */
const MAX_STEP_MS = 4000;
const CELEBRATION_MS = { caught: 720, slipped: 420 };

function enter(draft: ClawState, phase: keyof typeof CLAW_PHASE_MS) {
  draft.phase = phase;
  draft.phaseMs = CLAW_PHASE_MS[phase];
}

function startAiming(draft: ClawState) {
  draft.phase = "aiming";
  draft.phaseMs = 0;
}

/**
 * Also called in the middle of a phase when time runs out, so it lets go of the aim and the
 * carried toy itself. The event gets its own copy of the result, apart from the one in the state.
 */
function finishClawRound(draft: ClawState) {
  draft.roundResult = computeClawResult(draft);
  Object.assign(draft.claw, { lockedAim: null, carriedToyId: null, opening: 1 });
  draft.phase = "round-over";
  draft.phaseMs = 0;
  emitClawEvent(draft, { type: "match-over", result: structuredClone(draft.roundResult) });
}

function dropClaw(draft: ClawState) {
  const { attempts, claw, elapsedMs } = draft;
  // Only a timed round is still aiming when its attempts are used up.
  if (attempts.remaining === 0) attempts.total++;
  attempts.used++;
  attempts.remaining = attempts.total - attempts.used;

  // The aim is worked out once, here, and locked: closing uses this very record, so the forecast
  // in the claw-drop event and the grab cannot differ.
  const aim = evaluateClawAim(draft);
  const { targetToyId, predictedOutcome } = aim;
  const target = draft.toys.find(({ id }) => id === targetToyId);
  claw.lockedAim = aim;
  claw.dropOriginX = claw.x;
  // The claw stops 74 above the toy's y, within its limits: a toy at 385 gives 311. Without a
  // target it goes all the way down.
  claw.grabY = target ? clamp(target.y - 74, 238, CLAW_LOWEST_Y) : CLAW_LOWEST_Y;
  enter(draft, "descending");
  emitClawEvent(draft, { type: "claw-drop", x: claw.x, elapsedMs, targetToyId, predictedOutcome });
}

function animateClawPhase({ phase, phaseMs, claw }: ClawState) {
  if (phase === "aiming" || phase === "celebrating" || phase === "round-over") return;
  // Each pose is computed from the phase's progress and fixed end points, not added to the last
  // one, so rounding errors do not pile up over many small steps.
  const progress = clawPhaseProgress(phaseMs, CLAW_PHASE_MS[phase]);
  const between = (from: number, to: number) => roundTo3(from + (to - from) * progress);
  switch (phase) {
    case "descending":
      claw.y = between(CLAW_TOP_Y, claw.grabY);
      break;
    case "closing":
      claw.opening = roundTo3(1 - progress * 0.88);
      // Ends at 0.12, which is where releasing starts to open again.
      break;
    case "lifting":
      claw.y = between(claw.grabY, CLAW_TOP_Y);
      break;
    case "returning":
      claw.x = between(claw.dropOriginX, CLAW_CHUTE_X);
      break;
    case "releasing":
      claw.opening = roundTo3(0.12 + progress * 0.88);
      break;
  }
}

/** Ends a phase whose time has run out. The animation has by then brought the claw to the phase's last pose. */
function advanceClawPhase(draft: ClawState) {
  const { claw } = draft;
  switch (draft.phase) {
    case "ready":
      emitClawEvent(draft, { type: "ready" });
      return startAiming(draft);
    case "descending": {
      const { targetToyId, alignment, gripStrength, requiredGrip } = claw.lockedAim!;
      claw.y = claw.grabY;
      emitClawEvent(draft, { type: "claw-close", targetToyId, alignment, gripStrength, requiredGrip });
      return enter(draft, "closing");
    }
    case "closing":
      closeClaw(draft, claw.lockedAim!);
      return enter(draft, "lifting");
    case "lifting":
      return enter(draft, "returning");
    case "returning":
      return enter(draft, "releasing");
    case "releasing":
      deliverPrize(draft);
      draft.phase = "celebrating";
      draft.phaseMs = CELEBRATION_MS[draft.lastGrab!.outcome];
      return;
    case "celebrating":
      claw.lockedAim = null;
      // A timed round goes back to aiming even with no attempts left; only the clock ends it.
      return draft.timeLimitMs === undefined && draft.attempts.remaining === 0
        ? finishClawRound(draft)
        : startAiming(draft);
  }
}

/** Runs the machine until the time is spent or the player has the controls again. */
function runPhases(draft: ClawState, dtMs: number) {
  let leftMs = dtMs;
  // One step may cross several phases, each taking what the one before left over. Time left when
  // aiming begins is not used for movement, though elapsedMs has already counted it.
  while (leftMs > 0 && draft.phase !== "aiming" && draft.phase !== "round-over") {
    const spentMs = Math.min(leftMs, draft.phaseMs);
    draft.phaseMs -= spentMs;
    leftMs -= spentMs;
    animateClawPhase(draft);
    if (draft.phaseMs <= Number.EPSILON) advanceClawPhase(draft);
  }
}

/** Returns the round `dtMs` later, with the events of that time. The given record stays as it is. */
export function stepClawState(state: ClawState, dtMs: number, input = NEUTRAL_CLAW_INPUT): ClawState {
  if (!Number.isFinite(dtMs) || dtMs <= 0) return state;
  // Clears the events of the last step so that a caller does not handle them twice, and returns
  // the same record when there is nothing to clear.
  if (state.paused || state.phase === "round-over") return state.events.length ? { ...state, events: [] } : state;

  const draft = cloneClawState(state);
  const { claw, timeLimitMs = Number.POSITIVE_INFINITY } = draft;
  // Cut to the time that remains, so elapsedMs ends exactly on the limit and never beyond it.
  const dt = Math.min(MAX_STEP_MS, dtMs, Math.max(0, timeLimitMs - draft.elapsedMs));
  draft.elapsedMs += dt;
  for (const toy of draft.toys) toy.wobbleMs = Math.max(0, toy.wobbleMs - dt);

  if (draft.phase === "aiming") {
    // Math.sign gives NaN for NaN, and the fallback to 0 keeps that out of the claw's position.
    const direction = Math.sign(input.moveX) || 0;
    claw.x = roundTo3(clamp(claw.x + direction * CLAW_SPEED * (dt / 1000), CLAW_MIN_X, CLAW_MAX_X));
    if (input.dropPressed) dropClaw(draft);
  }
  runPhases(draft, dt);
  // Comes after the phases, so a prize released in the final milliseconds still counts. Without a
  // limit this compares with infinity and is never true.
  if (draft.elapsedMs >= timeLimitMs) finishClawRound(draft);
  return draft;
}
