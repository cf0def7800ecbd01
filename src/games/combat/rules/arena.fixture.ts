/*
 * Drives the real `advanceCombat` for tests: `facingOff` builds a state, `frame` sends it one
 * frame of input, and `play` and `swing` are built on `frame`. Each hands back a state to pass on
 * to the next.
 */
import { type CombatArenaState, type CombatSetup, createCombatState } from "./arena-state";
import { type CombatInput, NEUTRAL_COMBAT_INPUT } from "./combat-input";
import { advanceCombat, COMBAT_STEP_MS } from "./combat-step";

/**
 * Whatever is left out stays neutral.
 */
type Given = Partial<CombatInput>;

/** A round that has begun, with the fighters so far apart. */
export const facingOff = (apart: number, setup: CombatSetup = {}): CombatArenaState => ({
  ...createCombatState({ playerX: 300, rivalX: 300 + apart, ...setup }),
  phase: "active",
});

export const frame = (state: CombatArenaState, frameMs: number, player: Given = {}, rival: Given = {}) =>
  advanceCombat(state, frameMs, {
    player: { ...NEUTRAL_COMBAT_INPUT, ...player },
    rival: { ...NEUTRAL_COMBAT_INPUT, ...rival },
  });

/** Steps for so long, or until the condition holds; the inputs are given in every step. */
export function play(
  from: CombatArenaState,
  until: number | ((state: CombatArenaState) => unknown),
  player: Given = {},
  rival: Given = {},
): CombatArenaState {
  let state = from;
  // With a condition, 12 seconds is the limit; reaching it returns the last state without an
  // error, so the test has to check what it got.
  const limitMs = typeof until === "number" ? until : 12_000;
  for (let step = 0; step < Math.round(limitMs / COMBAT_STEP_MS); step++) {
    state = frame(state, COMBAT_STEP_MS, player, rival);
    // Asked after the step, so at least one step runs.
    if (typeof until !== "number" && until(state)) break;
  }
  return state;
}

export const swing = (state: CombatArenaState, aimY: CombatInput["aimY"] = 0, rival: Given = {}) =>
  frame(state, COMBAT_STEP_MS, { attackPressed: true, aimY }, rival);

export const hasLanded = ({ lastImpact }: CombatArenaState) => lastImpact;
