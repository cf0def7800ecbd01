// Takes the green screen out of a video's frames. Whoever stands before it keeps their colors, also green ones.

import { ScreenKey } from "../../photo/background/screen-key";
import type { Pixels } from "../../rig/pixels";

export const OPAQUE_ALPHA = 176;

/** Keys the frames of one video, one after the other. */
export class ChromaKey {
  readonly #key = new ScreenKey();

  /** Makes the screen transparent, in place, and returns its share of the frame. */
  key(frame: Pixels): number {
    return this.#key.clear(frame);
  }
}

/** Whether a keyed figure is cut off on the left or on the right. */
export function reachesSides({ data, width, height }: Pixels): boolean {
  for (let row = 0; row < height; row++) {
    const first = 4 * row * width + 3;
    if (data[first]! > OPAQUE_ALPHA || data[first + 4 * (width - 1)]! > OPAQUE_ALPHA) return true;
  }
  return false;
}

/** The share of a keyed frame's height from the figure's highest point down to the lower edge; never 0. */
export function heightOfFigure({ data, width, height }: Pixels): number {
  let at = 3;
  while (at < data.length - 1 && data[at]! <= OPAQUE_ALPHA) at += 4;
  return 1 - Math.floor(at / 4 / width) / height;
}

/** A frame may be shown when it had a green screen and somebody is left. */
export const isChromaKeySafe = (screenShare: number) => screenShare >= 0.16 && screenShare <= 0.995;
