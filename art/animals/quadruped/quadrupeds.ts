// biome-ignore-all format: one outline to a line
import { curve } from "../../felt/curves";
import { TINTS } from "../../felt/materials";
import { softPatch, stripe, strokeLine } from "../../felt/paint";
import type { Line, Spine } from "../../felt/points";
import { ellipse, tube } from "../../felt/shapes";
import { belledCollar, garland, kerchief, scarf } from "../neckwear";
import { EARS } from "./ears";
import type { Quadruped } from "./plan";

const SQUARE = { width: 1254, height: 1254 };
const NECK_LINE: Line = [[-76, -68], [-70, -44], [-44, -28], [-10, -30], [16, -56], [24, -84]];

const TABBY = "#d27a36";
const KITTEN_CREAM = "#fff0dc";
/**
 * Shared by the skin and the rings painted on it, so both follow the same curve.
 */
const KITTEN_TAIL: Spine = [[30, -8, 20], [78, -26, 21], [108, -70, 22], [112, -126, 22], [128, -170, 22], [158, -180, 18]];

/**
 * It has no quills, so the near hind leg gets a haunch and the heart has a place to sit. Its ears
 * keep the joints of the near shape on both sides, as the pointed shape has no far ones.
 */
export const KITTEN: Quadruped = {
  framing: { ...SQUARE, unit: 2.12, centerX: -6 },
  coat: { fur: "#f2a65e", pale: KITTEN_CREAM, tint: TINTS.warm, pile: "plush" },
  body: {
    length: 136,
    lift: 46,
    radii: [70, 68, 70],
    neckRadius: 56,
    marks(context) {
      // Each stripe starts at y = -82, above the trunk's top edge near -70, so it meets the
      // outline without a gap. It then leans back by 10 and tapers to a point at mid-height.
      for (const x of [-34, 4, 42, 80]) stripe(context, TABBY, [[x, -82, 12], [x + 5, -38, 10], [x + 10, -2, 1.5]]);
    },
  },
  legs: {
    length: 116,
    radius: 28,
    sock: KITTEN_CREAM,
    heart: "#9668cc",
    marks(context, isBack) {
      // Bars start behind the leg and taper forwards. Hind legs get three, beginning at x = 58
      // because the haunch reaches back to -4 + 56 = 52; front legs get two, from 36.
      for (const y of isBack ? [-6, 22, 46] : [20, 46]) {
        stripe(context, TABBY, [[isBack ? 58 : 36, y, 8], [26, y + 6, 6], [isBack ? 12 : 3, y + 2, 1]]);
      }
    },
  },
  head: {
    at: [-58, -174],
    size: 1.17,
    skull: [ellipse(0, 0, 112, 100), ellipse(-14, 40, 106, 62)],
    chin: ellipse(-74, 62, 36, 26),
    muzzle: ellipse(-80, 40, 50, 35, -6),
    muzzleMelt: [-34, 40, -66, 40],
    nose: { color: "#e8787c", outline: [[-132, 20], [-122, 13], [-108, 16], [-107, 25], [-118, 35], [-129, 31]] },
    mouth: [[-119, 35], [-116, 47], [-104, 54], [-90, 51], [-82, 43]],
    eye: [-50, -4, 22],
    cheek: [-18, 48, 28, 18],
    whiskersAt: [-62, 44],
    ears: { shape: EARS.pointed, near: [40, -82, 10, 0.96], far: [-48, -84, -20, 0.92] },
    marks(context) {
      // The three forehead stripes begin outside the skull and draw closer as they descend: their
      // tops are 30 and 34 apart, their points 26 and 24.
      stripe(context, TABBY, [[-74, -92, 7], [-65, -74, 5.6], [-56, -56, 1.5]]);
      stripe(context, TABBY, [[-44, -116, 9], [-37, -89, 7.2], [-30, -62, 1.5]]);
      stripe(context, TABBY, [[-10, -122, 10], [-8, -89, 8], [-6, -56, 1.5]]);
      // These two come in from the back of the head, starting at x = 120 where the skull ends at
      // 112, and thin out towards the cheek.
      for (const y of [12, 42]) stripe(context, TABBY, [[120, y - 8, 10], [86, y, 7], [56, y, 1.5]]);
      softPatch(context, KITTEN_CREAM, -60, 82, 84, 34, 0, 0.4);
    },
  },
  tail: {
    joints: [[62, -18, 21], [104, -62, 22], [112, -122, 22], [134, -190, 18]],
    of: {
      skin: KITTEN_TAIL,
      marks(context) {
        const line = curve(KITTEN_TAIL);
        // Each ring is a run of five points cut from the curve, stroked 60 wide to cross a tail
        // about 44 thick. The indices depend on how many points curve returns, so changing the
        // tail's knots shifts the rings, and a slice past the end comes back short or empty
        // without an error.
        for (const at of [17, 28, 38, 49]) strokeLine(context, line.slice(at, at + 5), TABBY, 60);
        // Comes after the rings and centers close to the tail's last knot, [158, -180], to give it
        // a pale tip.
        softPatch(context, KITTEN_CREAM, 154, -180, 42, 42, 0, 0.72);
      },
    },
  },
  neckwear: belledCollar("#7a54b4", "#b484f0"),
  neckLine: NECK_LINE,
};

