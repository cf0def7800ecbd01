import type { PlayerInput } from "../kit/player-input";
import type { WhackStrikeKind } from "./holes";

/**
 * A click strikes at the hole under it. Until then the hammer stays where it is: a mole that saw the pointer coming
 * would never be hit.
 */
export class PointerAim {
  #click: { hole: number; strike: WhackStrikeKind } | null = null;

  click(hole: number, strike: WhackStrikeKind): void {
    this.#click = { hole, strike };
  }

  /** Call once a frame: it uses up the click. */
  addTo(input: PlayerInput): PlayerInput {
    const click = this.#click;
    this.#click = null;
    if (!click) return input;
    return {
      ...input,
      targetHoleIndex: click.hole,
      primaryPressed: input.primaryPressed || click.strike === "quick",
      secondaryPressed: input.secondaryPressed || click.strike === "heavy",
    };
  }
}
