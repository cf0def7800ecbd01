/*
 * Holds the larger gestures of a doll as sets of keyed poses. Small functions turn one or two
 * numbers, such as a side or a depth, into a partial pose, and `keyed` takes such poses by the
 * number of their drawing. Where a key spreads a pose and then names a field, the later field
 * wins, so the order matters. Many gestures crouch before they start and end in a pose from
 * SETTLING. The pastime at the end works differently: it computes its drawing from the time and
 * blends it with the standing pose.
 */
import { arm, blendPoses, both, foot, type Pose } from "../figure/pose";
import { FRAME_COUNT, keyed, type Move, SETTLING } from "./move";

/** The head gives way, or the hand would be lost in its hair. */
const waving = (out: number): Partial<Pose> => ({
  arms: [arm(44 + 4 * out, 34), arm(103 + 3 * out, 136 - 22 * out, 0, 0, 1.6)],
  hips: [-5 + out, 3 + out],
  pelvisRoll: -5,
  lean: -3 + out,
  headRoll: -10 + 3 * out,
  headShift: [-3, 0],
  feet: [foot({ out: 2 }), foot({ out: 10, lift: 3, roll: 16 })],
});

/**
 * A dip comes first, then the hand goes to and fro every two drawings, its forearm between 158 at
 * -1 and 114 at 1. The drawing before the last replaces the arms of the settling pose, so that the
 * hand comes down by way of 96.
 */
export const wave = keyed({
  1: { arms: [arm(40, 26), arm(62, 50)], hips: [-1, 7], squash: 0.96, headRoll: -3 },
  2: waving(-1),
  4: waving(1),
  6: waving(-1),
  8: waving(1),
  9: { ...SETTLING[9], arms: [arm(40, 26), arm(72, 96, 0, 0, 1.2)], headRoll: -3 },
  10: SETTLING[10],
});

/** Arms wide open, and a step towards whoever is to be hugged. */
const inviting = (side: number): Partial<Pose> => ({
  arms: both(arm(82, 116, 8, 10, 1.4)),
  hips: [5 * side, 4],
  pelvisRoll: 4 * side,
  lean: 3 * side,
  headRoll: 8 * side,
  squash: 1.01,
  feet: [
    foot({ out: 4, lift: 6 * Math.max(0, side), roll: -12 * side }),
    foot({ out: 4, lift: -6 * Math.min(0, side) }),
  ],
});

/** Both arms come round us, with open hands. */
const embracing = (side: number): Partial<Pose> => ({
  ...inviting(side),
  arms: both(arm(54, 34, 54, 98, 1.45)),
  perspective: 5,
  headRoll: 10 * side,
  squash: 0.98,
});

/**
 * The sway grows from 0.5 while inviting to 1 in the embrace. Its sign changes with each key from
 * 2 to 9, so the doll keeps rocking through the change from open to closed arms.
 */
export const hug = keyed({
  1: { hips: [0, 7], squash: 0.96, arms: both(arm(44, 34, -10, -10)) },
  2: inviting(0.5),
  4: inviting(-0.5),
  6: embracing(1),
  8: embracing(-1),
  9: { ...inviting(-0.4), arms: both(arm(62, 66, 6, 14, 1.15)) },
  10: SETTLING[10],
});

/** A hand strokes the hat: the doll gives way to it in its knees, wings out, and comes up for more. */
const patted = (pressed: number, side: number): Partial<Pose> => ({
  squash: 1.03 - 0.14 * pressed,
  hips: [4 * side, 16 * pressed],
  headShift: [0, 7 * pressed],
  headRoll: 6 * side,
  hatLift: -3 - 4 * pressed,
  hatRoll: 2 * side,
  arms: both(arm(46 + 10 * pressed, 64 + 30 * pressed, 0, 0, 1.02)),
  feet: [foot({ out: 3, lift: 5 * (1 - pressed), roll: 14 * (1 - pressed) }), foot({ out: 3 })],
});

/**
 * The hand presses at 2 and 6 and lets go at 4 and 8. Pressed, the doll is squashed to 0.89 with
 * its hips 16 down; released, it stretches to 1.03. The hat sits 7 or 3 units below its usual
 * place, so it seems to stay under the hand. Half pressed at 9, it is at 0.96 and 8.
 */
