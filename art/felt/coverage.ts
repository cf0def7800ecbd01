/*
 * Measures pixel coverage by cutting each pixel row into eight scanlines. Polygon edges are first
 * turned into crossings with a direction, kept per scanline; each scanline is then walked from
 * left to right, and its filled stretches are averaged into the row.
 */
import type { Rect } from "../../src/shell/geometry";
import { clamp } from "../../src/shell/numbers";
import type { Polygon } from "./points";

const SCANLINES_PER_PIXEL = 8;

interface Crossing {
  x: number;
  winding: number;
}

function crossingsOf(polygons: readonly Polygon[], box: Rect): Crossing[][] {
  const scanlines: Crossing[][] = Array.from({ length: box.height * SCANLINES_PER_PIXEL }, () => []);
  const scanlineOf = (y: number) => (y - box.y) * SCANLINES_PER_PIXEL - 0.5;
  for (const polygon of polygons) {
    polygon.forEach((to, index) => {
      const from = polygon.at(index - 1)!;
      const [start, end] = [scanlineOf(from[1]), scanlineOf(to[1])];
      const last = Math.min(scanlines.length, Math.max(start, end));
      // Rounding up and stopping before `last` gives a corner that lies on a scanline to just one
      // of its two edges. A level edge gets no lines, so nothing is divided by zero.
      for (let line = Math.max(0, Math.ceil(Math.min(start, end))); line < last; line++) {
        const x = from[0] + ((to[0] - from[0]) * (line - start)) / (end - start) - box.x;
        scanlines[line]!.push({ x: clamp(x, 0, box.width), winding: end > start ? 1 : -1 });
      }
    });
  }
  return scanlines;
}

/**
 * How much of each pixel of the box the polygons cover, 0..1, by the non-zero rule.
 * Filling a canvas would do the same, but reading it back takes memory that can't be freed at will.
 */
export function coverageOf(polygons: readonly Polygon[], box: Rect): Float32Array {
  const scanlines = crossingsOf(polygons, box);
  const coverage = new Float32Array(box.width * box.height);
  const changes = new Float64Array(box.width + 2);
  for (let y = 0; y < box.height; y++) {
    changes.fill(0);
    for (let line = y * SCANLINES_PER_PIXEL; line < (y + 1) * SCANLINES_PER_PIXEL; line++) {
      let depth = 0;
      for (const { x, winding } of scanlines[line]!.sort((a, b) => a.x - b.x)) {
        const change = Number(depth + winding !== 0) - Number(depth !== 0);
        const column = Math.floor(x);
        // Stores changes, not amounts: filling from x 2.25 adds 0.75 to column 2 and 0.25 to
        // column 3, and the running sum below keeps 1 from there on. As x can equal the width, two
        // spare columns are needed.
        changes[column]! += change * (column + 1 - x);
        changes[column + 1]! += change * (x - column);
        depth += winding;
      }
    }
    for (let x = 0, sum = 0; x < box.width; x++) {
      sum += changes[x]!;
      coverage[y * box.width + x] = Math.round((sum / SCANLINES_PER_PIXEL) * 255) / 255;
    }
  }
  return coverage;
}
