import type { PlayerInput } from "../kit/player-input";
import { directionToward } from "./holes";
import type { WhackMole } from "./whack-state";

/** The mole runs to the hole that is clicked, and pops up where it is. The keys and the pad take it back. */
export class MoleSteering {
  #goal: number | null = null;
  #pressed = false;

  /** A mole that is up has to dive first, wherever it is to go. */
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
