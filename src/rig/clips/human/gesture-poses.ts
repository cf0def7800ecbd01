// Weights are 0 at rest and 1 in the full pose. Where arm, forearm and hand have a weight each, a clip lets the outer
// ones lag behind, which is what makes an arm look soft.
import { mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";

/** `arm`, `forearm`, `hand` and `headTilt` are rotations; `sway` (−1..1) leans the body after the kiss. */
export function blowKissPose(arm: number, forearm: number, hand: number, headTilt: number, sway: number): SkeletalPose {
  return pose({
    root: [0.035 * sway, 0.7 * sway, 0],
    spineMid: 0.02 * sway,
    spineHigh: 0.012 * sway,
    neck: -0.38 * headTilt,
    head: [-headTilt, 0, -0.35 * Math.abs(headTilt)],
    clavicleR: [-0.055 - 0.055 * arm, 0, -0.5],
    armR: arm,
    forearmR: forearm,
    handR: hand,
    armL: -0.04 - 0.018 * sway,
    forearmL: -0.12 + 0.018 * sway,
    thighL: -0.035 * sway,
    thighR: -0.035 * sway,
  });
}

export function salutePose(arm: number, forearm = arm, hand = forearm): SkeletalPose {
  return pose({
    root: [-0.012 * arm, 0, -arm],
    spineMid: 0.018 * arm,
    neck: 0.025 * arm,
    head: [-0.045 * arm, 0, -arm],
    clavicleR: [-0.09 * arm, 0, -arm],
    armR: -1.3 * arm,
    forearmR: -2.94 * forearm,
    handR: 0.16 * hand,
    armL: 0.08 * arm,
    forearmL: -0.12 * forearm,
    handL: 0.04 * hand,
  });
}

/** A figure that faces the viewer can't bend forward, so the spine is pushed together instead. */
export function bowPose(depth: number): SkeletalPose {
  const bowed = {
    root: [0, 0, 1],
    spineLow: [0.012, 0, 5],
    spineMid: [-0.018, 0, 6],
    spineHigh: [0.012, 0, 5],
    neck: [-0.008, 0, 4],
    head: [0.018, 0, 5],
    chest: [-0.01, 0, 3],
    waist: [0.012, 0, 3],
    ...mirrored({ clavicle: [-0.04, 0, 1], arm: -0.28, forearm: -0.34, hand: 0.1, thigh: 0.08, shin: -0.13 }),
  } as const;
  return pose(bowed, depth);
}

export function stretchPose(body: number, arms = body, forearms = arms, hands = forearms): SkeletalPose {
  return pose({
    root: [0.01 * body, 0, 2 * body],
    spineLow: -0.03 * body,
    spineMid: [-0.04 * body, 0, -2 * body],
    spineHigh: [-0.02 * body, 0, -2 * body],
    neck: 0.03 * body,
    head: [-0.07 * body, 0, -2 * body],
    clavicleL: [0.1 * arms, 0, -1.5 * arms],
    clavicleR: [-0.07 * arms, 0, -0.8 * arms],
    armL: 1.5 * arms,
    armR: -1.43 * arms,
    forearmL: 0.18 * forearms,
    forearmR: -0.17 * forearms,
    ...mirrored({ hand: -0.1 * hands, thigh: 0.05 * body, shin: -0.08 * body }),
  });
}

export function cheerPose(arms = 1, forearms = arms, hands = forearms, sway = 0): SkeletalPose {
  return withBones(stretchPose(arms, arms, forearms, hands), {
    root: [0.028 * sway, 2.4 * sway, -1.6 * arms],
    spineLow: 0.04 * sway,
    spineMid: [0.06 * sway, 0, -2 * arms],
    spineHigh: [0.03 * sway, 0, -2 * arms],
    neck: -0.02 * sway,
    head: [0.035 * arms - 0.09 * sway, 0, -1.6 * arms],
    clavicleL: [0.105 * arms + 0.035 * sway, 0, -arms],
    armL: 1.58 * arms + 0.08 * sway,
    forearmL: 0.56 * forearms - 0.08 * sway,
    handL: -0.22 * hands + 0.16 * sway,
    clavicleR: [-0.09 * arms + 0.03 * sway, 0, -arms],
    armR: -1.52 * arms + 0.08 * sway,
    forearmR: -0.54 * forearms - 0.07 * sway,
    handR: 0.2 * hands + 0.15 * sway,
    thighL: 0.035 * arms - 0.018 * sway,
    thighR: -0.035 * arms - 0.018 * sway,
  });
}

export function pointPose(arm = 1, forearm = arm, hand = forearm): SkeletalPose {
  return pose({
    root: [-0.02 * arm, arm, 0],
    spineLow: 0.035 * arm,
    spineMid: 0.04 * arm,
    neck: -0.02 * arm,
    head: [-0.09 * arm, arm, -arm],
    clavicleR: [-0.08 * arm, 0, -arm],
    armR: -1.1 * arm,
    forearmR: -0.24 * forearm,
    handR: -0.24 * hand,
    armL: 0.13 * arm,
    forearmL: -0.2 * forearm,
    handL: 0.08 * hand,
  });
}

/** The elbow is cocked before the arm shoots out. */
export function pointReadyPose(amount: number): SkeletalPose {
  return withBones(pointPose(0.62 * amount, 0.25 * amount, 0), { armR: -0.58, forearmR: -1.18, handR: 0.12 }, amount);
}

/** `lean` runs from −1 to 1. */
export function dancePose(lean: number, handFlick = 1): SkeletalPose {
  return pose({
    root: [0.08 * lean, 1.5 * lean, -2],
    spineLow: -0.06 * lean,
    spineMid: 0.1 * lean,
    spineHigh: 0.05 * lean,
    neck: 0.08 * lean,
    head: [-0.14 * lean, 0, -2],
    clavicleL: [0.05 + 0.06 * lean, 0, -0.5 * lean],
    armL: 0.66 + 0.28 * lean,
    forearmL: -0.92 + 0.22 * lean,
    handL: -0.24 * lean * handFlick,
    clavicleR: [-0.05 + 0.04 * lean, 0, 0.5 * lean],
    armR: -0.62 + 0.2 * lean,
    forearmR: 0.86 + 0.16 * lean,
    handR: -0.2 * lean * handFlick,
    hipL: -0.03 * lean,
    thighL: 0.24 + 0.12 * lean,
    shinL: -0.38 - 0.1 * lean,
    footL: 0.14,
    hipR: -0.03 * lean,
    thighR: -0.24 + 0.12 * lean,
    shinR: 0.38 - 0.1 * lean,
    footR: -0.14,
  });
}

export function thinkPose(arm = 1, forearm = arm, hand = forearm): SkeletalPose {
  return pose({
    spineMid: -0.03 * arm,
    spineHigh: -0.015 * arm,
    neck: 0.08 * arm,
    head: [0.15 * arm, 0, arm],
    clavicleR: [-0.07 * arm, 0, -0.6 * arm],
    armR: -1.06 * arm,
    forearmR: -2.04 * forearm,
    handR: 0.4 * hand,
    armL: 0.14 * arm,
    forearmL: -0.24 * forearm,
    handL: 0.08 * hand,
  });
}
