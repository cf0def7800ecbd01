/*
 * Holds the doll's quiet poses and moves: breathing, sitting, sleeping, ducking, kneeling and
 * crawling. Breathing, sleeping and crawling are computed from the time with `swing`, whose whole
 * periods make the last moment run on into the first. The others are tables of key poses for
 * `keyed`, which fills any field that a key omits from `rest`, not from the key before. That is
 * why shared poses are spread into each key that needs them, with the overrides after the spread.
 */
import { arm, both, foot, type Pose } from "../figure/pose";
import { keyed, type Move, SETTLING, swing } from "./move";

export const idle: Move = (time, { standing, stride }) => {
  // Turns the swing into a breath from 0 to 1: empty at `delay`, full half a cycle later. The
  // growing delays let the head and arm follow the body.
  const breath = (delay: number) => (1 - swing(time, delay)) / 2;
  const [left, right] = standing.arms;
  return {
    ...standing,
    hips: [standing.hips[0], standing.hips[1] + 1.4 * stride * breath(0)],
    squash: 1 - 0.012 * breath(0.04),
    headShift: [0, 1.2 * breath(0.1)],
    headRoll: standing.headRoll + 1.1 * swing(time, 0.25),
    arms: [{ ...left, lowerOut: left.lowerOut + 4 * breath(0.14) }, right],
  };
};

/** Like a toy on a shelf: legs straight out, soles towards us. */
export const SEATED = {
  viewTilt: 0.3,
  hips: [0, 58],
  feet: [foot({ out: 26, lift: 2, forward: 60, roll: -12 }), foot({ out: 26, lift: 2, forward: 60, roll: 12 })],
  arms: both(arm(34, 4, 14, 30)),
  hemFlare: 0.2,
  hemLift: 0.42,
  settle: 1,
} satisfies Partial<Pose>;

/**
 * `side` runs from -1 to 1, and 0 lets both feet hang level. It replaces the `settle` and `feet`
 * of `SEATED`, so the spread has to come first.
 */
function swingingFeet(side: number): Partial<Pose> {
  // At `side` 1 the first foot gets lift 2 and roll -19, the second lift -10 and roll 1; at -1
  // they trade places.
  const kicked = (up: number, out: number) =>
    foot({ out: 15, lift: 6 * up - 4, forward: 58, roll: out * (10 + 9 * up) });
  return {
    ...SEATED,
    settle: 0,
    shift: [0, -60],
    feet: [kicked(side, -1), kicked(-side, 1)],
    headRoll: 4.5 * side,
    lean: side,
  };
}

/** Drops onto a seat and swings its feet. */
export const sit = keyed({
  0: { ...swingingFeet(0), shift: [0, -76], arms: both(arm(66, 70)), squash: 1.04 },
  1: { ...swingingFeet(0), arms: both(arm(52, 40)), squash: 0.9, headShift: [0, 4] },
  2: { ...swingingFeet(0), squash: 1.02 },
  3: swingingFeet(0),
  4: swingingFeet(1),
  7: swingingFeet(-1),
  10: swingingFeet(1),
  11: swingingFeet(0),
});

/** Curled up with its head to the right, as on a pillow. */
export const lieAsleep: Move = (time, { rest, stride }) => {
  const breath = (delay: number) => (1 - swing(time, delay)) / 2;
  const tucked = (forward: number) => foot({ out: 0, lift: 12 * stride, forward: forward * stride, roll: 10 });
  return {
    ...rest,
    yaw: 14,
    headTurn: -14,
    roll: 76,
    shift: [-8, 70],
    squash: 1 - 0.03 * breath(0),
    headRoll: -20 - 1.5 * breath(0.1),
    arms: [arm(12, -34, 16, 34 + 6 * breath(0.1)), arm(30, -20, 50, 130)],
    feet: [tucked(6), tucked(-6)],
    scarf: [-20, -40, -50],
    scarfBack: [-10, -10, -10],
    hairSway: [-4, -6],
  };
};

