// Takes the green screen out of a video's frames. Whoever stands before it keeps their colors, also green ones.

import { borderPixels } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import type { Size } from "../../shell/geometry";
import { GREENEST, GreenOutline, SCREEN } from "./green-outline";
import { findGreenScreen, opacityBefore } from "./green-screen";

export const OPAQUE_ALPHA = 176;
/** Every so many pixels the border is looked at. */
const BORDER_STEP = 3;

function memoryFor({ width, height }: Size) {
  const greens = new Uint8Array(width * height);
  return {
    width,
    height,
    border: borderPixels({ width, height }).filter((_, index) => index % BORDER_STEP === 0),
    greens,
    greenish: new Int32Array(width * height),
    outline: new GreenOutline({ width, height }, greens),
  };
}

/** Keys one frame after the other. Those of the same size share its memory. */
export class ChromaKey {
  #memory = memoryFor({ width: 1, height: 1 });

  /** Makes the screen transparent, in place, and returns its share of the frame. */
  key({ data, width, height }: Pixels): number {
    if (width !== this.#memory.width || height !== this.#memory.height) this.#memory = memoryFor({ width, height });
    const { border, greens, greenish, outline } = this.#memory;
    const screen = findGreenScreen(data, border);
    if (!screen) return 0;

    const { leastRed, mostRed, leastBlue, mostBlue } = screen;
    let [gone, count] = [0, 0];
    for (let pixel = 0, at = 0; pixel < greens.length; pixel++, at += 4) {
      const red = data[at]!;
      const green = data[at + 1]!;
      const blue = data[at + 2]!;
      const excess = green - ((red + blue) >> 1);
      if (excess <= 0) {
        greens[pixel] = 0;
      } else if (
        red <= mostRed[green]! &&
        blue <= mostBlue[green]! &&
        red >= leastRed[green]! &&
        blue >= leastBlue[green]!
      ) {
        greens[pixel] = SCREEN;
        data[at + 3] = 0;
        gone++;
      } else {
        greens[pixel] = (GREENEST * excess) / green;
        data[at + 3] = 255 * opacityBefore(screen, red, green, blue);
        greenish[count++] = pixel;
      }
    }
    return (gone + outline.clear(data, greenish, count)) / greens.length;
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
