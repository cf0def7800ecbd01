import type { PlayerInput } from "../kit/player-input";
import type { WhackStrikeKind } from "./holes";

/** The hammer follows the pointer, until a key or the pad takes the aim back. */
export class PointerAim {
  #hole: number | null = null;
  #strike: WhackStrikeKind | null = null;

  point(hole: number, strike?: WhackStrikeKind): void {
    this.#hole = hole;
    this.#strike = strike ?? this.#strike;
  }

  /** Call once a frame. What the pointer did is used once, so a pointer at rest holds nothing. */
  addTo(input: PlayerInput): PlayerInput {
    const aimed = {
      ...input,
      targetHoleIndex: this.#hole,
      primaryPressed: input.primaryPressed || this.#strike === "quick",
      secondaryPressed: input.secondaryPressed || this.#strike === "heavy",
    };
    this.#hole = null;
    this.#strike = null;
    return aimed;
  }
}
