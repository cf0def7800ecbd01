import { frameRect, type GameArtAsset, isGameSheet } from "../../art/game-art";
import type { GameScene } from "./game-scene";

/** Draws one frame on a square of 100 by 100 units, which is stretched over the frame. */
export type StandIn = (context: CanvasRenderingContext2D, frame: number) => void;

/** Replaces a picture that did not load by a plain drawing, or by nothing, so that the game can be played. */
export function standInFor(scene: GameScene, asset: GameArtAsset, draw?: StandIn): void {
  const texture = scene.hasArt(asset) ? null : scene.textures.createCanvas(asset.id, asset.width, asset.height);
  if (!texture) return;
  const { context } = texture;
  const sheet = isGameSheet(asset) ? asset : null;
  for (let frame = 0; frame < (sheet?.frameCount ?? 1); frame++) {
    const { x, y, width, height } = sheet ? frameRect(sheet, frame) : { ...asset, x: 0, y: 0 };
    texture.add(frame, 0, x, y, width, height);
    context.setTransform(width / 100, 0, 0, height / 100, x, y);
    draw?.(context, frame);
  }
  texture.refresh();
}

export function fillOval(
  context: CanvasRenderingContext2D,
  color: string,
  x: number,
  y: number,
  radiusX: number,
  radiusY = radiusX,
) {
  context.fillStyle = color;
  context.beginPath();
  context.ellipse(x, y, radiusX, radiusY, 0, 0, Math.PI * 2);
  context.fill();
}
