// The fashion girl's hairstyles. Her costumes borrow them too, in her own plum.
import { clamp01, lerp, TAU } from "../../../src/shell/numbers";
import { curve } from "../../felt/curves";
import { bow } from "../../felt/notions";
import { cord, spineOf, sweep } from "../../felt/outlines";
import { bothSides, type Spine, type SpinePoint, walk } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { sewBlossom } from "../garments/motifs";
import { GOLD } from "../garments/trimmings";
import { hairdo, locks, pairs, withMirrors } from "./hairdo";
import { SHAG_LAYERS } from "./short-hairdos";

/**
 * The masses give only the right half, and hairdo mirrors all but the first and last points. Those
 * two must therefore lie on the middle line, at x 0. The crown is also raised: y -108 at x 0 is
 * drawn at -121.
 */
const TIED_UP_MASS = "0,-108 60,-94 90,-50 94,6 82,54 0,70";
const BOB_MASS = "0,-108 62,-94 94,-48 102,20 96,80 60,104 0,104";
const LONG_MASS = "0,-108 60,-94 92,-50 100,20 102,110 92,176 0,180";

const TIED_UP_SIDES = pairs("12,-102,10 58,-86,20 86,-44,18 92,4,14 84,46,5");
/**
 * These stand first in each front list that has them, so the fringe is laid over their roots.
 */
const TENDRILS = pairs("66,-46,12 82,0,9 83,44,7 76,76,5 83,98,2");

/**
 * The last knots stay 12 to 14 wide instead of tapering, which makes the blunt edge. Pairs run
 * from the outside in, so the middle ones lie on top.
 */
const LEVEL_FRINGE = pairs(
  "6,-106,8 42,-80,18 60,-44,16 64,-10,12",
  "3,-107,8 23,-78,17 36,-44,16 39,-13,13",
  "1,-108,7 8,-76,13 12,-44,15 13,-14,14",
);

const WISPY_FRINGE = [
  ...pairs("4,-104,9 48,-80,19 72,-38,16 76,10,3", "2,-104,9 28,-74,19 44,-38,16 48,-2,3"),
  ...locks("0,-105,8 -8,-70,16 -14,-36,15 -10,0,3", "0,-105,8 10,-70,15 15,-36,13 8,-4,3"),
];

/** Parted on the picture's left. */
const SWEPT_FRINGE = locks(
  "-32,-100,10 -68,-72,20 -86,-26,16 -88,22,4",
  "-32,-90,8 -54,-58,17 -68,-22,12 -80,12,3",
  "-32,-100,10 22,-98,18 70,-62,22 88,-12,15 90,28,4",
  "-32,-92,9 10,-72,23 52,-38,20 74,-2,11 82,28,3",
  "-34,-76,7 -14,-54,17 16,-28,14 44,-10,8 62,0,2.5",
);

/** The shoulders hide the middle of long hair, so only its sides have locks. */
const straightTo = (hem: number) =>
  pairs(
    `50,60,18 54,110,18 56,${hem},15`,
    `72,10,18 78,100,18 82,${hem - 2},15`,
    `12,-102,10 62,-86,21 92,-36,20 101,30,19 104,100,17 108,${hem - 8},13`,
  );

function scrunchie(stage: Stage, x: number, y: number, angle: number, color: string): void {
  stage.piece(pillow(x, y, 21, 9, 2.6, angle), { color, material: "sherpa", puff: 9 });
}

