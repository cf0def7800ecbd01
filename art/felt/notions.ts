// The solid little things that are sewn on. Lengths are design units, angles degrees, colors "#rrggbb".
import { mixHex } from "../../src/shell/color";
import { blob } from "./curves";
import { type MaterialName, shadowed } from "./materials";
import { chain, rotation, scaling, transform, translation } from "./matrix";
import { thread } from "./needlework";
import { fillOval, withStops } from "./paint";
import type { PieceStyle } from "./piece";
import { bothSides, type Knot, type Side, type Vec } from "./points";
import { fold, valley } from "./relief";
import { ellipse, pillow, starShape } from "./shapes";
import type { Stage } from "./stage";

/**
 * Works from the cloth up: the domed disc first, then four holes painted on it, then two crossing
 * stitches whose ends land in the holes. Every measure but the grain, relief, shine and shadow
 * values scales with the radius.
 */
export function button(stage: Stage, x: number, y: number, radius: number, color = "#5b3a2c", yarn = "#e9c9a0"): void {
  stage.piece(ellipse(x, y, radius), {
    material: "leather",
    color,
    puff: radius * 0.35,
    fuzz: 0,
    grain: 0.01,
    relief: 0.04,
    shine: 0.5,
    sheen: 0.2,
    ...shadowed(0.5, 2.2, 1.6, 1),
    bumpDepth: radius * 0.16,
    bump(context) {
      // The valley fills an oval of 0.66 of the radius, then mid grey at 70% pulls its middle most
      // of the way back to level. What stays deep is a ring between 0.56 and 0.66, which sets off
      // the button's rim.
      fillOval(context, valley(0.45), x, y, radius * 0.66);
      fillOval(context, "rgba(128,128,128,.7)", x, y, radius * 0.56);
    },
  });
  const apart = radius * 0.24;
  // One pair of points per diagonal, used both as hole centers and as the ends of a stitch, so the
  // yarn can't miss its holes. At radius 10 `apart` is 2.4, and the holes sit at 2.4 to either
  // side of the center in x and y.
  const diagonals = [1, -1].map((side): Vec[] => [
    [x - side * apart, y - apart],
    [x + side * apart, y + apart],
  ]);
  stage.draw((context) => {
    for (const hole of diagonals.flat()) fillOval(context, "rgba(30,10,15,.75)", ...hole, radius * 0.12);
  });
  // Small buttons keep their holes open: at radius 3 the yarn would be only 0.6 wide.
  if (radius <= 3) return;
  for (const diagonal of diagonals) thread(stage, diagonal, { width: radius * 0.2, color: yarn, ply: false });
}

const PUPIL = "#0d070b";

/** A glossy bead eye. Without an iris it is a plain dark bead. */
export function bead(
  stage: Stage,
  x: number,
  y: number,
  radiusX: number,
  radiusY = radiusX,
  { color = "#1c1216", iris, angle = 0 }: { color?: string; iris?: string; angle?: number } = {},
): void {
  stage.draw((context) => {
    // From here on the bead is a circle of radius 1 around the origin, so the numbers below are
    // shares of its radii, and the lights stretch and turn with it.
    context.transform(...chain(translation(x, y), rotation(angle), scaling(radiusX, radiusY)));
    const downwards = (top: number, upper: string, bottom: number, lower: string) =>
      withStops(context.createLinearGradient(0, top, 0, bottom), [0, upper], [1, lower]);

    // The socket's shade must come before the bead, which covers its middle. Its second stop lies
    // at 0.7 + 0.55 × 0.72, about 1.1, so the shade is already fading just outside the rim.
    const socket = context.createRadialGradient(0.05, 0.16, 0.7, 0.05, 0.16, 1.42);
    withStops(socket, [0, "rgba(70,25,35,.6)"], [0.55, "rgba(70,25,35,.22)"], [1, "rgba(70,25,35,0)"]);
    fillOval(context, socket, 0.05, 0.16, 1.42);
    fillOval(context, "#120a0e", 0, 0, 1);

    const glow = iris ?? mixHex(color, "#8a5a48", 0.55);
    const glass = context.createRadialGradient(0, 0.42, 0.05, 0, 0.1, 0.98);
    // Stopping at 0.94 leaves a thin dark rim of the oval beneath.
    fillOval(context, withStops(glass, [0, glow], [0.55, mixHex(glow, color, 0.6)], [1, color]), 0, 0, 0.94);
    if (iris) {
      fillOval(context, PUPIL, 0, -0.04, 0.45, 0.5);
      fillOval(context, downwards(-1, "rgba(10,4,10,.72)", 0.5, "rgba(10,4,10,0)"), 0, 0, 0.94);
    }

    // A pale oval, mostly covered again, leaves the crescent of light that has passed through the glass.
    fillOval(context, downwards(0.35, "rgba(255,225,200,0)", 0.95, "rgba(255,225,200,.42)"), 0, 0.28, 0.7, 0.62);
    context.globalAlpha = 0.55;
    // The pale oval reaches down to 0.28 + 0.62 = 0.9 but this cover only to 0.16 + 0.56 = 0.72,
    // so the light keeps its full strength in between.
    fillOval(context, iris ? mixHex(iris, color, 0.35) : mixHex(color, "#4a2a2a", 0.4), 0, 0.16, 0.66, 0.56);
    context.globalAlpha = 1;
    // The cover has also veiled the lower part of the pupil, so it is painted again, a little
    // smaller.
    if (iris) fillOval(context, PUPIL, 0, -0.02, 0.44, 0.48);

    fillOval(context, downwards(-0.75, "#ffffff", -0.1, "rgba(255,255,255,.94)"), -0.32, -0.4, 0.33, 0.27, -29);
    fillOval(context, "rgba(255,255,255,.85)", 0.37, 0.38, 0.13);
  });
}

