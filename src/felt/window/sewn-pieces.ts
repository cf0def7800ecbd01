import type { Rect } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { setMostRecent } from "../../shell/recent-entries";
import { type Context2D, createSurface } from "../../shell/window/surface";

const CAPACITY = 32;
const MAX_TILE_SIDE = 1024;

/** From the least to the most recently drawn. */
const tiles = new Map<string, OffscreenCanvas>();

/** The pixels that a unit covers, rounded up to a power of two: a piece that grows or shrinks is seldom sewn again. */
function pixelsPerUnit(context: Context2D, bounds: Rect, sharpness: number): number {
  const { a, b, c, d } = context.getTransform();
  const shown = sharpness * Math.max(Math.hypot(a, b), Math.hypot(c, d));
  return clamp(2 ** Math.ceil(Math.log2(shown)), 1 / 4, MAX_TILE_SIDE / Math.max(bounds.width, bounds.height));
}

function sewTile(bounds: Rect, density: number, sew: (surface: Context2D) => void): OffscreenCanvas {
  const surface = createSurface(bounds.width * density, bounds.height * density);
  surface.scale(surface.canvas.width / bounds.width, surface.canvas.height / bounds.height);
  surface.translate(-bounds.x, -bounds.y);
  sew(surface);
  return surface.canvas;
}

/**
 * Draws needlework that is too slow to sew in every frame from a picture of it, as sharp as the context shows it.
 * `key` names everything that `sew` depends on, and `sew` stays inside `bounds`. A piece that is drawn turned blurs
 * unless its `sharpness` is above 1.
 */
export function drawSewnPiece(
  context: Context2D,
  key: string,
  bounds: Rect,
  sew: (surface: Context2D) => void,
  sharpness = 1,
): void {
  const density = pixelsPerUnit(context, bounds, sharpness);
  // A sharper picture serves too, or a piece that breathes across a step would shimmer between two.
  const tileKey = tiles.has(`${key}|${density * 2}`) ? `${key}|${density * 2}` : `${key}|${density}`;
  const tile = tiles.get(tileKey) ?? sewTile(bounds, density, sew);
  setMostRecent(tiles, tileKey, tile, CAPACITY);
  const { imageSmoothingQuality } = context;
  // Mipmaps would blur away what the finer picture gains, and take three times as long.
  context.imageSmoothingQuality = sharpness > 1 ? "low" : "medium";
  context.drawImage(tile, bounds.x, bounds.y, bounds.width, bounds.height);
  // A whip has many pieces, and saving the whole context for each takes as long as drawing it.
  context.imageSmoothingQuality = imageSmoothingQuality;
}
