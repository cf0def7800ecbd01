// How each kind of body holds itself in a condition. `sway` runs from −1 to 1 and back once a clip.
import { QUAD_LYING } from "../../rig/clips/animal/quadruped-poses";
import { type BoneValues, mirrored } from "../../rig/clips/authoring";
import type { ConditionState } from "./conditions";

export interface ConditionPose {
  /**
   * A bone takes either a lone rotation or a triple that begins with it.
   */
  bones: BoneValues;
  /** Pixels by which the whole figure is moved. */
  offset: readonly [x: number, y: number];
  opacity: number;
}

/**
 * Dying and dead have poses of their own and no degree of hurt. A condition added to CONDITIONS
 * lands in this type, and ANIMAL_HURT then fails the type check until it has a number for it.
 */
type Ailment = Exclude<ConditionState, "dying" | "dead">;

/** 0..1: how badly the body is bent. */
const ANIMAL_HURT: Record<Ailment, number> = {
  lightInjury: 0.22,
  injured: 0.38,
  bleeding: 0.52,
  severeInjury: 0.72,
  poisoned: 0.58,
};
/**
 * The override must follow the spread. The other four numbers are shared, so changing one in
 * ANIMAL_HURT bends people too.
 */
const HUMAN_HURT = { ...ANIMAL_HURT, severeInjury: 0.74 };

/**
 * Just below the faintest ailing body, a severely injured human at 1 - 0.05 * 0.74 = 0.963, so
 * that opacity keeps falling from ailing to dying to dead.
 */
const DYING_OPACITY = 0.96;
const DEAD_OPACITY = 0.94;

/**
 * Joins the three stages of one kind of body into a single function of state and sway, which is
 * what createConditionClip calls. The dead pose is a plain object and not a function, so sway
 * cannot move it. Its `bones` are handed out uncopied at each call and must not be changed by
 * whoever gets them.
 */
function poseByState(
  ailing: (state: Ailment, sway: number) => ConditionPose,
  dying: (sway: number) => Omit<ConditionPose, "opacity">,
  dead: Omit<ConditionPose, "opacity">,
) {
  return (state: ConditionState, sway: number): ConditionPose => {
    if (state === "dead") return { ...dead, opacity: DEAD_OPACITY };
    if (state === "dying") return { ...dying(sway), opacity: DYING_OPACITY };
    // The two returns above leave only an Ailment here, which is what lets this call pass the type
    // check.
    return ailing(state, sway);
  };
}

/**
 * Most bones add a share of `hurt` to a slight stoop that every ailment has. For `injured`, at
 * 0.38, spineMid is -0.1 - 0.16 * 0.38, about -0.161.
 */
function ailingHuman(state: Ailment, sway: number): ConditionPose {
  const hurt = HUMAN_HURT[state];
  // Poison makes the body reel nearly eight times as far as other ailments do. The head turns back
  // by 0.45 of the lean, and the figure shifts along with it: 18 * 0.14, about 2.5 pixels to each
  // side.
  const lean = (state === "poisoned" ? 0.14 : 0.018) * sway;
  // Goes into the root alone, on top of the lean, so a bleeding body rocks by 0.018 + 0.026 =
  // 0.044. Neither the head's counter-turn nor the offset answers to it.
  const shake = state === "bleeding" || state === "severeInjury" ? 0.026 * sway : 0;
  // A light injury has one fixed pose of the arms; in the others they bend further with `hurt`.
  // Both branches set the same four bones.
  const arms =
    state === "lightInjury"
      ? { armL: -0.2, forearmL: -1.18, armR: 0.64, forearmR: 1.1 }
      : {
          armL: -0.34 - 0.24 * hurt,
          forearmL: -0.82 - 0.52 * hurt,
          armR: 0.42 + 0.22 * hurt,
          forearmR: 0.82 + 0.48 * hurt,
        };
  return {
    bones: {
      root: [0.05 + lean + shake, 1.5 * sway * hurt, 2],
      spineLow: -0.08 - 0.12 * hurt,
      spineMid: -0.1 - 0.16 * hurt,
      spineHigh: 0.04 + 0.06 * hurt,
      neck: 0.08 + 0.12 * hurt,
      head: 0.12 + 0.16 * hurt - 0.45 * lean,
      clavicleL: 0.05 + 0.05 * hurt,
      clavicleR: -0.05 - 0.04 * hurt,
      ...arms,
      handL: 0.18,
      handR: -0.16,
      thighL: 0.08 + 0.2 * hurt,
      shinL: -0.14 - 0.34 * hurt,
      footL: 0.06 + 0.09 * hurt,
      thighR: -0.08 - 0.16 * hurt,
      shinR: 0.14 + 0.28 * hurt,
      footR: -0.06 - 0.08 * hurt,
      scarfRoot: -0.03 * sway,
      scarfMid: -0.05 * sway,
      scarfTip: -0.08 * sway,
    },
    offset: [18 * lean, (11 + Math.abs(sway)) * hurt],
    opacity: 1 - 0.05 * hurt,
  };
}

