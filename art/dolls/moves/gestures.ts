import { arm, both, foot, type Pose } from "../figure/pose";
import { keyed, type Move } from "./move";

const waving = (out: number): Partial<Pose> => ({
  arms: [arm(32, 16), arm(103 - 3 * out, 147 - 22 * out, 0, 0, 1.28)],
  hips: [-2, 1],
  lean: -3 + out,
  headRoll: -7 + 1.5 * out,
  feet: [foot({ out: 3 }), foot({ out: 7, lift: 1.5, roll: 6 })],
});

export const wave = keyed({
  1: { arms: [arm(33, 20), arm(56, 104, 0, 0, 1.1)], hips: [0, 3] },
  2: waving(-1),
  4: waving(1),
  6: waving(-1),
  8: waving(1),
  9: waving(-0.5),
  10: { arms: [arm(33, 20), arm(52, 96, 0, 0, 1.1)], headRoll: -3 },
});

const squeezing = (side: number): Partial<Pose> => ({
  arms: [arm(22, -64, 44, 98, 1.05), arm(20, -60, 34, 84, 1.05)],
  hips: [2 * side, 3],
  lean: 4 * side,
  headRoll: 9 * side,
  headShift: [0, 4],
  squash: 0.97,
  feet: both(foot({ out: 0 })),
});

export const hug = keyed({
  2: { arms: both(arm(84, 96, 10, 20, 1.15)), squash: 1.03, headRoll: -4 },
  4: { arms: both(arm(64, 26, 44, 86, 1.12)), viewTilt: 0.1, perspective: 4, headRoll: 5 },
  6: squeezing(1),
  8: squeezing(-1),
  9: squeezing(0.6),
});

/** A hand strokes the hat: the doll shrinks under it and comes up for more. */
const patted = (pressed: number, side: number): Partial<Pose> => ({
  squash: 1.03 - 0.14 * pressed,
  hips: [0, 9 * pressed],
  headShift: [0, 7 * pressed],
  headRoll: 6 * side,
  hatLift: -3 - 4 * pressed,
  hatRoll: 2 * side,
  arms: both(arm(22 + 8 * pressed, -22, 36, 128 + 14 * pressed, 1.05)),
  feet: [foot({ out: 0, lift: 4 * (1 - pressed), roll: 14 * (1 - pressed) }), foot({ out: 0 })],
});

export const headPat = keyed({
  2: patted(1, -0.6),
  4: patted(0, -1),
  6: patted(1, 0.6),
  8: patted(0, 1),
  9: patted(0.5, 0.5),
});

const GATHERING = { hips: [0, 13], squash: 0.94, arms: both(arm(34, -8, 24, 110)) } satisfies Partial<Pose>;

const leaping = (side: number): Partial<Pose> => ({
  shift: [0, -21],
  squash: 1.03,
  arms: both(arm(114, 134, 0, 0, 1.34)),
  feet: [foot({ out: 9, lift: 9 + 7 * side, roll: 10 }), foot({ out: 9, lift: 9 - 7 * side, roll: -10 })],
  headRoll: 4 * side,
});

const FISTS_UP = both(arm(62, 162, 10, 0, 1.1));

export const cheer = keyed({
  1: GATHERING,
  2: { shift: [0, -9], squash: 1.05, arms: both(arm(84, 158, 10, 0, 1.14)) },
  3: leaping(1),
  5: { ...GATHERING, arms: FISTS_UP },
  7: leaping(-1),
  8: { ...leaping(-0.6), shift: [0, -12] },
  9: { ...GATHERING, arms: FISTS_UP },
  10: { hips: [0, 4], arms: both(arm(34, 10, 14, 80)) },
});

const bowing = (depth: number): Partial<Pose> => ({
  yaw: 34,
  headTurn: -8,
  hips: [-7 * depth, 2 * depth],
  hipSpread: 0.85,
  feet: both(foot({ out: 0 })),
  lean: 24 * depth,
  squash: 1 - 0.1 * depth,
  headRoll: 14 * depth,
  headPitch: 0.22 * depth,
  shift: [-14 * depth, 0],
  arms: [arm(14, -52, 24, 76), arm(34, 36, -16, -14)],
  scarf: [-12 * depth, -20 * depth, -24 * depth],
});