/** One lock, wound from the outside in. */
function bun(x: number, y: number, radius: number): Spine[] {
  // Turns count full circles, with 0 straight below the center. The reach shrinks by 0.4 of the
  // radius with each turn: for radius 46 it is about 31 at turn 0 and under 4 at turn 1.5. Past
  // turn 1.7 it would become negative and the coil would come out on the opposite side.
  const coil = (from: number, to: number) =>
    Array.from({ length: 7 }, (_, step): SpinePoint => {
      const turns = lerp(from, to, step / 6);
      const reach = radius * (0.68 - 0.4 * turns);
      // Step 0 gives sin(π/8), about 0.38, step 3 gives 1 and step 6 gives 0.38 again, so the coil
      // is thickest halfway and its ends are slim without vanishing.
      const swell = Math.sin(((step + 1) / 8) * Math.PI);
      return [x + Math.sin(turns * TAU) * reach, y + Math.cos(turns * TAU) * reach, radius * 0.42 * swell];
    });
  // A short, fat lock under the coils fills the middle, so that no gap shows between them.
  const core: Spine = [
    [x, y - 6, radius * 0.6],
    [x, y + 6, radius * 0.6],
  ];
  // Each coil starts at least 0.2 turns before the one under it ends, so the slim end of one is
  // covered by the start of the next. The order matters: the inner coils must come last.
  return [core, coil(-0.2, 0.4), coil(0.15, 0.75), coil(0.5, 1.1), coil(0.9, 1.5)];
}

/** Plump lobes that cross from side to side, the lowest first. */
function braid(path: string, fromWidth: number, toWidth: number): Spine[] {
  const places = walk(sweep(path), 14);
  const lobes = places.map(([x, y, alongX, alongY], index): Spine => {
    // The index is divided by the number of places, not by the last index, so the width stops just
    // short of toWidth. With 10 places, 32 to 20 ends at 21.2.
    const width = lerp(fromWidth, toWidth, index / places.length);
    const side = index % 2 ? 1 : -1;
    // Places a knot relative to the path: ahead is in head units along it, while across and radius
    // are shares of the width. The side flips across for every other lobe, which makes the plait.
    const at = (ahead: number, across: number, radius: number): SpinePoint => [
      x + alongX * ahead - alongY * across * side * width,
      y + alongY * ahead + alongX * across * side * width,
      radius * width,
    ];
    // At width 32 a lobe starts about 20 out on its own side, is fattest in the middle, and ends
    // about 6 past the path on the other side.
    return [at(-18, 0.62, 0.3), at(0, 0.46, 0.58), at(18, -0.2, 0.22)];
  });
  // Widths and sides are counted from the top, so the order is turned round only here. Each lobe
  // then overlaps the one below it.
  return lobes.toReversed();
}

/** A lock that snakes down a path. */
function wave(path: string, swing: number, phase = 0): Spine {
  // The swing is added to the points of the curve, not to the few knots as written, which are too
  // far apart to show it.
  const center = curve(spineOf(path), false, 5);
  return center.map(([x, y, radius]) => {
    // No swing at y -50 and above, half of it at -5 and all of it from 40 down, so the roots stay
    // where the path puts them.
    const looseness = clamp01((y + 50) / 90);
    // One full swing takes about 85 head units of height. Only x moves, so the phase alone decides
    // where neighboring locks bend.
    return [x + Math.sin(y / 13.5 + phase) * swing * looseness, y, radius];
  });
}

export const SLEEK_BOB = hairdo({
  mass: BOB_MASS,
  back: pairs("66,40,16 66,86,15 44,108,4", "12,-102,10 62,-86,21 94,-36,21 104,24,20 96,78,17 66,108,4"),
  front: [...pairs("62,-62,16 88,-8,15 89,44,12 76,78,8 58,92,2.5"), ...SWEPT_FRINGE],
  tipsBetween: [20, 110],
  trim(stage) {
    for (const pin of ["-88,-42 -58,-34", "-90,-28 -62,-22"]) stage.piece(cord(pin, 3.4), GOLD);
  },
});

/**
 * The back locks end with a flick outwards, and the farther out they lie the higher they end: at
 * 142, 126 and 98.
 */
export const BLUNT_BANGS = hairdo({
  mass: "0,-108 62,-94 94,-48 100,20 98,90 76,128 0,130",
  back: pairs(
    "54,60,16 58,112,17 72,138,11 92,142,3",
    "76,20,18 82,94,19 98,126,13 124,126,3",
    "12,-102,10 62,-86,21 93,-36,21 101,26,19 106,80,17 120,104,10 140,98,3",
  ),
  front: [...pairs("8,-106,9 56,-82,19 83,-30,16 88,24,12 84,62,9 72,88,3"), ...LEVEL_FRINGE],
  tipsBetween: [40, 140],
});

