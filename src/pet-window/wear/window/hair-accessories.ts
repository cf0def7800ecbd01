/*
 * Sews what is worn in the hair or over the head: ears, headphones, clips, bows, hats and a tiara.
 * The larger shapes have functions of their own, which several entries share with other colors or
 * places. Symmetrical parts are cut for the right side and mirrored by `pair`; a part that crosses
 * the middle is sewn once, outside it. Calls paint in order, so bands, knots and beads come after
 * the ends they hide. `bounds` must grow with whatever an entry adds to a shared shape.
 */
import { sewApplique } from "../../../character/face/window/appliques";
import {
  CREAM,
  cushion,
  inLight,
  inShadow,
  type Knot,
  oval,
  runningStitch,
  sampled,
} from "../../../felt/window/needlework";
import { at, band, bead, beads, cord, felt, GOLD, gem, pair, SILVER, stitches } from "../../../felt/window/notions";
import type { Context2D } from "../../../shell/window/surface";
import { roundedBox } from "../../pictures/window/felt-shapes";
import { type AccessoryPattern, between } from "./accessory-pattern";

/** Runs a little before the crown, where it lies on bare hair and on a beret alike. */
const HEADBAND = "M-107-30C-104-88-62-116 0-116C62-116 104-88 107-30";

/**
 * Each ear is cut upright around the middle of its foot, then moved to (66, -104) and tilted
 * outwards by 0.48 radians, about 27 degrees.
 */
function sewCatEars(context: Context2D, base: string, accent: string): void {
  pair(context, () =>
    at(context, [66, -104], 0.48, 1, () => {
      felt(context, "M-35 4Q-28-40-6-64Q0-70 6-64Q28-40 35 4Q0 12-35 4Z", base, 13);
      felt(context, "M-19 2Q-14-26-3-42Q0-45 3-42Q14-26 19 2Z", accent, 7);
      stitches(context, "M-27-2Q-21-36 0-57Q21-36 27-2");
    }),
  );
}

/**
 * The band comes first because its ends at x ±114 disappear under the cups. Each shell starts at x
 * 100 and overlaps its cushion, which reaches 114.
 */
function sewHeadphones(context: Context2D, base: string, accent: string): void {
  band(context, "M-114 0C-118-88-70-128 0-128C70-128 118-88 114 0", base, 17, inLight(accent, 0.4));
  pair(context, () => {
    cushion(context, roundedBox(86, -18, 28, 78, 14), CREAM, 10);
    cushion(context, roundedBox(100, -13, 36, 68, 18), base, 13);
    runningStitch(context, oval(119, 21, 11, 25), accent, 2.2);
  });
}

/**
 * Cut around its own middle, for the caller to place with `at`. The wings meet at x 0, and the
 * beads of the body, sewn last, cover the seam.
 */
function sewButterfly(context: Context2D, base: string, accent: string): void {
  pair(context, () => {
    cord(context, "M1-12Q3-24 10-27", SILVER, 2.2);
    felt(context, "M0 0C26-2 32 18 21 25C10 30 2 14 0 0Z", accent, 5);
    felt(context, "M0 2C2-18 20-32 32-24C42-14 28 6 0 2Z", inLight(base, 0.15), 7);
    bead(context, [23, -14], 4.6, CREAM);
  });
  beads(
    context,
    [
      [0, 11],
      [0, 3],
      [0, -7],
    ],
    4.8,
    GOLD,
  );
}

/**
 * Tails, loops, folds and stitches are laid in that order, each on the one before. The knot comes
 * after `pair`, since it covers the middle where both halves meet.
 */
function sewBow(context: Context2D, base: string, accent: string): void {
  pair(context, () => {
    felt(context, "M2 0Q22 16 30 44L18 40L11 50Q2 28-4 4Z", base, 6);
    felt(context, "M0-4C16-26 42-38 48-24C53-10 53 10 47 20C40 30 16 18 0 6Z", base, 12);
    felt(context, "M6 0Q20-10 29-7Q31 3 6 3Z", inShadow(base, 0.25), 2);
    stitches(context, "M20-16Q38-29 42-20C46-8 46 8 42 16Q38 21 21 12", accent);
  });
  cushion(context, roundedBox(-10, -12, 20, 26, 9), accent, 7);
}

/**
 * The place across the head and the size of each stone. They run from the outside in, so the big
 * middle stone lies over its neighbors.
 */
const TIARA_STONES = [
  [-56, 0.62],
  [56, 0.62],
  [-31, 0.85],
  [31, 0.85],
  [0, 1.25],
] as const;
/**
 * A shallow arc over the brow: y is -96 in the middle and about -82 at x ±56, since y grows
 * downwards.
 */
