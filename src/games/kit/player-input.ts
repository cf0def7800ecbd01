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

type Axis = "moveX" | "moveY";

/** Hands each press, and each tap of a direction, to exactly one step, whether its frame runs none or several. */
export class PressLatch {
  #sample: PlayerInput = NEUTRAL_PLAYER_INPUT;
  /** What no step has seen yet: presses, and directions that may have been let go again. */
  #waiting: PlayerInput = NEUTRAL_PLAYER_INPUT;

  /** Call once a frame with that frame's sample. */
  feed(sample: PlayerInput): void {
    const waiting = this.#waiting;
    const steering = (axis: Axis) => (sample[axis] === this.#sample[axis] ? 0 : sample[axis]) || waiting[axis];
    this.#waiting = {
      ...sample,
      moveX: steering("moveX"),
      moveY: steering("moveY"),
      primaryPressed: sample.primaryPressed || waiting.primaryPressed,
      secondaryPressed: sample.secondaryPressed || waiting.secondaryPressed,
      abilityPressed: sample.abilityPressed || waiting.abilityPressed,
      targetHoleIndex: sample.targetHoleIndex ?? waiting.targetHoleIndex,
    };
    this.#sample = sample;
  }

  /** Call once a step. */
  take(): PlayerInput {
    const { moveX, moveY } = this.#sample;
    const input = { ...this.#waiting, moveX: moveX || this.#waiting.moveX, moveY: moveY || this.#waiting.moveY };
    this.#waiting = { ...clearPressedEdges(this.#waiting), moveX: 0, moveY: 0 };
    return input;
  }

  reset(): void {
    this.#sample = NEUTRAL_PLAYER_INPUT;
    this.#waiting = NEUTRAL_PLAYER_INPUT;
  }
}
