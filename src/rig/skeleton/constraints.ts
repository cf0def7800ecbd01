/*
 * Describes the two kinds of rig constraint as zod schemas, from which the TypeScript types are
 * inferred. The schemas judge a record by itself; the validator then adds what needs the skeleton
 * or compares two fields.
 */
import { z } from "zod";
import { TAU } from "../../shell/numbers";
import { fractionSchema, idSchema, matches } from "../schema-parts";
import { type BonesById, bonesById, type SkeletonDefinition } from "./definition";

/**
 * Each bound is checked on its outer side only. The test that the minimum doesn't exceed the
 * maximum, in `isValidRigConstraint`, closes the inner sides.
 */
const rotationLimitSchema = z.object({
  id: idSchema,
  enabled: z.boolean(),
  type: z.literal("rotation-limit"),
  boneId: z.string(),
  /** Radians: the bounds of the bone's pose rotation. */
  minRotation: z.number().min(-TAU),
  maxRotation: z.number().max(TAU),
});

const twoBoneIkSchema = z.object({
  id: idSchema,
  enabled: z.boolean(),
  type: z.literal("two-bone-ik"),
  rootBoneId: z.string(),
  midBoneId: z.string(),
  endBoneId: z.string(),
  /** Where the end joint should be, in fractions of the picture. */
  targetX: fractionSchema,
  targetY: fractionSchema,
  /** 1 puts the mid joint clockwise from the line to the target. */
  bendDirection: z.literal([-1, 1]),
  weight: fractionSchema,
});

export const rigConstraintSchema = z.discriminatedUnion("type", [rotationLimitSchema, twoBoneIkSchema]);

export type RotationLimitConstraint = z.infer<typeof rotationLimitSchema>;
export type TwoBoneIkConstraint = z.infer<typeof twoBoneIkSchema>;
export type RigConstraint = z.infer<typeof rigConstraintSchema>;

/**
 * Each bone must be the direct parent of the next; a bone in between breaks the chain. An unknown
 * id yields undefined, which equals no id.
 */
export function isBoneChain({ rootBoneId, midBoneId, endBoneId }: TwoBoneIkConstraint, bones: BonesById): boolean {
  return (
    bones.has(rootBoneId) &&
    bones.get(midBoneId)?.parentId === rootBoneId &&
    bones.get(endBoneId)?.parentId === midBoneId
  );
}

export function isValidRigConstraint(
  constraint: unknown,
  boneIds: ReadonlySet<string>,
  skeleton: SkeletonDefinition,
): constraint is RigConstraint {
  // Must come first: until the schema has matched, the value may lack the fields read below.
  if (!matches(rigConstraintSchema, constraint)) return false;
  if (constraint.type === "two-bone-ik") return isBoneChain(constraint, bonesById(skeleton));
  return boneIds.has(constraint.boneId) && constraint.minRotation <= constraint.maxRotation;
}

/**
 * The schemas hold only plain values, so a shallow copy of each record is enough.
 */
export const cloneRigConstraints = (constraints: readonly RigConstraint[]): RigConstraint[] =>
  constraints.map((constraint) => ({ ...constraint }));
