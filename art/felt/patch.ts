import type { Rect, Size } from "../../src/shell/geometry";
import { coverageOf } from "./coverage";
import { type Matrix, multiply, transform, translation } from "./matrix";
import { blank, pixelsOf, release } from "./pictures";
import type { Brush } from "./piece";
import { area, boundsOf, type Polygon, polygonsOf, type Shape } from "./points";

/** A piece cut out: the box of supersampled stage pixels that it lies in. */
export interface Patch extends Rect {
  /** From the design units that the shape was given in to stage pixels. */
  toStage: Matrix;
  /** In stage pixels, all running clockwise. */
  outlines: Polygon[];
  /** 0..1 for each pixel. */
  coverage: Float32Array;
}

const MARGIN = 4;
/** A piece that runs off the stage is inflated this many pixels beyond it, so that it doesn't round off at the border. */
const OVERHANG = 200;

/** Nothing, if the shape lies off the stage. */
export function cutPatch(shape: Shape, clip: Shape | undefined, toStage: Matrix, stage: Size): Patch | undefined {
  const placed = (of: Shape) => polygonsOf(of).map((polygon) => transform(toStage, polygon));
  const outlines = placed(shape).map((outline) => (area(outline) < 0 ? outline.reverse() : outline));
  const [left, top, right, bottom] = boundsOf(outlines);
  const x = Math.floor(Math.max(left - MARGIN, -OVERHANG));
  const y = Math.floor(Math.max(top - MARGIN, -OVERHANG));
  const width = Math.ceil(Math.min(right + MARGIN, stage.width + OVERHANG)) - x;
  const height = Math.ceil(Math.min(bottom + MARGIN, stage.height + OVERHANG)) - y;
  if (!(width >= 3 && height >= 3)) return undefined;

  const box = { x, y, width, height };
  const whole = coverageOf(outlines, box);
  const kept = clip && coverageOf(placed(clip), box);
  return { ...box, toStage, outlines, coverage: kept ? whole.map((value, index) => value * kept[index]!) : whole };
}

/** The patch's pixels after a brush has painted over a flat color. */
export function paintPatch(patch: Patch, color: string, brush?: Brush): Uint8ClampedArray {
  const context = brush ? blank(patch.width, patch.height) : blank(1, 1);
  context.fillStyle = color;
  context.fillRect(0, 0, patch.width, patch.height);
  context.setTransform(...multiply(translation(-patch.x, -patch.y), patch.toStage));
  brush?.(context);
  const pixels = pixelsOf(context.canvas);
  release(context.canvas);
  if (brush) return pixels;
  const flat = new Uint32Array(patch.coverage.length).fill(new Uint32Array(Uint8Array.from(pixels).buffer)[0]!);
  return new Uint8ClampedArray(flat.buffer);
}
