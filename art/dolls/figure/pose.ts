import { lerp } from "../../../src/shell/numbers";
import type { Vec } from "../../felt/points";

/** Degrees from hanging down: "out" away from the body, "forward" the way the doll faces. */
export interface ArmPose {
  upperOut: number;
  lowerOut: number;
  upperForward: number;
  lowerForward: number;
  /** A factor on the length: arms this short can't get past the head without cheating. */
  stretch: number;
}

/** Where an ankle is, from its place under the hip. The knee follows, so a planted foot never slides. */
export interface FootPose {
  out: number;
  lift: number;
  forward: number;
  /** Degrees in the picture, clockwise. */
  roll: number;
}

/** The picture's left, then its right, while the doll faces us. */
export type Pair<Item> = readonly [Item, Item];

/** Degrees of the three lengths of a scarf's end; positive swings to the picture's left. */
export type Dangle = readonly [number, number, number];

/**
 * Angles are degrees, clockwise. `hips` and a foot's `lift` and `forward` are measured on a child's legs and grow with
 * longer ones, so that one pose suits every build.
 */
export interface Pose {
  yaw: number;
  viewTilt: number;
  /** How strongly what comes nearer grows. */
  perspective: number;
  /** The whole figure: turned about its middle, then let down onto the ground (0..1), then moved. */
  roll: number;
  settle: number;
  shift: Vec;
  /** Moves the body over the feet. */
  hips: Vec;
  hipSpread: number;
  pelvisRoll: number;
  lean: number;
  /** The trunk's yaw against the legs. */
  twist: number;
  /** A factor on the height of all above the hips; it widens as it shrinks. */
  squash: number;
  /** The head's yaw against the legs. */
  headTurn: number;
  headRoll: number;
  /** 0 looks ahead, 0.4 at the ground. */
  headPitch: number;
  headShift: Vec;
  arms: Pair<ArmPose>;
  feet: Pair<FootPose>;
  scarf: Dangle;
  scarfBack: Dangle;
  /** How far the tips of the hair trail. */
  hairSway: Vec;
  hatLift: number;
  hatRoll: number;
  hemSwing: number;
  /** The share by which the hem widens. */
  hemFlare: number;
  /** The share by which the cloth below the hips rides up onto the lap. */
  hemLift: number;
}

export function arm(upperOut: number, lowerOut: number, upperForward = 0, lowerForward = 0, stretch = 1): ArmPose {
  return { upperOut, lowerOut, upperForward, lowerForward, stretch };
}

export const foot = (place: Partial<FootPose> = {}): FootPose => ({ out: 4, lift: 0, forward: 0, roll: 0, ...place });

export const both = <Item>(item: Item): Pair<Item> => [item, item];

/** The pose of the packaged body pictures, and so the bind pose of the skeletons. */
export const REST_POSE: Pose = {
  yaw: 0,
  viewTilt: 0,
  perspective: 1,
  roll: 0,
  settle: 0,
  shift: [0, 0],
  hips: [0, 0],
  hipSpread: 1,
  pelvisRoll: 0,
  lean: 0,
  twist: 0,
  squash: 1,
  headTurn: 0,
  headRoll: 0,
  headPitch: 0,
  headShift: [0, 0],
  arms: both(arm(34, 23)),
  feet: both(foot({ out: 3 })),
  scarf: [0, 0, 0],
  scarfBack: [0, 0, 0],
  hairSway: [0, 0],
  hatLift: 0,
  hatRoll: 0,
  hemSwing: 0,
  hemFlare: 0,
  hemLift: 0,
};

export const posed = (changes: Partial<Pose>): Pose => ({ ...REST_POSE, ...changes });

/** The pose `amount` (0..1) of the way from one to another. */
export function blendPoses(from: Pose, to: Pose, amount: number): Pose {
  const blend = (start: unknown, end: unknown): unknown => {
    if (typeof start === "number") return lerp(start, end as number, amount);
    const ends = end as Record<string, unknown>;
    if (Array.isArray(start)) return start.map((item, index) => blend(item, ends[index]));
    return Object.fromEntries(Object.entries(start as object).map(([key, item]) => [key, blend(item, ends[key])]));
  };
  return blend(from, to) as Pose;
}
