// Stuffs a flat shape like a cushion: solves ∇²u − u / puff² = −1 inside it, with u = 0 outside. The height is 2√u.
import type { Size } from "../../src/shell/geometry";
import { boxBlur } from "./box-blur";
import type { Patch } from "./patch";

interface Grid extends Size {
  values: Float32Array;
  /** Pixels along one side of a cell. */
  cell: number;
}

/** The cushion is smooth, so it is solved on at most this many cells a side. */
const FINEST_CELLS = 260;
const COARSEST_CELLS = 12;
const OVER_RELAXATION = 1.35;

/** Averages `factor` × `factor` cells into one, with `border` empty cells all round. */
function coarsened(fine: Grid, factor: number, border: number): Grid {
  const width = Math.ceil(fine.width / factor) + 2 * border;
  const height = Math.ceil(fine.height / factor) + 2 * border;
  const values = new Float32Array(width * height);
  const share = 1 / factor ** 2;
  for (let y = 0; y < fine.height; y++) {
    const row = (Math.floor(y / factor) + border) * width + border;
    for (let x = 0; x < fine.width; x++) values[row + ((x / factor) | 0)]! += fine.values[y * fine.width + x]! * share;
  }
  return { width, height, values, cell: fine.cell * factor };
}

/** Solves a grid half as fine first, then refines that by red-black relaxation. */
function solve(mask: Grid, puff: number, rounds: number): Grid {
  const { width, height, cell, values: inside } = mask;
  const values = new Float32Array(width * height);
  if (Math.min(width, height) > COARSEST_CELLS) {
    const rough = solve(coarsened(mask, 2, 0), puff, 30);
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) values[y * width + x] = rough.values[(y >> 1) * rough.width + (x >> 1)]!;
    }
  }
  const source = cell * cell;
  const weight = 1 / (4 + source / (puff * puff));
  for (let sweep = 0; sweep < rounds * 2; sweep++) {
    for (let y = 1; y < height - 1; y++) {
      for (let i = y * width + 1 + ((y + sweep) & 1), end = (y + 1) * width - 1; i < end; i += 2) {
        if (inside[i]! <= 0) {
          values[i] = 0;
          continue;
        }
        const neighbors = values[i - 1]! + values[i + 1]! + values[i - width]! + values[i + width]!;
        const next = values[i]! + OVER_RELAXATION * (inside[i]! * (neighbors + source) * weight - values[i]!);
        values[i] = Math.max(0, next);
      }
    }
  }
  return { ...mask, values };
}

function enlarged({ values, width: stride, cell }: Grid, { width, height }: Size): Float32Array {
  const pixels = new Float32Array(width * height);
  const between = new Float32Array(stride + 1);
  for (let y = 0; y < height; y++) {
    const gridY = (y + 0.5) / cell + 0.5;
    const [row, down] = [Math.floor(gridY) * stride, gridY % 1];
    for (let x = 0; x < stride; x++) between[x] = values[row + x]! * (1 - down) + values[row + stride + x]! * down;
    for (let x = 0; x < width; x++) {
      const gridX = (x + 0.5) / cell + 0.5;
      const column = gridX | 0;
      pixels[y * width + x] = between[column]! + (between[column + 1]! - between[column]!) * (gridX - column);
    }
  }
  return pixels;
}

/** The height of every pixel of the patch. Heights and `puff` are in pixels. */
export function inflate(patch: Patch, puff: number, stuffing: number): Float32Array {
  const { width, height, coverage } = patch;
  const cell = Math.ceil(Math.max(width, height) / FINEST_CELLS);
  const mask = coarsened({ width, height, values: coverage, cell: 1 }, cell, 1);
  const heights = enlarged(solve(mask, puff, 26), patch);
  boxBlur(heights, patch, cell);
  boxBlur(heights, patch, cell);
  for (let i = 0; i < heights.length; i++) heights[i] = 2 * stuffing * Math.sqrt(heights[i]! + 0.15);
  return heights;
}
