// Cut-out felt and loose yarn: the symbols that show how somebody feels. Each is drawn around the origin at radius 50.

import {
  dropShape,
  flowerShape,
  heartShape,
  motif,
  sparkShape,
  spiralLine,
  starShape,
} from "../../../felt/window/motifs";
import {
  bow,
  CREAM,
  cushion,
  inLight,
  isolated,
  type Knot,
  oval,
  paint,
  runningStitch,
  sampled,
  smooth,
  thread,
  threadOutline,
} from "../../../felt/window/needlework";
import { mixHex } from "../../../shell/color";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";

/**
 * The size that the drawings below are made for. sewApplique divides the wanted radius by it, so
 * the numbers written out in paths, knots and thread widths are fixed to this value and would not
 * follow a change of it.
 */
const APPLIQUE_RADIUS = 50;

/**
 * Draws around the origin of a context that sewApplique has already moved, turned and scaled. A
 * drawing may leave its own translation or line style behind, because that caller runs it inside
 * isolated.
 */
type Applique = (context: Context2D, color: string) => void;

/** A stuffed shape with a running stitch inside its edge. */
const patch =
  (shape: (radius: number) => Path2D, stitchedAt: number): Applique =>
  (context, color) => {
    // The shape is built twice, once at the full radius of 50 for the stuffing and once at
    // `stitchedAt` for the seam. The heart's seam, for example, is a heart of radius 37, lightened
    // from the same color.
    cushion(context, shape(APPLIQUE_RADIUS), color, 15);
    runningStitch(context, shape(stitchedAt), inLight(color, 0.86), 4.2);
  };

/** Thick yarn on a pale backing, which keeps it readable on hair and on any wallpaper. */
const yarn =
  (width: number, lines: readonly (readonly Knot[])[]): Applique =>
  (context, color) => {
    // All backings go down before any yarn. In a single loop, the backing of a later line would
    // cover the yarn of an earlier one wherever they meet, as the four arms of the cross do in the
    // middle. The backing is 9 units wider than the yarn, so yarn of 14 lies on a band of 23.
    for (const line of lines) paint(context, threadOutline(line, { color, width: width + 9 }), CREAM);
    for (const line of lines) thread(context, line, { color, width });
  };

/**
 * Rotates every knot about the origin by `angle` radians, clockwise on screen because y points
 * down. A quarter turn takes [34, 34] to [-34, 34], which is how the cross gets its second arm
 * from its first.
 */
const turned = (line: readonly Knot[], angle: number) =>
  line.map(([x, y]): Knot => [x * Math.cos(angle) - y * Math.sin(angle), x * Math.sin(angle) + y * Math.cos(angle)]);

/** The line, `count` times around the origin. */
const rosette = (count: number, line: readonly Knot[]) =>
  Array.from({ length: count }, (_, index) => turned(line, (TAU * index) / count));

/**
 * A white highlight, drawn last so that it lies on top. `size` is the longer half-axis and the
 * other is 0.6 of it: 15 gives an oval of 9 by 15.
 */
const glint = (context: Context2D, x: number, y: number, size: number) =>
  paint(context, oval(x, y, size * 0.6, size, 0.5), "rgba(255, 255, 255, 0.88)");

function drawNote(context: Context2D, color: string): void {
  const head = oval(-16, 28, 23, 18, -0.35);
  context.lineWidth = 9;
  context.strokeStyle = CREAM;
  // The head needs a backing of its own, as yarn only makes one for the stem and the flag. The
  // stroke is centered on the edge and the cushion later hides its inner half, so 4.5 of its 9
  // units stay visible.
  context.stroke(head);
  yarn(13, [
    [
      [1, 24],
      [1, -42],
    ],
    smooth([1, -42], [14, -28], [30, -20], [32, -2]),
  ])(context, color);
  // Comes after the yarn to cover the foot of the stem, which starts at [1, 24], inside the head.
  cushion(context, head, color, 10);
}

function drawBag(context: Context2D, color: string): void {
  // The handle is sewn before the body, which then lies over it where the two overlap. Its color
  // is fixed; `color` tints only the body.
  yarn(9, [bow(19, -32, -12)])(context, "#c98a4b");
  cushion(context, motif("M-32-18H32Q38-18 39-11L44 39Q45 48 36 48H-36Q-45 48-44 39L-39-11Q-38-18-32-18Z"), color, 12);
  runningStitch(context, motif("M-31-8H31L35 39H-35Z"), CREAM, 3.6);
  // Moves the origin down for the heart and is not undone here, so anything added after it would
  // also land 16 units lower.
  context.translate(0, 16);
  cushion(context, heartShape(16), CREAM, 4);
}

