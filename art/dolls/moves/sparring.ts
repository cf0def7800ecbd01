// Play-fighting, facing right. Each move starts and ends in the pose that the doll stands in.
import { arm, both, foot, type Pose } from "../figure/pose";
import { keyed, type Move, swing } from "./move";

export const ON_GUARD = {
  yaw: 44,
  headTurn: -16,
  hips: [0, 6],
  hipSpread: 0.7,
  lean: 4,
  feet: [foot({ out: 2, forward: -12 }), foot({ out: 2, forward: 14 })],
  arms: [arm(22, -8, 16, 116), arm(22, 0, 52, 118)],
} satisfies Partial<Pose>;

/**
 * The body bobs twice per cycle but sways sideways once, so both close at time 1. The arms restate
 * the angles of `ON_GUARD` in order to add to them; a change to the guard has to be made here too.
 */
export const bounceOnGuard: Move = (time, { rest, stride }) => ({
  ...rest,
  ...ON_GUARD,
  hips: [1.5 * swing(time, 0.25), 6 + 3 * stride * swing(2 * time)],
  squash: 1 - 0.015 * swing(2 * time, 0.1),
  arms: [arm(22, -8, 16, 116 + 6 * swing(2 * time, 0.2)), arm(22, 0, 52, 118 + 6 * swing(2 * time, 0.3))],
});

/**
 * `reach` scales the push of the hips, the lean and the last argument of the striking arm, which
 * is 2 at full reach and 1.82 at 0.8. The feet stay put whatever the reach, so a lunge can deepen
 * or ease without sliding.
 */
const lunging = (reach: number): Partial<Pose> => ({
  ...ON_GUARD,
  yaw: 58,
  headTurn: -26,
  twist: 14,
  hips: [15 * reach, 12],
  lean: 13 * reach,
  feet: [foot({ out: 2, forward: -14, lift: 5, roll: 22 }), foot({ out: 2, forward: 26 })],
  arms: [arm(4, 0, 88, 98, 1.1 + 0.9 * reach), arm(24, 4, -24, 60)],
});

/**
 * The wind-up at frame 3 turns the trunk to -14 and the lunge at frame 5 to 14, so the blow gets
 * its force from the whole body. Frame 7 eases back only a little before the guard returns.
 */
export const punch = keyed({
  1: ON_GUARD,
  3: { ...ON_GUARD, hips: [-6, 9], lean: -8, twist: -14, squash: 0.96, arms: [arm(40, 8, -52, 50), ON_GUARD.arms[1]] },
  5: lunging(1),
  7: lunging(0.8),
  10: ON_GUARD,
});

/** The leading hand's punch. */
const JABBING = {
  ...lunging(0.6),
  yaw: 36,
  headTurn: -8,
  twist: -10,
  arms: [ON_GUARD.arms[0], arm(52, 58, 84, 96, 1.5)],
} satisfies Partial<Pose>;

/** Left, right, left, and a leaping uppercut. */
export const flurry = keyed({
  1: ON_GUARD,
  2: JABBING,
  3: ON_GUARD,
  4: lunging(1),
  5: ON_GUARD,
  6: JABBING,
  7: { ...ON_GUARD, hips: [-4, 18], lean: 8, squash: 0.93, arms: [ON_GUARD.arms[0], arm(30, 20, -10, 60)] },
  8: {
    ...JABBING,
    hips: [4, 0],
    lean: -7,
    shift: [0, -18],
    feet: [foot({ out: 2, forward: -10, roll: 30 }), foot({ out: 2, forward: 24, lift: 22 })],
    arms: [arm(34, 20, -20, 40), arm(104, 136, 0, 0, 1.55)],
  },
  10: { ...ON_GUARD, hips: [0, 12], squash: 0.95 },
});

/**
 * Only the second foot depends on `reach`: forward 37.2 and lift 31.2 at 0.2, but 82 and 52 at 1.
 * The trunk leans back in proportion, as a counterweight.
 */
