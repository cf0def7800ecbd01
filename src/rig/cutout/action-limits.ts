// How far the cut limbs of a humanoid may turn in the actions that would otherwise tear them.
import type { AnimationState } from "../clips/clip";
import type { RotationLimit } from "./pose-limits";

/** The left and the right bone of each name. */
export const both = (...names: string[]) => names.flatMap((name) => [`${name}L`, `${name}R`]);

const WALK: RotationLimit[] = [
  [both("shoulder"), 0.65, 0.025],
  [both("clavicle"), 0.48, 0.035],
  [both("arm", "forearm"), 0.34, 0.13],
  [both("hand"), 0.35, 0.1],
  [both("hip"), 0.55, 0.04],
  [both("thigh"), 0.55, 0.2],
  [both("shin"), 0.7, 0.12],
  [both("foot"), 0.55, 0.13],
];

const WAVE: RotationLimit[] = [
  [["shoulderR"], 0.4, 0.04],
  [["clavicleR"], 0.3, 0.04],
  [["armR"], 0.24, 0.28],
  [["forearmR"], 0.2, 0.26],
  [["handR"], 0.35, 0.08],
];

const WIDE_WAVE: RotationLimit[] = [
  [["shoulderR"], 0.6, 0.11],
  [["clavicleR"], 0.5, 0.11],
  [["armR"], 0.52, 0.56],
  [["forearmR"], 0.46, 0.68],
  [["handR"], 0.68, 0.18],
];

const KISS: RotationLimit[] = [
  [["shoulderR"], 0.9, 0.18],
  [["clavicleR"], 0.84, 0.18],
  [["armR"], 0.86, 1.12],
  [["forearmR"], 0.84, 1.35],
  [["handR"], 0.88, 0.24],
];

const WIDE_KISS: RotationLimit[] = [
  [["shoulderR"], 0.72, 0.14],
  [["clavicleR"], 0.62, 0.14],
  [["armR"], 0.62, 0.78],
  [["forearmR"], 0.58, 0.86],
  [["handR"], 0.74, 0.22],
];

const CRAWL: RotationLimit[] = [
  [["root"], 0.42, 0.05],
  [["spineLow", "spineMid", "spineHigh", "neck", "head"], 0.42, 0.07],
  [both("clavicle"), 0.32, 0.035],
  [both("arm", "forearm"), 0.2, 0.12],
  [both("hand"), 0.22, 0.06],
  [both("hip"), 0.32, 0.025],
  [both("thigh"), 0.2, 0.09],
  [both("shin"), 0.18, 0.11],
  [both("foot"), 0.16, 0.07],
];

const KNEEL: RotationLimit[] = [
  [["root", "spineLow", "spineMid", "spineHigh", "neck", "head"], 0.5, 0.045],
  [both("clavicle"), 0.38, 0.04],
  [both("arm", "forearm"), 0.34, 0.1],
  [both("hand"), 0.35, 0.07],
  [both("hip"), 0.34, 0.025],
  [both("thigh"), 0.25, 0.14],
  [both("shin"), 0.18, 0.24],
  [both("foot"), 0.2, 0.1],
];

/** `wide` is for a bounded photo whose arms alone move. */
export const ACTION_LIMITS: ReadonlyMap<AnimationState, { usual: RotationLimit[]; wide?: RotationLimit[] }> = new Map([
  ["walk", { usual: WALK }],
  ["skeletalWalk", { usual: WALK }],
  ["greet", { usual: WAVE, wide: WIDE_WAVE }],
  ["skeletalWave", { usual: WAVE, wide: WIDE_WAVE }],
  ["blowKiss", { usual: KISS, wide: WIDE_KISS }],
  ["crawl", { usual: CRAWL }],
  ["kneel", { usual: KNEEL }],
]);

const RAISED_HAND = { armL: 0, forearmL: 0, armR: -0.15, forearmR: -1 };
const OPEN_ARMS = { armL: 0.4, forearmL: 0.4, armR: -0.4, forearmR: -0.4 };
const RAISED_HANDS = { armL: 0, forearmL: 1, armR: 0, forearmR: -1 };

/**
 * Gestures that cross the body, where a bounded arm would get only as far as the lap. They open outwards instead:
 * each bone turns by its factor times the size of its rotation in the clip.
 */
export const OUTWARD_GESTURES = new Map<AnimationState, Readonly<Record<string, number>>>([
  ["think", RAISED_HAND],
  ["blowKiss", { ...RAISED_HAND, armR: -0.6 }],
  ["hug", OPEN_ARMS],
  ["skeletalHug", OPEN_ARMS],
  ["binoculars", RAISED_HANDS],
  ["skeletalBinoculars", RAISED_HANDS],
]);