export const headPat = keyed({
  2: patted(1, -0.6),
  4: patted(0, -1),
  6: patted(1, 0.6),
  8: patted(0, 1),
  9: patted(0.5, 0.5),
});

/**
 * The crouch that both the cheer and the stretch start from.
 */
const GATHERING = { hips: [0, 15], squash: 0.91, arms: both(arm(34, -8, 24, 110)) } satisfies Partial<Pose>;

/**
 * A negative shift lifts the whole doll. The side shares 18 units of lift between the feet: 18 and
 * 0 at 1, 0 and 18 at -1, and 3.6 and 14.4 at -0.6.
 */
const leaping = (side: number): Partial<Pose> => ({
  shift: [0, -19],
  squash: 1.02,
  arms: both(arm(116, 134, 0, 0, 1.6)),
  feet: [foot({ out: 12, lift: 9 + 9 * side, roll: 14 }), foot({ out: 12, lift: 9 - 9 * side, roll: -14 })],
  headRoll: 5 * side,
});

/**
 * The arms stay up on landing, because the next leap follows at once; the last landing of the
 * cheer lowers them itself.
 */
const LANDING = {
  hips: [0, 12],
  squash: 0.93,
  arms: both(arm(88, 150, 0, 0, 1.3)),
} satisfies Partial<Pose>;

/**
 * The doll goes up by 9 and 19, lands without any shift at 5, and leaps again on the other foot.
 * At 8 it is still 12 up, on its way down to the second landing.
 */
export const cheer = keyed({
  1: GATHERING,
  2: { shift: [0, -9], squash: 1.06, arms: both(arm(104, 150, 0, 0, 1.45)) },
  3: leaping(1),
  5: LANDING,
  7: leaping(-1),
  8: { ...leaping(-0.6), shift: [0, -12] },
  9: { ...LANDING, arms: both(arm(66, 84, 0, 0, 1.1)) },
  10: SETTLING[10],
});

/**
 * The turn, the feet and the spread of the hips do not depend on the depth, so the doll stands
 * still while it bends. A negative depth bends it backwards: -0.2 gives a lean of -4.8.
 */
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
  arms: [arm(14, -52, 24, 76), arm(48 + 14 * depth, 52 + 24 * depth, -16, -14, 1 + 0.2 * depth)],
  scarf: [-12 * depth, -20 * depth, -24 * depth],
});

/**
 * It draws back a little, goes past the full bow to a lean of 25.4 and eases to 23.3, so that the
 * pause at the bottom is not stiff. The squash is named after the spread, or bowing would set its
 * own.
 */
export const bow = keyed({
  2: { ...bowing(-0.2), squash: 1.03 },
  5: bowing(1.06),
  6: bowing(0.97),
  9: { ...bowing(-0.1), hips: [0, 8], squash: 0.96 },
  10: SETTLING[10],
});

/** The hand at the brim, which comes down to meet it, and the elbow well out. */
const saluting = (stiffness: number): Partial<Pose> => ({
  arms: [arm(16, 4), arm(116 + 2 * stiffness, 194, 0, 0, 2.25)],
  feet: both(foot({ out: -2 })),
  squash: 1 + 0.035 * stiffness,
  lean: -2,
  headRoll: 6,
  headShift: [-12, 5],
});

/**
 * The hand snaps up too far at 1.5, gives at 0.8 and is then let go. Key 7 keeps the straight body
 * of stiffness 1, with a squash of 1.035, but has its own arms, head and feet.
 */
export const salute = keyed({
  1: { hips: [0, 7], squash: 0.96, arms: [arm(36, 26), arm(44, 20)] },
  4: saluting(1.5),
  5: saluting(0.8),
  7: {
    ...saluting(1),
    arms: [arm(16, 4), arm(110, 128, 0, 0, 1.6)],
    headRoll: -7,
    headShift: [-4, 0],
    feet: [foot({ out: -2 }), foot({ out: 2, lift: 3, roll: 14 })],
  },
  9: { ...SETTLING[9], arms: [arm(36, 20), arm(52, 58)] },
  10: SETTLING[10],
});

