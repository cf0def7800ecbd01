/*
 * Builds the templates' skeletons by joining a bone hierarchy, which says which bones exist and
 * what they hang from, with the template's own geometry, which says where the joints are.
 * Templates of like build share a hierarchy and differ in geometry alone. Two of the human
 * skeletons also get grip bones for held items. Everything is built while the module loads.
 */
import { bindPoint, bonesById, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { addItemGripBones } from "../../rig/skeleton/extra-bones";
import {
  BIRD_BONES,
  type BoneHierarchy,
  HUMANOID_BONES,
  LONG_HAIRED_HUMANOID_BONES,
  MANED_QUADRUPED_BONES,
  QUADRUPED_BONES,
  QUILLED_QUADRUPED_BONES,
  SCARFED_HUMANOID_BONES,
} from "./bone-hierarchies";
import type { TemplateGeometry } from "./geometry/geometry-schema";
import { TEMPLATE_GEOMETRY } from "./geometry/template-geometry";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID, type TemplateId } from "./template-ids";

/** The hierarchy with its joints where the template's art has them. */
function fittedSkeleton(templateId: TemplateId, hierarchy: BoneHierarchy): SkeletonDefinition {
  const bones = hierarchy.map(([id, parentId]) => {
    const row = TEMPLATE_GEOMETRY[templateId].bones[id];
    // Each bone of the hierarchy needs a row in the geometry. As the skeletons are built at load,
    // a gap stops the import at once instead of leaving a bone without a position.
    if (!row) throw new Error(`The geometry of ${templateId} lacks the bone ${id}`);
    return { id, parentId, ...row };
  });
  return { rootId: "root", bones };
}

/**
 * Fits the body first, because the grips are placed from the bind points of its hands. The
 * hierarchy must therefore contain "handL" and "handR".
 */
function skeletonWithItemGrips(
  templateId: TemplateId,
  hierarchy: BoneHierarchy,
  usualGrip: NonNullable<TemplateGeometry["twoHandGrip"]>,
): SkeletonDefinition {
  const body = fittedSkeleton(templateId, hierarchy);
  const bones = bonesById(body);
  // The template's own grip replaces the usual one as a whole: center and span are never mixed
  // from the two.
  const { center, span } = TEMPLATE_GEOMETRY[templateId].twoHandGrip ?? usualGrip;
  const grips = addItemGripBones({
    leftHand: bindPoint(bones.get("handL")!),
    rightHand: bindPoint(bones.get("handR")!),
    twoHandCenter: center,
    twoHandSpan: span,
  });
  return { ...body, bones: [...body.bones, ...grips] };
}

export const CHIBI_DETECTIVE_SKELETON = fittedSkeleton("chibi-detective-v1", HUMANOID_BONES);
export const CHIBI_DETECTIVE_FEMALE_SKELETON = fittedSkeleton("chibi-detective-female-v1", LONG_HAIRED_HUMANOID_BONES);

/**
 * These numbers count only while the template's geometry has no two-hand grip of its own.
 */
export const RED_SCARF_DETECTIVE_SKELETON = skeletonWithItemGrips(RED_SCARF_TEMPLATE_ID, SCARFED_HUMANOID_BONES, {
  center: { x: 0.5, y: 0.61 },
  span: 0.16,
});

export const FASHION_GIRL_SKELETON = skeletonWithItemGrips(FASHION_GIRL_TEMPLATE_ID, LONG_HAIRED_HUMANOID_BONES, {
  center: { x: 0.5, y: 0.565 },
  span: 0.18,
});

export const PONY_SKELETON = fittedSkeleton("pet-pony-v1", MANED_QUADRUPED_BONES);
export const KITTEN_SKELETON = fittedSkeleton("pet-kitten-v1", QUADRUPED_BONES);
export const PUPPY_SKELETON = fittedSkeleton("pet-puppy-v1", QUADRUPED_BONES);
export const HEDGEHOG_SKELETON = fittedSkeleton("pet-hedgehog-v1", QUILLED_QUADRUPED_BONES);
export const SONGBIRD_SKELETON = fittedSkeleton("pet-songbird-v1", BIRD_BONES);
export const CHICK_SKELETON = fittedSkeleton("pet-chick-v1", BIRD_BONES);
export const DUCKLING_SKELETON = fittedSkeleton("pet-duckling-v1", BIRD_BONES);
