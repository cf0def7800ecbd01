import { boxBlur } from "./box-blur";
import { fiberTile, TILE_SIZE } from "./fiber-tiles";
import { inflate } from "./inflate";
import type { Material } from "./materials";
import { chain, invert, magnification, rotation, scaling, translation } from "./matrix";
import { type Patch, paintPatch } from "./patch";
import type { Brush, Piece } from "./piece";
import type { Random } from "./random";

/** The sizes that a stage's resolution gives to things. */
export interface Gauge {
  /** Supersampled pixels for one design unit. */
  scale: number;
  /** Tile pixels for one supersampled pixel. Fibers grow more slowly than the picture, or large ones would look coarse. */
  fiber: number;
  /** Supersampled pixels for one unit of fuzz or of a hair's width. */
  hair: number;
  supersample: number;
}

/** One value for each pixel of a patch. */
export interface ClothSurface {
  /** In pixels. */
  heights: Float32Array;
  /** About -2.5..2.5. */
  fibers: Float32Array;
  /** The painted seams and folds, -1..1. */
  relief?: Float32Array;
}

function readRelief(patch: Patch, bump: Brush, scale: number): Float32Array {
  const greys = paintPatch(patch, "#808080", bump);
  const relief = new Float32Array(patch.coverage.length);
  for (let i = 0; i < relief.length; i++) relief[i] = (greys[i * 4]! - 128) / 128;
  // Without the blur the light would show every one of the 256 steps.
  boxBlur(relief, patch, Math.max(1, Math.round(0.4 * scale)));
  if (scale > 3) boxBlur(relief, patch, 2);
  return relief;
}

/** The tile is laid in the piece's own space, so that it turns with the bone. */
function layFibers(patch: Patch, cloth: Piece & Material, gauge: Gauge, random: Random): Float32Array {
  const { width, height, coverage, toStage } = patch;
  const [anchorX, anchorY, anchorAngle] = cloth.anchor ?? [0, 0, 0];
  const [a, b, c, d, originU, originV] = chain(
    translation((random() + 64) * TILE_SIZE, (random() + 64) * TILE_SIZE),
    scaling((gauge.fiber / (cloth.fiberSize ?? 1)) * magnification(toStage)),
    rotation(-(cloth.fiberAngle ?? 0) - anchorAngle),
    translation(-anchorX, -anchorY),
    invert(toStage),
    translation(patch.x, patch.y),
  );
  const tile = fiberTile(cloth.fiber);
  const wrap = TILE_SIZE - 1;
  const fibers = new Float32Array(coverage.length);
  for (let y = 0, i = 0; y < height; y++) {
    for (let x = 0; x < width; x++, i++) {
      if (coverage[i]! <= 0) continue;
      const u = a * x + c * y + originU;
      const v = b * x + d * y + originV;
      const column = Math.floor(u);
      const row = Math.floor(v);
      const left = column & wrap;
      const right = (column + 1) & wrap;
      const top = (row & wrap) * TILE_SIZE;
      const bottom = ((row + 1) & wrap) * TILE_SIZE;
      const upper = tile[top + left]! + (tile[top + right]! - tile[top + left]!) * (u - column);
      const lower = tile[bottom + left]! + (tile[bottom + right]! - tile[bottom + left]!) * (u - column);
      fibers[i] = upper + (lower - upper) * (v - row);
    }
  }
  return fibers;
}

/** Stuffs the patch, then adds its seams and folds and the fibers of its cloth. */
export function shapeSurface(patch: Patch, cloth: Piece & Material, gauge: Gauge, random: Random): ClothSurface {
  const heights = inflate(patch, (cloth.puff ?? 14) * magnification(patch.toStage), cloth.height ?? 0.85);
  const raise = (by: Float32Array, pixels: number) => {
    for (let i = 0; i < heights.length; i++) heights[i]! += by[i]! * pixels;
  };
  const relief = cloth.bump && readRelief(patch, cloth.bump, gauge.scale);
  if (relief) raise(relief, (cloth.bumpDepth ?? 4) * gauge.scale);
  const fibers = layFibers(patch, cloth, gauge, random);
  raise(fibers, (cloth.relief * gauge.supersample) / 2 / gauge.fiber);
  return { heights, fibers, relief };
}