/**
 * At side 1 the head turns by 16 and a foot taps with a lift of 2 and a roll of -10; at -1 the
 * turn is still 6 and that foot is flat. The head therefore does not cross the middle by itself,
 * and `think` sets a headTurn of -10 for the other side.
 */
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
  8: {
    arms: [arm(48, -40), arm(112, 158, 0, 0, 1.75)],
    squash: 1.04,
    hips: [-4, 0],
    headRoll: -10,
    headShift: [-4, 0],
    lean: -3,
    hatLift: 9,
    feet: [foot({ out: 3 }), foot({ out: 8, lift: 4, roll: 18 })],
  },
  9: { ...SETTLING[9], hips: [-2, 4], squash: 0.99, headRoll: -4, arms: [arm(44, -10), arm(70, 90, 0, 0, 1.2)] },
  10: SETTLING[10],
});

/** Steps out that way with its whole body behind the arm. */
const pointing = (reach: number): Partial<Pose> => ({
  yaw: 22,
  headTurn: 10,
  arms: [arm(50, -46), arm(98, 102, 8, 8, 1.35 + 0.25 * reach)],
  hips: [9 * reach, 6],
  pelvisRoll: 3 * reach,
  lean: 8 * reach,
  headRoll: -4 * reach,
  feet: [foot({ out: 8, lift: 4 * reach, roll: 22 * reach }), foot({ out: 16 })],
});

/**
 * The negative reach at 2 leans the body away by 4.8 before it goes out. Arms and feet are
 * replaced there, since the formula would give the foot a lift below 0. Then it shoots past to
 * 1.15, springs back to 0.4 and holds at 1, and at 7 the head turns round while the arm still
 * points.
 */
export const point = keyed({
  1: { yaw: 4, hips: [-3, 8], squash: 0.95, lean: -3, arms: [arm(42, -6), arm(44, 20)] },
  2: { ...pointing(-0.6), squash: 0.97, feet: both(foot({ out: 4 })), arms: [arm(48, -40), arm(66, 10, 20, 60)] },
  4: pointing(1.15),
  5: pointing(0.4),
  6: pointing(1),
  7: { ...pointing(0.9), headTurn: -12, headRoll: 4 },
  9: { ...SETTLING[9], yaw: 6, arms: [arm(40, -6), arm(56, 60)] },
  10: SETTLING[10],
});

/**
 * The arms tilt together: at side 1 one has 124 and 158, the other 108 and 134. The hips move
 * against the lean, which bends the body like a bow instead of tipping it over.
 */
const stretching = (side: number): Partial<Pose> => ({
  arms: [arm(116 + 8 * side, 146 + 12 * side, 0, 0, 1.75), arm(116 - 8 * side, 146 - 12 * side, 0, 0, 1.75)],
  hips: [-8 * side, -2],
  pelvisRoll: -4 * side,
  squash: 1.06,
  lean: 9 * side,
  headRoll: 9 * side,
  headPitch: -0.1,
  feet: both(foot({ out: 5, lift: 4, roll: 0 })),
});

/**
 * Straight up first, then to each side, with three drawings between the two sides because that is
 * the longest way.
 */
export const stretch = keyed({
  1: GATHERING,
  3: stretching(0),
  5: stretching(1),
  8: stretching(-1),
  9: { lean: -3, headRoll: -3, arms: both(arm(92, 104, 0, 0, 1.2)) },
  10: SETTLING[9],
});

/**
 * The base of every drawing in which the cup is neither at the mouth nor shaken by the hiccup. As
 * the first and the last key use it, the cup is still in the hand when the move ends.
 */
const HOLDING_CUP = { arms: [arm(26, 22), arm(40, 52, 14, 112, 1.15)] } satisfies Partial<Pose>;

/**
 * A gulp pushes the hips and the head down while the body stretches by 3 percent, and the free arm
 * swings out by 16. The arm with the cup does not depend on it, so the straw stays at the mouth.
 */
const sucking = (gulp: number): Partial<Pose> => ({
  arms: [arm(44, 52 + 16 * gulp), arm(14, -14, 4, 138, 1.1)],
  hips: [-4, 3 + 4 * gulp],
  pelvisRoll: -3,
  lean: 3,
  headRoll: 6 + 2 * gulp,
  headPitch: 0.1,
  headShift: [2, 3 * gulp],
  squash: 1 + 0.03 * gulp,
  feet: [foot({ out: 3 }), foot({ out: 12, lift: 8 + 3 * gulp, roll: 30 })],
});

