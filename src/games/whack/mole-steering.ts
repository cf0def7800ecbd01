import type { PlayerInput } from "../kit/player-input";
import { directionToward } from "./holes";
import type { WhackMole } from "./whack-state";

/**
 * Steers the mole to the hole that is clicked; a click on its own hole makes it pop up. The keys and the pad take over
 * at once.
 */
export class MoleSteering {
  #goal: number | null = null;
  #pressed = false;

  /** A mole above ground has to dive before it can go anywhere. */
  click(hole: number, { holeIndex, surfaced }: WhackMole): void {
    this.#goal = hole;
    this.#pressed = surfaced || hole === holeIndex;
  }

  /** Call once a frame. */
  addTo(input: PlayerInput, { holeIndex }: WhackMole): PlayerInput {
    const primaryPressed = input.primaryPressed || this.#pressed;
    this.#pressed = false;
    if (input.moveX || input.moveY || this.#goal === holeIndex) this.#goal = null;
    const steering = this.#goal === null ? {} : directionToward(holeIndex, this.#goal);
    return { ...input, ...steering, primaryPressed };
  }
}
