import type { PlayerId } from "../host/session/participants";

export type Direction = -1 | 0 | 1;

/** One player's input for one step. "Held" is down now; "pressed" went down since the last sample. */
export interface PlayerInput {
  moveX: Direction;
  /** -1 is up. */
  moveY: Direction;
  primaryHeld: boolean;
  secondaryHeld: boolean;
  abilityHeld: boolean;
  primaryPressed: boolean;
  secondaryPressed: boolean;
  abilityPressed: boolean;
  /** The hole that the pointer chose, in mole-versus-hammer. */
  targetHoleIndex: number | null;
}

export interface PlayerInputFrame {
  players: Record<PlayerId, PlayerInput>;
  pausePressed: boolean;
  restartPressed: boolean;
}

export const NEUTRAL_PLAYER_INPUT: Readonly<PlayerInput> = {
  moveX: 0,
  moveY: 0,
  primaryHeld: false,
  secondaryHeld: false,
  abilityHeld: false,
  primaryPressed: false,
  secondaryPressed: false,
  abilityPressed: false,
  targetHoleIndex: null,
};

export function clearPressedEdges(input: PlayerInput): PlayerInput {
  return { ...input, primaryPressed: false, secondaryPressed: false, abilityPressed: false, targetHoleIndex: null };
}

/** Hands each press, and each tap of a direction, to exactly one step, whether its frame runs none or several. */
export class PressLatch {
  #input: PlayerInput = NEUTRAL_PLAYER_INPUT;
  #taken: PlayerInput = NEUTRAL_PLAYER_INPUT;

  /** Call once a frame with that frame's sample. */
  feed(sample: PlayerInput): void {
    const waiting = this.#input;
    const steering = (axis: "moveX" | "moveY") =>
      sample[axis] || (waiting[axis] === this.#taken[axis] ? 0 : waiting[axis]);
    this.#input = {
      ...sample,
      moveX: steering("moveX"),
      moveY: steering("moveY"),
      primaryPressed: sample.primaryPressed || waiting.primaryPressed,
      secondaryPressed: sample.secondaryPressed || waiting.secondaryPressed,
      abilityPressed: sample.abilityPressed || waiting.abilityPressed,
      targetHoleIndex: sample.targetHoleIndex ?? waiting.targetHoleIndex,
    };
  }

  /** Call once a step. */
  take(): PlayerInput {
    const input = this.#input;
    this.#taken = input;
    this.#input = clearPressedEdges(input);
    return input;
  }

  reset(): void {
    this.#taken = NEUTRAL_PLAYER_INPUT;
    this.#input = NEUTRAL_PLAYER_INPUT;
  }
}
