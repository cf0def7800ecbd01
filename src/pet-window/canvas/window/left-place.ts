import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";

const FADING_MS = 150;

/** Draws the empty place. */
type PlaceDrawing = (context: Context2D, opacity: number) => void;

/** The room or the piece of furniture that a character has just left, which fades away behind it. */
export class LeftPlace {
  #draw: PlaceDrawing = () => {};
  #leftAt = Number.NEGATIVE_INFINITY;

  /** Call for every frame in which the character is there. */
  remember(draw: PlaceDrawing, now: number): void {
    this.#draw = draw;
    this.#leftAt = now;
  }

  isFading(now: number): boolean {
    return now > this.#leftAt && now - this.#leftAt < FADING_MS;
  }

  /** Call for every frame in which the character is in no such place. */
  fadeOut(context: Context2D, now: number): void {
    const opacity = 1 - smoothstep(0, FADING_MS, now - this.#leftAt);
    if (opacity > 0) this.#draw(context, opacity);
  }
}
