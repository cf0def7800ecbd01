// The animal is seen from the side with its head to the left: a positive rotation swings a leg forward and raises the
// chest or the nose. Weights are 0 at rest and 1 in the full pose. Rotations stay within the templates' limits.
import { type BoneValue, type BoneValues, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";
import { fillQuadBoneAliases } from "./animal-keyframes";

type LegPair = "front" | "back";
type LegSide = "Near" | "Far";

const LEG_JOINTS = ["Leg", "Knee", "Paw", "Toe"];

/** One leg's bones from the top down: leg, knee, paw, toe. Those left out keep what they had. */
function leg(pair: LegPair, side: LegSide, ...joints: BoneValue[]): BoneValues {
  return Object.fromEntries(joints.map((value, index) => [`${pair}${LEG_JOINTS[index]}${side}`, value]));
}

function bothLegs(pair: LegPair, ...joints: BoneValue[]): BoneValues {
  return { ...leg(pair, "Near", ...joints), ...leg(pair, "Far", ...joints) };
}

export function quadIdlePose(body: number, tail: number, ears = body): SkeletalPose {
  const lift = Math.abs(body);
  return pose({
    root: [0.009 * body, 0, -0.45 * lift],
    spineBack: [-0.013 * body, 0, -0.32 * lift],
    spineMid: [0.018 * body, 0, -0.5 * lift],
    chest: [-0.012 * body, 0, -0.22 * lift],
    neck: 0.028 * body,
    head: [0.042 * body, 0, -0.22 * lift],
    muzzle: 0.012 * body,
    earNear: 0.12 * ears,
    earTipNear: 0.18 * ears,
    earFar: -0.09 * ears,
    earTipFar: -0.14 * ears,
    maneRoot: -0.055 * body,
    maneTip: -0.11 * body,
    quillRoot: -0.035 * body,
    quillTip: -0.075 * body,
    tailRoot: 0.17 * tail,
    tailMid: 0.27 * tail,
    tailTip: 0.38 * tail,
    scarfRoot: -0.035 * body,
    scarfTip: -0.08 * body,
  });
}

function stridingLeg(pair: LegPair, side: LegSide, swing: number, lifted: boolean): BoneValues {
  const tuck = lifted ? 1 : 0;
  const rise = tuck * (-1.35 - 5 * (1 - Math.abs(swing)));
  return pair === "front"
    ? leg(
        pair,
        side,
        [-0.42 * swing, 0, rise],
        0.32 * swing - 0.16 * tuck,
        -0.17 * swing + 0.09 * tuck,
        -0.11 * swing + 0.07 * tuck,
      )
    : leg(
        pair,
        side,
        [0.4 * swing, 0, rise],
        -0.34 * swing + 0.17 * tuck,
        0.19 * swing - 0.1 * tuck,
        0.13 * swing - 0.07 * tuck,
      );
}

/** A trot. `phase` runs from −1 to 1; pair "a" is the near front and far back leg, pair "b" the other two. */
export function quadWalkPose(phase: number, liftedPair?: "a" | "b"): SkeletalPose {
  const passing = phase === 0 ? 1 : 0;
  return pose({
    root: [-0.026 * phase, 0.8 * phase, 1.1 * passing],
    spineBack: 0.034 * phase,
    spineMid: -0.044 * phase,
    chest: 0.034 * phase,
    neck: -0.046 * phase,
    head: [-0.058 * phase, 0, 0.5 * passing],
    earNear: 0.05 * phase,
    earTipNear: 0.078 * phase,
    earFar: -0.044 * phase,
    earTipFar: -0.07 * phase,
    maneRoot: 0.064 * phase,
    maneTip: 0.12 * phase,
    quillRoot: 0.04 * phase,
    quillTip: 0.075 * phase,
    tailRoot: -0.16 * phase,
    tailMid: -0.25 * phase,
    tailTip: -0.34 * phase,
    ...stridingLeg("front", "Near", phase, liftedPair === "a"),
    ...stridingLeg("front", "Far", -phase, liftedPair === "b"),
    ...stridingLeg("back", "Near", phase, liftedPair === "b"),
    ...stridingLeg("back", "Far", -phase, liftedPair === "a"),
  });
}

export function quadHopPose(crouch: number, sway = 0): SkeletalPose {
  const swaying = withBones(quadIdlePose(0.18 * sway, 0.1 * sway, 0.12 * sway), {
    root: [0.012 * sway, 0, 0.35 * crouch],
  });
  const legs = { ...bothLegs("front", -0.19, 0.32, -0.16, -0.1), ...bothLegs("back", 0.22, -0.35, 0.19, 0.12) };
  return withBones(
    swaying,
    { spineBack: 0.06, spineMid: -0.07, chest: 0.09, neck: 0.14, head: [0.18, 0, 1.2], muzzle: 0.06, ...legs },
    crouch,
  );
}

/** Off the floor. `climb` runs from 1, when it has just leapt, through 0 at the height to −1, when it reaches for the floor. */
export function quadLeapPose(climb: number): SkeletalPose {
  const stretch = 1 - 0.5 * Math.abs(climb);
  return withBones(quadIdlePose(0, 0.8 * climb, -climb), {
    root: 0.13 * climb,
    neck: -0.1 * climb,
    head: 0.08 * climb,
    ...leg("front", "Near", 0.55 * stretch + 0.1, -0.2 * stretch, -0.2),
    ...leg("front", "Far", 0.4 * stretch, -0.3 * stretch, -0.2),
    ...leg("back", "Near", -0.5 * stretch - 0.1 * climb, -0.1, -0.2),
    ...leg("back", "Far", -0.35 * stretch - 0.1 * climb, -0.2, -0.2),
  });
}

export function quadSneezePose(windUp: number, snap: number): SkeletalPose {
  const brace = Math.max(windUp, 0.5 * snap);
  return withBones(quadIdlePose(-0.22 * windUp + 0.16 * snap, 0.12 * snap), {
    root: [-0.025 * windUp + 0.018 * snap, 0, 0.45 * brace],
    spineBack: -0.03 * windUp + 0.04 * snap,
    spineMid: 0.05 * windUp - 0.06 * snap,
    chest: -0.07 * windUp + 0.08 * snap,
    neck: 0.22 * windUp - 0.24 * snap,
    head: [0.3 * windUp - 0.34 * snap, 1.2 * windUp, 0.85 * brace],
    muzzle: [-0.16 * windUp + 0.1 * snap, 0.55 * windUp, 0],
    earNear: -0.12 * windUp + 0.2 * snap,
    earTipNear: -0.18 * windUp + 0.28 * snap,
    earFar: 0.1 * windUp - 0.17 * snap,
    earTipFar: 0.15 * windUp - 0.24 * snap,
    ...bothLegs("front", -0.14 * brace, 0.18 * brace, -0.08 * brace),
  });
}

export function quadSitPose(depth: number, breath = 0): SkeletalPose {
  const breathing = withBones(quadIdlePose(0.12 * breath, 0.2 * breath - 0.9 * depth, 0.08 * breath), {
    root: [0.59 * depth, 0, 28 * depth - 0.35 * breath],
    head: [-0.2 * depth + 0.03 * breath, 0, -0.8 * breath],
  });
  const legs = { ...bothLegs("front", [-0.48, -3, -4], 0, 0), ...bothLegs("back", [0.6, 0, -10], 0.3, -0.45, -0.2) };
  return withBones(
    breathing,
    { spineBack: 0.04, spineMid: -0.04, chest: -0.04, neck: -0.24, tailRoot: -0.72, ...legs },
    depth,
  );
}

/** The body on the floor, with all four legs laid out forward. */
export const QUAD_LYING = {
  root: [0, 0, 43],
  ...bothLegs("front", [0.8, 0, -4], 0.7, -0.45, -0.1),
  ...bothLegs("back", [0.8, 2, -4], 0.7, -0.45, -0.1),
} as const;

export function quadLieDownPose(depth: number, breath = 0): SkeletalPose {
  const breathing = quadIdlePose(0.3 * breath, 0.25 * breath, 0.2 * breath);
  return withBones(withBones(breathing, { ...QUAD_LYING, neck: -0.08, tailRoot: -0.5 }, depth), {
    root: [0, 0, QUAD_LYING.root[2] * depth - 0.6 * breath],
    head: [0.06 * depth, 0, 2 * depth - breath],
  });
}

/** Asleep with the chin on the paws. `breath` runs from −1 to 1. */
export function quadRestPose(breath: number): SkeletalPose {
  return withBones(quadLieDownPose(1), {
    spineMid: [0, 0, -1.2 * breath],
    spineBack: [0, 0, -0.8 * breath],
    neck: [-0.28 + 0.015 * breath, 0, 4],
    head: [0.08, 0, 5],
    earNear: 0.2 + 0.03 * breath,
    earFar: 0.12,
    tailRoot: -0.3,
    tailMid: -0.4 + 0.05 * breath,
    tailTip: -0.55 + 0.1 * breath,
  });
}

/** Chest down and rump up, with the hind paws where they stood. */
const FRONT_LOWERED: BoneValues = {
  root: [-0.36, 0, 17],
  ...bothLegs("front", 0.8, 1, -0.4, -0.1),
  ...bothLegs("back", 0.3, 0.06, 0),
};

export function quadStretchPose(amount: number): SkeletalPose {
  const stretched: BoneValues = {
    ...FRONT_LOWERED,
    spineMid: [0, -5, 0],
    neck: 0.3,
    head: [0.34, 0.7, 0.55],
    ...bothLegs("back", 0.12, 0.06, 0.16),
  };
  return withBones(quadIdlePose(-0.12 * amount, -0.5 * amount, amount), stretched, amount);
}

export function quadPlayBowPose(amount: number, tail: number): SkeletalPose {
  return withBones(quadIdlePose(0, tail, 0.14 * tail), { ...FRONT_LOWERED, neck: 0.08, head: [0.24, 0, 4] }, amount);
}

/** A seat to raise one leg from. Skeletons with left and right bones can't show that leg and stay seated. */
function seatedBase(depth: number): SkeletalPose {
  return fillQuadBoneAliases(quadSitPose(depth));
}

/** It sits up tall, with one paw held out high before it. */
export function quadPawWavePose(amount: number, wave: number): SkeletalPose {
  return withBones(seatedBase(amount), {
    spineMid: 0.2 * amount,
    chest: 0.1 * amount,
    neck: -0.3 * amount,
    head: [-0.2 * amount + 0.06 * wave, 0, 0],
    frontLegNear: [0.6 * amount + 0.2 * wave, -14 * amount, -4 * amount],
    frontKneeNear: [0.3 * amount + 0.5 * wave, 0, 7 * amount],
    frontPawNear: [0.4 * wave, 0, 3 * amount],
    frontToeNear: 0.2 * wave,
    frontLegFar: [-0.8 * amount, 0, 4 * amount],
    earNear: 0.12 * wave,
    earTipNear: 0.19 * wave,
    tailRoot: -0.62 * amount + 0.1 * wave,
    tailMid: 0.22 * wave - 0.35 * amount,
    tailTip: 0.34 * wave - 0.3 * amount,
  });
}

export function quadHeadTiltPose(amount: number): SkeletalPose {
  return withBones(quadIdlePose(0.08 * amount, 0.22 * amount, amount), {
    chest: -0.025 * amount,
    neck: 0.2 * amount,
    head: [0.38 * amount, 0, -0.6 * Math.abs(amount)],
    muzzle: 0.12 * amount,
    earNear: -0.22 * amount,
    earTipNear: -0.31 * amount,
    earFar: 0.17 * amount,
    earTipFar: 0.25 * amount,
  });
}

/** Hunched, with its nose down on a raised paw. */
export function quadGroomPose(amount: number, lick: number): SkeletalPose {
  return withBones(seatedBase(amount), {
    chest: -0.12 * amount,
    neck: [-0.46 * amount, 4 * amount, 2 * amount],
    head: [-0.36 * amount - 0.12 * lick, 0, (5 + 2 * lick) * amount],
    muzzle: -0.04 * lick,
    frontLegNear: [0.82 * amount, -10 * amount, -6 * amount],
    frontKneeNear: [0.93 * amount + 0.08 * lick, 0, 8 * amount],
    frontPawNear: [0.1 * amount + 0.3 * lick, 0, 4 * amount],
    frontLegFar: [-0.3 * amount, -8 * amount, 0],
    frontToeNear: 0.2 * amount,
    earNear: -0.1 * lick,
    earTipNear: -0.16 * lick,
  });
}

/** The head is thrown back to meet a hind paw that drums behind the cheek. */
export function quadScratchPose(amount: number, scratch: number): SkeletalPose {
  return withBones(seatedBase(0.88 * amount), {
    neck: 0.08 * amount,
    head: [0.14 * amount + 0.05 * scratch, 0, 10 * amount],
    backLegNear: [0.82 * amount, -12 * amount, -24 * amount],
    backKneeNear: [0.9 * amount + 0.12 * scratch, -(14 + 4 * scratch) * amount, 0],
    backPawNear: [0.3 * amount + 0.2 * scratch, -5 * amount, (12 + 4 * scratch) * amount],
    backToeNear: 0.2 * amount,
    earNear: 0.25 * amount - 0.25 * scratch,
    earTipNear: -0.35 * scratch,
    tailRoot: -0.62 * amount + 0.1 * scratch,
    tailMid: 0.2 * scratch - 0.3 * amount,
  });
}

/** Nose to the ground. `stroke` runs from −1 to 1: one paw reaches out while the other rakes back. */
export function quadDigPose(stroke: number, nearPawUp: boolean): SkeletalPose {
  const diggingLeg = (side: LegSide, reach: number, up: boolean) =>
    leg("front", side, [0.22 + 0.6 * reach, 0, up ? -6 : -2], 0.2 * reach, -0.31 * reach, -0.17 * reach);
  return withBones(quadIdlePose(0.08 * stroke, -0.5 * stroke, 0.4 * stroke), {
    root: [-0.2, 0, 9],
    neck: -0.14,
    head: [-0.08, 0.8 * stroke, 0.8],
    ...diggingLeg("Near", stroke, nearPawUp),
    ...diggingLeg("Far", -stroke, !nearPawUp),
    ...bothLegs("back", 0.2),
  });
}

/** `side` runs from −1 to 1. */
export function quadShakePose(side: number): SkeletalPose {
  const shaken: BoneValues = {
    root: [0.08, 4, 0],
    spineBack: [-0.08, -2, 0],
    spineMid: 0.04,
    chest: -0.04,
    neck: -0.16,
    head: [-0.26, 3, -0.15 * Math.sign(side)],
    muzzle: -0.025,
    maneRoot: 0.12,
    maneTip: 0.24,
    quillRoot: 0.08,
    quillTip: 0.16,
    earNear: 0.38,
    earTipNear: 0.52,
    earFar: -0.35,
    earTipFar: -0.5,
    tailRoot: -0.3,
    tailMid: -0.48,
    tailTip: -0.66,
    ...leg("front", "Near", -0.09, 0.12),
    ...leg("front", "Far", 0.09, -0.12),
    ...leg("back", "Near", 0.08, -0.11),
    ...leg("back", "Far", -0.08, 0.11),
  };
  return withBones(quadIdlePose(side, -side, side), shaken, side);
}

/** Picked up by the scruff, it paddles with all four legs. `stroke` runs from −1 to 1. */
export function quadDanglePose(stroke: number): SkeletalPose {
  return withBones(quadIdlePose(0, 0.6 * stroke, 1), {
    root: 0.2 + 0.035 * stroke,
    neck: -0.1,
    head: -0.05 * stroke,
    ...leg("front", "Near", 0.2 + 0.45 * stroke, -0.4, -0.2),
    ...leg("front", "Far", 0.2 - 0.45 * stroke, -0.4, -0.2),
    ...leg("back", "Near", -0.2 - 0.35 * stroke, -0.1, -0.2),
    ...leg("back", "Far", -0.2 + 0.35 * stroke, -0.1, -0.2),
  });
}
