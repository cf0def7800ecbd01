/*
 * Paints the first page's three panels, in which the companion is carried over a desktop, dressed
 * up and given joints. The exported panel functions take an empty stage of 400 by 600 units and
 * paint from back to front, so the order of calls decides what covers what. Small props are drawn
 * around an origin of their own and then placed by x, y, size and turn. One waving pose is shared
 * by the doll and the skeleton laid over it, which keeps the two in line.
 */
import { mixHex } from "../../../src/shell/color";
import { RED_DETECTIVE } from "../../dolls/cast";
import { arm, both, foot, posed } from "../../dolls/figure/pose";
import { placeSkeleton } from "../../dolls/figure/skeleton";
import { apply, transform } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { bow, button } from "../../felt/notions";
import { bend, cord, cycle, points, slab } from "../../felt/outlines";
import { bands, dots, joints, stripes } from "../../felt/patterns";
import { ellipse, pillow } from "../../felt/shapes";
import { CANDY, enamel, felt, INK, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, moulding, rail, rug, wall } from "../kit/interior";
import { heart, parcel } from "../kit/keepsakes";
import { garment } from "../kit/linen";
import { cloud, hills, sky } from "../kit/outdoors";
import { view } from "../kit/windows";
import { doll, LAUGHING, WINKING } from "./cast";
import { glints, pointer, trail } from "./signs";

/**
 * Three layers from back to front: the darker back with its tab, the paper, the cover. The paper
 * starts at -14 and the cover at -8, so a strip of 6 shows.
 */
const folder = prop((stage, color: string) => {
  stage.piece([slab(-26, -24, 26, 14, 4), slab(-26, -17, 52, 34, 5)], felt(mixHex(color, "#a05a30", 0.2), 4));
  stage.piece(slab(-20, -14, 40, 20, 2), felt(INK.white, 3));
  stage.piece(slab(-27, -8, 54, 30, 5), felt(color, 7));
});

/**
 * Its origin is the top left corner, not the middle as in the folder.
 */
const programWindow = prop((stage) => {
  stage.piece(slab(0, 0, 170, 124, 12), felt(INK.white, 8, { paint: bands(INK.lilac, [0], 26) }));
  for (const index of [0, 1, 2]) stage.piece(ellipse(17 + index * 17, 13, 5), enamel(cycle(CANDY, index), 5));
  // These pairs are not places: the first number is a line's height, the second its right end.
  // "48,140" becomes a thread from 18,48 to 140,48.
  for (const [y, end] of points("48,140 68,150 88,110")) yarn(stage, points(`18,${y} ${end},${y}`), "#c4b8d0", 5);
});

/** The pointer carries the companion across the desktop to a cushion in the corner. */
export function moving(stage: Diorama): void {
  wall(stage, INK.blue, sky("day", 0, 460));
  cloud(stage, [64, 236, 1]);
  // The hills run from -40 to 440, so their ends fall outside the panel's 400 units and are never
  // seen.
  hills(stage, "-40,440 80,400 240,440 440,390", "#a9d295");
  hills(stage, "-40,490 140,470 300,490 440,470", "#86bd6e", dots("#fff6d8", 26, 1.7));
  programWindow(stage, [34, 42]);
  folder(stage, [342, 70], INK.sun);
  folder(stage, [342, 138], INK.pink);
  moulding(stage, 536, 90, "#7080c0");
  for (const [index, color] of CANDY.slice(0, 4).entries())
    stage.piece(slab(36 + index * 40, 546, 29, 26, 8), felt(color, 7));
  stage.piece(pillow(306, 516, 68, 24, 2.8), felt(INK.coral, 20, { paint: dots(INK.white, 16, 2.6) }));
  trail(stage, "40,520 50,456 92,412", INK.white);
  trail(stage, "296,350 318,400 318,456", INK.white);
  const dangling = posed({
    arms: [arm(100, 130, 0, 0, 1.15), arm(84, 120, 0, 0, 1.15)],
    feet: [foot({ out: 16, lift: 10, roll: 18 }), foot({ out: 4, roll: -8 })],
    scarf: [14, 26, 38],
    hairSway: [-8, -4],
  });
  // A doll is 452 high, so at 0.7 it takes about 316 units and reaches from 474 up to about 158.
  // The pointer, painted after it, lies on top near the head.
  doll(stage, [166, 474, 0.7, 9], { pose: dangling, mood: LAUGHING });
  pointer(stage, [240, 176, 0.85, -24]);
}

/**
 * The smaller lens is laid on the rim and leaves a ring 5 wide.
 */
const spectacles = prop((stage) => {
  stage.piece(cord("-8,-3 0,-7 8,-3", 2.4), felt(INK.coral, 3));
  for (const x of [-24, 24]) {
    stage.piece(ellipse(x, 0, 18), felt(INK.coral, 4));
    stage.piece(ellipse(x, 0, 13), enamel("#d4f0fa", 8));
  }
});