/**
 * The tail is given as single locks, not pairs, so it hangs on the picture's right only. The side
 * locks follow it and cover its roots.
 */
export const HIGH_PONYTAIL = hairdo({
  mass: TIED_UP_MASS,
  back: [
    ...locks(
      "50,-100,14 84,-112,24 110,-62,22 112,20,22 104,96,16 116,156,3",
      "46,-112,10 84,-156,20 134,-128,24 152,-46,22 148,40,16 170,96,3",
      "48,-110,10 86,-140,20 126,-100,24 132,-10,24 126,76,19 138,136,11 158,160,3",
      "44,-112,7 46,-146,11 26,-164,3",
    ),
    ...TIED_UP_SIDES,
  ],
  front: [...TENDRILS, ...SWEPT_FRINGE],
  tipsBetween: [10, 160],
  // Trim is not raised with the crown as locks are, so it needs the height at which the hair is
  // drawn. A root written at 46,-112 ends up near y -119.
  trim: (stage) => scrunchie(stage, 55, -114, 34, "#ffd45c"),
});

export const TWIN_TAILS = hairdo({
  mass: TIED_UP_MASS,
  back: [
    ...pairs(
      "84,-76,10 108,-56,16 112,20,18 104,96,17 112,156,11 100,192,3",
      "84,-82,10 126,-92,18 154,-40,20 156,36,17 152,92,12 172,130,3",
      "84,-80,10 120,-76,19 136,-10,23 130,70,22 136,140,16 152,178,8 142,200,3",
    ),
    ...TIED_UP_SIDES,
  ],
  front: [...TENDRILS, ...WISPY_FRINGE],
  // The tails start at x 84, beyond the raised part of the crown, so here the bow can use the
  // height of their roots as written.
  trim: (stage) => bothSides((side) => bow(stage, side * 86, -78, 28, "#fff1d0", { angle: side * 42, tails: false })),
});

/**
 * The heights run upwards here: the tips' color begins at -100 and grows towards -190, so it tints
 * the buns and leaves the hair below plain.
 */
export const SPACE_BUNS = hairdo({
  mass: TIED_UP_MASS,
  back: [...withMirrors(bun(80, -108, 46)), ...TIED_UP_SIDES],
  front: [
    ...TENDRILS,
    ...pairs(
      "2,-102,8 44,-90,18 78,-50,18 90,4,5",
      "2,-86,8 30,-70,21 60,-34,18 80,16,3",
      "1,-66,5 14,-52,13 30,-24,12 50,-4,2.5",
    ),
  ],
  tipsBetween: [-100, -190],
});

/**
 * The loose end comes first, then the braid over its top, then the side locks. The last of these
 * ends 14 wide at 92,66, where it hides the start of the braid.
 */
export const SIDE_BRAID = hairdo({
  mass: "0,-108 60,-94 90,-50 96,10 88,66 50,92 0,92",
  back: [
    ...locks("118,196,8 128,218,11 142,234,2.5", "116,196,8 108,220,11 108,240,2.5", "117,196,9 120,222,13 124,246,3"),
    ...braid("88,66 104,120 116,186", 32, 20),
    ...locks("-12,-102,10 -60,-86,21 -88,-40,19 -93,14,16 -78,66,13 -44,92,6"),
    ...locks("12,-102,10 62,-86,21 92,-36,21 101,18,20 92,66,14"),
  ],
  front: [...TENDRILS, ...SWEPT_FRINGE],
  tipsBetween: [90, 240],
  trim(stage) {
    // Covers the join between the braid's end at y 186 and the loose locks that start at 196.
    bow(stage, 117, 199, 20, "#fff1d0", { angle: -8, tails: false });
    sewBlossom(stage, -72, -46, 17, "#fff6e8");
    sewBlossom(stage, -86, -20, 11, "#fff6e8");
  },
});

