/*
 * Knocks the doll about: hits it takes on its feet, falls that end on the ground, and the way back
 * up. All moves are tables of key poses for `keyed`, built from a few shared poses, with the
 * seated one taken from the resting moves. Both falls end in `dazed(-0.6)` and `getUp` begins with
 * it, so a change to one of these keys must be made to all three or the doll will jump between
 * actions.
 */
import { arm, both, foot, type Pose } from "../figure/pose";
import { keyed } from "./move";
import { SEATED } from "./resting";

const FLAILING = {
  arms: [arm(100, 134, 0, 0, 1.12), arm(84, 120, 0, 0, 1.12)],
  feet: [foot({ out: 8, lift: 6 }), foot({ out: 20, lift: 16, forward: 14, roll: -18 })],
  hatLift: 5,
} satisfies Partial<Pose>;

const PLOPPED = {
  ...SEATED,
  squash: 0.86,
  headShift: [0, 6],
  arms: both(arm(64, 40, 10, 10)),
  hatLift: 22,
  hatRoll: 5,
} satisfies Partial<Pose>;

const dazed = (side: number): Partial<Pose> => ({
  ...SEATED,
  lean: 3 * side,
  headRoll: 7 * side,
  hatLift: -3,
  hatRoll: 8,
});

/**
 * The lean dies down from side to side: -13, 5, -2, then standing. From frame 6 the keys give no
 * feet, so these return to their resting place.
 */
export const getHit = keyed({
  1: { ...FLAILING, hips: [-5, 2], lean: -11, headRoll: -13, squash: 0.95, hatLift: 12, hatRoll: -7 },
  3: { ...FLAILING, hips: [-7, 4], lean: -13, headRoll: -11, hatLift: 6, hatRoll: -9 },
  6: { hips: [1, 8], lean: 5, headRoll: 8, squash: 0.95, arms: both(arm(24, -14, 62, 140)), hatRoll: 4 },
  8: { hips: [0, 4], lean: -2, headRoll: -5, arms: both(arm(24, -14, 50, 125)) },
});

/**
 * `side` 1 or -1 throws the doll to that side. At 1 the first arm gets 104 and 140 and the second
 * 56 and 80; at -1 the arms and the lifted foot swap.
 */
const struck = (side: number): Partial<Pose> => ({
  arms: [arm(80 + 24 * side, 110 + 30 * side, 0, 0, 1.14), arm(80 - 24 * side, 110 - 30 * side, 0, 0, 1.14)],
  feet: [foot({ out: 8, lift: 6 + 6 * side }), foot({ out: 8, lift: 6 - 6 * side })],
  hips: [5 * side, 3],
  lean: 11 * side,
  headRoll: 13 * side,
  squash: 0.95,
  hatLift: 15,
  hatRoll: 8 * side,
});

/**
 * Only the tilt of the head depends on `side`, so with 0 it ducks straight down.
 */
const cowering = (side: number): Partial<Pose> => ({
  arms: both(arm(104, 168, 0, 0, 1.3)),
  feet: both(foot({ out: 8 })),
  hips: [0, 20],
  squash: 0.91,
  headShift: [0, 6],
  headRoll: 4 * side,
  hatLift: -5,
});

/** Blows from both sides and one from above, under which it holds on to its head. */
export const getBeaten = keyed({
  1: struck(-1),
  2: cowering(-1),
  3: struck(1),
  4: cowering(1),
  5: struck(-1),
  7: { ...cowering(0), hips: [0, 30], squash: 0.84, hatLift: -9 },
  8: { hips: [3, 5], lean: 5, headRoll: 9, hatRoll: 5, arms: both(arm(24, 12)) },
  10: { hips: [-2, 3], lean: -3, headRoll: -6, arms: both(arm(26, 16)) },
});

/** Slips, lands on its bottom and stays there. */
export const fallDown = keyed({
  2: { ...FLAILING, roll: -7, lean: -6, shift: [0, -8], headRoll: -5 },
  4: {
    ...SEATED,
    shift: [0, -44],
    roll: 6,
    arms: both(arm(112, 140, 0, 0, 1.18)),
    scarf: [-50, -90, -115],
    hatLift: 10,
  },
  6: PLOPPED,
  7: { ...SEATED, squash: 1.04, arms: both(arm(46, 18, 12, 20)), hatLift: 8, hatRoll: 9 },
  9: dazed(1),
  11: dazed(-0.6),
});

/**
 * The roll is absolute, not a step from the last key. The keys of `knockAway` must therefore keep
 * falling to -360, and those on the ground repeat -360: without it the roll would return to that
 * of `rest`, and the doll would spin back.
 */
const tumbling = (roll: number): Partial<Pose> => ({
  ...FLAILING,
  feet: [foot({ out: 20, lift: 20, roll: 16 }), foot({ out: 14, lift: 26, roll: -16 })],
  roll,
  shift: [0, -10],
  scarf: [-30, -50, -64],
});

/** Head over heels, and down on its bottom. */
export const knockAway = keyed({
  0: { ...FLAILING, lean: -8, headRoll: -10, squash: 0.92 },
  1: tumbling(-28),
  2: tumbling(-76),
  3: tumbling(-132),
  4: tumbling(-192),
  5: tumbling(-252),
  6: tumbling(-310),
  7: { ...SEATED, roll: -350, shift: [0, -30], arms: both(arm(112, 140, 0, 0, 1.18)) },
  8: { ...PLOPPED, roll: -360 },
  9: { ...dazed(1), roll: -360, squash: 1.03, hatLift: 7 },
  11: { ...dazed(-0.6), roll: -360 },
});

/**
 * It rocks from side to side, squats, hops at frame 6 and lands at 7. `hatRoll` is repeated in
 * each key from 4 on because an omitted one would fall back to the resting value; it goes from 7
 * to -3 while the second arm is raised.
 */
export const getUp = keyed({
  0: dazed(-0.6),
  1: dazed(0.8),
  2: { ...dazed(-0.8), arms: both(arm(48, 30, -10, -10)) },
  4: {
    viewTilt: 0.16,
    hips: [0, 40],
    feet: both(foot({ out: 8, forward: 8 })),
    arms: both(arm(40, 20, 30, 40)),
    headPitch: 0.2,
    hatRoll: 8,
    settle: 1,
  },
  6: { shift: [0, -10], squash: 1.04, arms: both(arm(62, 70)), hatRoll: 6 },
  7: { hips: [0, 5], squash: 0.96, hatRoll: 7, arms: [arm(34, 23), arm(90, 150, 0, 0, 1.2)] },
  9: { headRoll: 6, hatRoll: -3, arms: [arm(34, 23), arm(126, 172, 0, 0, 1.4)] },
});