const PONY_CREAM = "#f8e6cc";
/**
 * One color for tail and mane; drawLocks varies it from lock to lock.
 */
const FLAXEN = "#fdeccd";

/**
 * The hoof color replaces the toe lines, and body.belly replaces the pale coat color under the
 * trunk. Tail and mane are lists of locks, so their order matters: the last two mane locks run
 * forwards from the crown to x = -74 and -32 and lie over the others as a forelock.
 */
export const PONY: Quadruped = {
  framing: { ...SQUARE, unit: 2.1, centerX: -12 },
  coat: { fur: "#c67e4e", pale: PONY_CREAM, tint: TINTS.warm, pile: "velvet" },
  body: { length: 130, lift: 44, radii: [70, 69, 71], neckRadius: 50, belly: "#d99c6c" },
  legs: { length: 132, radius: 26, sock: PONY_CREAM, hoof: "#7a5040" },
  head: {
    at: [-72, -184],
    size: 1.14,
    skull: [ellipse(0, 0, 94, 88), ellipse(4, 26, 86, 62), tube([[-30, 14, 66], [-60, 32, 55], [-84, 44, 45]])],
    chin: ellipse(-74, 62, 34, 24),
    muzzle: ellipse(-90, 48, 45, 41, 16),
    muzzleMelt: [-44, 37, -76, 45],
    nose: { color: "#a35f4c", outline: [[-122, 35], [-116, 29], [-110, 33], [-113, 41], [-120, 42]] },
    mouth: [[-120, 57], [-112, 63], [-100, 67], [-88, 64], [-78, 54]],
    eye: [-38, -6, 22],
    cheek: [-10, 44, 27, 18],
    ears: { shape: EARS.leaf, near: [26, -76, 18, 0.86], far: [-24, -80, -12, 0.82] },
    // The blaze widens from 5 at the crown to 25 at the snout. It belongs to the skull's paint, so
    // the muzzle, drawn later, covers its lower end.
    marks: (context) => stripe(context, PONY_CREAM, [[-40, -92, 5], [-64, -50, 15], [-88, -12, 19], [-106, 18, 25]]),
  },
  tail: {
    joints: [[66, -40, 22], [116, -30, 38], [134, 18, 42], [150, 76, 30]],
    of: {
      color: FLAXEN,
      locks: [
        [[46, -30, 16], [98, -44, 23], [132, -4, 26], [134, 44, 20], [162, 72, 4]],
        [[46, -34, 14], [90, -46, 19], [114, -2, 23], [110, 44, 17], [128, 78, 4]],
        [[48, -38, 12], [100, -62, 18], [140, -30, 20], [152, 16, 14], [178, 36, 3]],
      ],
    },
  },
  mane: {
    color: FLAXEN,
    joints: [[80, -20, 40], [88, 64, 42], [96, 150, 30]],
    locks: [
      [[92, 60, 16], [118, 92, 20], [116, 124, 17], [138, 148, 3]],
      [[88, 62, 15], [78, 98, 20], [94, 132, 17], [84, 166, 3]],
      [[80, 14, 16], [114, 44, 21], [114, 84, 19], [140, 110, 3]],
      [[34, -78, 13], [90, -50, 25], [114, 14, 22], [138, 56, 3]],
      [[84, 6, 16], [68, 46, 21], [86, 90, 19], [66, 130, 3]],
      [[62, -46, 14], [68, 2, 22], [88, 50, 20], [66, 92, 3]],
      [[34, -80, 14], [62, -48, 21], [78, 2, 20], [58, 48, 3]],
      [[14, -90, 13], [-16, -98, 18], [-54, -82, 17], [-74, -46, 4]],
      [[20, -88, 13], [-4, -90, 17], [-28, -72, 15], [-32, -46, 3]],
    ],
  },
  neckwear: garland("#58b0b8"),
  neckLine: [[-68, -72], [-64, -46], [-42, -28], [-10, -28], [14, -44]],
};

/**
 * Colors the patches on trunk, head and tail and also serves as eyePatch, so the plush tone given
 * for the eye matches the patch around it.
 */
const PUPPY_BROWN = "#c48654";

/**
 * No heart is set, so the haunch stays plain. The far ear is turned by 70 degrees and shrunk to
 * 0.78, and bends only along the floppy shape's lower joints, from y = 86 down.
 */
