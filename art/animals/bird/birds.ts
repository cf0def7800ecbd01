// biome-ignore-all format: one outline to a line
import { TINTS } from "../../felt/materials";
import { softPatch } from "../../felt/paint";
import { bothSides } from "../../felt/points";
import { bowTie, kerchief, scarf } from "../neckwear";
import type { Bird } from "./plan";

/**
 * `centerX` is 0 because birdFigure builds every bird around x = 0. Each bird adds its own `unit`.
 */
const TALL = { width: 1024, height: 1536, centerX: 0 };

/**
 * At 2.42 pixels to the unit the picture is about 423 units wide. There is no `turn`, so the face
 * stays symmetrical. The feathers are not of felt, so they get the plush of the coat and the wide,
 * pointed tail fan.
 */
export const CHICK: Bird = {
  framing: { ...TALL, unit: 2.42 },
  coat: { fur: "#ffe27e", pale: "#fff6cc", tint: [0.92, 0.68, 0.46], pile: "shaggy" },
  feathers: { color: "#fac550" },
  body: { radii: [122, 118], marks: (context) => softPatch(context, "#fff6cc", 0, 40, 92, 96, 0, 0.35) },
  wings: { length: 92, droop: 44 },
  tail: { at: [86, 82], angle: 30, length: 36 },
  legs: { length: 62, apart: 44, radius: 11, foot: "toed", footSize: 1, color: "#f3924a" },
  head: {
    rise: 168,
    radii: [130, 116],
    eye: [56, 8, 21.5],
    cheek: [88, 48],
    bill: { kind: "cone", y: 38, color: "#f58a3c" },
    crest: {
      curls: [
        [[-8, 18, 10], [-13, -12, 10], [-33, -27, 8], [-46, -18, 4]],
        [[8, 18, 10], [15, -14, 10], [36, -24, 8], [47, -11, 4]],
        [[0, 18, 11], [0, -18, 11], [6, -42, 9], [20, -50, 4]],
      ],
    },
  },
  neckwear: bowTie("#f5604e", 44),
};

/**
 * The face slides to the right while the tail sits on the left and points left and down, since 154
 * degrees clockwise from the right ends there. Changing the sign of `turn` alone would not mirror
 * the bird: the duck bill is drawn pointing right.
 */
export const DUCKLING: Bird = {
  framing: { ...TALL, unit: 2.3 },
  coat: { fur: "#ffd04a", pale: "#ffeb9e", tint: TINTS.yellow, pile: "plush" },
  feathers: { color: "#f8ba38" },
  body: { radii: [128, 124], marks: (context) => softPatch(context, "#ffeb9e", 6, 44, 98, 104, 0, 0.35) },
  wings: { length: 102, droop: 46 },
  tail: { at: [-92, 86], angle: 154, length: 42 },
  legs: { length: 62, apart: 54, radius: 14, foot: "webbed", footSize: 0.92, color: "#f8903a" },
  head: {
    rise: 200,
    radii: [124, 112],
    turn: 21,
    eye: [50, -6, 22.5],
    cheek: [84, 38],
    bill: { kind: "duck", y: 44, color: "#f8903a" },
    crest: { beret: "#9764cc" },
  },
  neckwear: kerchief("#8f78d4", 80),
};

const LAVENDER = "#a79cee";
const CLOUD = "#fff6f0";

/**
 * `ofFelt` gives the long feathers a stitched quill and closes the tail fan from 28 to 15 degrees.
 * The scarf's end hangs at 0.3 of the neck line, which is left of the front.
 */
export const SONGBIRD: Bird = {
  framing: { width: 1254, height: 1254, centerX: 0, unit: 2.36 },
  coat: { fur: LAVENDER, pale: CLOUD, tint: [0.74, 0.64, 0.8], pile: "plush" },
  feathers: { color: "#7566cc", ofFelt: true },
  body: {
    radii: [128, 116],
    // The order counts: the light patch is centered lower and goes over the lower part of the
    // peach one.
    marks(context) {
      softPatch(context, "#ffc4b4", 0, 0, 104, 124, 0, 0.78);
      softPatch(context, CLOUD, 0, 76, 106, 80, 0, 0.45);
    },
  },
  wings: { length: 116, droop: 36 },
  tail: { at: [70, 88], angle: 24, length: 80 },
  legs: { length: 54, apart: 40, radius: 9, foot: "toed", footSize: 0.88, color: "#e0955c" },
  head: {
    rise: 156,
    radii: [124, 110],
    eye: [55, 6, 20.5],
    cheek: [86, 48],
    bill: { kind: "cone", y: 34, color: "#f6ab44" },
    crest: {
      curls: [
        [[-6, 18, 10], [-12, -8, 10], [-26, -20, 7], [-37, -16, 3]],
        [[2, 18, 13], [0, -14, 12], [14, -36, 9], [33, -35, 4]],
      ],
    },
    // The side patches lie around x = -54 and 54, close to the eyes at 55. They don't pass through
    // turnedX, so a `turn` for this bird would move the eyes away from them.
    marks(context) {
      bothSides((side) => softPatch(context, CLOUD, side * 54, 30, 66, 76, 0, 0.84));
      softPatch(context, CLOUD, 0, 78, 108, 56, 0, 0.8);
    },
  },
  neckwear: scarf("#ffd65e", 52, 0.3),
};
