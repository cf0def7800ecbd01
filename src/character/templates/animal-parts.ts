/*
 * Works out which cutout parts each animal template has, how they stack and where their pictures
 * lie. Two role lists, for quadrupeds and birds, give names, sides and depths; `partMap` joins a
 * list with a template's skeleton and geometry. All maps are built once, when the module loads, so
 * art that lacks a needed part fails at import rather than at first use. The two functions at the
 * end only read these maps.
 */
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { TEMPLATE_GEOMETRY } from "./geometry/template-geometry";
import { BODY_CORE_PART_ID, cutoutPartPath } from "./part-paths";
import {
  CHICK_SKELETON,
  DUCKLING_SKELETON,
  HEDGEHOG_SKELETON,
  KITTEN_SKELETON,
  PONY_SKELETON,
  PUPPY_SKELETON,
  SONGBIRD_SKELETON,
} from "./skeleton-presets";
import type { AnimalTemplatePart, AnimalTemplatePartMap, TemplateCutoutPartAsset } from "./template-definition";
import { type AnimalTemplateId, templateFolder } from "./template-ids";

type PartRole = Pick<AnimalTemplatePart, "id" | "name" | "side" | "zIndex">;

/** A part's radius at its tip, relative to that at its joint. */
const TAPER = 0.84;

/** Parts by bone id and name from the body outward, each one step in front of the last. */
function chain(side: PartRole["side"], firstDepth: number, names: Record<string, string>): PartRole[] {
  // Depth follows the order in which the names are written: `firstDepth` 6 with two names gives 6
  // and 7. Reordering the keys therefore changes what covers what.
  return Object.entries(names).map(([id, name], step) => ({ id, name, side, zIndex: firstDepth + step }));
}

/**
 * The ids are put together to match the skeleton's bone ids, as in "frontKneeNear". A misspelt one
 * would raise no error, because `partMap` skips roles that have no bone.
 */
function leg(end: "front" | "back", flank: "Near" | "Far", firstDepth: number): PartRole[] {
  const name = `${flank === "Near" ? "近侧" : "远侧"}${end === "front" ? "前腿" : "后腿"}`;
  return chain(flank === "Near" ? "R" : "L", firstDepth, {
    [`${end}Leg${flank}`]: `${name}上段`,
    [`${end}Knee${flank}`]: `${name}膝段`,
    [`${end}Paw${flank}`]: `${name}爪段`,
    [`${end}Toe${flank}`]: `${name}趾尖`,
  });
}

const scarf = (firstDepth: number) => chain("C", firstDepth, { scarfRoot: "围巾结", scarfTip: "围巾飘尾" });

/**
 * A union for all quadrupeds, from which each skeleton takes what it has. The far legs lie
 * deepest, at -40 to -37 and -30 to -27, behind the tail at -13 to -11; the near legs fill 12 to
 * 15 and 22 to 25, with the scarf in front at 36 and 37. A longer chain must still fit its gap.
 */
const QUADRUPED_PARTS = [
  ...chain("R", 6, { earNear: "近侧耳根", earTipNear: "近侧耳尖" }),
  ...chain("L", 3, { earFar: "远侧耳根", earTipFar: "远侧耳尖" }),
  ...chain("C", -13, { tailRoot: "尾根", tailMid: "尾中段", tailTip: "尾尖" }),
  ...chain("C", 7, { maneRoot: "鬃毛根", maneTip: "鬃毛尾" }),
  ...chain("C", 9, { quillRoot: "刺背根", quillTip: "刺背尖" }),
  ...leg("front", "Far", -40),
  ...leg("back", "Far", -30),
  ...leg("front", "Near", 12),
  ...leg("back", "Near", 22),
  ...scarf(36),
];

/**
 * The left wing, from -24, lies behind the tail and both legs, and the right wing, from 18, in
 * front of them; only the scarf comes further forward.
 */
