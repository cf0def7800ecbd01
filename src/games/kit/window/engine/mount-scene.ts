import * as Phaser from "phaser";
import { hasGraphicsCard } from "../../../../shell/window/graphics-card";
import { pixelDensity } from "../canvas/hidpi-canvas";
import type { GameScene } from "./game-scene";

/** Runs a scene in a `FittedStage` until the returned function is called, which leaves nothing of it. */
export function mountScene(host: HTMLElement, scene: GameScene): () => void {
  const { width, height } = scene.stageSize;
  const density = Math.max(1, host.clientWidth / width) * pixelDensity();
  const game = new Phaser.Game({
    parent: host,
    scale: {
      width: Math.round(width * density),
      height: Math.round(height * density),
      mode: Phaser.Scale.NONE,
      expandParent: false,
    },
    transparent: true,
    // Smoothing the edges of shapes takes four samples a pixel, which a processor can't afford.
    antialiasGL: hasGraphicsCard(),
    // The engine starts with several buffers for this many quads. Its default of 16,384 delays the first frame.
    batchSize: 2048,
    banner: false,
    autoFocus: false,
    audio: { noAudio: true },
    input: { keyboard: false, gamepad: false },
    // Smoothed time runs slow on a busy machine, and for two seconds after the focus returns.
    fps: { smoothStep: false },
    loader: { crossOrigin: "anonymous", imageLoadType: "HTMLImageElement" },
    scene,
  });
  game.canvas.dataset.sceneLoading = "true";

  // The engine maps the pointer by the place where it last measured its canvas.
  const remeasure = () => game.isRunning && game.scale.refresh();
  const sizeWatcher = new ResizeObserver(remeasure);
  sizeWatcher.observe(host);
  host.addEventListener("pointerenter", remeasure);

  return () => {
    sizeWatcher.disconnect();
    host.removeEventListener("pointerenter", remeasure);
    scene.release();
    // The engine leaves its WebGL context to the garbage collector, and a page may have only a few.
    const gl = game.renderer && "gl" in game.renderer ? game.renderer.gl : null;
    game.events.once(Phaser.Core.Events.DESTROY, () =>
      queueMicrotask(() => gl?.getExtension("WEBGL_lose_context")?.loseContext()),
    );
    game.canvas.remove();
    game.destroy(true);
    // The engine obeys in its next frame, and after one that has failed no other comes. While it starts, one does.
    if (game.isRunning) game.step(0, 0);
  };
}