export const bow = keyed({ 2: bowing(-0.1), 5: bowing(1.06), 6: bowing(0.97), 10: bowing(-0.06) });

const saluting = (stiffness: number): Partial<Pose> => ({
  arms: [arm(20, 10), arm(118, 197, 0, 12, 1.62)],
  feet: both(foot({ out: -2 })),
  squash: 1 + 0.035 * stiffness,
  lean: -1.5,
  headRoll: 4,
});

export const salute = keyed({
  1: { hips: [0, 4], squash: 0.97, arms: [arm(30, 20), arm(60, 90)] },
  4: saluting(1.5),
  5: saluting(0.8),
  7: { ...saluting(1), arms: [arm(20, 10), arm(108, 136, 10, 0, 1.35)], headRoll: -3 },
  9: { arms: [arm(28, 18), arm(48, 84)] },
});

const pondering = (side: number): Partial<Pose> => ({
  arms: [arm(12, -74, 18, 40), arm(14, -26, 62, 158, 1.05)],
  hips: [-2, 1],
  headRoll: 6 + 3 * side,
  headTurn: 11 + 5 * side,
  headPitch: -0.08,
  feet: [foot({ out: 2 }), foot({ out: 6, lift: 1 + side, roll: -5 - 5 * side })],
});

/** Ponders to one side and to the other, and has an idea. */
export const think = keyed({
  3: pondering(1),
  5: { ...pondering(-1), headTurn: -10, headRoll: -7 },
  6: { ...pondering(-1), headTurn: 0, headRoll: 0, hips: [0, 7], squash: 0.95 },
  8: { arms: [arm(48, -40), arm(98, 160, 0, 0, 1.4)], squash: 1.05, headRoll: -6, lean: -3, hatLift: 7 },
  10: { arms: [arm(36, 8), arm(44, 76)], headRoll: -2 },
});

const pointing = (reach: number): Partial<Pose> => ({
  yaw: 14,
  headTurn: 8,
  arms: [arm(46, -44), arm(96, 100, 14, 14, 1.1 + 0.22 * reach)],
  hips: [2 * reach, 1],
  lean: 4 * reach,
  headRoll: -2,
});

export const point = keyed({
  2: { ...pointing(-0.5), arms: [arm(40, -10), arm(62, 160, 10, 0)] },
  4: pointing(1.1),
  5: pointing(0.3),
  6: pointing(1),
  7: pointing(0.7),
  9: { arms: [arm(38, -6), arm(48, 70, 10, 30)], yaw: 6 },
});

const stretching = (side: number): Partial<Pose> => ({
  arms: [arm(118 + 8 * side, 146 + 12 * side, 0, 0, 1.5), arm(118 - 8 * side, 146 - 12 * side, 0, 0, 1.5)],
  hips: [-3 * side, -1],
  squash: 1.07,
  lean: 8 * side,
  headRoll: 7 * side,
  headPitch: -0.1,
});

export const stretch = keyed({
  1: GATHERING,
  3: stretching(0),
  5: stretching(1),
  8: stretching(-1),
  10: { squash: 0.96, hips: [0, 3], arms: both(arm(56, 60)) },
});

const HOLDING_CUP = { arms: [arm(26, 22), arm(34, 46, 14, 118, 1.1)] } satisfies Partial<Pose>;

/** @param lift Degrees that the upper arm comes forward: a straw needs less than the rim of a mug. */
export function sip(lift: number): Move {
  const sipping = (gulp: number): Partial<Pose> => ({
    arms: [arm(28, 34 + 10 * gulp), arm(12, -25, lift, 156, 1.06)],
    headRoll: 3,
    squash: 1 + 0.018 * gulp,
    feet: [foot({ out: 3 }), foot({ out: 6, lift: 1 + gulp, roll: -8 })],
  });
  return keyed({
    0: HOLDING_CUP,
    1: { ...HOLDING_CUP, headPitch: 0.12, headRoll: 4 },
    3: sipping(0),
    4: sipping(1),
    5: sipping(0),
    6: sipping(1),
    7: sipping(0),
    9: { ...HOLDING_CUP, hips: [0, 3], squash: 0.97, headRoll: -8 },
    11: { ...HOLDING_CUP, headRoll: -4 },
  });
}
