// Where the subjects of an action's frames stand in their cells.
import { ATLAS_CELL_SIZE as CELL } from "../../companions/files/action-override";
import { boundsWhere } from "../../rig/cutout/pixels/patch";
import type { Pixels } from "../../rig/pixels";
import type { Rect, Size } from "../../shell/geometry";

/** The point of every cell that stands on the ground, in fractions of it. */
export const SHARED_ANCHOR = { x: 0.5, y: 0.94 };
const FOOT_LINE = Math.round(SHARED_ANCHOR.y * CELL);
const CONTENT_SIDE = 0.9 * CELL;

const SAMPLE_COUNT = 16_384;
const LEAST_OPAQUE_ALPHA = 245;
const LEAST_CONTENT_ALPHA = 12;

/** Whether somebody has cut the picture out already, judged by a grid of samples. */
export function hasTransparency({ data, width, height }: Pixels): boolean {
  const step = Math.max(1, Math.floor(Math.sqrt((width * height) / SAMPLE_COUNT)));
  for (let y = 0; y < height; y += step) {
    for (let x = 0; x < width; x += step) if (data[4 * (y * width + x) + 3]! < LEAST_OPAQUE_ALPHA) return true;
  }
  return false;
}

export function contentBox({ data, width, height }: Pixels): Rect | null {
  return boundsWhere({ x: 0, y: 0, width, height }, (pixel) => data[4 * pixel + 3]! >= LEAST_CONTENT_ALPHA);
}

/** Each subject's box in its cell, in pixels: all at one scale, centered, and on one foot line. */
export function placeOnCells(subjects: readonly Size[]): Rect[] {
  const scale = CONTENT_SIDE / Math.max(...subjects.flatMap(({ width, height }) => [width, height]));
  return subjects.map((subject) => {
    const width = Math.max(1, Math.round(subject.width * scale));
    const height = Math.max(1, Math.round(subject.height * scale));
    return { x: Math.round((CELL - width) / 2), y: FOOT_LINE - height, width, height };
  });
}
