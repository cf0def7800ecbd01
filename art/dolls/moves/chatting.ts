// What a doll says with its hands while its face does the rest.
import { arm, both, foot, type Pose } from "../figure/pose";
import { keyed, SETTLING } from "./move";

/** One hand opens to make a point, and the head nods along. `side` is -1 for the picture's left. */
function explaining(side: number, emphasis: number): Partial<Pose> {
  // From emphasis 0 to 1 the upper arm goes from 42 to 58 and the forearm from 84 to 118, while
  // the other arm keeps still.
  const open = arm(42 + 16 * emphasis, 84 + 34 * emphasis, 10, 30, 1.2);
  const idle = arm(20, -16, 14, 70);
  return {
    arms: side < 0 ? [open, idle] : [idle, open],
    hips: [3 * side, 2 + 4 * emphasis],
    pelvisRoll: 3 * side,
    lean: 3 * side,
    headRoll: side * (3 + 4 * emphasis),
    headPitch: 0.12 * emphasis - 0.04,
  };
}

/**
 * The body rises as the head sinks: at height 1 the hips come up from 6 to 1, and the head moves
 * down by 5, in between the shoulders.
 */
const shrugging = (height: number): Partial<Pose> => ({
  arms: both(arm(40 + 16 * height, 84 + 26 * height, 10, 30, 1.14)),
  hips: [-3, 6 - 5 * height],
  squash: 0.98 + 0.05 * height,
  headShift: [0, 5 * height],
  headRoll: -8 * height,
});

/**
 * One side makes its point twice, easing to 0.1 in between, before the other side has its turn and
 * a shrug ends the talk.
 */
export const talk = keyed({
  1: explaining(1, 0),
  2: explaining(1, 1),
  3: explaining(1, 0.1),
  4: explaining(1, 0.8),
  6: explaining(-1, 1),
  7: explaining(-1, 0.1),
  9: shrugging(1),
  10: SETTLING[9],
});

/**
 * Clamping at 0 lifts just the foot that the weight has left: side 1 raises the first foot by 6
 * and leaves the second flat, side -1 does the reverse, and at 0 both stand.
 */
const beaming = (side: number): Partial<Pose> => ({
  arms: both(arm(30, -4, 66, 164, 1.12)),
  hips: [5 * side, 4],
  pelvisRoll: 4 * side,
  lean: 4 * side,
  headRoll: 10 * side,
  headShift: [0, 2],
  feet: [
    foot({ out: 2, lift: 6 * Math.max(0, side), roll: -16 * Math.max(0, side) }),
    foot({ out: 2, lift: 6 * Math.max(0, -side), roll: 16 * Math.max(0, -side) }),
  ],
});

/** Cheeks in its hands, it rocks from side to side. */
export const smile = keyed({
  2: { ...beaming(0), hips: [0, 8], squash: 0.96 },
  4: beaming(1),
  7: beaming(-1),
  9: beaming(0.6),
  10: SETTLING[9],
});

/**
 * Shared by both halves of the kiss, so that this arm does not jump when the other one leaves the
 * mouth.
 */
const ON_HIP = arm(48, -40);

const kissingHand = (press: number): Partial<Pose> => ({
  arms: [ON_HIP, arm(8, -34, 74, 156, 1.12)],
  hips: [-4 * press, 3 + 6 * press],
  lean: -3 * press,
  squash: 1 - 0.03 * press,
  headRoll: -5 * press,
});

/**
 * The body follows the hand: from reach 0 to 1 the hips go out by 9, the arm lengthens from 1.2 to
 * 1.5, and the first foot comes off the ground.
 */
const sendingOff = (reach: number): Partial<Pose> => ({
  arms: [ON_HIP, arm(74 + 20 * reach, 132 - 20 * reach, 10, 10, 1.2 + 0.3 * reach)],
  hips: [9 * reach, 2],
  lean: 6 * reach,
  headRoll: 6 * reach,
  feet: [foot({ out: 6 + 12 * reach, lift: 15 * reach, roll: 28 * reach }), foot({ out: 0 })],
});

/**
 * The press comes before the release. A reach of 0.2 right after it starts the arm off slowly, and
 * 0.8 near the end lets it sink back a little.
 */
export const blowKiss = keyed({
  2: kissingHand(0),
  4: kissingHand(1),
  5: sendingOff(0.2),
  7: sendingOff(1),
  9: sendingOff(0.8),
  10: SETTLING[9],
});

/**
 * Breathing in stretches the doll and tips it back; lean, headRoll and headPitch have the opposite
 * sign in the burst, which makes the swing between the two so large.
 */
const tickled = (breath: number): Partial<Pose> => ({
  arms: both(arm(34 + 26 * breath, 50 + 66 * breath, 10, 30, 1.08)),
  squash: 1 + 0.06 * breath,
  lean: -6 * breath,
  headRoll: -8 * breath,
  headPitch: -0.2 * breath,
});

/**
 * At full force the doll is squashed to 0.87 and its hips drop by 12. The hat is not moved here,
 * since the keys of the sneeze let it fly on its own while the force is already fading.
 */
const bursting = (force: number): Partial<Pose> => ({
  arms: both(arm(14, -30, 66, 154, 1.1)),
  hips: [-2 * force, 12 * force],
  squash: 1 - 0.13 * force,
  lean: 9 * force,
  headRoll: 8 * force,
  headPitch: 0.26 * force,
  headShift: [0, 6 * force],
});

/** Ah, ah, atishoo: the hat flies up. */
export const sneeze = keyed({
  1: tickled(0.5),
  2: tickled(0.3),
  4: tickled(1),
  5: { ...bursting(1), hatLift: 34, hatRoll: -7, scarf: [-30, -56, -70] },
  6: { ...bursting(0.8), hatLift: 46, hatRoll: -13 },
  7: { ...bursting(0.3), hatLift: 12, hatRoll: -6 },
  8: { arms: [arm(28, 20), arm(14, -52, 76, 150, 1.14)], headRoll: -5, hatLift: -4 },
  9: { arms: [arm(28, 20), arm(24, -22, 72, 156, 1.14)], headRoll: 3 },
  10: SETTLING[10],
});
