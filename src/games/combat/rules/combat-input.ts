/*
 * Describes a fighter's input and keeps its presses until a step can use them. Presses are merged
 * into a queue and later laid over the input of the frame that steps; `moveX` and `guardHeld` are
 * not queued, so they count as they are in that frame.
 */
import type { Axis, FighterId } from "./fighter";

/** The presses that wait for the next step that runs the fighters. `aimY` belongs to the attack. */
export interface QueuedCombatEdges {
  aimY: Axis;
  attackPressed: boolean;
  parryPressed: boolean;
  evadePressed: boolean;
}

export interface CombatInput extends QueuedCombatEdges {
  moveX: Axis;
  guardHeld: boolean;
}

export type CombatInputs = Readonly<Record<FighterId, CombatInput>>;

export const NO_EDGES: Readonly<QueuedCombatEdges> = {
  aimY: 0,
  attackPressed: false,
  parryPressed: false,
  evadePressed: false,
};

export const NEUTRAL_COMBAT_INPUT: Readonly<CombatInput> = { ...NO_EDGES, moveX: 0, guardHeld: false };

export const isCombatInputActive = (input: CombatInput) => Object.values(input).some(Boolean);

export function mergeQueuedEdges(queued: QueuedCombatEdges, input: CombatInput): QueuedCombatEdges {
  return {
    aimY: input.attackPressed ? input.aimY : queued.aimY,
    attackPressed: queued.attackPressed || input.attackPressed,
    parryPressed: queued.parryPressed || input.parryPressed,
    evadePressed: queued.evadePressed || input.evadePressed,
  };
}

export function applyQueuedEdges(input: CombatInput, queued: QueuedCombatEdges): CombatInput {
  // The queue replaces the input's own presses, so those must have been merged into it before.
  return { ...input, ...queued, aimY: queued.attackPressed ? queued.aimY : input.aimY };
}
