import { arm, both, foot, type Pair, type Pose } from "../figure/pose";
import { keyed, type Move, swing } from "./move";

/** The first on the picture's right if `side` is positive, else on its left. */
const leading = <Item>(side: number, first: Item, other: Item): Pair<Item> =>
  side > 0 ? [other, first] : [first, other];

/** One hand in the air, one on the hip, and a heel kicked out. */
const striking = (side: number): Partial<Pose> => ({
  arms: leading(side, arm(110, 128, 0, 0, 1.38), arm(52, -44)),
  feet: leading(side, foot({ out: 22, lift: 10, roll: -24 * side }), foot({ out: 2 })),
  hips: [-7 * side, 1],
  pelvisRoll: -7 * side,
  lean: -4 * side,
  headRoll: -9 * side,
  hemSwing: -5 * side,
});

const dipping = (side: number): Partial<Pose> => ({
  arms: leading(side, arm(50, 96, 10, 30), arm(30, -30, 24, 100)),
  feet: both(foot({ out: 7 })),
  hips: [0, 12],
  squash: 0.95,
  headRoll: 2 * side,
});

export const dance = keyed({
  1: dipping(1),
  2: striking(1),
  3: dipping(-1),
  4: striking(-1),
  5: dipping(1),
  6: striking(1),
  7: dipping(-1),
  8: striking(-1),
  9: { ...dipping(0), arms: both(arm(30, -30, 24, 100)) },
  10: { arms: both(arm(100, 122, 0, 0, 1.34)), feet: both(foot({ out: 13, lift: 4 })), shift: [0, -12], squash: 1.03 },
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
