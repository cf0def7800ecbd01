// The stored description of how a picture is cut into parts. Points are fractions of the picture's width and height;
// radii and feathers are fractions of its smaller side.
import { z } from "zod";
import { between } from "../../shell/value-schemas";
import { fractionSchema, haveDistinctIds, labelSchema, matches } from "../schema-parts";

export const CUTOUT_MAX_PARTS = 32;
export const CUTOUT_MAX_MANUAL_STROKES = 2048;

const pointSchema = z.object({ x: fractionSchema, y: fractionSchema });
const radiusSchema = between(0.001, 1);

const manualStrokeSchema = pointSchema.extend({ radius: radiusSchema, mode: z.enum(["add", "erase"]) });

const cutoutPartSchema = z
  .object({
    id: labelSchema,
    name: labelSchema,
    kind: z.enum(["upper-arm", "forearm", "hand", "thigh", "shin", "foot", "animal-segment"]),
    /** For human limbs "L" is the left of the picture. */
    side: z.enum(["L", "R", "C"]),
    boneId: z.string(),
    /** The bone on the other side of the root joint; without it the kind decides. */
    parentBoneId: z.string().optional(),
    /** A disabled part stays in the base picture. */
    enabled: z.boolean(),
    /** Negative parts are drawn behind the body. */
    zIndex: z.int().min(-1000).max(1000),
    /** The center line, from the root joint outwards. */
    path: z.array(pointSchema).min(2).max(16),
    /** The half-width at each point of the path. */
    radii: z.array(radiusSchema),
    feather: between(0, 0.05),
    /** How much larger than the part the hole in the base is. */
    cutRadiusScale: between(0.5, 1.6).optional(),
    /** Set once the user has chosen the widths: guessed ones only guide the cut, these bound it. */
    boundedByWidths: z.boolean().optional(),
    /** Likewise for `cutRadiusScale`: without it the hole in the base is just what the part owns. */
    clearsBody: z.boolean().optional(),
    /** The user's corrections of the mask, applied in order. */
    manualStrokes: z.array(manualStrokeSchema).max(CUTOUT_MAX_MANUAL_STROKES),
  })
  .refine(({ path, radii }) => path.length === radii.length);

const cutoutQualitySchema = z.object({
  score: fractionSchema,
  /** Humans: the share of forearm and hand that lies over the torso. Animals: the share of leg roots outside it. */
  limbTorsoOverlap: fractionSchema,
  handLandmarkConfidence: fractionSchema,
  warnings: z.array(z.string().max(512)),
});

export const rigCutoutSchema = z.object({
  enabled: z.boolean(),
  method: z.literal("pose-capsule"),
  parts: z.array(cutoutPartSchema).max(CUTOUT_MAX_PARTS).refine(haveDistinctIds),
  /** The area behind the arms, or an animal's body core; empty when there is none. */
  torsoPolygon: z.array(pointSchema).max(16),
  fillOccludedTorso: z.boolean(),
  /** True only when photo production has verified a cut of a figure with all limbs spread. */
  automatedArticulationVerified: z.boolean().optional(),
  quality: cutoutQualitySchema,
});

export type RigCutout = z.infer<typeof rigCutoutSchema>;
export type CutoutPart = z.infer<typeof cutoutPartSchema>;
export type CutoutPartKind = CutoutPart["kind"];
export type CutoutSide = CutoutPart["side"];
export type CutoutManualStroke = z.infer<typeof manualStrokeSchema>;
export type CutoutQuality = z.infer<typeof cutoutQualitySchema>;

export const HUMAN_LIMB_PART_IDS: readonly string[] = [
  ...["upper-arm-L", "forearm-L", "hand-L", "upper-arm-R", "forearm-R", "hand-R"],
  ...["thigh-L", "shin-L", "foot-L", "thigh-R", "shin-R", "foot-R"],
];

/** A humanoid with these parts has limbs that move apart from its body. */
export const SPLIT_LIMB_PART_IDS: readonly string[] = ["upper-arm-L", "upper-arm-R", "thigh-L", "thigh-R"];

export const ARM_BONE_IDS: ReadonlySet<string> = new Set(["armL", "forearmL", "handL", "armR", "forearmR", "handR"]);

export function createEmptyCutout(): RigCutout {
  return {
    enabled: false,
    method: "pose-capsule",
    parts: [],
    torsoPolygon: [],
    fillOccludedTorso: true,
    automatedArticulationVerified: false,
    quality: { score: 0, limbTorsoOverlap: 0, handLandmarkConfidence: 0, warnings: [] },
  };
}

export function cloneCutout(cutout: RigCutout): RigCutout {
  return { ...structuredClone(cutout), automatedArticulationVerified: cutout.automatedArticulationVerified === true };
}

export function hangsOnBones({ parts }: RigCutout, boneIds: ReadonlySet<string>): boolean {
  return parts.every(({ boneId, parentBoneId }) => boneIds.has(boneId) && boneIds.has(parentBoneId ?? boneId));
}

export function isValidCutout(value: unknown, boneIds: ReadonlySet<string>): value is RigCutout {
  return matches(rigCutoutSchema, value) && hangsOnBones(value, boneIds);
}

export const findPart = ({ parts }: Pick<RigCutout, "parts">, id: string) => parts.find((part) => part.id === id);
