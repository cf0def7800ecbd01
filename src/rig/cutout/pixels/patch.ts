// Pieces of the working picture. A pixel stands for the position of its column and row plus the piece's own place.
import type { Point, Rect, Size } from "../../../shell/geometry";
import { clamp } from "../../../shell/numbers";
import type { Pixels } from "../../pixels";
import { forEachNeighbor } from "./flood";

export interface Patch extends Pixels, Point {}

/** The whole pixels of the picture within `margin` of the points' box; at least one. */
export function boundsAround(points: readonly Point[], margin: number, picture: Size): Rect {
  const extent = (axis: "x" | "y", size: number) => {
    const values = points.map((point) => point[axis]);
    const start = clamp(Math.floor(Math.min(...values) - margin), 0, size - 1);
    return [start, Math.max(1, Math.min(size, Math.ceil(Math.max(...values) + margin) + 1) - start)] as const;
  };
  const [x, width] = extent("x", picture.width);
  const [y, height] = extent("y", picture.height);
  return { x, y, width, height };
}

/** Visits a rectangle row by row; `index` counts its own pixels. */
export function forEachPixel(rect: Rect, visit: (x: number, y: number, index: number) => void): void {
  for (let y = rect.y, index = 0; y < rect.y + rect.height; y++) {
    for (let x = rect.x; x < rect.x + rect.width; x++) visit(x, y, index++);
  }
}

export const wholePatch = ({ data, width, height }: Pixels): Patch => ({ data, x: 0, y: 0, width, height });

/** A copy of the patch's pixels within a rectangle; transparent where the rectangle reaches beyond the patch. */
export function cropPatch(patch: Patch, { x, y, width, height }: Rect): Patch {
  const data = new Uint8ClampedArray(width * height * 4);
  const left = Math.max(x, patch.x);
  const columns = Math.min(x + width, patch.x + patch.width) - left;
  const bottom = Math.min(y + height, patch.y + patch.height);
  for (let row = Math.max(y, patch.y); row < bottom && columns > 0; row++) {
    const from = ((row - patch.y) * patch.width + left - patch.x) * 4;
    data.set(patch.data.subarray(from, from + columns * 4), ((row - y) * width + left - x) * 4);
  }
  return { data, x, y, width, height };
}

/** The smallest rectangle around the pixels of the area that count; null when none does. */
export function boundsWhere(area: Rect, counts: (index: number) => boolean): Rect | null {
  const { width, height } = area;
  let [left, right, top, bottom] = [width, -1, -1, -1];
  for (let row = 0; row < height; row++) {
    let first = 0;
    while (first < width && !counts(row * width + first)) first++;
    if (first === width) continue;
    let last = width - 1;
    while (!counts(row * width + last)) last--;
    left = Math.min(left, first);
    right = Math.max(right, last);
    if (top < 0) top = row;
    bottom = row;
  }
  return top < 0 ? null : { x: area.x + left, y: area.y + top, width: right - left + 1, height: bottom - top + 1 };
}

function widenRect({ x, y, width, height }: Rect, margin: number): Rect {
  return { x: x - margin, y: y - margin, width: width + 2 * margin, height: height + 2 * margin };
}

/** Transparent pixels around a part, so that its outline stays soft when it is drawn at a fraction of its size. */
const CLEAR_MARGIN = 8;

/** The patch cut down to what is visible of it; null when nothing is. */
export function trimPatch(patch: Patch): Patch | null {
  const visible = boundsWhere(patch, (index) => patch.data[index * 4 + 3]! > 0);
  return visible && cropPatch(patch, widenRect(visible, CLEAR_MARGIN));
}

/** Multiplies each pixel's alpha by a share from 0 to 1. */
export function fadePatch(patch: Patch, shareAt: (x: number, y: number, index: number) => number): void {
  const { data } = patch;
  forEachPixel(patch, (x, y, index) => {
    const at = index * 4 + 3;
    if (data[at] !== 0) data[at] = data[at]! * shareAt(x, y, index);
  });
}

export function alphaAt(patch: Patch, x: number, y: number): number {
  const column = x - patch.x;
  const row = y - patch.y;
  const isInside = column >= 0 && column < patch.width && row >= 0 && row < patch.height;
  return isInside ? patch.data[(row * patch.width + column) * 4 + 3]! : 0;
}

/** Gives a pixel of `target`, by its index, the color that `source` has at a position inside it. */
export function copyColor(source: Patch, x: number, y: number, target: Patch, index: number): void {
  const from = ((y - source.y) * source.width + x - source.x) * 4;
  for (let channel = 0; channel < 3; channel++) target.data[index * 4 + channel] = source.data[from + channel]!;
}

/** Spreads the colors of a patch's solid pixels outwards over its empty ones, each step with the alpha asked for. */
export function bleedPatch(patch: Patch, steps: number, alphaOf: (x: number, y: number, step: number) => number): void {
  const { data, width } = patch;
  const isEmpty = (pixel: number) => data[pixel * 4 + 3] === 0;
  let edge: number[] = [];
  for (let pixel = 0; pixel < width * patch.height; pixel++) {
    if (data[pixel * 4 + 3]! < 128) continue;
    if (isEmpty(pixel - 1) || isEmpty(pixel + 1) || isEmpty(pixel - width) || isEmpty(pixel + width)) edge.push(pixel);
  }
  for (let step = 1; step <= steps; step++) {
    const reached: number[] = [];
    const enter = (pixel: number, from: number) => {
      if (!isEmpty(pixel)) return;
      data.copyWithin(pixel * 4, from * 4, from * 4 + 3);
      data[pixel * 4 + 3] = alphaOf(patch.x + (pixel % width), patch.y + Math.floor(pixel / width), step);
      if (!isEmpty(pixel)) reached.push(pixel);
    };
    for (const pixel of edge) forEachNeighbor(patch, pixel, enter);
    edge = reached;
  }
}
