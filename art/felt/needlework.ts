// Lines exist only as thread. Lengths are design units, colors "#rrggbb".
import { mixHex, withAlpha } from "../../src/shell/color";
import { curve } from "./curves";
import { shadowed } from "./materials";
import { transform, translation } from "./matrix";
import { fillOval, strokeLine, withStops } from "./paint";
import type { PieceStyle } from "./piece";
import { type Knot, type Line, type Shape, type Vec, walk } from "./points";
import type { Stage } from "./stage";

const THREAD_SHADE = "#2a1020";

/** The straight line that reaches (dx, dy) to either side of a point. */
const dash = (x: number, y: number, dx: number, dy: number): Vec[] => [
  [x - dx, y - dy],
  [x + dx, y + dy],
];

/** A running stitch: little raised capsules of thread. `slant` 1 sets them at 45 degrees to the line. */
export function stitch(
  stage: Stage,
  line: Line,
  { length = 5.5, gap = 3.4, width = 1.7, color = "#ffffff", closed = false, alpha = 1, slant = 0 } = {},
): void {
  const coats = [
    { dx: 0.35, dy: 0.9, long: 1.12, wide: 1.25, paint: withAlpha(mixHex(THREAD_SHADE, color, 0.1), 0.38) },
    { dx: 0, dy: 0, long: 1, wide: 1, paint: mixHex(color, THREAD_SHADE, 0.6) },
    { dx: -0.08, dy: -0.1, long: 0.96, wide: 0.86, paint: color },
    { dx: -0.2, dy: -0.32, long: 0.7, wide: 0.3, paint: mixHex(color, "#ffffff", 0.45) },
  ];
  stage.draw((context) => {
    context.lineCap = "round";
    context.globalAlpha = alpha;
    for (const [x, y, alongX, alongY] of walk(line, length + gap, { closed, start: -0.5 })) {
      const [halfX, halfY] = [((alongX - alongY * slant) * length) / 2, ((alongY + alongX * slant) * length) / 2];
      for (const { dx, dy, long, wide, paint } of coats) {
        strokeLine(context, dash(x + dx, y + dy, halfX * long, halfY * long), paint, width * wide);
      }
    }
  });
}

/**
 * A single sewn line of twisted thread: a mouth, a brow, a whisker.
 * `taper` (0..1) thins both ends; `shadow` is the alpha of its shadow; without `ply` it is smooth.
 */
export function thread(
  stage: Stage,
  knots: readonly Knot[],
  { width = 2.6, color = "#5a2f22", steps = 12, ply = true, taper = 0, shadow = 0.35 } = {},
): void {
  const line = curve(knots, false, knots.length > 2 || taper ? steps : 1);
  stage.draw((context) => {
    context.lineCap = "round";
    context.lineJoin = "round";
    const coat = (dx: number, dy: number, paint: string, coatWidth: number) => {
      const moved = transform(translation(dx, dy), line);
      if (!taper) return strokeLine(context, moved, paint, coatWidth);
      for (let index = 0; index < moved.length - 1; index++) {
        const fromMiddle = (2 * index) / (moved.length - 2 || 1) - 1;
        strokeLine(context, moved.slice(index, index + 2), paint, coatWidth * (1 - taper * fromMiddle ** 2));
      }
    };
    coat(0.3, width * 0.4, `rgba(60,20,40,${shadow})`, width * 1.15);
    coat(0, 0, mixHex(color, "#1a0814", 0.45), width);
    coat(-width * 0.06, -width * 0.08, color, width * 0.8);
    if (!ply) return;
    const twist = withAlpha(mixHex(color, "#ffffff", 0.22), 0.75);
    for (const [x, y, alongX, alongY] of walk(line, width * 0.8, { start: -0.5 })) {
      const across = dash(x, y, (alongX + alongY) * width * 0.3, (alongY - alongX) * width * 0.3);
      strokeLine(context, across, twist, width * 0.24);
    }
  });
}

/** A satin-stitched patch, slightly raised: a nose, lips. */
export function satin(stage: Stage, shape: Shape, color: string, style: PieceStyle = {}): void {
  const raised = { puff: 2.2, height: 0.7, ...shadowed(0.35, 1.6, 0.9, 0.3) };
  stage.piece(shape, { material: "thread", color, fiberAngle: 8, ...raised, ...style });
}

/** Cheek color rubbed into the cloth, with `marks` tiny slanted stitches on it. */
export function blush(
  stage: Stage,
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  { color = "#f0706a", alpha = 0.5, marks = 0 } = {},
): void {
  stage.draw((context) => {
    context.transform(radiusX, 0, 0, radiusY, x, y);
    const glow = withStops(
      context.createRadialGradient(0, 0, 0, 0, 0, 1),
      [0, withAlpha(color, alpha)],
      [0.45, withAlpha(color, alpha * 0.68)],
      [1, withAlpha(color, 0)],
    );
    fillOval(context, glow, 0, 0, 1);
  });
  const look = { width: radiusX * 0.13, color: mixHex(color, "#d8484c", 0.3), ply: false, shadow: 0.15 };
  for (let mark = 0; mark < marks; mark++) {
    const markX = x + (mark - (marks - 1) / 2) * radiusX * 0.42;
    thread(stage, dash(markX, y, -radiusX * 0.09, radiusY * 0.26), look);
  }
}
