/*
 * Advances a fight in fixed steps of 1000 / 120 ms, however uneven the frames are. advanceCombat
 * adds a frame's time to the rest kept in accumulatorMs and calls stepCombat until less than a
 * step is left. A step changes its own copies of the fighters, so the previous state still tells
 * the contact tests where a defender came from. Both fighters act and move before contacts are
 * resolved, and a hit stop freezes them while their presses stay queued.
 */
import { clamp } from "../../../shell/numbers";
import type { CombatArenaState } from "./arena-state";
import { advanceFighterAttack, takeAttackPress } from "./attack";
import {
  applyQueuedEdges,
  type CombatInput,
  type CombatInputs,
  isCombatInputActive,
  mergeQueuedEdges,
  NEUTRAL_COMBAT_INPUT,
  NO_EDGES,
} from "./combat-input";
import { faceEachOther, moveFighter, separateFighters } from "./combat-movement";
import { resolveAttackContact } from "./contact";
import { tickFighterTimers, updateFighterDefense } from "./defense";
import { type CombatFighter, copyFighter } from "./fighter";

export const COMBAT_STEP_MS = 1000 / 120;
/**
 * A longer frame is cut to 250 ms, which is 30 steps, so a long pause slows the fight down instead
 * of running it in one burst.
 */
const LONGEST_FRAME_MS = 250;
const GUARD_BREAK_HITSTOP_MS = 38;
/** Thirds of a millisecond don't add up exactly. */
const STEP_TOLERANCE_MS = 1e-7;

function agedCopy(state: CombatArenaState, stepMs: number): CombatArenaState {
  const { fighters, lastImpact, lastGuardBreak } = state;
  return {
    ...state,
    fighters: { player: copyFighter(fighters.player), rival: copyFighter(fighters.rival) },
    scores: { ...state.scores },
    elapsedMs: state.elapsedMs + stepMs,
    lastImpact: lastImpact && { ...lastImpact, ageMs: lastImpact.ageMs + stepMs },
    lastGuardBreak: lastGuardBreak && { ...lastGuardBreak, ageMs: lastGuardBreak.ageMs + stepMs },
  };
}

function runFighter(state: CombatArenaState, fighter: CombatFighter, input: CombatInput, stepMs: number): void {
  tickFighterTimers(fighter, stepMs, input.guardHeld);
  if (updateFighterDefense(fighter, input, stepMs)) {
    state.lastGuardBreak = { fighterId: fighter.id, shieldId: fighter.shieldId, ageMs: 0 };
    // The longer stop wins. It holds from the next step on: 38 ms freeze five steps of 8.33 ms.
    state.globalHitstopMs = Math.max(state.globalHitstopMs, GUARD_BREAK_HITSTOP_MS);
  }
  takeAttackPress(state, fighter, input);
  moveFighter(fighter, input, stepMs);
  advanceFighterAttack(fighter, stepMs);
}

export function stepCombat(previous: CombatArenaState, stepMs: number, inputs: CombatInputs): CombatArenaState {
  const state = agedCopy(previous, stepMs);
  const { player, rival } = state.fighters;
  if (state.phase === "ready" && !isCombatInputActive(inputs.player) && !isCombatInputActive(inputs.rival))
    return state;
  state.phase = "active";

  if (state.globalHitstopMs > 0) {
    state.globalHitstopMs = Math.max(0, state.globalHitstopMs - stepMs);
    // Stun, cooldowns and meters stand still in a hit stop; only the flash fades.
    for (const fighter of [player, rival]) fighter.hitFlashMs = Math.max(0, fighter.hitFlashMs - stepMs);
    return state;
  }
  state.activeElapsedMs += stepMs;

  if (state.winner) {
    for (const fighter of [player, rival]) {
      tickFighterTimers(fighter, stepMs);
      moveFighter(fighter, NEUTRAL_COMBAT_INPUT, stepMs);
    }
    return state;
  }

  runFighter(state, player, inputs.player, stepMs);
  runFighter(state, rival, inputs.rival, stepMs);
  separateFighters(player, rival);
  faceEachOther(player, rival);
  // The player's blow is settled first, so the player wins if both would knock each other out in
  // one step.
  resolveAttackContact(state, player, rival, previous.fighters.rival);
  resolveAttackContact(state, rival, player, previous.fighters.player);
  return state;
}

/**
 * Runs as many whole steps as a frame's time holds. A press waits through frames that are too short for a step and
 * through hit stops, and reaches exactly one step that runs the fighters.
 */
export function advanceCombat(previous: CombatArenaState, frameMs: number, inputs: CombatInputs): CombatArenaState {
  let state = previous;
  let queued = {
    player: mergeQueuedEdges(state.queuedInputs.player, inputs.player),
    rival: mergeQueuedEdges(state.queuedInputs.rival, inputs.rival),
  };
  // A frame time that isn't finite counts as 0, since NaN would otherwise stay in accumulatorMs
  // for good.
  let unsteppedMs = state.accumulatorMs + (Number.isFinite(frameMs) ? clamp(frameMs, 0, LONGEST_FRAME_MS) : 0);
  let steps = 0;
  for (; unsteppedMs + STEP_TOLERANCE_MS >= COMBAT_STEP_MS; unsteppedMs -= COMBAT_STEP_MS, steps++) {
    const wasFrozen = state.globalHitstopMs > 0;
    state = stepCombat(state, COMBAT_STEP_MS, {
      player: applyQueuedEdges(inputs.player, queued.player),
      rival: applyQueuedEdges(inputs.rival, queued.rival),
    });
    // Checked with the value from before the step, because a step that began frozen never ran the
    // fighters and so used no press.
    if (!wasFrozen || state.winner) queued = { player: NO_EDGES, rival: NO_EDGES };
  }
  return { ...state, accumulatorMs: Math.max(0, unsteppedMs), queuedInputs: queued, lastSubsteps: steps };
}
