// Running stitches for a scene's vector layers, in the layer's present line style.
import type * as Phaser from "phaser";
import { TAU } from "../../../../shell/numbers";

type Graphics = Phaser.GameObjects.Graphics;

/** From one stitch to the next. */
const PITCH = 15;
const THREAD_SHARE = 0.58;

/** A growing `travel` moves the stitches toward the end of the line. */
export function stitchLine(layer: Graphics, fromX: number, fromY: number, toX: number, toY: number, travel = 0): void {
  const length = Math.hypot(toX - fromX, toY - fromY);
  const [alongX, alongY] = [(toX - fromX) / length, (toY - fromY) / length];
  for (let start = (travel % PITCH) - PITCH; start < length; start += PITCH) {
    const [from, to] = [Math.max(0, start), Math.min(length, start + PITCH * THREAD_SHARE)];
    if (to > from)
      layer.lineBetween(fromX + alongX * from, fromY + alongY * from, fromX + alongX * to, fromY + alongY * to);
  }
}

/** `turn` is in radians. */
export function stitchRing(layer: Graphics, x: number, y: number, radius: number, turn = 0, count = 20): void {
  for (let index = 0; index < count; index++) {
    const from = turn + (index / count) * TAU;
    const to = from + (THREAD_SHARE / count) * TAU;
    layer.lineBetween(
      x + Math.cos(from) * radius,
      y + Math.sin(from) * radius,
      x + Math.cos(to) * radius,
      y + Math.sin(to) * radius,
    );
  }
}
