/*
 * Builds the clips for sneezing, drinking, talking, smiling and leaving. Pose builders take
 * weights such as how far a cup is raised or how strongly a hand gestures, and the clips run these
 * weights up and down over time, so the shape of a movement lies in the builder and its timing in
 * the keys. Leaving is the exception in how it ends: it goes through `oneShot` with its own first
 * and last keys, because it must finish faded out and not at rest.
 */
import { key, mirrored, oneShot, pose, restToRest } from "../authoring";
import type { SkeletalClip, SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";

function sneezeInhalePose(amount: number): SkeletalPose {
  const arms = mirrored({ clavicle: 0.1, arm: -0.22, forearm: -0.42 });
  return pose({ spineLow: -0.05, spineMid: [0.06, 0, -1.5], neck: -0.08, head: [-0.14, 0, -1.5], ...arms }, amount);
}

function sneezeBurstPose(amount: number): SkeletalPose {
  // Without `as const` TypeScript would widen a value such as [0.04, 0, 3] to a plain number array
  // and lose its fixed length of three.
  const body = { ...leanOnPlantedFeet(0.09, 0, 3), spineMid: [0.04, 0, 3], neck: 0.06, head: [0.28, 0, 5] } as const;
  const limbs = mirrored({ arm: -1, forearm: -2.1, thigh: 0.14, shin: -0.28, foot: 0.14 });
  return pose({ ...body, ...limbs, handL: -0.16, handR: 0.18 }, amount);
}

/** `tilt` is the rotation by which the head tips back. */
function drinkColaPose(raise: number, tilt: number): SkeletalPose {
  // Spine and neck share the tipping, so the head ends up further back than `tilt` alone: at 0.23
  // the three rotations are −0.046, −0.1265 and −0.23, about −0.41 together. Only the right arm
  // lifts the drink; the left just follows slightly.
  return pose({
    spineMid: -0.2 * tilt,
    neck: -0.55 * tilt,
    head: -tilt,
    shoulderR: [0, 0, -raise],
    clavicleR: [-0.1 * raise, 0, -raise],
    armR: 1.15 * raise,
    forearmR: 2.1 * raise,
    handR: -0.22 * raise,
    armL: 0.12 * raise,
    forearmL: -0.2 * raise,
  });
}

function drinkCoffeePose(raise: number, sip: number): SkeletalPose {
  // `raise` brings both hands up and `sip` then adds the last bit of upper arm: with both at 1 the
  // arm value is −0.55 − 0.45 = −1. The clip lets `sip` peak while `raise` stays at 1, so the cup
  // does not sink in the middle of a drink.
  return pose({
    spineMid: [-0.02 * sip, 0, sip],
    neck: [0.03 * sip, 0, 2 * sip],
    head: [0.08 * sip, 0, sip],
    ...mirrored({ clavicle: 0.06 * raise, arm: -0.55 * raise - 0.45 * sip, forearm: -2.05 * raise, hand: 0.2 * raise }),
  });
}

/** The hand on `side` (−1 left, 1 right, 0 both) does the talking; the other follows a little. */
function talkGesturePose(side: number, emphasis: number): SkeletalPose {
  // At `side` 0 both tests hold and both hands get the full emphasis. At −1 with emphasis 0.86 the
  // left hand gets 0.86 and the right 0.15 × 0.86 = 0.129.
  const left = side <= 0 ? emphasis : 0.15 * emphasis;
  const right = side >= 0 ? emphasis : 0.15 * emphasis;
  // Each arm goes through its own `pose` call because the two need different weights. The three
  // sets name different bones, apart from what the lean may set, so keep the arms last.
  return {
    ...pose({ ...leanOnPlantedFeet(0.018 * side, 0.8 * side), head: [0.08 * side * emphasis, 0, -emphasis] }),
    ...pose({ clavicleL: 0.05, armL: 0.2, forearmL: 1.25, handL: 0.3 }, left),
    ...pose({ clavicleR: -0.05, armR: -0.2, forearmR: -1.25, handR: -0.3 }, right),
  };
}

function smilePose(amount: number): SkeletalPose {
  const limbs = mirrored({
    clavicle: 0.08,
    arm: 0.3,
    forearm: 0.35,
    hand: 0.6,
    thigh: 0.05,
    shin: -0.06,
    foot: -0.1,
  });
  return pose({ spineMid: [0.02, 0, -1], neck: -0.03, head: [-0.13, 0, -1.5], ...limbs }, amount);
}

/** `forearm` is the waving forearm's rotation. */
function farewellWavePose(forearm: number): SkeletalPose {
  // Head and hand switch between two fixed values instead of following the angle. The clip's −1.5
  // and −1.54 lie on the inner side of the limit, −1.08 and −1.18 on the outer, so the wrist flips
  // with every stroke; new wave angles must stay on both sides of −1.3.
  const swungIn = forearm < -1.3;
  return pose({
    spineMid: -0.025,
    head: swungIn ? -0.08 : -0.03,
    clavicleR: [-0.06, 0, -1],
    armR: -1.13,
    forearmR: forearm,
    handR: swungIn ? -0.12 : 0.12,
    armL: 0.06,
  });
}

const farewellBowPose = pose({
  root: 0.025,
  spineLow: [0.12, 0, 2],
  spineMid: [0.16, 0, 4],
  spineHigh: [0.1, 0, 4],
  neck: -0.06,
  head: [-0.08, 0, 3],
  ...mirrored({ arm: -0.08 }),
});

/**
 * The last argument of the final two keys is the opacity: 0.42 at 0.93 and 0 at the end, while the
 * figure rises from −4 to −16. The bow is nearly undone before the fade is complete.
 */
const exitClip = oneShot("exit", 1900, [
  key(0),
  key(0.13, pose({ clavicleR: -0.04, armR: -0.68, forearmR: -0.72, handR: 0.1 }), 0, -1),
  key(0.27, farewellWavePose(-1.5), -1, -2),
  key(0.4, farewellWavePose(-1.08), -2, -2),
  key(0.53, farewellWavePose(-1.54), -1, -2),
  key(0.65, farewellWavePose(-1.18), -2, -2),
  key(0.74, pose({ spineMid: 0.03, armR: -0.5, forearmR: -0.6, handR: 0.1 })),
  key(0.84, farewellBowPose, 0, 4),
  key(0.93, pose({ spineLow: 0.03, spineMid: 0.04 }), 0, -4, 0.42),
  key(1, {}, 0, -16, 0),
]);

/**
 * In the sneeze the step from the last inhale at 0.36 to the burst at 0.43 is the shortest of the
 * clip, and that is what makes it sudden. The burst then dies away over three weights, 1, 0.72 and
 * 0.38.
 */
export const HUMAN_EVERYDAY_CLIPS: readonly SkeletalClip[] = [
  restToRest("sneeze", 1450, [
    key(0.13, sneezeInhalePose(0.45), 0, -1),
    key(0.27, sneezeInhalePose(1), 0, -3),
    key(0.36, sneezeInhalePose(0.85), 0, -2),
    key(0.43, sneezeBurstPose(1), 3, 7),
    key(0.52, sneezeBurstPose(0.72), -1, 5),
    key(0.64, sneezeBurstPose(0.38), 0, 3),
    key(0.78, sneezeInhalePose(0.18)),
    key(0.9, pose({ head: 0.05, forearmR: -0.18, handR: 0.08 })),
  ]),
  restToRest("drinkCola", 2650, [
    key(0.12, drinkColaPose(0.28, 0.01)),
    key(0.25, drinkColaPose(0.72, 0.04)),
    key(0.36, drinkColaPose(1, 0.1), 0, -1),
    key(0.48, drinkColaPose(1, 0.18), 0, -2),
    key(0.59, drinkColaPose(1, 0.23), 0, -2),
    key(0.7, drinkColaPose(0.92, 0.12), 0, -1),
    key(0.82, drinkColaPose(0.58, 0.04)),
    key(0.92, drinkColaPose(0.2, 0)),
  ]),
  restToRest("drinkCoffee", 3050, [
    key(0.12, drinkCoffeePose(0.24, 0)),
    key(0.25, drinkCoffeePose(0.62, 0.12)),
    key(0.36, drinkCoffeePose(0.92, 0.38), 0, 1),
    key(0.47, drinkCoffeePose(1, 0.78), 0, 2),
    key(0.56, drinkCoffeePose(1, 1), 0, 3),
    key(0.65, drinkCoffeePose(1, 0.62), 0, 2),
    key(0.74, drinkCoffeePose(0.9, 0.22), 0, 1),
    key(0.86, drinkCoffeePose(0.5, 0)),
    key(0.94, drinkCoffeePose(0.18, 0)),
  ]),
  restToRest("talk", 2700, [
    key(0.1, talkGesturePose(-1, 0.32)),
    key(0.22, talkGesturePose(-1, 0.86), -1, -1),
    key(0.34, talkGesturePose(0, 0.48)),
    key(0.46, talkGesturePose(1, 0.94), 1, -1),
    key(0.58, talkGesturePose(0, 0.58)),
    key(0.69, talkGesturePose(-1, 0.76), -1, -1),
    key(0.79, talkGesturePose(1, 0.68), 1, 0),
    key(0.89, talkGesturePose(0, 0.28)),
  ]),
  restToRest("smile", 2100, [
    key(0.14, smilePose(0.32), 0, -2),
    key(0.28, smilePose(0.76), 0, -7),
    key(0.39, smilePose(1), 0, -11),
    key(0.5, smilePose(0.86), 0, -6),
    key(0.61, smilePose(1), 0, -10),
    key(0.72, smilePose(0.72), 0, -4),
    key(0.84, smilePose(0.38), 0, -1),
    key(0.93, smilePose(0.14)),
  ]),
  // The companion has left: nothing follows, and it stays invisible.
  { ...exitClip, next: undefined },
];
