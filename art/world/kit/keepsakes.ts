/*
 * Makes small belongings for shelves, walls and floors: keepsakes, books, luggage and presents.
 * Most are props drawn around their own origin, which is the middle for things that hang and the
 * base for things that stand. Each lays its largest piece early and its trimmings on top. A row of
 * books instead takes its bounds directly and varies by a seeded random sequence, so that
 * rendering it again gives the same row.
 */
import { mixHex } from "../../../src/shell/color";
import { scaling, transform } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { bow } from "../../felt/notions";
import { cord, cycle, HEART, points, slab } from "../../felt/outlines";
import { bands } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { seededRandom } from "../../felt/random";
import { ellipse } from "../../felt/shapes";
import { brass, enamel, felt, INK, patch, sewn, yarn } from "./cloth";
import { type Diorama, prop } from "./diorama";

/** 42 wide around its middle. */
export const heart = prop((stage, color: string, thread: string = INK.thread) => {
  stage.piece(HEART, felt(color, 9));
  // The seam is the heart shrunk about its origin, not an even inset: 42 wide becomes about 32.
  stitch(stage, transform(scaling(0.76), HEART), { closed: true, length: 3, gap: 2.4, width: 1.2, color: thread });
});

/** A frame around its middle; `motif` sews the picture, around the same origin. */
export const picture = prop((stage, width: number, height: number, ground: string, motif: () => void) => {
  // Leaves 6 units of frame on every side, so both measurements must be above 12.
  const mount = slab(6 - width / 2, 6 - height / 2, width - 12, height - 12, 3);
  stage.piece(slab(-width / 2, -height / 2, width, height, 6, 0.4), felt(INK.gold, 6));
  stage.piece(mount, patch(ground));
  // The motif may run past the mount, as it is cropped there and can't spill over the frame.
  stage.within(mount, motif);
});

const BINDINGS = ["#d4524e", "#eaa84c", "#4f9aa4", "#9a70c0", "#f6e2c0", "#6c9458", "#e8865e", "#4c6aa0"];

/** A row of books standing on `y`; the same place always gets the same books. */
export function books(stage: Diorama, left: number, right: number, y: number, tallest = 48): void {
  // The seed depends on `left` and `y`, so moving a row changes its books. Another call to
  // `random` inside the loop would change all that follow it.
  const random = seededRandom(left * 7 + y);
  let binding = Math.floor(random() * 8);
  // Stops with 8 units or less to go, which leaves a small gap instead of a sliver. The last book
  // is narrowed to fit.
  for (let x = left; x < right - 8; ) {
    const width = Math.min(right - x, 11 + random() * 7);
    const height = tallest * (0.74 + random() * 0.26);
    // A step of one to three through eight bindings never gives neighbors the same color.
    binding += 1 + Math.floor(random() * 3);
    // The second band sits either near the foot or 5 units below the first.
    const paint = bands("#fff0cc", [y - height + 7, random() < 0.5 ? y - 9 : y - height + 12], 2);
    stage.piece(slab(x, y - height, width - 0.6, height, 3), felt(cycle(BINDINGS, binding), 4, { paint }));
    x += width;
  }
}

/** Books lying on each other, their pages to the viewer. */
export const bookPile = prop((stage, count: number) => {
  for (let level = 0; level < count; level++) {
    // Every other book is shifted 6 to the right. Tops climb by 14: -14, -28, -42.
    const [left, top] = [-32 + (level % 2) * 6, -(level + 1) * 14];
    stage.piece(slab(left, top, 60, 14, 4), felt(cycle(BINDINGS, level * 3 + 2), 4));
    stage.piece(slab(left + 7, top + 3.5, 52, 7, 2), patch(INK.white));
  }
});

export const clock = prop((stage, rim: string = INK.gold) => {
  stage.piece(ellipse(0, 0, 20), enamel(rim, 7));
  stage.piece(ellipse(0, 0, 15), patch(INK.white));
  for (const hand of ["0,0 0,-10", "0,0 7,3"]) yarn(stage, points(hand), INK.dark, 1.8);
});

export const suitcase = prop((stage, color: string) => {
  // Comes first so that the case, whose top is at -50, covers the ends of the handle at -48.
  stage.piece(cord("-12,-48 -10,-58 10,-58 12,-48", 3), enamel(INK.dark, 4));
  sewn(stage, slab(-42, -50, 84, 50, 9, 1), enamel(color, 10, { shine: 0.15 }), INK.thread, 4.5);
  for (const x of [-24, 24]) {
    stage.piece(slab(x - 4, -51, 8, 51, 2), enamel(mixHex(color, "#3a1420", 0.35), 3));
    stage.piece(slab(x - 5, -31, 10, 7, 2), brass(3));
  }
});

/** A wrapped box, 56 wide, without its lid. */
export const parcelBox = prop((stage, color: string, ribbon: string, paint?: Brush) => {
  stage.piece(slab(-28, -44, 56, 44, 5, 1), felt(color, 10, { paint }));
  stage.piece(slab(-5, -44, 10, 44, 1), felt(ribbon, 3));
});

/** Its origin goes where the box ends. */
export const parcelLid = prop((stage, color: string, ribbon: string) => {
  // Reaches 4 past the box on both sides and hangs 5 below the origin, over the box's upper edge.
  stage.piece(slab(-32, -10, 64, 15, 4, 0.5), felt(mixHex(color, "#ffffff", 0.14), 6));
  stage.piece(slab(-5, -10, 10, 15, 1), felt(ribbon, 3));
  bow(stage, 0, -16, 19, ribbon, { tails: false });
});

export const parcel = prop((stage, color: string, ribbon: string) => {
  parcelBox(stage, [0, 0], color, ribbon);
  // The lid goes on last, with its origin at the box's top, 44 up.
  parcelLid(stage, [0, -44], color, ribbon);
});
