import * as Phaser from "phaser";
import type { Size } from "../../../shell/geometry";
import type { GameScene } from "../../kit/window/engine/game-scene";

let paintedCount = 0;

/** Adds an image that `paint` draws once, in stage units around the image's middle. Its texture goes when it does. */
export function addPaintedImage(
  scene: GameScene,
  { width, height }: Size,
  paint: (context: CanvasRenderingContext2D) => void,
): Phaser.GameObjects.Image {
  const { density, textures } = scene;
  const canvas = document.createElement("canvas");
  canvas.width = Math.ceil(width * density);
  canvas.height = Math.ceil(height * density);
  const context = canvas.getContext("2d", { willReadFrequently: true })!;
  context.setTransform(density, 0, 0, density, canvas.width / 2, canvas.height / 2);
  paint(context);
  const key = `match3-painted-${++paintedCount}`;
  textures.addCanvas(key, canvas);
  return scene.add
    .image(0, 0, key)
    .setScale(1 / density)
    .once(Phaser.GameObjects.Events.DESTROY, () => textures.exists(key) && textures.remove(key));
}
