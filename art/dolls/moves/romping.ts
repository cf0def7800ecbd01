import { arm, both, foot, type Pair, type Pose } from "../figure/pose";
import { keyed, type Move, SETTLING, swing } from "./move";

/** The first on the picture's right if `side` is positive, else on its left. */
const leading = <Item>(side: number, first: Item, other: Item): Pair<Item> =>
  side > 0 ? [other, first] : [first, other];

/** One long line from the hand in the air to the other, the hip pushed out under it and a heel kicked up. */
const striking = (side: number): Partial<Pose> => ({
  arms: leading(side, arm(114, 130, 0, 0, 1.6), arm(62, 52, 0, 0, 1.25)),
  feet: leading(side, foot({ out: 24, lift: 12, roll: -24 * side }), foot({ out: 2 })),
  hips: [-9 * side, 4],
  pelvisRoll: -9 * side,
  lean: -3 * side,
  headRoll: -10 * side,
  hemSwing: -6 * side,
});

/** Low in the knees on the beat. */
const dipping = (side: number): Partial<Pose> => ({
  arms: both(arm(56, 110, 10, 30)),
  feet: both(foot({ out: 9 })),
  hips: [-2 * side, 15],
  squash: 0.94,
  headRoll: -3 * side,
});

const posing = (poise: number): Partial<Pose> => ({
  ...striking(1),
  arms: [arm(54, -46), arm(122, 138, 0, 0, 1.65)],
  squash: 0.97 + 0.05 * poise,
  hips: [-10, 6 - 3 * poise],
  hatLift: 4 * poise,
});

/** To one side, the other, the first again, and there it stays for the applause. */
export const dance = keyed({
  1: dipping(1),
  2: striking(1),
  3: dipping(-1),
  4: striking(-1),
  5: dipping(1),
  6: striking(1),
  7: { ...dipping(-1), arms: both(arm(34, -30, 24, 106)) },
  8: posing(1),
  9: posing(0),
  10: SETTLING[9],
});

/** Picked up by the cursor, it swings, paddles and treads the air. */
export const dangle: Move = (time, { rest, stride }) => {
  const paddle = (side: number) =>
    arm(80 + side * 24 * swing(time, 0.1), 106 + side * 36 * swing(time, 0.2), 0, 0, 1.16);
  const tread = (side: number) =>
    foot({
      out: 5 - side * 9 * swing(time, 0.2),
      lift: 8 * stride * (1 + side * swing(2 * time)) - 2,
      roll: 14 * swing(time, 0.25) + side * 12,
    });
  return {
    ...rest,
    roll: 7 * swing(time),
    shift: [-14 * swing(time), -14],
    squash: 1.02,
    headRoll: -5 * swing(time, 0.1),
    arms: [paddle(-1), paddle(1)],
    feet: [tread(-1), tread(1)],
    hemFlare: 0.06,
  };
};

/** On its tummy, propped on its elbows, with the heels swinging. */
function onTummy(side: number): Partial<Pose> {
  const heel = (up: number) => foot({ out: 0, lift: 16 + 13 * up, forward: -20 - 11 * up, roll: 56 + 30 * up });
  return {
    yaw: 80,
    headTurn: -56,
    hipSpread: 0.6,
    roll: 90,
    lean: -14,
    headRoll: -68 + 3 * side,
    headShift: [-4, -4],
    shift: [8, -23.5],
    settle: 1,
    arms: [arm(10, 4, 104, 178, 1.16), arm(10, 4, 120, 184, 1.16)],
    feet: [heel(side), heel(-side)],
    scarf: [10, 30, 40],
    hairSway: [-14, -26],
    hemFlare: -0.14,
  };
}

const CROUCHING = {
  yaw: 54,
  headTurn: -30,
  hips: [-8, 26],
  hipSpread: 0.7,
  lean: 28,
  shift: [-16, 0],
  arms: both(arm(18, 12, 56, 70, 1.1)),
} satisfies Partial<Pose>;

const DIVING = {
  ...onTummy(0),
  roll: 54,
  shift: [8, -8],
  lean: -4,
  headRoll: -36,
  arms: both(arm(12, 6, 104, 112, 1.2)),
  feet: both(foot({ out: 0, lift: 6, forward: -8, roll: 14 })),
} satisfies Partial<Pose>;

export const lieProne = keyed({
  1: CROUCHING,
  2: DIVING,
  3: { ...onTummy(0), shift: [8, -30], headRoll: -62, hatLift: 12 },
  4: onTummy(1),
  6: onTummy(-1),
  8: onTummy(1),
  9: DIVING,
  10: CROUCHING,
});
