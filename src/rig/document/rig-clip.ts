// A companion's own actions as they are stored; `rigClipToAnimation` makes them playable.
import { z } from "zod";
import { TAU } from "../../shell/numbers";
import { between } from "../../shell/value-schemas";
import { fractionSchema, haveDistinctIds, idSchema, labelSchema, matches } from "../schema-parts";

/**
 * The limit is inclusive and holds for a single clip.
 */
export const RIG_CLIP_MAX_KEYFRAMES = 512;

const offsetSchema = between(-10_000, 10_000);

/**
 * Rotations are in radians and may reach two full turns either way, so a bone can spin within a
 * clip.
 */
const bonePoseSchema = z.object({
  rotation: between(-2 * TAU, 2 * TAU),
  offsetX: offsetSchema,
  offsetY: offsetSchema,
});

/**
 * `poses` is keyed by bone id, but any string passes here, because the schema doesn't know the
 * skeleton. `posesOnlyBones` makes up for that.
 */
const rigKeyframeSchema = z.object({
  id: idSchema,
  /** Fraction of the clip. */
  time: fractionSchema,
  poses: z.record(z.string(), bonePoseSchema),
  globalOffsetX: offsetSchema,
  globalOffsetY: offsetSchema,
  globalOpacity: fractionSchema,
});

export type RigKeyframe = z.infer<typeof rigKeyframeSchema>;

/**
 * Each sampled frame is counted once, as detected, interpolated or dropped, so 90 + 0 + 10 fits
 * 100 samples. There may be fewer confidence samples than frames but not more. Whoever changes one
 * count has to adjust another.
 */
const videoMocapCaptureSchema = z
  .object({
    videoName: z.string().min(1).max(260),
    /** Samples per second. */
    sampleRate: z.int().min(1).max(60),
    smoothing: fractionSchema,
    motionScale: between(0.1, 3),
    modelVariant: z.enum(["lite", "full", "heavy"]),
    inferenceMode: z.enum(["worker-gpu", "worker-cpu", "main-thread"]),
    sampledFrameCount: z.int().min(2).max(10_000),
    detectedFrameCount: z.int().min(2),
    interpolatedFrameCount: z.int().min(0),
    droppedFrameCount: z.int().min(0),
    averageConfidence: fractionSchema,
    averageInferenceMs: between(0, 60_000),
    confidenceSamples: z.array(fractionSchema),
  })
  .refine(
    ({ sampledFrameCount, detectedFrameCount, interpolatedFrameCount, droppedFrameCount, confidenceSamples }) =>
      detectedFrameCount + interpolatedFrameCount + droppedFrameCount === sampledFrameCount &&
      confidenceSamples.length <= sampledFrameCount,
  );

export type VideoMocapCapture = z.infer<typeof videoMocapCaptureSchema>;

function runFromStartToEnd(keyframes: RigKeyframe[]): boolean {
  // Equal times are allowed: 0, 0.5, 0.5, 1 is in order. The first keyframe is compared with 0.
  const inOrder = keyframes.every(({ time }, index) => time >= (keyframes[index - 1]?.time ?? 0));
  // An empty list counts as in order but fails here, as it has no first time. One keyframe can't
  // be at 0 and 1 at once, so a valid clip has at least two.
  return inOrder && keyframes[0]?.time === 0 && keyframes.at(-1)?.time === 1;
}

/**
 * Covers what can be told from the clip alone. Ids within it are distinct here; those of several
 * clips are compared by the document.
 */
export const rigClipSchema = z
  .object({
    id: labelSchema,
    name: labelSchema,
    durationMs: z.int().min(100).max(120_000),
    loop: z.boolean(),
    source: z.enum(["manual", "video-mocap"]),
    /** Null exactly for a manual clip. */
    capture: videoMocapCaptureSchema.nullable(),
    keyframes: z.array(rigKeyframeSchema).max(RIG_CLIP_MAX_KEYFRAMES).refine(haveDistinctIds).refine(runFromStartToEnd),
  })
  .refine(({ source, capture }) => (source === "manual") === (capture === null));

export type RigClip = z.infer<typeof rigClipSchema>;

/**
 * Needs a clip that has already passed the schema. A keyframe without poses names no bone and
 * passes.
 */
export function posesOnlyBones(clip: RigClip, boneIds: ReadonlySet<string>): boolean {
  return clip.keyframes.every(({ poses }) => Object.keys(poses).every((id) => boneIds.has(id)));
}

/**
 * The schema goes first because the bone check reads the keyframes without testing their form.
 */
export function isValidRigClip(clip: unknown, boneIds: ReadonlySet<string>): clip is RigClip {
  return matches(rigClipSchema, clip) && posesOnlyBones(clip, boneIds);
}
