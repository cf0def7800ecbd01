// How the picture of a committed photo rig was made.
import { z } from "zod";
import { IMAGE_REGIONS, STANDARD_POSE_MODELS } from "../../character/photo/image-prices";
import { between } from "../../shell/value-schemas";
import type { StandardPoseResult } from "./standard-pose";

/**
 * Shared by the schema and both builders, so that a built record can't disagree with the literals
 * it is checked against.
 */
const VERSIONS = { schemaVersion: 2, framingVersion: "canonical-framing-v1" } as const;
const versions = {
  schemaVersion: z.literal(VERSIONS.schemaVersion),
  framingVersion: z.literal(VERSIONS.framingVersion),
};

/**
 * `mode` picks the one shape that is checked, so a local record can't name a model or a cost.
 * Unknown keys are no fault. The pattern takes prompt versions 1 to 18; a higher one is refused
 * until the pattern is widened.
 */
export const standardPoseProvenanceSchema = z.discriminatedUnion("mode", [
  z.object({
    ...versions,
    mode: z.literal("local-direct"),
    provider: z.null(),
    model: z.null(),
    region: z.null(),
    promptVersion: z.null(),
    estimatedUsd: z.literal(0),
  }),
  z.object({
    ...versions,
    mode: z.literal("qwen-standard-pose"),
    provider: z.literal("qwen"),
    model: z.enum(STANDARD_POSE_MODELS),
    region: z.enum(IMAGE_REGIONS),
    promptVersion: z.string().regex(/^standard-pose-v([1-9]|1[0-8])$/),
    estimatedUsd: between(0, 10),
  }),
]);
export type StandardPoseProvenance = z.infer<typeof standardPoseProvenanceSchema>;

export function isValidStandardPoseProvenance(value: unknown): value is StandardPoseProvenance {
  // The parsed copy is dropped, so the caller's value keeps its extra keys.
  return standardPoseProvenanceSchema.safeParse(value).success;
}

export function buildLocalDirectProvenance(): StandardPoseProvenance {
  return {
    ...VERSIONS,
    mode: "local-direct",
    provider: null,
    model: null,
    region: null,
    promptVersion: null,
    estimatedUsd: 0,
  };
}

export function buildCloudStandardPoseProvenance(result: StandardPoseResult): StandardPoseProvenance {
  // Only these fields are copied, so nothing else of the result enters the record. Their values
  // are not checked here.
  const { provider, model, region, promptVersion, estimatedUsd } = result;
  return { ...VERSIONS, mode: "qwen-standard-pose", provider, model, region, promptVersion, estimatedUsd };
}
