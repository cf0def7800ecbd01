// Which greens are folds of the screen, where it hangs as a cloth.

import type { Pixels } from "../../rig/pixels";
import { FIGURE, type KeyMemory, SCREEN } from "./key-memory";
import { isInFold } from "./screen-colors";

/** The depth of what was looked at. */
const SEEN = 1;
/** So much of a fold has the screen's hue. Snow and soap bubbles have less of it. */
const LEAST_ALIKE = 0.7;

/** Makes screen of whatever stands alone before it and has its hue. Returns how many greens are left. */
export function leaveOutFolds({ data, width }: Pixels, count: number, memory: KeyMemory): number {
  const { kinds, greens, depths, queue, clean } = memory;
  const isAlike = (pixel: number) => {
    clean.lookAt(pixel % width, (pixel / width) | 0);
    return isInFold(clean, data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!);
  };
  depths.fill(0);
  let end = 0;
  for (let index = 0; index < count; index++) {
    if (depths[greens[index]!] === SEEN) continue;
    const start = end;
    let isAlone = true;
    depths[greens[index]!] = SEEN;
    queue[end++] = greens[index]!;
    for (let at = start; at < end; at++) {
      for (let side = 0; side < 4; side++) {
        const next = queue[at]! + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
        if (kinds[next] === FIGURE) isAlone = false;
        if (kinds[next] === FIGURE || kinds[next] === SCREEN || depths[next] !== 0) continue;
        depths[next] = SEEN;
        queue[end++] = next;
      }
    }
    const piece = queue.subarray(start, end);
    if (!isAlone || piece.filter(isAlike).length <= LEAST_ALIKE * piece.length) continue;
    for (const pixel of piece) kinds[pixel] = SCREEN;
  }
  let left = 0;
  for (let index = 0; index < count; index++) {
    if (kinds[greens[index]!] !== SCREEN) greens[left++] = greens[index]!;
  }
  return left;
}
