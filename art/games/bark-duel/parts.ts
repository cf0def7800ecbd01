// Ears, ruffs and finery that several breeds share.
import { TAU } from "../../../src/shell/numbers";
import { blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import { cord, outline, points, steps, sweep, symmetric } from "../../felt/outlines";
import { fillPolygon } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import type { Knot, Polygon } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { brass, felt, INK, patch, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import type { Sewing } from "./breed";

export const pawPads = prop((stage, color: string = "#f3a0a0") => {
  // Heel and toes share one patch style, so a caller's color changes the whole paw. The same
  // drawing serves at 0.9 on a foot and at 3.4 as a token.
  const pad = patch(color, { puff: 7, ...shadowed(0.25, 3, 1) });
  stage.piece(symmetric("0,-7 13,0 19,14 9,20 0,18"), pad);
  for (const [x, y] of points("-19,-12 0,-22 19,-12")) stage.piece(ellipse(x, y, 7.5, 9), pad);
});

/** An upright ear around its root, 120 high at size 1. */
export function pointedEar({ stage, coat }: Sewing, color: string, inner: string, size = 1): void {
  // The root stays at the origin, so a caller that rotates the stage swings the ear about the
  // place where it joins the head.
  stage.put([0, 0, size], () => {
    stage.piece(outline("-56,6 -26,-62 20,-108 36,-104 52,-38 44,46"), coat(color, 26));
    stage.piece(outline("-26,-6 -4,-48 22,-74 33,-32 26,16"), patch(inner, { puff: 10, ...shadowed(0.35, 6, 2) }));
  });
}

/** An oval whose edge is cut into locks of hair. */
export function shaggy(x: number, y: number, radiusX: number, radiusY: number, locks: number, length: number): Polygon {
  // Two knots for each lock, a tip and then a notch, starting at the bottom of the oval. The range
  // stops at 2 * locks - 1 because the next knot would repeat the first.
  const knots = steps(0, 2 * locks - 1, 1).map((index): Knot => {
    const turn = (index / (2 * locks)) * TAU;
    const out = index % 2 ? 0 : length;
    // Tips also sink by half their length, so the hair seems to hang: with a length of 20 the
    // lowest tip lies 30 below the oval, while a tip at the very top rises just 10 above it.
    return [x + Math.sin(turn) * (radiusX + out), y + Math.cos(turn) * (radiusY + out) + out * 0.5];
  });
  return blob(knots, 5, 0.36);
}

/** Hard-edged patches of color, each "x,y x,y …". */
export const spots =
  (color: string, ...shapes: string[]): Brush =>
  (context) => {
    for (const shape of shapes) fillPolygon(context, outline(shape), color);
  };

/** Stripes, each "x,y,radius …" on the right side, and their mirror images. */
export const tabby =
  (color: string, ...stripes: string[]): Brush =>
  (context) => {
    for (const side of [-1, 1]) {
      // Without the save and restore, the -1 of the first pass would still hold in the second, and
      // both passes would paint the left side.
      context.save();
      context.scale(side, 1);
      for (const line of stripes) fillPolygon(context, cord(line), color);
      context.restore();
    }
  };

export function collar(stage: Diorama, color: string): void {
  // The band and its stitches follow the same course, so they stay aligned when it changes.
  const line = "-96,318 -60,340 0,349 60,340 96,318";
  stage.piece(cord(line, 13), felt(color, 10));
  stitch(stage, sweep(line), { length: 7, gap: 5, width: 2.6, color: INK.thread });
}

export function bell(stage: Diorama): void {
  // The bell's top at 350 meets the collar's lowest point at 349; move one and the other must
  // follow.
  stage.piece(ellipse(0, 370, 20), brass(19));
  yarn(stage, points("-16,369 0,373 16,369"), "#7a4a18", 3);
  yarn(stage, points("0,380 0,386"), "#7a4a18", 5);
}

export function kerchief(stage: Diorama, color: string, paint: Brush): void {
  stage.piece(symmetric("0,330 104,312! 90,352 50,388 0,422!"), felt(color, 16, { paint }));
  // The seam runs inside the hem: its lowest point is 408, 14 above the kerchief's tip.
  stitch(stage, sweep("-82,346 -46,379 0,408 46,379 82,346"), { length: 7, gap: 5, width: 2.6, color: INK.thread });
}