export const PUPPY: Quadruped = {
  framing: { ...SQUARE, unit: 2.3, centerX: -52 },
  coat: { fur: "#f9ead2", pale: "#fff8ec", tint: [0.87, 0.73, 0.69], pile: "plush" },
  body: {
    length: 130,
    lift: 46,
    radii: [70, 68, 70],
    neckRadius: 56,
    // Reaches up to y = -110, well past the top of the back, so the color runs over the outline.
    marks: (context) => softPatch(context, PUPPY_BROWN, 22, -56, 74, 54, 6, 0.88),
  },
  legs: { length: 116, radius: 29, sock: "#e2b484" },
  head: {
    at: [-62, -170],
    size: 1.16,
    skull: [ellipse(0, 0, 108, 98), ellipse(-12, 36, 102, 62)],
    chin: ellipse(-78, 64, 36, 26),
    muzzle: ellipse(-87, 38, 51, 40, -4),
    muzzleMelt: [-38, 38, -70, 40],
    nose: { color: "#4a302c", outline: [[-146, 12], [-134, 3], [-116, 6], [-112, 20], [-125, 31], [-142, 27]] },
    mouth: [[-127, 31], [-123, 47], [-108, 57], [-90, 55], [-78, 43]],
    eye: [-46, -8, 21],
    eyePatch: PUPPY_BROWN,
    cheek: [-24, 52, 26, 17],
    ears: { shape: EARS.floppy, color: "#a9683e", near: [44, -66, -6, 1], far: [-34, -92, 70, 0.78] },
    // Centered within a few units of the eye at [-46, -8]. If the eye moves, this patch has to
    // move with it, or eyePatch no longer fits the fur around it.
    marks: (context) => softPatch(context, PUPPY_BROWN, -42, -14, 48, 52, -14, 0.86),
  },
  tail: {
    joints: [[58, -24, 21], [90, -54, 20], [105, -92, 19], [96, -146, 14]],
    of: {
      skin: [[30, -6, 21], [84, -44, 21], [106, -92, 20], [96, -134, 15]],
      // Continues the patch on the back. The rump is at x = 65, so this one spans 45 to 193 in
      // trunk space and overlaps the other, which ends at 22 + 74 = 96.
      marks: (context) => softPatch(context, PUPPY_BROWN, 54, -22, 74, 74, 0, 0.8),
    },
  },
  neckwear: kerchief("#4c58ac", 62, -8),
  neckLine: [[-80, -70], [-72, -44], [-58, -33], [-40, -27], [-8, -31], [16, -54], [24, -84]],
};

/**
 * Setting quills changes several parts at once: quills on back and head, the ruff, a deep shade on
 * the trunk, and no haunch. The short length with large radii makes the trunk nearly a ball, whose
 * belly cushion ends 164 - 130 = 34 above the ground. The spread moves the legs apart beneath it.
 * The head sits almost level with the chest, so the plan brings its own neckJoint instead of the
 * default, which lies 58 above the chest.
 */
export const HEDGEHOG: Quadruped = {
  framing: { ...SQUARE, unit: 2.34, centerX: -58 },
  coat: { fur: "#f7dcb8", pale: "#fff0da", tint: [0.84, 0.64, 0.58], pile: "plush" },
  body: { length: 60, lift: 100, radii: [104, 126, 116], neckRadius: 76, neckJoint: [-66, 10] },
  legs: { length: 64, radius: 22, spread: 22 },
  head: {
    at: [-104, -14],
    size: 1.24,
    skull: [ellipse(0, 0, 84, 78), ellipse(-8, 22, 82, 58), tube([[-40, 14, 52], [-80, 20, 32], [-98, 14, 22]])],
    chin: ellipse(-66, 40, 30, 16),
    muzzle: ellipse(-84, 24, 34, 24, -8),
    muzzleMelt: [-44, 30, -74, 22],
    nose: { color: "#46302e", outline: [[-130, 8], [-122, -6], [-106, -4], [-102, 10], [-112, 20], [-126, 18]] },
    mouth: [[-108, 28], [-97, 36], [-83, 35], [-72, 26]],
    eye: [-40, -6, 20],
    cheek: [-14, 38, 24, 16],
    ears: { shape: EARS.round, near: [14, -56, 12, 0.9], far: [-38, -68, -26, 0.76] },
  },
  tail: {
    joints: [[78, 84, 13], [90, 88, 13], [101, 87, 12], [118, 80, 8]],
    of: { skin: [[56, 74, 13], [90, 88, 13], [108, 83, 10]] },
  },
  quills: { color: "#a07cc8", deep: "#6c4c98", tip: "#fbeeff" },
  neckwear: scarf("#9cc66e", 26, 0.3),
  neckLine: [[-178, 56], [-152, 80], [-112, 94], [-66, 86], [-32, 54]],
};