/** Farther than any floor is, so that a collapsed body lies on its own, however long its legs are. */
const DOWN_TO_THE_FLOOR = 130;

/** On one side, reaching out and trying to lift the head. */
function dyingHuman(sway: number) {
  // The root and legs take no sway, so the body stays put while the left arm moves most: its
  // forearm goes between 0.3 and 0.7. `as const` keeps the offset a pair, as ConditionPose asks;
  // otherwise it would widen to number[].
  return {
    bones: {
      root: 1.4,
      spineLow: -0.2,
      spineMid: [-0.1 - 0.012 * sway, 0, -0.6 * sway],
      neck: 0.06,
      head: 0.1 - 0.04 * sway,
      armL: 0.85 + 0.14 * sway,
      forearmL: 0.5 + 0.2 * sway,
      handL: 0.18,
      armR: 0.2,
      forearmR: 1.2,
      thighL: -0.6,
      shinL: 0.85,
      thighR: -0.35,
      shinR: 0.6,
      scarfRoot: -0.08 + 0.02 * sway,
      scarfMid: -0.18 + 0.03 * sway,
      scarfTip: -0.28 + 0.04 * sway,
    },
    offset: [-25, DOWN_TO_THE_FLOOR],
  } as const;
}

/**
 * Root and offset equal those of dyingHuman, so the body does not shift when dying turns into
 * dead. Only the limbs, head, spine and scarf settle differently.
 */
export const humanConditionPose = poseByState(ailingHuman, dyingHuman, {
  bones: {
    root: 1.4,
    spineLow: -0.2,
    spineMid: -0.08,
    neck: 0.1,
    head: 0.18,
    armL: -0.35,
    forearmL: -0.6,
    handL: -0.3,
    armR: 0.25,
    forearmR: 0.35,
    thighL: -0.25,
    shinL: 0.3,
    footL: 0.3,
    thighR: 0.05,
    shinR: 0.15,
    footR: 0.1,
    scarfRoot: -0.18,
    scarfMid: -0.28,
    scarfTip: -0.42,
  },
  offset: [-25, DOWN_TO_THE_FLOOR],
});

// A quadruped faces left, so it is a negative rotation that lets its head hang.

function ailingQuadruped(state: Ailment, sway: number): ConditionPose {
  const hurt = ANIMAL_HURT[state];
  const lean = (state === "poisoned" ? 0.18 : 0.025) * sway;
  // A light injury shows in this leg more than a severe one: 0.24 against 0.32 * 0.72, about 0.23.
  // By the formula it would be only 0.07. Knee and paw are multiples of it, so the leg folds as a
  // whole.
  const soreLeg = state === "lightInjury" ? 0.24 : 0.32 * hurt;
  return {
    bones: {
      root: [lean, sway * hurt, 4 * hurt],
      spineBack: -0.05 - 0.09 * hurt,
      spineMid: -0.07 - 0.12 * hurt,
      chest: 0.05 + 0.08 * hurt,
      neck: -0.04 - 0.14 * hurt,
      head: -0.04 - 0.12 * hurt - 0.5 * lean,
      muzzle: 0.04 + 0.06 * hurt,
      earNear: 0.12 + 0.2 * hurt,
      earTipNear: 0.1 + 0.14 * hurt,
      earFar: -0.1 - 0.16 * hurt,
      earTipFar: -0.08 - 0.12 * hurt,
      tailRoot: 0.12 + 0.28 * hurt,
      tailMid: 0.1 + 0.24 * hurt,
      tailTip: 0.08 + 0.2 * hurt,
      frontLegNear: soreLeg,
      frontKneeNear: -1.35 * soreLeg,
      frontPawNear: 0.45 * soreLeg,
      frontLegFar: -0.1 * hurt,
      frontKneeFar: 0.2 * hurt,
      backLegNear: 0.16 * hurt,
      backKneeNear: -0.32 * hurt,
      backLegFar: -0.13 * hurt,
      backKneeFar: 0.27 * hurt,
      scarfRoot: 0.04 + 0.025 * sway,
      scarfTip: 0.08 + 0.05 * sway,
    },
    offset: [17 * lean, (15 + Math.abs(sway)) * hurt],
    opacity: 1 - 0.04 * hurt,
  };
}

