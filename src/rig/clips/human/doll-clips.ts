// Clips for long limbs say little on a doll who is half head. Without her sprites she acts these in their place.
import { type BoneValues, fromRestToRest, key, mirrored, pose } from "../authoring";
import type { AnimationState, SkeletalKeyframe } from "../clip";
import { DOLL_GESTURES } from "./doll-gestures";
import { leanOnPlantedFeet } from "./footing";

/** A stage bow: one hand on the heart, the other swept out, and a foot drawn behind. */
function bowing(depth: number, flourish = depth) {
  return {
    ...pose(
      {
        ...leanOnPlantedFeet(0.2, -9, 4),
        spineLow: [0.14, 0, 3],
        spineMid: [0.12, 0, 3],
        neck: [0.14, 0, 6],
        thighL: -0.1,
        shinL: -0.5,
        footL: 0.3,
        thighR: -0.3,
        shinR: 0.55,
        footR: -0.25,
      },
      depth,
    ),
    ...pose({ armL: 1.15, forearmL: 0.35, armR: 0.35, forearmR: 1.75 }, flourish),
  };
}

/** Like a toy on a shelf, with the legs towards us and so seen short. `kick` swings the feet, from −1 to 1. */
function seated(kick: number, squash = 0) {
  const leg = (side: "L" | "R", outwards: number): BoneValues => ({
    [`thigh${side}`]: outwards * 0.95,
    [`shin${side}`]: [-outwards * 0.45 + 0.4 * kick, 0, -7],
    [`foot${side}`]: [outwards * 0.35 + 0.2 * kick, 0, -4],
  });
  return pose({
    root: [0.02 * kick, 0, 14 + 2 * squash],
    spineMid: [0, 0, 3 + 3 * squash],
    neck: [-0.09 * kick, 0, 3 * squash],
    ...mirrored({ arm: 0.25 + 0.5 * squash, forearm: -0.5 }),
    ...leg("L", 1),
    ...leg("R", -1),
  });
}

const KNEES_BENT = mirrored({ thigh: 0.5, shin: -1, foot: 0.5 });
const gathered = pose({ root: [0, 0, 4], spineMid: [0, 0, 3], ...KNEES_BENT, ...mirrored({ arm: -0.2 }) });
const hopping = (height: number) =>
  pose({ root: [0, 0, -height], ...mirrored({ arm: 0.9, forearm: 0.7, thigh: 0.55, shin: -0.4 }) });

/** Hands under the chin, she shrinks beneath the hand and comes up for more. */
const patted = (pressed: number, side: number) =>
  pose({
    root: [0, 0, 3 * pressed],
    spineMid: [0, 0, 4 * pressed],
    neck: [0.1 * side, 0, 6 * pressed - 1],
    ...mirrored({ arm: -0.35, forearm: -2.25, thigh: 0.35 * pressed, shin: -0.7 * pressed, foot: 0.35 * pressed }),
  });

/** By the name of the clip that they stand in for. */
export const DOLL_KEYFRAMES = new Map<AnimationState, readonly SkeletalKeyframe[]>([
  ...DOLL_GESTURES,
  [
    "bow",
    fromRestToRest(
      key(0.14, bowing(-0.2, 0.75)),
      key(0.32, bowing(1.08, 1)),
      key(0.4, bowing(1)),
      key(0.7, bowing(0.96)),
      key(0.88, bowing(-0.08, 0.15)),
    ),
  ],
  [
    "sit",
    fromRestToRest(
      key(0.14, gathered),
      key(0.27, hopping(34)),
      key(0.38, seated(0, 1)),
      key(0.46, seated(1)),
      key(0.55, seated(-1)),
      key(0.64, seated(1)),
      key(0.73, seated(0, 0.6)),
      key(0.83, hopping(16)),
      key(0.93, gathered),
    ),
  ],
  [
    "skeletalHeadPat",
    fromRestToRest(
      key(0.2, patted(1, -0.6)),
      key(0.38, patted(0, -1)),
      key(0.56, patted(1, 0.6)),
      key(0.76, patted(0, 1)),
    ),
  ],
]);
