import type { Context2D } from "../../../shell/window/surface";
import { type AppliqueName, sewApplique } from "../../face/window/appliques";
import { PictureCache } from "./picture-cache";

const TILE_SIDE = 112;
/** Leaves room on the tile for the backing and the shadow. */
const TILE_RADIUS = 44;

const tiles = new PictureCache(TILE_SIDE, 128);

export interface StampStyle {
  angle?: number;
  /** Multiplies the context's own. */
  alpha?: number;
  mirrored?: boolean;
}

/** Draws an appliqué from a picture that is sewn only once: cheap enough for dozens in every frame. */
export function stamp(
  context: Context2D,
  name: AppliqueName,
  color: string,
  x: number,
  y: number,
  radius: number,
  { angle = 0, alpha = 1, mirrored = false }: StampStyle = {},
): void {
  if (alpha <= 0 || radius <= 0) return;
  const tile = tiles.get(name + color, (surface) => sewApplique(surface, name, color, [0, 0], TILE_RADIUS));
  const scale = radius / TILE_RADIUS;
  context.save();
  context.globalAlpha *= Math.min(1, alpha);
  context.imageSmoothingQuality = "medium";
  context.translate(x, y);
  context.rotate(angle);
  context.scale(mirrored ? -scale : scale, scale);
  context.drawImage(tile, -TILE_SIDE / 2, -TILE_SIDE / 2);
  context.restore();
}