/** Clothes, glasses and colors to choose from. */
export function dressing(stage: Diorama): void {
  wall(stage, "#f8c8c8", stripes("#fcdcd8", 40));
  floorboards(stage, 452, "#e0a874");
  rug(stage, [186, 524], 140, 36, [INK.lilac, INK.white, INK.lilac, INK.white]);
  rail(stage, 36, 364, 52, INK.gold);
  garment(stage, [82, 58, 1.6], "shirt", INK.blue, bands(INK.white, [14, 26, 38], 5));
  garment(stage, [176, 58, 1.6], "dress", INK.lilac, dots(INK.white, 10, 1.8));
  garment(stage, [248, 58, 1.5], "trousers", INK.teal);
  garment(stage, [322, 58, 1.45], "shirt", INK.sun);
  sewn(stage, slab(314, 196, 60, 236, 28), felt(INK.white, 10), INK.pink, 5);
  // Four buttons 54 apart stand at 232, 286, 340 and 394, which fits the strip from 196 to 432.
  // The pointer below aims at the third; move them together.
  for (const [index, color] of [INK.red, INK.gold, INK.teal, INK.lilac].entries()) {
    button(stage, 344, 232 + index * 54, 19, color, INK.white);
  }
  const showingOff = posed({
    headRoll: -7,
    lean: 3,
    arms: [arm(64, 100, 0, 0, 1.1), arm(64, 100, 0, 0, 1.1)],
    hemFlare: 0.1,
  });
  doll(stage, [182, 530, 0.76], { pose: showingOff, mood: WINKING });
  spectacles(stage, [62, 196, 0.85, -16]);
  bow(stage, 56, 340, 25, INK.teal, { angle: -12 });
  glints(stage, "48,440 290,186 286,452 44,266");
  pointer(stage, [346, 346, 0.55]);
  parcel(stage, [336, 548, 0.95], INK.mint, INK.white);
}

const WAVING = posed({
  headRoll: -5,
  arms: [arm(48, 30), arm(92, 140, 0, 0, 1.35)],
  feet: [foot({ out: 12 }), foot({ out: 12 })],
});

/** The bones of a pose in thread, with a button on every joint. */
const skeletonOverlay = prop((stage) => {
  // The build must be that of the actor drawn beneath, which is the detective, because riggedDoll
  // names no other.
  const { arms, legs: lowerLimbs, trunk, hips } = placeSkeleton(RED_DETECTIVE.build, WAVING);
  const [chest, pelvis] = [apply(trunk, [0, -76]), apply(hips, [0, -6])];
  // Arm joints are given in the trunk's own space and leg joints in that of the hips. Both are
  // carried over to the doll's space here, so that a chain can start at the chest or pelvis.
  const chains = [
    [chest, pelvis],
    ...arms.map((limb) => [chest, ...transform(trunk, limb.joints)]),
    ...lowerLimbs.map((limb) => [pelvis, ...transform(hips, limb.joints)]),
  ];
  for (const bones of chains) {
    // Without the first joint the index lags by one, so bones[index] is where the bone starts and
    // end is where it stops.
    for (const [index, end] of bones.slice(1).entries()) yarn(stage, [bones[index]!, end], "#7cf4e0", 5);
  }
  // Buttons come after all the threads, to cover their ends. The chest and pelvis occur in several
  // chains and are simply sewn over again.
  for (const [x, y] of chains.flat()) button(stage, x, y, 8, "#38c8c0", INK.white);
});

/** The companion waves, and its skeleton shows how. */
export const riggedDoll = prop((stage) => {
  doll(stage, [0, 0], { pose: WAVING, mood: LAUGHING });
  skeletonOverlay(stage, [0, 0]);
});

/** A still photograph gets joints, steps out and waves. */
export function rigging(stage: Diorama): void {
  wall(stage, "#8890d8", undefined, joints([-20, -20, 420, 620], 40));
  floorboards(stage, 490, "#e0a874");
  stage.put([118, 136, 1, -8], () => {
    stage.piece(slab(-78, -96, 156, 196, 6), felt(INK.white, 6));
    // The print leaves 12 units of card at the sides and top but 36 at the bottom, from 64 to 100.
    // The heart at 82 sits in the middle of that.
    const print = slab(-66, -84, 132, 148, 3);
    view(stage, print, () => {
      stage.piece(ellipse(0, 70, 110, 36), felt("#94c878"));
      doll(stage, [0, 58, 0.29], { pose: posed({ arms: both(arm(20, 10)) }) });
    });
    // The dashed line rings the small doll: at 0.29 it is about 131 high and reaches from 58 up to
    // -73, within the pillow's -79 to 63.
    stitch(stage, pillow(0, -8, 46, 71, 2.6), { closed: true, color: INK.coral, width: 2.6, length: 7, gap: 6 });
    heart(stage, [0, 82, 0.45], INK.coral);
    stage.piece(ellipse(0, -94, 9), enamel(INK.red, 9));
  });
  trail(stage, "216,84 280,96 296,160", INK.sun);
  riggedDoll(stage, [226, 548, 0.76]);
  for (const radius of [26, 40]) yarn(stage, bend(326, 384, radius, radius, -70, 10), INK.white, 4);
  glints(stage, "70,330 344,216 96,420 52,470");
}
