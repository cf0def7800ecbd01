/*
 * Derives a skeleton's constraints from tables of bone names: rotation limits first, then IK
 * chains. Human limits are looked up by exact id, animal ones by pattern with a fallback. A chain
 * is made only if its three bones exist, and it starts switched off.
 */
import type { RigConstraint, RotationLimitConstraint, TwoBoneIkConstraint } from "../../rig/skeleton/constraints";
import { boneIdsOf, bonesById, type SkeletonDefinition } from "../../rig/skeleton/definition";

/** Radians away from the rest pose. */
type RotationRange = readonly [minimum: number, maximum: number];
type RotationLimit = readonly [boneId: string, ...range: RotationRange];
/**
 * From the joint nearest the trunk to the end that is aimed; the sign picks the side to which the
 * middle joint bends.
 */
type IkChain = readonly [rootBoneId: string, midBoneId: string, endBoneId: string, bendDirection: 1 | -1];

const limit = (boneId: string, reach: number): RotationLimit => [boneId, -reach, reach];
/**
 * Appends the side letter: ("arm", 2.6) gives "armL" and "armR", each from -2.6 to 2.6.
 */
const bothSides = (stem: string, reach: number) => [limit(`${stem}L`, reach), limit(`${stem}R`, reach)];

/**
 * One table serves all human skeletons: entries for hair, coat or scarf bones that a skeleton
 * lacks are skipped. A bone missing from the table gets no limit. A reach of Math.PI lets a grip
 * turn half a circle either way.
 */
export const HUMAN_ROTATION_LIMITS: readonly RotationLimit[] = [
  limit("root", 1.62),
  limit("spineLow", 0.65),
  limit("spineMid", 0.7),
  limit("spineHigh", 0.7),
  limit("neck", 0.75),
  limit("head", 0.8),
  ...bothSides("clavicle", 0.9),
  ...bothSides("arm", 2.6),
  ...bothSides("forearm", 2.4),
  ...bothSides("hand", 1.2),
  ...bothSides("hip", 1),
  ...bothSides("thigh", 1.55),
  ...bothSides("shin", 1.65),
  ...bothSides("foot", 0.95),
  ...bothSides("hairRoot", 0.55),
  ...bothSides("hairTip", 0.75),
  ...bothSides("coatTail", 0.45),
  ...bothSides("coatHem", 0.6),
  limit("scarfRoot", 0.24),
  limit("scarfMid", 0.42),
  limit("scarfTip", 0.58),
  ...bothSides("itemGrip", Math.PI),
  limit("itemGripBoth", Math.PI),
  ...bothSides("itemGripBoth", 0.7),
];

/**
 * The first match wins, and the anchors matter. "frontLegNear" doesn't start with "leg", so it
 * gets 0.82 and not 0.58, and "head" must match in full, so "headTop" isn't caught by it.
 */
const ANIMAL_REACHES: readonly (readonly [boneId: RegExp, reach: number])[] = [
  [/^root$/, 0.62],
  [/^(tail|mane|quill|crest|scarf)/, 0.72],
  [/^wing/, 1.15],
  [/^ear/, 0.58],
  [/^(head|neck)$/, 0.48],
  [/^(muzzle$|beak)/, 0.3],
  [/^(frontLeg|backLeg)/, 0.82],
  [/^(frontKnee|backKnee)/, 1.02],
  [/^(frontPaw|backPaw|foot)/, 0.5],
  [/^(frontToe|backToe|toe)/, 0.36],
  [/^leg/, 0.58],
];
const ANIMAL_TRUNK_REACH = 0.42;

/**
 * Left and right bend in opposite directions, as the limbs mirror each other.
 */
const HUMAN_IK_CHAINS: readonly IkChain[] = [
  ["armL", "forearmL", "handL", 1],
  ["armR", "forearmR", "handR", -1],
  ["thighL", "shinL", "footL", 1],
  ["thighR", "shinR", "footR", -1],
];

const QUADRUPED_IK_CHAINS: readonly IkChain[] = [
  ["frontLegNear", "frontKneeNear", "frontPawNear", 1],
  ["frontLegFar", "frontKneeFar", "frontPawFar", -1],
  ["backLegNear", "backKneeNear", "backPawNear", 1],
  ["backLegFar", "backKneeFar", "backPawFar", -1],
];

/**
 * A bird's chain ends at the toe, with the foot as its middle joint.
 */
const BIRD_IK_CHAINS: readonly IkChain[] = [
  ["legL", "footL", "toeL", 1],
  ["legR", "footR", "toeR", -1],
];

function limitConstraint([boneId, minRotation, maxRotation]: RotationLimit): RotationLimitConstraint {
  return { id: `limit-${boneId}`, type: "rotation-limit", enabled: true, boneId, minRotation, maxRotation };
}

/** A switched-off constraint for each complete chain, aimed at where its end rests. */
function ikConstraints(skeleton: SkeletonDefinition, chains: readonly IkChain[]): TwoBoneIkConstraint[] {
  const bones = bonesById(skeleton);
  return chains.flatMap(([rootBoneId, midBoneId, endBoneId, bendDirection]) => {
    const end = bones.get(endBoneId);
    // An incomplete chain yields an empty array, which flatMap drops, so a skeleton may lack a
    // limb's bones without an error.
    if (!end || !bones.has(rootBoneId) || !bones.has(midBoneId)) return [];
    return {
      id: `ik-${rootBoneId}`,
      type: "two-bone-ik",
      enabled: false,
      rootBoneId,
      midBoneId,
      endBoneId,
      targetX: end.bindX,
      targetY: end.bindY,
      bendDirection,
      weight: 1,
    };
  });
}

/**
 * Filters the table by the skeleton's bones, so the limits keep the table's order and not the
 * skeleton's.
 */
export function humanTemplateConstraints(skeleton: SkeletonDefinition): RigConstraint[] {
  const boneIds = boneIdsOf(skeleton);
  const limits = HUMAN_ROTATION_LIMITS.filter(([boneId]) => boneIds.has(boneId)).map(limitConstraint);
  return [...limits, ...ikConstraints(skeleton, HUMAN_IK_CHAINS)];
}

export function animalRotationLimit(boneId: string): RotationRange {
  // "tailRoot" matches the second pattern and gives 0.72; "spineBack" matches none, so the lookup
  // is undefined and the trunk's 0.42 steps in.
  const reach = ANIMAL_REACHES.find(([pattern]) => pattern.test(boneId))?.[1] ?? ANIMAL_TRUNK_REACH;
  return [-reach, reach];
}

export function animalTemplateConstraints(skeleton: SkeletonDefinition): RigConstraint[] {
  // Unlike a human skeleton's, each bone here gets a limit, thanks to the fallback.
  const limits = skeleton.bones.map(({ id }) => limitConstraint([id, ...animalRotationLimit(id)]));
  // The near front leg alone tells a quadruped from a bird. A skeleton without it is given the
  // bird chains, of which only complete ones survive.
  const chains = boneIdsOf(skeleton).has("frontLegNear") ? QUADRUPED_IK_CHAINS : BIRD_IK_CHAINS;
  return [...limits, ...ikConstraints(skeleton, chains)];
}
