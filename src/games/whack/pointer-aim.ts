import type { PlayerInput } from "../kit/player-input";
import type { WhackStrikeKind } from "./holes";

/**
 * A strike lands at the hole under the pointer, unless the keys have moved the hammer since. Until then the hammer
 * stays where it is, because a mole that saw the pointer coming would never be hit.
 */
export class PointerAim {
  #hole: number | null = null;
  #strike: WhackStrikeKind | null = null;

  point(hole: number, strike?: WhackStrikeKind): void {
    this.#hole = hole;
    this.#strike = strike ?? this.#strike;
  }

  /** Call once a frame: it uses up a click. */
  addTo(input: PlayerInput): PlayerInput {
    const primaryPressed = input.primaryPressed || this.#strike === "quick";
    const secondaryPressed = input.secondaryPressed || this.#strike === "heavy";
    if (!this.#strike && (input.moveX || input.moveY)) this.#hole = null;
    this.#strike = null;
    const targetHoleIndex = primaryPressed || secondaryPressed ? this.#hole : null;
    return { ...input, targetHoleIndex, primaryPressed, secondaryPressed };
  }
}
