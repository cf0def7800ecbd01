import { clamp, lerp } from "../../shell/numbers";
import { type Bearing, type Moment, type Transition, UPRIGHT } from "./transition";

const TURN_MS = 150;
/** A stuffed animal seen head-on is still about this wide. */
const NARROWEST = 0.6;

/** Turns a figure that is drawn from the side to its mirror image and back, narrowing it on the way round. */
export class Turn implements Transition {
  /** From 1, as drawn, to -1, mirrored. */
  #side = 1;

  get isMirrored(): boolean {
    return this.#side < 0;
  }

  get isRunning(): boolean {
    return Math.abs(this.#side) < 1;
  }

  advance({ looksBack, elapsedMs }: Moment): Bearing {
    this.#side = clamp(this.#side + ((looksBack ? -2 : 2) * elapsedMs) / TURN_MS, -1, 1);
    return { ...UPRIGHT, width: lerp(NARROWEST, 1, Math.sin((Math.abs(this.#side) * Math.PI) / 2)) };
  }
}
