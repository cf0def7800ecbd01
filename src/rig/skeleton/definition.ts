import { z } from "zod";
import type { Point } from "../../shell/geometry";
import { fractionSchema, haveDistinctIds, idSchema, matches } from "../schema-parts";

const rigBoneSchema = z.object({
  id: idSchema,
  /** Null for the root alone. */
  parentId: z.string().nullable(),
  /** The joint at rest, in fractions of the picture: absolute, not relative to the parent. */
  bindX: fractionSchema,
  bindY: fractionSchema,
  /** Radians, clockwise on screen, on top of the ancestors' rest rotations. */
  bindRotation: z.number(),
  /** Fraction of the picture; only editors and overlays draw with it. */
  length: z.number().min(0),
});

export type RigBone = z.infer<typeof rigBoneSchema>;

const boneListSchema = z.object({ rootId: z.string(), bones: z.array(rigBoneSchema).min(1) });

export type SkeletonDefinition = z.infer<typeof boneListSchema>;

export type BonesById = ReadonlyMap<string, RigBone>;

export const skeletonSchema = boneListSchema.refine(formsOneTree);

export const isValidSkeleton = (skeleton: unknown) => matches(skeletonSchema, skeleton);

function formsOneTree(skeleton: SkeletonDefinition): boolean {
  return (
    haveDistinctIds(skeleton.bones) &&
    skeleton.bones.some(({ id, parentId }) => id === skeleton.rootId && parentId === null) &&
    bonesFromRoot(skeleton).length === skeleton.bones.length
  );
}

/** The bones that hang from the root, depth first and children in definition order: every parent before its children. */
export function bonesFromRoot({ rootId, bones }: SkeletonDefinition): RigBone[] {
  const reached = new Set<RigBone>();
  const waiting = bones.filter(({ id }) => id === rootId);
  for (let bone = waiting.pop(); bone; bone = waiting.pop()) {
    if (reached.has(bone)) continue;
    reached.add(bone);
    const { id } = bone;
    waiting.push(...bones.filter(({ parentId }) => parentId === id).reverse());
  }
  return [...reached];
}

export function createBone(
  id: string,
  parentId: string | null,
  bindX: number,
  bindY: number,
  bindRotation: number,
  length: number,
): RigBone {
  return { id, parentId, bindX, bindY, bindRotation, length };
}

export const bonesById = ({ bones }: SkeletonDefinition): BonesById => new Map(bones.map((bone) => [bone.id, bone]));

export const boneIdsOf = ({ bones }: SkeletonDefinition): ReadonlySet<string> => new Set(bones.map(({ id }) => id));

/** Whether a skeleton has the root and exactly the bones of `model`, wherever they lie. */
export function hasBonesOf(skeleton: SkeletonDefinition, model: SkeletonDefinition): boolean {
  const boneIds = boneIdsOf(skeleton);
  return (
    skeleton.rootId === model.rootId &&
    skeleton.bones.length === model.bones.length &&
    model.bones.every(({ id }) => boneIds.has(id))
  );
}

export const bindPoint = (bone: RigBone): Point => ({ x: bone.bindX, y: bone.bindY });

export function findBindPoint(bones: BonesById, id: string, fallbackId?: string): Point | null {
  const bone = bones.get(id) ?? (fallbackId === undefined ? undefined : bones.get(fallbackId));
  return bone ? bindPoint(bone) : null;
}

export function cloneSkeleton({ rootId, bones }: SkeletonDefinition): SkeletonDefinition {
  return { rootId, bones: bones.map((bone) => ({ ...bone })) };
}
