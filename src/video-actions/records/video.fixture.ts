/*
 * Builds a complete uploaded action from fixed values, so that a caller names only the fields it
 * cares about.
 */
import type { UltraVideoAction } from "./video-action";
import type { UltraVideoQuality } from "./video-quality";

/**
 * One object shared by each action built below, so changing it in place would change them all.
 */
export const PASSED: UltraVideoQuality = {
  status: "passed",
  score: 0.9,
  issueCodes: [],
  metrics: { identityConsistency: 0.9, matteQuality: 0.9, motionContinuity: 0.9, loopSeam: null },
};

/** An uploaded action of five seconds that has passed its review. */
export function videoAction(actionId: string, changes: Partial<UltraVideoAction> = {}): UltraVideoAction {
  const sha256 = "a".repeat(64);
  // The trim takes 5 of the clip's 20 seconds. The changes are spread last and only at the top
  // level: passing `quality` or `runtimeAsset` replaces that whole object, not single fields of
  // it.
  return {
    actionId,
    displayName: actionId,
    durationSeconds: 5,
    trim: { startSeconds: 0, endSeconds: 5 },
    anchor: { x: 0.5, y: 1 },
    loop: false,
    runtimeAsset: {
      kind: "video",
      videoUrl: `hobnest-asset://ultra-actions/${actionId}/source.mp4`,
      mimeType: "video/mp4",
      sha256,
      byteLength: 100,
      width: 720,
      height: 1280,
      frameRate: 30,
      durationSeconds: 20,
    },
    provenance: {
      sourceKind: "uploaded",
      model: null,
      sourceImageSha256: null,
      sourceVideoSha256: sha256,
      originalFileName: "clip.mp4",
      prompt: null,
      negativePrompt: null,
      providerJobId: null,
      recordedAt: "2026-01-01T00:00:00.000Z",
    },
    quality: PASSED,
    ...changes,
  };
}