const DUCKED = {
  viewTilt: 0.16,
  hips: [0, 40],
  feet: both(foot({ out: 7, forward: 8 })),
  arms: both(arm(24, -14, 62, 140)),
  headShift: [0, 6],
  hemFlare: 0.16,
  hemLift: 0.25,
  settle: 1,
} satisfies Partial<Pose>;

/**
 * Frames 0 and 11 have no keys, so it starts and ends standing. The head turns from 12 to -12
 * between frames 4 and 6 while the body stays down.
 */
export const crouch = keyed({
  1: { squash: 1.03, arms: both(arm(50, 60)) },
  3: { ...DUCKED, squash: 0.9, hatLift: -5 },
  4: { ...DUCKED, headRoll: 5, headTurn: 12 },
  6: { ...DUCKED, headRoll: -5, headTurn: -12 },
  7: { ...DUCKED, squash: 0.96 },
  10: { squash: 1.03, arms: both(arm(44, 40)) },
});

/** On both knees with its hands folded before it, well clear of the coat. */
const pleading = (lift: number): Partial<Pose> => ({
  yaw: 50,
  headTurn: -26,
  hips: [0, 42],
  hipSpread: 0.8,
  feet: both(foot({ out: 0, lift: 8, forward: -40, roll: 112 })),
  arms: [arm(4, -6, 44 + 14 * lift, 84 + 40 * lift, 1.25), arm(4, -14, 40 + 14 * lift, 84 + 40 * lift, 1.25)],
  lean: 3 - 3 * lift,
  headRoll: 1 - 5 * lift,
  headPitch: -0.1,
  settle: 1,
});

const SINKING = {
  yaw: 24,
  headTurn: -10,
  hips: [-3, 18],
  lean: 8,
  arms: both(arm(40, 34, 20, 40)),
} satisfies Partial<Pose>;

/**
 * Frames 4 to 8 alternate between raised and lowered hands without leaving the knees. The settling
 * pose comes at frame 10 here, one later than its own number, which leaves frame 11 for standing.
 */
export const kneel = keyed({
  1: { ...SINKING, hips: [0, 8], lean: 2, yaw: 10 },
  2: SINKING,
  3: { ...pleading(0), squash: 0.95 },
  4: pleading(1),
  5: pleading(0.3),
  6: pleading(1),
  7: pleading(0.3),
  8: { ...pleading(1.1), headRoll: -9 },
  9: { ...SINKING, hips: [-3, 24] },
  10: SETTLING[9],
});

export const crawl: Move = (time, { rest, stride }) => {
  // Over long thighs the arms have farther to go to the ground.
  const stretch = 1.55 - 0.47 * stride;
  // The knee is lifted only while it travels forward. For side 1, `forward` goes from -51 at time
  // 0.5 to -21 at time 1, and the lift peaks at 16 in between, at 0.75.
  const knee = (side: number) =>
    foot({
      out: 0,
      lift: 11 + 5 * Math.max(0, side * swing(time, 0.75)),
      forward: side * 15 * swing(time) - 36,
      roll: 106,
    });
  // Runs opposite to the knee of the same side, so each hand moves with the other side's knee. For
  // side 1 the reach grows from 36 to 80 in the first half, and the extra bend of 30 peaks midway,
  // at 0.25.
  const hand = (side: number) => {
    const reach = 58 - side * 22 * swing(time);
    return arm(10, 6, reach, reach + 30 * Math.max(0, -side * swing(time, 0.75)), stretch);
  };
  return {
    ...rest,
    yaw: 82,
    headTurn: -54,
    hips: [0, 31],
    hipSpread: 0.6,
    shift: [-52, 0],
    settle: 1,
    lean: 58 + 2 * swing(2 * time),
    headRoll: -16 + 3 * swing(time, 0.15),
    headShift: [-2, -2],
    arms: [hand(-1), hand(1)],
    feet: [knee(-1), knee(1)],
    scarf: [-12, -22, -26],
    scarfBack: [44, 40, 30],
  };
};
