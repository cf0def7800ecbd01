// The bones that a human skeleton gains for swinging hair and cloth, and for holding things.
import type { Point } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";
import {
  type BonesById,
  bonesById,
  createBone,
  findBindPoint,
  type RigBone,
  type SkeletonDefinition,
} from "./definition";

export const ITEM_GRIP_BONE_IDS = {
  singleLeft: "itemGripL",
  singleRight: "itemGripR",
  twoHandRoot: "itemGripBoth",
  twoHandHandleLeft: "itemGripBothL",
  twoHandHandleRight: "itemGripBothR",
} as const;

/** A bone placed by its distance from the joint of the bone that its group hangs from. */
type RelativeBone = [id: string, parentId: string, dx: number, dy: number, rotation: number, length: number];

const SWINGING_BONES: Record<string, RelativeBone[]> = {
  head: [
    ["hairRootL", "head", -0.085, 0.02, 0.08, 0.07],
    ["hairTipL", "hairRootL", -0.11, 0.12, 0.04, 0.06],
    ["hairRootR", "head", 0.085, 0.02, -0.08, 0.07],
    ["hairTipR", "hairRootR", 0.11, 0.12, -0.04, 0.06],
  ],
  waist: [
    ["coatTailL", "waist", -0.075, 0.045, 0.05, 0.07],
    ["coatHemL", "coatTailL", -0.1, 0.13, 0.02, 0.05],
    ["coatTailR", "waist", 0.075, 0.045, -0.05, 0.07],
    ["coatHemR", "coatTailR", 0.1, 0.13, -0.02, 0.05],
  ],
  neck: [
    ["scarfRoot", "neck", 0.045, 0.05, 0.04, 0.065],
    ["scarfMid", "scarfRoot", 0.07, 0.13, 0.015, 0.075],
    ["scarfTip", "scarfMid", 0.08, 0.22, 0, 0.055],
  ],
};

const WEAPON_CHAIN: RelativeBone[] = [
  ["weaponGrip", "handR", 0, 0, 0, 0.055],
  ["weaponTip", "weaponGrip", 0.105, 0, 0, 0.105],
  ["weaponFlexA", "weaponTip", 0.155, 0, 0, 0.05],
  ["weaponFlexB", "weaponFlexA", 0.205, 0, 0, 0.05],
];

const SHIELD_CHAIN: RelativeBone[] = [
  ["shieldGrip", "handL", 0, 0, 0, 0.04],
  ["shieldFace", "shieldGrip", -0.035, -0.015, 0, 0.07],
  ["shieldRimTop", "shieldFace", -0.035, -0.095, 0, 0.08],
  ["shieldRimBottom", "shieldFace", -0.035, 0.08, 0, 0.08],
];

export const clampBindCoordinate = (value: number) => clamp(value, 0.02, 0.98);

/** Appends each candidate whose id is new and whose parent exists by then; the same skeleton when none is. */
function appendBones(skeleton: SkeletonDefinition, candidates: readonly RigBone[]): SkeletonDefinition {
  const bones = [...skeleton.bones];
  const has = (id: string | null) => bones.some((bone) => bone.id === id);
  for (const candidate of candidates) {
    if (!has(candidate.id) && has(candidate.parentId)) bones.push(candidate);
  }
  return bones.length === skeleton.bones.length ? skeleton : { rootId: skeleton.rootId, bones };
}

function placeGroup(anchor: Point | null, group: RelativeBone[], keepInside: (value: number) => number): RigBone[] {
  if (!anchor) return [];
  return group.map(([id, parentId, dx, dy, rotation, length]) =>
    createBone(id, parentId, keepInside(anchor.x + dx), keepInside(anchor.y + dy), rotation, length),
  );
}

export interface ItemGripPlacement {
  leftHand: Point;
  rightHand: Point;
  twoHandCenter: Point;
  /** Fraction of the picture's width between the hands on something held with both. */
  twoHandSpan: number;
}

/** The five bones that props attach to, kept inside the picture because a rig document accepts no others. */
export function addItemGripBones({ leftHand, rightHand, twoHandCenter, twoHandSpan }: ItemGripPlacement): RigBone[] {
  const { singleLeft, singleRight, twoHandRoot, twoHandHandleLeft, twoHandHandleRight } = ITEM_GRIP_BONE_IDS;
  const half = Math.max(0.01, twoHandSpan) / 2;
  const grip = (id: string, parentId: string, { x, y }: Point, length: number, dx = 0) =>
    createBone(id, parentId, clamp01(x + dx), clamp01(y), 0, length);
  return [
    grip(singleLeft, "handL", leftHand, 0.035),
    grip(singleRight, "handR", rightHand, 0.035),
    grip(twoHandRoot, "chest", twoHandCenter, Math.max(0.02, twoHandSpan)),
    grip(twoHandHandleLeft, twoHandRoot, twoHandCenter, 0.025, -half),
    grip(twoHandHandleRight, twoHandRoot, twoHandCenter, 0.025, half),
  ];
}

function itemGripsFor(bones: BonesById): RigBone[] {
  const leftHand = findBindPoint(bones, "handL");
  const rightHand = findBindPoint(bones, "handR");
  const chest = findBindPoint(bones, "chest", "spineMid");
  if (!leftHand || !rightHand || !chest) return [];
  return addItemGripBones({
    leftHand,
    rightHand,
    twoHandCenter: { x: chest.x, y: chest.y + 0.1 },
    twoHandSpan: clamp(Math.abs(rightHand.x - leftHand.x) * 0.52, 0.12, 0.28),
  });
}

/** Adds the weapon chain, which points to the right from the right hand and ends at the picture's edge at the latest. */
export function addWeaponBones(skeleton: SkeletonDefinition): SkeletonDefinition {
  return appendBones(skeleton, placeGroup(findBindPoint(bonesById(skeleton), "handR"), WEAPON_CHAIN, clamp01));
}

/** Adds the bones of a shield on the left hand. */
export function addShieldBones(skeleton: SkeletonDefinition): SkeletonDefinition {
  return appendBones(skeleton, placeGroup(findBindPoint(bonesById(skeleton), "handL"), SHIELD_CHAIN, clamp01));
}

/** Adds the hair, coat, scarf, item grip and weapon bones that a human skeleton lacks. */
export function addAuxiliaryBones(skeleton: SkeletonDefinition): SkeletonDefinition {
  const bones = bonesById(skeleton);
  const swinging = Object.entries(SWINGING_BONES).flatMap(([anchorId, group]) =>
    placeGroup(findBindPoint(bones, anchorId), group, clampBindCoordinate),
  );
  return addWeaponBones(appendBones(skeleton, [...swinging, ...itemGripsFor(bones)]));
}