// The right half of a bow of radius 1.
// biome-ignore format: one outline to a line
const BOW: Record<"loop" | "tail" | "upperFold" | "lowerFold", Knot[]> = {
  loop: [[0, -0.16], [0.42, -0.46], [0.95, -0.5], [1.08, -0.05], [0.92, 0.42], [0.42, 0.34], [0, 0.16]],
  tail: [[0.02, 0, "c"], [0.34, 0.2], [0.62, 1.02, "c"], [0.4, 0.86, "c"], [0.16, 1.06, "c"], [0, 0.4]],
  upperFold: [[0, -0.03], [0.35, -0.12], [0.72, -0.16]],
  lowerFold: [[0, 0.05], [0.32, 0.12], [0.6, 0.18]],
};

/**
 * Tails, loops and knot are sewn in that order, so the knot hides the seam where the halves meet.
 */
export function bow(
  stage: Stage,
  x: number,
  y: number,
  radius: number,
  color: string,
  { angle = 0, tails = true, material }: { angle?: number; tails?: boolean; material?: MaterialName } = {},
): void {
  // `BOW` holds the right half: side -1 keeps it there, side 1 mirrors it to the left.
  const half = (knots: Knot[], side: Side) => transform(scaling(-side * radius, radius), knots);
  const ribbon = { material, ...shadowed(0.35, 2.4, 1.4, 1) };
  stage.at(chain(translation(x, y), rotation(angle)), () => {
    const tail = { ...ribbon, color: mixHex(color, "#30081c", 0.08), puff: radius * 0.16 };
    if (tails) bothSides((side) => stage.piece(blob(half(BOW.tail, side), 6), tail));
    bothSides((side) =>
      stage.piece(blob(half(BOW.loop, side), 8), {
        ...ribbon,
        color,
        puff: radius * 0.42,
        bumpDepth: radius * 0.12,
        bump(context) {
          // The folds pass through the same `half` as the loop's outline, so they stay inside it
          // on both sides.
          fold(context, half(BOW.upperFold, side), { width: radius * 0.26, depth: 0.5 });
          fold(context, half(BOW.lowerFold, side), { width: radius * 0.22, depth: 0.45 });
        },
      }),
    );
    const knot = { material, color: mixHex(color, "#ffffff", 0.05), puff: radius * 0.2, ...shadowed(0.4, 2, 1, 1) };
    stage.piece(pillow(0, 0, radius * 0.2, radius * 0.24), knot);
  });
}

/** A felt star; `turn` is in radians. */
export function star(
  stage: Stage,
  x: number,
  y: number,
  radius: number,
  color: string,
  { points, notch, turn, ...style }: PieceStyle & { points?: number; notch?: number; turn?: number } = {},
): void {
  // `style` is spread last, so a caller's puff, shadow or even color replaces these defaults.
  const look = { color, puff: radius / 2, ...shadowed(0.45, radius * 0.22, radius * 0.12), ...style };
  stage.piece(starShape(x, y, radius, points, notch, turn), look);
}