function dyingQuadruped(sway: number) {
  // The lying pose is spread first, and the bones after it replace its own. The body is already
  // down in that pose, so the offset is zero, unlike a human's.
  return {
    bones: {
      ...QUAD_LYING,
      spineMid: [0, 0, -1.2 * sway],
      neck: [-0.2 + 0.03 * sway, 0, 3],
      head: [-0.04 + 0.03 * sway, 0, 4],
      earNear: 0.34,
      earTipNear: 0.24,
      earFar: -0.28,
      earTipFar: -0.2,
      tailRoot: 0.36,
      tailMid: 0.3,
      tailTip: 0.24,
      scarfRoot: 0.12 + 0.02 * sway,
      scarfTip: 0.22 + 0.04 * sway,
    },
    offset: [0, 0],
  } as const;
}

/**
 * The neck turns to -0.38, where a dying animal keeps it near -0.2, so the head hangs lower.
 */
export const quadrupedConditionPose = poseByState(ailingQuadruped, dyingQuadruped, {
  bones: {
    ...QUAD_LYING,
    neck: [-0.38, 2, 6],
    head: [-0.04, 0, 8],
    earNear: 0.42,
    earTipNear: 0.3,
    earFar: -0.34,
    earTipFar: -0.24,
    tailRoot: 0.72,
    tailMid: 0.72,
    tailTip: 0.72,
    scarfRoot: 0.22,
    scarfTip: 0.34,
  },
  offset: [-6, 0],
});

function ailingBird(state: Ailment, sway: number): ConditionPose {
  const hurt = ANIMAL_HURT[state];
  const lean = (state === "poisoned" ? 0.18 : 0.022) * sway;
  // From about 0.29 for a light injury to 0.53 for a severe one. The right wing takes 0.9 of it,
  // but 0.46 in a light injury, so that the bird looks hurt on one side.
  const wingLift = 0.18 + 0.48 * hurt;
  return {
    bones: {
      root: [lean, sway * hurt, 4 * hurt],
      chest: -0.05 - 0.1 * hurt,
      neck: 0.1 + 0.18 * hurt,
      head: 0.14 + 0.22 * hurt - 0.45 * lean,
      beak: 0.03 + 0.05 * hurt,
      beakTip: 0.02 + 0.04 * hurt,
      crestRoot: 0.1 + 0.18 * hurt,
      crestTip: 0.08 + 0.15 * hurt,
      wingL: wingLift,
      wingTipL: 0.72 * wingLift,
      wingFeatherL: 0.48 * wingLift,
      wingR: (state === "lightInjury" ? -0.46 : -0.9) * wingLift,
      wingTipR: -0.62 * wingLift,
      wingFeatherR: -0.42 * wingLift,
      tailRoot: 0.15 * hurt,
      tailTip: 0.12 * hurt,
      tailFan: 0.1 * hurt,
      ...mirrored({ leg: 0.15 * hurt, foot: -0.26 * hurt, toe: 0.12 * hurt }),
      scarfRoot: 0.03 + 0.025 * sway,
      scarfTip: 0.06 + 0.05 * sway,
    },
    offset: [17 * lean, (16 + Math.abs(sway)) * hurt],
    opacity: 1 - 0.04 * hurt,
  };
}

function dyingBird(sway: number) {
  // Added to the root and taken from the chest, so the two turn against each other while the head
  // goes with the root.
  const breath = 0.016 * sway;
  return {
    bones: {
      root: [0.27 + breath, 0, 7],
      chest: -0.13 - breath,
      neck: 0.28,
      head: [0.38 + breath, 0, 3],
      beak: 0.08,
      crestRoot: 0.28,
      crestTip: 0.22,
      ...mirrored({ wing: -0.3, wingTip: -0.1, leg: [0.24, 0, -12], foot: -0.38 }),
      tailRoot: -0.6,
      tailTip: -0.15,
      scarfRoot: 0.1 + 0.02 * sway,
      scarfTip: 0.2 + 0.04 * sway,
    },
    offset: [-4, 26 + Math.abs(sway)],
  } as const;
}

/**
 * Lies lower than a dying bird, whose offset is 27 at both ends of its sway. The legs are written
 * out side by side because their shifts differ, which one mirrored value could not give.
 */
export const birdConditionPose = poseByState(ailingBird, dyingBird, {
  bones: {
    root: [0.48, 0, 8],
    chest: -0.16,
    neck: 0.34,
    head: [0.46, 0, 4],
    beak: 0.12,
    beakTip: 0.08,
    crestRoot: 0.34,
    crestTip: 0.28,
    ...mirrored({ wing: -0.4, wingTip: -0.15 }),
    // Both feet stick out to the left, and the body lies on the floor.
    legL: [0.58, -4, -12],
    legR: [0.58, 0, -20],
    tailRoot: -0.72,
    tailTip: -0.4,
    tailFan: -0.2,
    scarfRoot: 0.18,
    scarfTip: 0.3,
  },
  offset: [-7, 44],
});