const kicking = (reach: number): Partial<Pose> => ({
  ...ON_GUARD,
  yaw: 58,
  headTurn: -26,
  hips: [-3, 1],
  lean: -15 * reach,
  headRoll: 2,
  feet: [
    foot({ out: 0, forward: -2 }),
    foot({ out: 0, forward: 26 + 56 * reach, lift: 26 + 26 * reach, roll: -72 * reach }),
  ],
  arms: [arm(50, 50, -50, -30), arm(40, 20, 70, 130)],
});

/**
 * The foot is first drawn back, then raised at frame 4, and shoots out within the single frame to
 * 5. It stays nearly stretched until 7.
 */
export const kick = keyed({
  2: {
    ...ON_GUARD,
    hips: [2, 10],
    lean: 9,
    feet: [foot({ out: 0 }), foot({ out: 0, forward: -22, lift: 12, roll: 40 })],
  },
  4: kicking(0.2),
  5: kicking(1),
  7: kicking(0.9),
  9: { ...ON_GUARD, hips: [0, 10], squash: 0.96 },
});

/**
 * `push` moves only the hips and the lean, from 3 forward to -2 back; the raised arms don't give
 * way.
 */
const braced = (push: number): Partial<Pose> => ({
  ...ON_GUARD,
  hips: [-3 - 3 * push, 14],
  lean: 3 - 5 * push,
  squash: 0.94,
  headShift: [0, 6],
  headPitch: 0.12,
  arms: [arm(8, -14, 78, 150, 1.2), arm(14, -6, 86, 146, 1.25)],
});

/**
 * One hard push at frame 4 and a weaker one at 8, with the plain brace between them.
 */
export const block = keyed({ 2: braced(0), 4: braced(1), 6: braced(0), 8: braced(0.4), 10: ON_GUARD });

const swaying = (depth: number): Partial<Pose> => ({
  ...ON_GUARD,
  hips: [-12 * depth, 6 + 9 * depth],
  lean: -19 * depth,
  headRoll: -6 * depth,
  feet: [foot({ out: 2, forward: -26 }), foot({ out: 2, forward: 16, roll: -20 })],
  arms: [arm(54, 60, -30, -10), arm(44, 40, 66, 104)],
});

/**
 * From frame 3 to 6 it barely moves, then swings past the guard to a lean of 7 before it stands
 * again.
 */
export const dodge = keyed({ 3: swaying(1), 6: swaying(0.9), 9: { ...ON_GUARD, hips: [2, 9], lean: 7 } });

/**
 * Frame 4 borrows the legs and trunk of a lunge but replaces its arms. The twist goes from -12 to
 * 14, which sweeps the arm across.
 */
export const parry = keyed({
  2: { ...ON_GUARD, twist: -12, lean: -3, arms: [arm(10, -46, 30, 80), ON_GUARD.arms[1]] },
  4: { ...lunging(0.5), arms: [arm(10, 6, 104, 150, 1.35), arm(28, 10, -20, 40)] },
  7: { ...lunging(0.3), arms: [arm(14, 10, 96, 138, 1.25), arm(28, 10, -16, 46)] },
  10: ON_GUARD,
});

/**
 * The lean leads, the head follows at 0.16 and the hat at 0.26. The head's pitch comes a quarter
 * cycle after its roll, so the head circles instead of rocking along one line.
 */
export const reel: Move = (time, { rest, stride }) => {
  const armAt = (side: number) => arm(48 + side * 16 * swing(time, 0.1), 42 + side * 26 * swing(time, 0.2));
  return {
    ...rest,
    hips: [4 * stride * swing(time, 0.05), 3],
    lean: 5 * swing(time),
    headRoll: 9 * swing(time, 0.16),
    headPitch: 0.1 * swing(time, 0.41),
    hatRoll: 4 * swing(time, 0.26),
    arms: [armAt(1), armAt(-1)],
    feet: both(foot({ out: 8 })),
  };
};