function drawPaperPlane(context: Context2D, color: string): void {
  cushion(context, motif("M48-14L-22 8L-20 38L2 20Z"), color, 8);
  // The two cream wings share the nose at (52, -16) and go over the colored fold, which stays
  // visible only where they leave it uncovered.
  cushion(context, motif("M52-16L-50-22L-24 6Z"), CREAM, 7);
  cushion(context, motif("M52-16L-12 12L18 36Z"), CREAM, 7);
  runningStitch(context, motif("M34-13L-24-4M36-6L12 20"), color, 3.4);
}

function drawRiceBall(context: Context2D, color: string): void {
  cushion(context, motif("M-14-40Q0-54 14-40Q38-12 48 20Q52 44 26 44H-26Q-52 44-48 20Q-38-12-14-40Z"), CREAM, 13);
  // The dark strip ends at y 45, one unit below the ball's own edge at 44, so no cream shows
  // beneath it. Only the small oval above it takes `color`.
  cushion(context, motif("M-15 8H15Q20 8 20 13V45H-20V13Q-20 8-15 8Z"), "#35543f", 6);
  cushion(context, oval(0, -14, 9), color, 5);
}

function drawSpeechBubble(context: Context2D, color: string): void {
  cushion(context, motif("M-20-36H20C62-36 62 28 20 28H-8Q-20 42-38 44Q-30 34-30 26C-62 16-58-36-20-36Z"), CREAM, 9);
  // Follows the round part of the bubble and leaves out the tail. Only these stitches take
  // `color`.
  runningStitch(context, motif("M-19-27H19C50-27 50 19 19 19H-19C-50 19-50-27-19-27Z"), color, 3.2);
}

function drawPlaster(context: Context2D, color: string): void {
  cushion(context, motif("M-32-20H32C58-20 58 20 32 20H-32C-58 20-58-20-32-20Z"), color, 8);
  cushion(context, motif("M-16-16H16V16H-16Z"), CREAM, 4);
  // Two open curves, one at each end. They stop at x 22 and -22, which keeps them 6 units clear of
  // the pad's edges at 16 and -16.
  runningStitch(context, motif("M22-12H32C46-12 46 12 32 12H22M-22-12H-32C-46-12-46 12-32 12H-22"), "#a9784b", 2.6);
  context.translate(0, 1);
  paint(context, heartShape(9), "#e8646c");
}

function drawBrokenHeart(context: Context2D, color: string): void {
  // Clip areas that share the same zigzag from (0, -60) to (0, 60) and close on opposite sides, so
  // the halves would fit together without the rotation. They reach to 60 to leave room around a
  // heart of radius 50.
  const halves = ["M0-60L-9-12L8 4L-6 22L0 60H-60V-60Z", "M0-60L-9-12L8 4L-6 22L0 60H60V-60Z"];
  for (const [index, half] of halves.entries()) {
    // Each half needs its own saved state: a second clip in the same state would be intersected
    // with the first.
    isolated(context, () => {
      // Turns the half about (0, 44), near the lower tip, so the crack opens towards the top. At y
      // -60, 104 units above the pivot, 0.11 radians moves each side outwards by about 11 units.
      // The clip is set afterwards and therefore turns along with the heart.
      context.translate(0, 44);
      context.rotate(index === 0 ? -0.11 : 0.11);
      context.translate(0, -44);
      context.clip(motif(half));
      patch(heartShape, 37)(context, color);
    });
  }
}

