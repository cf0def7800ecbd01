import { clamp, lerp } from "../../shell/numbers";

const TURN_MS = 150;
/** A stuffed animal seen head-on is still about this wide. */
const NARROWEST = 0.6;

/** Turns a figure that is drawn from the side to its mirror image and back, narrowing it on the way round. */
export class Turn {
  /** From 1, as drawn, to -1, mirrored. */
  #side = 1;

  /** Returns the horizontal scale to draw with. */
  advance(mirrored: boolean, elapsedMs: number): number {
    this.#side = clamp(this.#side + ((mirrored ? -2 : 2) * elapsedMs) / TURN_MS, -1, 1);
    const width = lerp(NARROWEST, 1, Math.sin((Math.abs(this.#side) * Math.PI) / 2));
    return this.#side < 0 ? -width : width;
  }
}
