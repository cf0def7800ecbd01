/** The bones of a skeleton in list order, each with its parent. A parent always stands before its children. */
export type BoneHierarchy = readonly (readonly [id: string, parentId: string | null])[];

/** Bones that hang one from the other, the first from `parentId`. */
function chain(parentId: string | null, ...ids: string[]): BoneHierarchy {
  // For the first id, `ids[-1]` is undefined and `parentId` steps in. `chain("neck", "scarfRoot",
  // "scarfMid", "scarfTip")` gives scarfRoot under neck, scarfMid under scarfRoot and scarfTip
  // under scarfMid.
  return ids.map((id, position) => [id, ids[position - 1] ?? parentId]);
}

/** "L" and "R" name sides of the image, not of the character. */
const onBothSides = (bones: (side: string) => BoneHierarchy) => ["L", "R"].flatMap(bones);

/**
 * The spine comes first because the limbs, shoulders, chest and waist hang from its bones. A chain
 * with one id just attaches that bone.
 */
export const HUMANOID_BONES: BoneHierarchy = [
  ...chain(null, "root", "spineLow", "spineMid", "spineHigh", "neck", "head", "headTop"),
  ...onBothSides((side) => chain("spineHigh", `clavicle${side}`, `arm${side}`, `forearm${side}`, `hand${side}`)),
  ...onBothSides((side) => chain("root", `hip${side}`, `thigh${side}`, `shin${side}`, `foot${side}`)),
  ...onBothSides((side) => chain("spineHigh", `shoulder${side}`)),
  ...chain("spineMid", "chest"),
  ...chain("spineLow", "waist"),
];

/**
 * Extra bones go at the end, so the shared ones keep their positions in the list.
 */
export const SCARFED_HUMANOID_BONES: BoneHierarchy = [
  ...HUMANOID_BONES,
  ...chain("neck", "scarfRoot", "scarfMid", "scarfTip"),
];

export const LONG_HAIRED_HUMANOID_BONES: BoneHierarchy = [
  ...HUMANOID_BONES,
  ...onBothSides((side) => chain("head", `hairRoot${side}`, `hairTip${side}`)),
  ...onBothSides((side) => chain("waist", `coatTail${side}`, `coatHem${side}`)),
];

/**
 * `ownBones` may hang only from bones listed above their place in the result, such as "head" or
 * "spineBack"; a tail or leg bone would come too late.
 */
function quadrupedBones(ownBones: BoneHierarchy): BoneHierarchy {
  // `legPair("chest", "front")` yields frontLegFar, frontKneeFar, frontPawFar and frontToeFar,
  // then the same four ending in "Near".
  const legPair = (parentId: string, end: string) =>
    ["Far", "Near"].flatMap((side) =>
      chain(parentId, ...["Leg", "Knee", "Paw", "Toe"].map((segment) => `${end}${segment}${side}`)),
    );
  return [
    ...chain(null, "root", "spineBack"),
    ...chain("root", "spineMid", "chest", "neck", "head", "muzzle"),
    ...chain("head", "earNear", "earTipNear"),
    ...chain("head", "earFar", "earTipFar"),
    ...ownBones,
    ...chain("spineBack", "tailRoot", "tailMid", "tailTip"),
    ...legPair("chest", "front"),
    ...legPair("spineBack", "back"),
    ...chain("neck", "scarfRoot", "scarfTip"),
  ];
}

export const QUADRUPED_BONES = quadrupedBones([]);
/**
 * The mane follows the head, while the quills below follow the back.
 */
export const MANED_QUADRUPED_BONES = quadrupedBones(chain("head", "maneRoot", "maneTip"));
export const QUILLED_QUADRUPED_BONES = quadrupedBones(chain("spineBack", "quillRoot", "quillTip"));

/**
 * The wings and the scarf hang from the chest, the tail and the legs straight from the root, so
 * moving the chest alone leaves tail and legs in place.
 */
export const BIRD_BONES: BoneHierarchy = [
  ...chain(null, "root", "chest", "neck", "head", "beak", "beakTip"),
  ...chain("head", "crestRoot", "crestTip"),
  ...onBothSides((side) => chain("chest", `wing${side}`, `wingTip${side}`, `wingFeather${side}`)),
  ...chain("root", "tailRoot", "tailTip", "tailFan"),
  ...onBothSides((side) => chain("root", `leg${side}`, `foot${side}`, `toe${side}`)),
  ...chain("chest", "scarfRoot", "scarfTip"),
];
