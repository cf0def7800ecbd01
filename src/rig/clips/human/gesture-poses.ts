// Weights are 0 at rest and 1 in the full pose. Where arm, forearm and hand have a weight each, a clip lets the outer
// ones lag behind, which is what makes an arm look soft.
import { lerp } from "../../../shell/numbers";
import { type BoneValues, mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";

/** `arm`, `forearm`, `hand` and `headTilt` are rotations; `sway` (−1..1) leans the body after the kiss. */
export function blowKissPose(arm: number, forearm: number, hand: number, headTilt: number, sway: number): SkeletalPose {
  // The clavicle and the left arm have constant parts, so zeros for all arguments do not give the
  // rest pose. `Math.abs` lifts the head a little whichever way it tilts: 0.1 and −0.1 both shift
  // it by −0.035.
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

/**
 * Each weight left out copies the one before it, so `salutePose(0.5)` moves the whole arm evenly,
 * while `salutePose(0.5, 0.18, 0.04)` turns the arm by −0.925 but the forearm by only −0.261.
 */
export function salutePose(arm: number, forearm = arm, hand = forearm): SkeletalPose {
  return pose({
    root: [-0.012 * arm, 0, -arm],
    spineMid: 0.018 * arm,
    neck: 0.025 * arm,
    head: [-0.045 * arm, 0, -arm],
    clavicleR: [-0.09 * arm, 0, -arm],
    armR: -1.85 * arm,
    forearmR: -1.45 * forearm,
    handR: 0.16 * hand,
    armL: 0.08 * arm,
    forearmL: -0.12 * forearm,
    handL: 0.04 * hand,
  });
}

/** A figure that faces the viewer can't bend forward, so the spine is pushed together instead. */
export function bowPose(depth: number): SkeletalPose {
  // The rotations of the spine, neck, head, chest and waist are tiny and alternate in sign, so the
  // figure doesn't tip to a side; the downward shifts of 1 to 6 do the work.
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
  // The full bow is written once and weighted as a whole here, unlike `salutePose`, where each
  // value carries its own weight.
  return pose(bowed, depth);
}

/**
 * Weights run from the trunk outwards, each defaulting to the one before. The legs follow `body`,
 * not `arms`. Left and right arms differ slightly (1.75 against −1.68), so they can't be folded
 * into `mirrored` without changing the pose.
 */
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
    armL: 1.75 * arms,
    armR: -1.68 * arms,
    forearmL: 0.6 * forearms,
    forearmR: -0.58 * forearms,
    ...mirrored({ hand: -0.1 * hands, thigh: 0.05 * body, shin: -0.08 * body }),
  });
}

export function cheerPose(arms = 1, forearms = arms, hands = forearms, sway = 0): SkeletalPose {
  // The overrides name every bone of `stretchPose` except the shins, so a change there reaches a
  // cheer only through those. `sway` has the same sign on both arms and tips them to one side: at
  // full weights and sway 1 they stand at 1.66 and −1.44.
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
  // `amount` goes in twice: it scales the base pose, and it weights the three overrides, which are
  // written at full strength. At 1 the forearm is bent to −1.18, where the finished point has just
  // −0.24.
  return withBones(pointPose(0.62 * amount, 0.25 * amount, 0), { armR: -0.58, forearmR: -1.18, handR: 0.12 }, amount);
}

/** `lean` runs from −1 to 1: the hand on that side goes up and its heel kicks out, the other rests on the hip. */
export function dancePose(lean: number, handFlick = 1): SkeletalPose {
  // `outwards` is 1 for the left side and −1 for the right, which turns the same numbers into
  // mirrored rotations. The hand leaves it out, so both hands flick the same way.
  const limbs = (side: "L" | "R", outwards: number): BoneValues => {
    // Maps the lean to 0..1 for this side. A lean of 1 gives 0 on the left and 1 on the right, so
    // the right arm goes to −1.5 and the left stays at 0.32; a lean of 0 gives both 0.5.
    const up = (1 - outwards * lean) / 2;
    return {
      [`arm${side}`]: outwards * lerp(0.32, 1.5, up),
      [`forearm${side}`]: outwards * lerp(-1.5, 0.2 + 0.35 * handFlick, up),
      [`hand${side}`]: -0.22 * lean * handFlick,
      [`thigh${side}`]: outwards * lerp(0.1, 0.42, up),
      [`shin${side}`]: outwards * lerp(-0.2, -0.1, up),
      [`foot${side}`]: outwards * 0.1,
    };
  };
  // `limbs` returns no hip, so the counter-turn of the hips survives the later spreads. A hip
  // added there would replace it and let the feet slide.
  return pose({
    ...leanOnPlantedFeet(-0.07 * lean, -3 * lean, -2),
    spineMid: -0.04 * lean,
    head: [-0.08 * lean * handFlick, 0, -2],
    ...limbs("L", 1),
    ...limbs("R", -1),
  });
}

/**
 * The right forearm folds up by 2.2 to bring the hand to the head, while the left one bends across
 * the body. The root is not posed, so the figure stays upright over its feet.
 */
export function thinkPose(arm = 1, forearm = arm, hand = forearm): SkeletalPose {
  return pose({
    spineMid: -0.03 * arm,
    spineHigh: -0.015 * arm,
    neck: 0.08 * arm,
    head: [0.15 * arm, 0, arm],
    clavicleR: [-0.07 * arm, 0, -0.6 * arm],
    armR: 0.95 * arm,
    forearmR: 2.2 * forearm,
    handR: 0.2 * hand,
    armL: -0.35 * arm,
    forearmL: -1.45 * forearm,
    handL: -0.1 * hand,
  });
}