/** Through a straw in big gulps, of which the last comes back as a hiccup. */
export const gulpDown = keyed({
  0: HOLDING_CUP,
  1: { ...HOLDING_CUP, hips: [4, 8], squash: 0.96, headPitch: 0.12, headRoll: 7 },
  3: sucking(0),
  4: sucking(1),
  5: sucking(0),
  6: sucking(1),
  7: { ...HOLDING_CUP, hips: [0, 9], squash: 0.95 },
  8: {
    arms: [arm(84, 112, 0, 0, 1.15), arm(66, 84, 10, 40, 1.2)],
    shift: [0, -8],
    squash: 1,
    hatLift: 9,
    hatRoll: -5,
  },
  9: { ...HOLDING_CUP, hips: [0, 6], squash: 0.97, headRoll: -6 },
  11: { ...HOLDING_CUP, headRoll: -4 },
});

/**
 * Both arms get the same lift in their last two angles, which keeps the hands together round the
 * mug. At 44 these go from 4 and 70 to 48 and 114 in one arm, and from 2 and 104 to 46 and 148 in
 * the other.
 */
const cradling = (lift: number, side: number): Partial<Pose> => ({
  arms: [arm(30, -48, 4 + lift, 70 + lift, 1.1), arm(20, -20, 2 + lift, 104 + lift, 1.06)],
  hips: [2 * side, 3],
  lean: 2 * side,
  headRoll: 4 * side,
  headPitch: 0.06,
  feet: both(foot({ out: 0 })),
});

/** Both hands round the mug: it smells, sips, and melts. */
export const sipSlowly = keyed({
  0: cradling(0, 0),
  1: { ...cradling(6, 1), headPitch: 0.16, squash: 1.03 },
  3: cradling(44, 0),
  4: { ...cradling(46, 0), headPitch: -0.1, squash: 1.03 },
  6: { ...cradling(46, 0), headPitch: -0.1, squash: 1.04 },
  7: cradling(30, 0),
  9: { ...cradling(0, -1.6), hips: [-4, 13], squash: 0.94, headShift: [0, 3], headRoll: -10 },
  11: cradling(0, 0),
});

/** What she does now and then while she stands about: each takes four drawings, of which two are held. */
const PASTIMES: readonly Partial<Pose>[] = [
  // Looks aside.
  { headTurn: 34, headRoll: 5, yaw: 8, twist: 6, lean: 4, hips: [-5, 1], headShift: [3, 0] },
  // Shifts her weight to the other leg.
  {
    hips: [7, 3],
    pelvisRoll: -6,
    lean: -3,
    headRoll: 7,
    arms: [arm(48, -44), arm(24, 18, 0, 6)],
    feet: [foot({ out: 8, lift: 0.8, roll: 9 }), foot({ out: 1 })],
    hemSwing: -4,
  },
  // Puts right what she has on her head or her nose.
  { arms: [arm(24, 14), arm(114, 192, 0, 0, 1.95)], headRoll: 7, headShift: [-6, 3], hatRoll: -4, hips: [-5, 2] },
];
/**
 * How far each of a pastime's four drawings goes from standing towards its pose. The middle two
 * are the held ones, and the low values at both ends lead in and out, so one pastime can follow
 * another without a jump.
 */
const INVOLVEMENT = [0.45, 1, 1.08, 0.4];

export const passTheTime: Move = (time, { standing }) => {
  // Time 1 is the last drawing, hence the 1 taken off the count. Rounding gives a whole number,
  // which is needed as an index below.
  const frame = Math.round(time * (FRAME_COUNT - 1));
  // Drawings 0 to 3 belong to the first pastime, 4 to 7 to the second and 8 to 11 to the third;
  // drawing 6 is the second pastime at 1.08. A count above 12 would find no pastime, so a longer
  // move needs more of them.
  const pastime = PASTIMES[Math.floor(frame / INVOLVEMENT.length)]!;
  // The pastime is laid over the standing pose before blending, so whatever it does not mention
  // stays as it is when the doll stands.
  return blendPoses(standing, { ...standing, ...pastime }, INVOLVEMENT[frame % INVOLVEMENT.length]!);
};
