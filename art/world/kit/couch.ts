/*
 * Builds an armchair or a sofa from one set of measurements, with the floor at y 0 and everything
 * above it negative. Legs, back, seat, the caller's additions and arms are laid in that order,
 * each overlapping the one before and hiding its raw edges. The parts share the same cut and
 * constants, so a changed measurement moves all the edges that have to meet.
 */
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { slab, steps, symmetric } from "../../felt/outlines";
import { tufting } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { felt, INK, sewn } from "./cloth";
import { type Diorama, prop } from "./diorama";
import { legs } from "./interior";
import { drape } from "./linen";

/** Heights are above the floor. */
export interface CouchCut {
  color: string;
  /** From the middle to the inside of an arm. */
  halfWidth: number;
  seats: number;
  backHeight: number;
  /**
   * The top of the seat cushions, to within a unit. It must exceed 62, or the apron below them has
   * no height left.
   */
  seatHeight: number;
  armHeight: number;
}

const LEG_HEIGHT = 26;
const ARM_RADIUS = 33;
/**
 * Used for both the dimples and the buttons, which would drift apart if their spacing differed.
 */
const BUTTON_GAP = { x: 66, y: 56 };

const darker = (color: string) => mixHex(color, "#5a1c38", 0.14);

function back(stage: Diorama, { color, halfWidth, backHeight, seatHeight }: CouchCut): void {
  const [side, top] = [halfWidth + 10, -backHeight];
  // The lower edge goes 20 below the seat height, where the cushions cover it.
  const shape = symmetric(
    `0,${top} ${side - 48},${top + 8} ${side - 4},${top + 42} ${side + 4},${(top - seatHeight) / 2} ${side - 6},${20 - seatHeight}!`,
  );
  const firstRow = top + 46;
  sewn(
    stage,
    shape,
    felt(color, 34, { bump: tufting(0, firstRow, BUTTON_GAP.x, BUTTON_GAP.y), bumpDepth: 7 }),
    INK.thread,
    9,
  );
  steps(firstRow, -seatHeight - 10, BUTTON_GAP.y).forEach((y, row) => {
    // Odd rows shift by half a gap. On a couch with a half width of 100 the limit is 84, so rows
    // alternate between -66, 0, 66 and -33, 33.
    const columns = steps(-4 + (row % 2) / 2, 4, 1).map((column) => column * BUTTON_GAP.x);
    for (const x of columns.filter((x) => Math.abs(x) < side - 26))
      stage.piece(ellipse(x, y, 5), felt(darker(color), 5));
  });
}

function seat(stage: Diorama, { color, halfWidth, seats, seatHeight }: CouchCut): void {
  const apron = slab(-halfWidth - 6, 36 - seatHeight, 2 * halfWidth + 12, seatHeight - 36 - LEG_HEIGHT, 12);
  sewn(stage, apron, felt(darker(color), 14), INK.thread, 9);
  // Half a cushion's share of the width. Two seats on a half width of 232 give 116, with middles
  // at -116 and 116; the extra 4 makes neighbors overlap.
  const half = halfWidth / seats;
  for (const x of steps(half - halfWidth, halfWidth, 2 * half)) {
    stage.piece(pillow(x, 30 - seatHeight, half + 4, 31, 3.6), felt(mixHex(color, "#ffffff", 0.1), 26));
  }
}

/** A rolled arm, drawn down from the middle of its roll. */
const arm = prop((stage, { color, armHeight }: CouchCut) => {
  // From the roll's middle down to the top of the legs: 220 - 33 - 26 = 161 for an arm height of
  // 220.
  const drop = armHeight - ARM_RADIUS - LEG_HEIGHT;
  const shape = symmetric(`0,-35 25,-25 ${ARM_RADIUS},2 27,36 28,${drop - 4} 0,${drop + 4}`);
  stage.piece(shape, felt(color, 26, { bump: drape(13, drop), bumpDepth: 4 }));
  stitch(stage, ellipse(0, 0, 18), { closed: true, color: INK.thread });
  stage.piece(ellipse(0, 0, 6), felt(darker(color), 5));
});

/** An armchair or sofa on the floor at its origin; `onSeat` adds what lies between the arms. */
export const couch = prop((stage, cut: CouchCut, onSeat?: () => void) => {
  // Less than a full radius outward, so the arms overlap the ends of the seat. The legs stand
  // under the same two points.
  const armX = cut.halfWidth + ARM_RADIUS * 0.7;
  legs(stage, [-armX, armX], -LEG_HEIGHT - 10, -5, "#8a5238");
  back(stage, cut);
  seat(stage, cut);
  // Before the arms, so that a cushion or blanket can tuck in behind them.
  onSeat?.();
  bothSides((side) => arm(stage, [side * armX, ARM_RADIUS - cut.armHeight], cut));
});
