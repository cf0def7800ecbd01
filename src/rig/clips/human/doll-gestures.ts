// What a doll does with arms that are shorter than its head is wide: they stretch, and the head gives way to the hand.
import { type BoneValues, fromRestToRest, key, mirrored, mirrorKeyframe, pose } from "../authoring";
import type { AnimationState, SkeletalKeyframe } from "../clip";
import { leanOnPlantedFeet } from "./footing";

/** The picture's right arm; `longer` is in pixels for each of its halves. */
const armR = (upper: number, lower: number, longer = 0): BoneValues => ({
  armR: upper,
  forearmR: [lower, 0.56 * longer, 0.83 * longer],
  handR: [0, 0.4 * longer, 0.92 * longer],
});

const arms = (upper: number, lower: number, longer = 0): BoneValues =>
  mirrored({
    arm: -upper,
    forearm: [-lower, -0.56 * longer, 0.83 * longer],
    hand: [0, -0.4 * longer, 0.92 * longer],
  });

const kneesBent = (depth: number): BoneValues =>
  mirrored({ thigh: 0.35 * depth, shin: -0.7 * depth, foot: 0.35 * depth });

/** Down into the knees, before a gesture and at its end. */
const dip = pose({ root: [0, 0, 4], spineMid: [0, 0, 3], ...kneesBent(1), ...mirrored({ arm: 0.2 }) });
const settled = pose({ root: [0, 0, -1], spineMid: [0, 0, -1.5], ...mirrored({ arm: -0.06 }) });

const gesture = (...between: SkeletalKeyframe[]) =>
  fromRestToRest(key(0.1, dip), ...between, key(0.88, dip), key(0.95, settled));

function waving(out: number) {
  return pose({
    ...leanOnPlantedFeet(-0.07 + 0.03 * out, -6 + 2 * out, 1),
    neck: [-0.2 + 0.08 * out, -4, 0],
    ...armR(-1.34, -0.75 + 0.45 * out, 6),
    armL: 0.15,
    footR: 0.25,
  });
}

const hello: readonly SkeletalKeyframe[] = gesture(
  key(0.2, waving(-1)),
  key(0.31, waving(1)),
  key(0.42, waving(-1)),
  key(0.53, waving(1)),
  key(0.64, waving(-1)),
  key(0.75, waving(0.6)),
);

const saluting = (stiffness: number) =>
  pose({
    root: [0, 0, -2 * stiffness],
    spineMid: [0, 0, -1.5 * stiffness],
    neck: [0.17, -5, 5],
    ...armR(-1.62, -1.3, 8),
    armL: -0.25,
  });

const flicking = pose({ neck: [-0.12, -2, 0], ...armR(-1.45, -0.35, 6), armL: -0.25, footR: 0.25 });

function pointing(reach: number) {
  return pose({
    ...leanOnPlantedFeet(0.09 * reach, 6 * reach, 3),
    neck: -0.08 * reach,
    ...armR(-1.12, -0.2, 6 * reach),
    armL: 0.35,
    forearmL: -1.5,
    footL: 0.3 * reach,
  });
}

function embracing(open: number, side: number) {
  return pose({
    ...leanOnPlantedFeet(0.08 * side, 5 * side, 2),
    neck: [0.14 * side, 0, 1],
    ...arms(-0.55 - 0.45 * open, -1 + 0.6 * open, 6),
    ...kneesBent(0.3),
  });
}

const cheering = (side: number) =>
  pose({
    neck: 0.08 * side,
    ...arms(-1.5, -0.35, 7),
    thighL: 0.25 + 0.2 * side,
    shinL: -0.3,
    thighR: -0.25 + 0.2 * side,
    shinR: 0.3,
  });
const landed = pose({
  root: [0, 0, 5],
  spineMid: [0, 0, 4],
  neck: [0, 0, 2],
  ...kneesBent(1.2),
  ...arms(-1.1, -0.9, 5),
});

/** One hand in the air and the other low on the far side, over a hip that is pushed out. `side` is 1 for the right. */
function striking(side: number) {
  const strike = pose({
    ...leanOnPlantedFeet(-0.09, -8, 2),
    neck: [-0.16, -2, 0],
    ...armR(-1.5, -0.3, 7),
    armL: 0.45,
    thighR: -0.42,
    footR: 0.3,
  });
  return side > 0 ? strike : mirrorKeyframe(key(0, strike)).poses;
}

/** By the name of the clip that they stand in for. */
export const DOLL_GESTURES: readonly (readonly [AnimationState, readonly SkeletalKeyframe[]])[] = [
  ["greet", hello],
  ["skeletalWave", hello],
  [
    "salute",
    gesture(
      key(0.24, saluting(1.5)),
      key(0.32, saluting(0.8)),
      key(0.62, saluting(1)),
      key(0.7, flicking),
      key(0.8, flicking),
    ),
  ],
  [
    "point",
    gesture(key(0.28, pointing(1.15)), key(0.38, pointing(0.5)), key(0.48, pointing(1)), key(0.78, pointing(0.9))),
  ],
  [
    "skeletalHug",
    gesture(
      key(0.22, embracing(1, 0.5)),
      key(0.36, embracing(1, -0.5)),
      key(0.54, embracing(0, 1)),
      key(0.74, embracing(0, -1)),
    ),
  ],
  [
    "cheer",
    gesture(
      key(0.26, cheering(1), 0, -22),
      key(0.42, landed, 0, 2),
      key(0.58, cheering(-1), 0, -22),
      key(0.74, landed, 0, 2),
    ),
  ],
  [
    // Down on every beat, and the last pose is held.
    "dance",
    fromRestToRest(
      key(0.05, dip),
      key(0.12, striking(1)),
      key(0.18, striking(1)),
      key(0.23, dip),
      key(0.3, striking(-1)),
      key(0.36, striking(-1)),
      key(0.41, dip),
      key(0.48, striking(1)),
      key(0.54, striking(1)),
      key(0.59, dip),
      key(0.66, striking(-1)),
      key(0.9, striking(-1)),
      key(0.96, dip),
    ),
  ],
];