const BIRD_PARTS = [
  ...chain("C", 12, { beak: "喙根", beakTip: "喙尖" }),
  ...chain("C", 8, { crestRoot: "冠羽根", crestTip: "冠羽尖" }),
  ...chain("L", -24, { wingL: "左翼根", wingTipL: "左翼中段", wingFeatherL: "左翼羽尖" }),
  ...chain("R", 18, { wingR: "右翼根", wingTipR: "右翼中段", wingFeatherR: "右翼羽尖" }),
  ...chain("C", -16, { tailRoot: "尾羽根", tailTip: "尾羽中段", tailFan: "尾羽扇尖" }),
  ...chain("L", -5, { legL: "左腿", footL: "左足", toeL: "左趾尖" }),
  ...chain("R", 5, { legR: "右腿", footR: "右足", toeR: "右趾尖" }),
  ...scarf(32),
];

/** The parts for which the skeleton has a bone, where the template's art has them. */
function partMap(templateId: AnimalTemplateId, skeleton: SkeletonDefinition, roles: PartRole[]): AnimalTemplatePartMap {
  const { cutout } = TEMPLATE_GEOMETRY[templateId];
  if (!cutout) throw new Error(`The geometry of ${templateId} lacks its parts`);

  const parts = roles.flatMap(({ id, name, side, zIndex }) => {
    // Undefined when the skeleton lacks the bone, and empty for a bone without a parent. Either
    // way the part is left out, since it needs a parent to be joined to.
    const parentBoneId = skeleton.bones.find((bone) => bone.id === id)?.parentId;
    if (!parentBoneId) return [];
    const geometry = cutout.parts[id];
    // Unlike a missing bone, a bone without art is an error: the animal would otherwise lose a
    // limb unnoticed.
    if (!geometry) throw new Error(`The geometry of ${templateId} lacks the part ${id}`);
    const { path, radius, sourceBounds } = geometry;
    // Joint first, then tip: a radius of 50 gives 50 and 42.
    const radii = [radius, radius * TAPER];
    return { id, name, boneId: id, parentBoneId, side, zIndex, path, radii, cutRadiusScale: 1, sourceBounds };
  });
  return { assetBasePath: `${templateFolder(templateId)}/parts`, baseSourceBounds: cutout.baseSourceBounds, parts };
}

export const ANIMAL_TEMPLATE_PARTS: Record<AnimalTemplateId, AnimalTemplatePartMap> = {
  "pet-pony-v1": partMap("pet-pony-v1", PONY_SKELETON, QUADRUPED_PARTS),
  "pet-kitten-v1": partMap("pet-kitten-v1", KITTEN_SKELETON, QUADRUPED_PARTS),
  "pet-puppy-v1": partMap("pet-puppy-v1", PUPPY_SKELETON, QUADRUPED_PARTS),
  "pet-songbird-v1": partMap("pet-songbird-v1", SONGBIRD_SKELETON, BIRD_PARTS),
  "pet-chick-v1": partMap("pet-chick-v1", CHICK_SKELETON, BIRD_PARTS),
  "pet-duckling-v1": partMap("pet-duckling-v1", DUCKLING_SKELETON, BIRD_PARTS),
  "pet-hedgehog-v1": partMap("pet-hedgehog-v1", HEDGEHOG_SKELETON, QUADRUPED_PARTS),
};

export function getAnimalTemplateParts(templateId: string): AnimalTemplatePartMap {
  // Looks at own keys only, so an inherited name such as "toString" is refused too, and the cast
  // below holds.
  if (!Object.hasOwn(ANIMAL_TEMPLATE_PARTS, templateId)) throw new Error(`There are no animal parts for ${templateId}`);
  return ANIMAL_TEMPLATE_PARTS[templateId as AnimalTemplateId];
}

/** The picture of every part, then that of the body core. */
export function listAnimalCutoutAssets(templateId: string): TemplateCutoutPartAsset[] {
  const { assetBasePath, baseSourceBounds, parts } = getAnimalTemplateParts(templateId);
  // The core is appended to a new array, which leaves the shared `parts` as they are. It has no
  // entry there because its bounds are kept apart, as `baseSourceBounds`.
  return [...parts, { id: BODY_CORE_PART_ID, sourceBounds: baseSourceBounds }].map(({ id, sourceBounds }) => ({
    partId: id,
    assetPath: cutoutPartPath(assetBasePath, id),
    sourceBounds,
  }));
}