const onTiara = (x: number): Knot => [x, -96 + x ** 2 / 230];

export const HAIR_ACCESSORIES = {
  "cat-ears": { fitsAt: 1, bounds: between(-112, -172, 112, -72), sew: sewCatEars },

  "holo-cat-band": {
    fitsAt: 0.84,
    bounds: between(-120, -172, 120, -16),
    sew(context, base, accent) {
      // The ears go first, so that the band runs over their feet.
      sewCatEars(context, inLight(base, 0.3), accent);
      band(context, HEADBAND, SILVER, 12, base);
      pair(context, () => sewApplique(context, "spark", "#ffc2ef", [90, -78], 13));
    },
  },

  headphones: { fitsAt: 1, bounds: between(-142, -142, 142, 68), sew: sewHeadphones },

  "neon-headphones": {
    fitsAt: 0.8,
    bounds: between(-142, -142, 142, 84),
    sew(context, base, accent) {
      // The microphone's arm is on one side only. It is sewn before the headphones, so that the
      // cup hides its upper end, and it is why these bounds reach lower than those of the plain
      // pair.
      cord(context, "M-112 48Q-98 74-52 64", base, 5.5);
      bead(context, [-47, 63], 8.5, accent);
      sewHeadphones(context, base, accent);
      // (119, 21) is the middle of the stitched oval on the cup; the two must move together.
      pair(context, () => sewApplique(context, "spark", accent, [119, 21], 13));
    },
  },

  "star-clips": {
    fitsAt: 1,
    bounds: between(-108, -88, 100, -12),
    sew(context, base, accent) {
      sewApplique(context, "star", base, [-78, -42], 22, -0.25);
      sewApplique(context, "star", accent, [74, -62], 17, 0.3);
    },
  },

  "butterfly-clips": {
    fitsAt: 0.84,
    bounds: between(-132, -88, -26, 28),
    sew(context, base, accent) {
      at(context, [-72, -46], -0.35, 1, () => sewButterfly(context, base, accent));
      // The second butterfly is smaller and has the two colors swapped.
      at(context, [-99, 0], -0.6, 0.66, () => sewButterfly(context, accent, base));
    },
  },

  "ribbon-bow": {
    fitsAt: 0.84,
    bounds: between(-120, -152, 134, -16),
    sew(context, base, accent) {
      band(context, HEADBAND, base, 12, accent);
      at(context, [70, -97], 0.5, 1, () => sewBow(context, inLight(base, 0.12), accent));
    },
  },

  "mini-beret": {
    fitsAt: 0.84,
    bounds: between(-126, -172, 8, -72),
    sew: (context, base, accent) =>
      at(context, [-56, -108], -0.42, 1, () => {
        // The stalk's foot at y -36 lies below the top of the beret, which is sewn over it.
        cord(context, "M0-36Q0-48 7-51", base, 7);
        felt(context, "M-40 8C-74-4-54-40 0-40C54-40 74-4 40 8Z", inLight(base, 0.45), 16);
        stitches(context, "M-4-35Q-26-26-30-2M4-35Q26-26 30-2");
        band(context, "M-40 9Q0 0 40 9", inLight(accent, 0.08), 11);
        sewApplique(context, "flower", CREAM, [36, -2], 13);
      }),
  },

  "mini-crown": {
    fitsAt: 1,
    bounds: between(-52, -186, 60, -104),
    sew: (context, base, accent) =>
      at(context, [4, -122], 0.08, 1, () => {
        felt(context, "M-34 4L-42-38L-18-20L0-50L18-20L42-38L34 4Z", base, 10);
        band(context, "M-34 2Q0 9 34 2", base, 11);
        beads(
          context,
          [
            [-41, -38],
            [0, -50],
            [41, -38],
          ],
          6,
          CREAM,
        );
        bead(context, [0, -15], 8, accent);
      }),
  },

  "crystal-tiara": {
    fitsAt: 0.78,
    bounds: between(-88, -156, 88, -58),
    sew(context, base, accent) {
      for (const [x, size] of TIARA_STONES) {
        // The foot of a stone stands on the arc, and it leans outwards with its distance: the
        // middle one is upright, the one at x 56 turns by 0.37 radians.
        at(context, onTiara(x), x / 150, size, () => {
          cord(context, "M0 0L-15-27L0-43L15-27Z", base, 4.4);
          at(context, [0, -22], 0, 0.95, () => gem(context, inLight(accent, 0.3)));
        });
      }
      // The pearls run from x -75 to 75 and come last, to cover the feet of the stones.
      beads(
        context,
        sampled(14, (along) => onTiara(150 * along - 75)),
        6,
        inLight(base, 0.5),
      );
    },
  },
} satisfies Record<string, AccessoryPattern>;
