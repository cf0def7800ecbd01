// What is found out about the pixels of one picture, while its screen is taken out.

import type { Size } from "../../shell/geometry";
import { CleanScreen } from "./clean-screen";
import { ScreenFinder } from "./screen-colors";

/** What a pixel shows. A mixture is what is greenish and none of the others; an edge is one that looks like the screen. */
export const [FIGURE, SCREEN, MIXTURE, CLOTH, EDGE] = [0, 1, 2, 3, 4];

/** All lengths are for a picture that is so many pixels wide or high, and counted in units. */
const USUAL_SIDE = 300;
/** Hues are counted by red's and blue's sixteenths of green. */
export const HUES = 16;

export type KeyMemory = ReturnType<typeof memoryFor>;

export function memoryFor(size: Size) {
  const { width, height } = size;
  const count = width * height;
  const unit = Math.max(1, Math.round(Math.min(width, height) / USUAL_SIDE));
  const columns = Math.floor((width - 1) / (2 * unit));
  const rows = Math.floor((height - 1) / (2 * unit));
  return {
    width,
    height,
    unit,
    finder: new ScreenFinder(size),
    clean: new CleanScreen(size),
    /** The screen is looked for in square patches of two units. */
    columns,
    rows,
    patches: new Uint8Array(columns * rows),
    kinds: new Uint8Array(count),
    /** The greenish pixels that aren't screen, in their order. */
    greens: new Int32Array(count),
    /** How deep in even cloth a pixel lies, and how far from it; also marks what was looked at. */
    depths: new Uint8Array(count),
    queue: new Int32Array(count),
    /** The pixel of the figure whose color a pixel would have without the screen; -1 where none is near. */
    sources: new Int32Array(count),
    /** How often each hue is seen in cloth, and whether that is often enough. */
    hues: new Uint32Array(HUES * HUES),
    isWorn: new Uint8Array(HUES * HUES),
    /** Whether a thick piece of cloth has a hue. */
    isThick: new Uint8Array(HUES * HUES),
    /** Above zero for the hues that most of the latest pictures have in their cloth. */
    lasting: new Int8Array(HUES * HUES),
  };
}