const APPLIQUES = {
  heart: patch(heartShape, 37),
  star(context, color) {
    // Sewn on a darker one, to stand out from yellow feathers and a tan hat.
    cushion(context, starShape(APPLIQUE_RADIUS + 5, 5, 0.58), mixHex(color, "#b8481a", 0.72), 6);
    // The face of the star has a radius of 0.92 * 50 = 46 on a backing of 55, which leaves a dark
    // rim. The factor applies to the seam as well: 32 becomes about 29.
    patch((radius) => starShape(radius * 0.92), 32)(context, color);
  },
  puff: patch((radius) => flowerShape(radius, 6, 0.26), 36),
  bang: patch((radius) => starShape(radius, 8, 0.62), 31),
  flower(context, color) {
    cushion(context, flowerShape(APPLIQUE_RADIUS, 5, 0.55), color, 12);
    cushion(context, oval(0, 0, 15), "#ffd45e", 8);
  },
  ring: (context, color) => runningStitch(context, oval(0, 0, APPLIQUE_RADIUS), color, 4.55),
  spark(context, color) {
    cushion(context, sparkShape(APPLIQUE_RADIUS), color, 9);
    paint(context, sparkShape(22), inLight(color, 0.85));
  },
  drop(context, color) {
    cushion(context, dropShape(APPLIQUE_RADIUS), color, 15);
    glint(context, -13, 8, 12);
  },
  bead(context, color) {
    cushion(context, oval(0, 0, APPLIQUE_RADIUS), color, 24);
    glint(context, -17, -19, 15);
  },
  bubble(context, color) {
    // Confines the lowered alpha to the fill, so the rim and the glint keep their strength.
    // Multiplying respects an alpha that the caller has set.
    isolated(context, () => {
      context.globalAlpha *= 0.68;
      paint(context, oval(0, 0, 46), inLight(color, 0.35));
    });
    // The angle runs to 6.2, just short of a full turn of about 6.28, so the ends of the thread
    // nearly meet. Turning the line by one radian moves that seam from the far right to the lower
    // right.
    thread(
      context,
      turned(
        sampled(40, (turn) => [45 * Math.cos(turn * 6.2), 45 * Math.sin(turn * 6.2)]),
        1,
      ),
      { color, width: 10 },
    );
    glint(context, -17, -18, 14);
  },
  anger: yarn(14, rosette(4, smooth([13, -42], [17, -17], [42, -13]))),
  question: yarn(17, [
    smooth([-21, -22], [-12, -39], [10, -40], [22, -22], [4, -2], [0, 13]),
    [
      [0, 41],
      [0, 42],
    ],
  ]),
  exclamation: yarn(19, [
    [
      [0, -40],
      [0, 10],
    ],
    [
      [0, 40],
      [0, 41],
    ],
  ]),
  zed: yarn(15, [
    [
      [-28, -32],
      [28, -32],
    ],
    [
      [28, -32],
      [-28, 32],
    ],
    [
      [-28, 32],
      [28, 32],
    ],
  ]),
  cross: yarn(
    19,
    rosette(4, [
      [0, 0],
      [34, 34],
    ]),
  ),
  spiral: yarn(10, [spiralLine(44, 2.3)]),
  /** Three strokes that fan out to the right. */
  rays: yarn(12, [
    [
      [-26, -22],
      [14, -44],
    ],
    [
      [-18, 0],
      [34, 0],
    ],
    [
      [-26, 22],
      [14, 44],
    ],
  ]),
  scratches: yarn(9, [
    [
      [-20, -32],
      [-34, 26],
    ],
    [
      [6, -40],
      [-10, 40],
    ],
    [
      [32, -28],
      [20, 30],
    ],
  ]),
  /** A tear that somebody has sewn shut. */
  mending(context, color) {
    cushion(context, motif("M-52 4Q-20-20 6-14Q30-12 52-6Q24 20-4 15Q-28 14-52 4Z"), color, 9);
    // Each pair is a stitch's middle and half its height, longer near the center, where the tear
    // is wider. The pair [-27, 15] runs from (-30, -15) to (-24, 15), so all four lean the same
    // way.
    for (const [x, reach] of [
      [-27, 15],
      [-9, 20],
      [9, 20],
      [27, 15],
    ] as const) {
      thread(
        context,
        [
          [x - 3, -reach],
          [x + 3, reach],
        ],
        { color: "#fbe6c4", width: 4.6 },
      );
    }
  },
  note: drawNote,
  bag: drawBag,
  plane: drawPaperPlane,
  riceBall: drawRiceBall,
  speech: drawSpeechBubble,
  plaster: drawPlaster,
  brokenHeart: drawBrokenHeart,
} satisfies Record<string, Applique>;

/**
 * Derived from the table's keys, which `satisfies` keeps literal: a new entry is a valid name at
 * once.
 */
export type AppliqueName = keyof typeof APPLIQUES;

/** Draws an appliqué afresh, which is too slow for every frame. */
export function sewApplique(
  context: Context2D,
  name: AppliqueName,
  color: string,
  [x, y]: Knot,
  radius: number,
  angle = 0,
): void {
  isolated(context, () => {
    // The order matters: moving first makes the angle and the scale act about the appliqué's own
    // center. A radius of 25 scales by 0.5, which halves thread widths along with the shape.
    context.translate(x, y);
    context.rotate(angle);
    context.scale(radius / APPLIQUE_RADIUS, radius / APPLIQUE_RADIUS);
    APPLIQUES[name](context, color);
  });
}
