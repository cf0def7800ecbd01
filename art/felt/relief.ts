// Brushes for a piece's `bump`: dark is a valley, light a ridge. Depths are 0..1.
import type { SKRSContext2D } from "@napi-rs/canvas";
import { lerp } from "../../src/shell/numbers";
import { curve } from "./curves";
import { strokeLine, tracePath } from "./paint";
import { type Knot, type Line, parallel, type SpinePoint, type Vec, walk } from "./points";
import { tube } from "./shapes";

export const valley = (depth: number) => `rgba(0,0,0,${depth})`;
export const ridge = (height: number) => `rgba(255,255,255,${height})`;

/** A valley with little pulls, `pucker` long and `step` apart, where the thread bites. */
export function seam(
  context: SKRSContext2D,
  line: Line,
  { width = 2, depth = 0.9, pucker = 5, step = 7, closed = false } = {},
): void {
  context.save();
  context.lineCap = "round";
  context.lineJoin = "round";
  for (const [x, y, alongX, alongY] of pucker ? walk(line, step, { closed, start: -0.5 }) : []) {
    const pull = (ahead: number) =>
      [pucker, -pucker].map((off): Vec => [x + alongX * ahead - alongY * off, y + alongY * ahead + alongX * off]);
    strokeLine(context, pull(0), valley(0.3), step * 0.36);
    strokeLine(context, pull(step / 2), ridge(0.26), step * 0.36);
  }
  strokeLine(context, line, valley(0.22), width * 2.6, closed);
  strokeLine(context, line, valley(0.35), width * 1.7, closed);
  strokeLine(context, line, valley(depth), width, closed);
  context.restore();
}

const FOLD_LAYERS = 7;

/** A soft fold, wide at its first point and dying away at the last: a valley with a ridge on each side. */
export function fold(context: SKRSContext2D, knots: readonly Knot[], { width = 7, depth = 0.5 } = {}): void {
  const center = curve(knots, false, 10);
  const last = center.length - 1;
  const halfWidth = width * 0.62;
  const band = (offset: number, shade: (amount: number) => string, strength: number) => {
    const beside = parallel(center, offset);
    context.fillStyle = shade((depth * strength * 1.5) / FOLD_LAYERS);
    for (let layer = FOLD_LAYERS; layer > 0; layer--) {
      // The narrower layers end first, so that the tip is soft.
      const size = layer / FOLD_LAYERS;
      const spine = beside.slice(0, Math.round(last * (0.6 + 0.4 * size)) + 1).map(([x, y], index): SpinePoint => {
        const along = index / last;
        const [centerX, centerY] = center[index]!;
        const radius = halfWidth * size * (1 - along ** 1.6) + 0.05;
        return [lerp(x, centerX, along * 0.8), lerp(y, centerY, along * 0.8), radius];
      });
      tracePath(context, tube(spine, { steps: 1, startCap: 0.8, endCap: 0.8 }), true);
      context.fill();
    }
  };
  band(halfWidth, ridge, 0.8);
  band(-halfWidth, ridge, 0.55);
  band(0, valley, 1);
}
