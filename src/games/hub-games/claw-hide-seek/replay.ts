import { stepClawState } from "../../claw/claw-rules";
import { CLAW_SPEED, type ClawState, createClawState } from "../../claw/claw-state";
import { STEP_MS } from "../../kit/fixed-step-clock";
import type { ClawDrop, HideRound, Search } from "./messages";

/** How far two readings of one moment may lie apart. */
export const TIME_SLACK_MS = 0.01;
const INSTANT_MS = 0.00001;
const REACH_SLACK = 0.1;

export const createHideCabinet = (seed: number, timeLimitMs?: number) =>
  createClawState({ seed, attempts: 12, timeLimitMs });

export const isHideTargetDelivered = ({ toys }: ClawState, toyId: string) =>
  toys.some(({ id, state }) => id === toyId && state === "delivered");

/** The seeker's game takes whole steps. A step that rounding had cut short could end a phase one step later. */
const stepWithin = (missingMs: number) => (missingMs > STEP_MS - INSTANT_MS ? STEP_MS : missingMs);

/** The claw's way to the drop is not known, only that it must have had the time to get there. */
function replayDrop(before: ClawState, { x, atMs }: ClawDrop): ClawState | null {
  let state = before;
  let aimingMs = 0;
  while (state.elapsedMs + INSTANT_MS < atMs - STEP_MS && state.phase !== "round-over") {
    const dtMs = stepWithin(atMs - STEP_MS - state.elapsedMs);
    if (state.phase === "aiming") aimingMs += dtMs;
    state = stepClawState(state, dtMs);
  }
  const reach = ((aimingMs + 2 * STEP_MS) / 1000) * CLAW_SPEED + REACH_SLACK;
  if (state.phase !== "aiming" || Math.abs(x - state.claw.x) > reach || atMs < before.elapsedMs) return null;
  const dtMs = Math.max(INSTANT_MS, stepWithin(atMs - state.elapsedMs));
  return stepClawState({ ...state, claw: { ...state.claw, x } }, dtMs, { moveX: 0, dropPressed: true });
}

/** Returns the seeker's cabinet after a search whose drops have been parsed, or null if the rules don't allow it. */
export function replaySeekerRound({ seed, timeLimitMs }: HideRound, { drops, elapsedMs }: Search): ClawState | null {
  if (!(elapsedMs >= 0 && elapsedMs <= timeLimitMs + TIME_SLACK_MS)) return null;
  let state = createHideCabinet(seed, timeLimitMs);
  for (const drop of drops) {
    const dropped = drop.atMs <= elapsedMs + TIME_SLACK_MS && replayDrop(state, drop);
    if (!dropped) return null;
    state = dropped;
  }
  while (state.elapsedMs < elapsedMs && state.phase !== "round-over")
    state = stepClawState(state, stepWithin(elapsedMs - state.elapsedMs));
  return state;
}