export const LONG_WOLF_CUT = hairdo({
  mass: "0,-110 62,-96 92,-50 96,10 88,80 76,140 0,146",
  back: [
    ...pairs(
      "60,70,16 70,130,17 88,168,11 110,182,3",
      "70,50,17 86,108,18 104,140,11 128,146,3",
      "74,26,17 92,76,18 110,102,11 132,106,3",
    ),
    ...SHAG_LAYERS,
    ...locks("4,-98,10 -4,-124,10 -28,-136,3"),
  ],
  front: [
    ...pairs("62,-52,15 83,0,13 82,48,9 66,84,3", "4,-106,9 54,-82,20 80,-34,16 90,8,10 108,30,3"),
    ...locks(
      "4,-106,9 36,-74,20 56,-34,16 68,12,3",
      "0,-106,9 -30,-74,20 -52,-34,17 -70,14,3",
      "4,-106,8 18,-68,17 28,-32,13 40,-2,3",
      "2,-106,8 -8,-66,19 -12,-26,15 0,18,3",
    ),
  ],
  tipsBetween: [40, 170],
});

/**
 * The waves are mirrored after they are bent, so both sides swing outwards together. Bent
 * afterwards, they would both lean the same way. The three phases keep neighbors from running in
 * step.
 */
export const LONG_WAVES = hairdo({
  mass: LONG_MASS,
  back: withMirrors([
    wave("56,50,18 62,120,20 66,180,16 70,226,3", 8, 1),
    wave("12,-102,10 64,-86,22 100,-30,22 120,40,22 136,110,20 142,164,12 140,194,3", 9),
    wave("70,-40,16 90,30,20 104,110,22 110,180,17 110,230,3", 10, 0.5),
  ]),
  front: [
    ...withMirrors([wave("60,-64,16 88,-8,15 92,50,12 88,96,3", 5, 0.2)]),
    ...pairs(
      "2,-104,8 44,-98,18 82,-56,20 98,-8,13 116,14,3",
      "2,-86,8 32,-76,21 62,-38,20 78,0,11 96,22,3",
      "1,-66,5 16,-56,14 34,-28,13 58,-8,2.5",
    ),
  ],
  tipsBetween: [60, 220],
});

export const HIME_CUT = hairdo({
  mass: LONG_MASS,
  back: straightTo(206),
  front: [...pairs("8,-106,9 56,-82,19 83,-30,16 87,24,14 87,66,14"), ...LEVEL_FRINGE],
  tipsBetween: [90, 230],
  trim(stage) {
    for (const y of [-34, -18, -2]) stage.piece(ellipse(96, y, 4.6), GOLD);
    sewBlossom(stage, 78, -60, 24, "#fff0e0");
  },
});

/**
 * Lopsided, so it is built from single locks: the picture's left reaches down to y 156 while the
 * right stops at 48. The mass is still mirrored, so it has to be short enough for the right side.
 */
export const CYBER_BOB = hairdo({
  mass: "0,-108 60,-94 90,-50 94,6 84,56 0,76",
  back: locks(
    "-60,30,18 -66,96,18 -52,140,3",
    "-6,-102,10 -62,-88,22 -98,-34,22 -110,34,21 -102,100,16 -76,156,3",
    "70,-10,12 90,26,12 102,48,3",
    "30,-100,10 68,-80,19 90,-38,16 106,0,3",
  ),
  front: locks(
    "64,-56,13 82,-10,10 80,34,3",
    "42,-96,9 68,-66,17 80,-32,12 94,-10,3",
    "42,-98,10 -16,-100,19 -72,-56,23 -94,10,18 -88,64,11 -68,96,3",
    "42,-94,9 0,-74,23 -48,-36,21 -76,12,11 -78,54,3",
    "44,-86,8 28,-56,18 0,-28,14 -30,-6,3",
  ),
  streaks: locks("42,-96,4 -8,-86,7 -60,-44,8 -86,14,7 -82,74,2", "43,-90,3 14,-62,6 -22,-30,6 -54,0,2"),
  tipsBetween: [20, 140],
  // The clips sit on the short side, and trim runs last, so they also lie over the streaks.
  trim(stage) {
    for (const clip of ["60,-62 84,-70", "66,-48 91,-54"]) {
      stage.piece(cord(clip, 3.8), { color: "#5cf5e4", material: "rubber", puff: 4 });
    }
  },
});
