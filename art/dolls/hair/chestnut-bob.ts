/*
 * Describes a chin-framing bob as tables of knots and rows, and assembles it with `lockedHair`
 * when the module loads. Every color is mixed from one chestnut, so changing that constant shifts
 * the mass, the locks and their shine together.
 */
import { mixHex } from "../../../src/shell/color";
import { gloss } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Spine, Vec } from "../../felt/points";
import { type LockRows, lockedHair, mirrored, onForehead, roundHead } from "./locks";

const CHESTNUT = "#693822";
const warmer = (amount: number) => mixHex(CHESTNUT, "#ffb070", amount);
/**
 * Takes the place of the shine first and returns the brush, which gets its context only when a
 * piece is painted. This lets the sides and the fringe share one shine color at different heights.
 */
const shineAt =
  (y: number, halfHeight: number): Brush =>
  (context) =>
    gloss(context, mixHex(CHESTNUT, "#f0a05c", 0.75), y, halfHeight);

// biome-ignore format: one shape a line
const SHAPES = {
  mass: [[-99, -50], [-102, 20], [-99, 62], [-84, 86], [-44, 90], [44, 90], [84, 86], [99, 62], [102, 20], [99, -52], [68, -101], [0, -124], [-68, -101]],
  bob: [[12, -116, 8], [55, -93, 19], [86, -44, 20], [97, 2, 20], [97, 44, 18], [90, 76, 11], [103, 97, 3]],
  cheek: [[50, -80, 14, 36], [76, -44, 15, 42], [88, 0, 15, 30], [89, 42, 11, 14], [80, 74, 3, 8]],
  temple: [[-70, -52, 27, 34], [-82, -16, 22, 39], [-85, 12, 9, 39], [-82, 36, 3, 33]],
  // Parted above the picture's left eye and swept to both sides.
  fringe: [
    [[6, -116, 9], [54, -70, 21], [72, -34, 18], [76, -8, 13], [70, 14, 3.4]],
    [[-6, -116, 9], [26, -68, 21], [44, -34, 19], [52, -10, 14], [47, 10, 3.6]],
    [[-24, -114, 9], [-56, -68, 19], [-70, -34, 17], [-74, -8, 12], [-70, 12, 3.4]],
    [[-18, -116, 8], [-36, -68, 18], [-46, -34, 17], [-46, -10, 12], [-37, 8, 3.4]],
    [[-12, -117, 8], [-8, -68, 20], [-8, -34, 20], [0, -8, 15], [16, 11, 3.6]],
  ],
} satisfies { mass: Vec[]; bob: Spine; cheek: LockRows; temple: LockRows; fringe: Spine[] };

/**
 * One brush for all locks outside the fringe, so that their shine lines up from lock to lock. The
 * fringe has its own at -17 with half the height, 17 instead of 34.
 */
const sideShine = shineAt(2, 34);

/**
 * One spine is repeated at nine angles from 90 degrees at either side round to 180 at the back.
 * The cheek locks are mirrored and the warmest of these at 0.08, while the temple lock is marked
 * `onlyTurned` and has no mirror image.
 */
export const CHESTNUT_BOB = lockedHair({
  mass: { knots: SHAPES.mass, color: mixHex(CHESTNUT, "#2a0f18", 0.34) },
  locks: [
    ...[-90, 90, -112, 112, -134, 134, -157, 157, 180].map((angle) => ({
      rows: roundHead(SHAPES.bob, angle),
      color: CHESTNUT,
      paint: sideShine,
    })),
    ...[SHAPES.cheek, mirrored(SHAPES.cheek)].map((rows) => ({ rows, color: warmer(0.08), paint: sideShine })),
    { rows: SHAPES.temple, color: warmer(0.04), paint: sideShine, onlyTurned: true },
  ],
  fringe: SHAPES.fringe.map((spine, index) => ({
    rows: onForehead(spine),
    color: warmer(index % 2 ? 0.1 : 0.05),
    paint: shineAt(-17, 17),
  })),
});
