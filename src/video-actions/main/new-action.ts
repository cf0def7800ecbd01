// How a video that has just arrived becomes an action that waits for its review.
import { randomUUID } from "node:crypto";
import { extname } from "node:path";
import { ASSET_SCHEME } from "../../companions/files/asset-url";
import { VIDEO_MAX_BYTES } from "../../companions/files/companion-files";
import { sha256Of } from "../../shell/main/digest";
import { clamp } from "../../shell/numbers";
import {
  DEFAULT_ULTRA_VIDEO_ANCHOR,
  parseUltraVideoAction,
  ULTRA_VIDEO_MAX_ACTION_SECONDS,
  ULTRA_VIDEO_MIN_ACTION_SECONDS,
  ULTRA_VIDEO_MODEL,
  type UltraVideoAction,
} from "../records/video-action";
import { beginsAsVideo, VIDEO_EXTENSIONS, type VideoMimeType } from "../records/video-format";
import { createPendingUltraVideoQuality } from "../records/video-quality";
import type { UltraVideoUploadRequest } from "../records/video-requests";
import type { UltraVideoTask } from "../records/video-task";
import { UltraVideoActionStoreError } from "./video-errors";

const GENERATED_FRAME_RATE = 30;

export const newVideoActionId = () => `ultra-${randomUUID()}`;

export const sourceFileName = (mimeType: VideoMimeType) => `source.${VIDEO_EXTENSIONS[mimeType]}`;

/**
 * Depends on the id and type alone: another video saved under the same action id and type has the
 * same URL.
 */
export const videoActionAssetUrl = (actionId: string, mimeType: VideoMimeType) =>
  `${ASSET_SCHEME}://ultra-actions/${actionId}/${sourceFileName(mimeType)}`;

/**
 * Here `durationSeconds` is taken from the runtime asset, so it means the length of the whole
 * file. The length of the action is worked out from `trim`.
 */
type Clip = Pick<UltraVideoAction, "actionId" | "displayName" | "loop" | "trim"> &
  Pick<UltraVideoAction["runtimeAsset"], "mimeType" | "width" | "height" | "frameRate" | "durationSeconds">;

/**
 * Generated and uploaded videos both pass through here. The bytes are checked first, from the
 * cheapest test to the hash, and the finished record then has to pass parseUltraVideoAction.
 * Nothing is stored: the caller gets an action with pending quality or an
 * UltraVideoActionStoreError.
 */
function pendingAction(video: Uint8Array, clip: Clip, origin: object, now: Date): UltraVideoAction {
  const { actionId, displayName, loop, trim, mimeType, width, height, frameRate, durationSeconds } = clip;
  if (video.length === 0) throw new UltraVideoActionStoreError("ultra-video-source-empty");
  if (video.length > VIDEO_MAX_BYTES) throw new UltraVideoActionStoreError("ultra-video-source-too-large");
  if (!beginsAsVideo(video, mimeType)) throw new UltraVideoActionStoreError("ultra-video-source-format-mismatch");

  // Hash and length come from the very bytes at hand, not from what a task or an upload says of
  // them. The same hash goes into the runtime asset and the provenance.
  const sha256 = sha256Of(video);
  const file = { videoUrl: videoActionAssetUrl(actionId, mimeType), mimeType, sha256, byteLength: video.length };
  // Subtraction can miss the exact value: a trim from 0.1 to 0.3 gives 0.19999999999999998.
  // Without the clamp, a trim of just the shortest or longest length could land outside the range.
  const length = trim.endSeconds - trim.startSeconds;
  const action = parseUltraVideoAction({
    actionId,
    displayName,
    // Only rounding is clamped away here: the trim itself is judged as it is.
    durationSeconds: clamp(length, ULTRA_VIDEO_MIN_ACTION_SECONDS, ULTRA_VIDEO_MAX_ACTION_SECONDS),
    trim,
    anchor: DEFAULT_ULTRA_VIDEO_ANCHOR,
    loop,
    runtimeAsset: { kind: "video", ...file, width, height, frameRate, durationSeconds },
    provenance: { ...origin, sourceVideoSha256: sha256, recordedAt: now.toISOString() },
    quality: createPendingUltraVideoQuality(),
  });
  if (!action) throw new UltraVideoActionStoreError("ultra-video-invalid-action");
  return action;
}

export function generatedAction(task: UltraVideoTask, video: Uint8Array, now: Date): UltraVideoAction {
  const { sourceImageSha256, prompt, negativePrompt, providerTaskId } = task;
  // The whole clip is used: a task of 5 seconds gives a trim from 0 to 5.
  const trim = { startSeconds: 0, endSeconds: task.durationSeconds };
  const origin = {
    sourceKind: "generated",
    model: ULTRA_VIDEO_MODEL,
    sourceImageSha256,
    originalFileName: null,
    prompt,
    negativePrompt,
    providerJobId: providerTaskId,
  };
  // The type and frame rate are set here, not read from the video. Bytes that do not begin as MP4
  // are refused by pendingAction. Other fields of the task are dropped there, since it picks out
  // only those of a Clip.
  return pendingAction(video, { ...task, trim, mimeType: "video/mp4", frameRate: GENERATED_FRAME_RATE }, origin, now);
}

export function uploadedAction(actionId: string, upload: UltraVideoUploadRequest, now: Date): UltraVideoAction {
  // Case does not matter, so `Walk.MP4` counts as `.mp4`. A name without an extension gives an
  // empty string, which never matches because the expected value begins with a dot.
  if (extname(upload.fileName).toLowerCase() !== `.${VIDEO_EXTENSIONS[upload.mimeType]}`) {
    throw new UltraVideoActionStoreError("ultra-video-invalid-original-file-name");
  }
  const trim = { startSeconds: upload.trimStartSeconds, endSeconds: upload.trimEndSeconds };
  const origin = {
    sourceKind: "uploaded",
    model: null,
    sourceImageSha256: null,
    originalFileName: upload.fileName,
    prompt: null,
    negativePrompt: null,
    providerJobId: null,
  };
  // Two lengths are kept apart: a 12-second file trimmed from 3 to 7 keeps 12 as its own duration,
  // while the action's length is 4 before clamping.
  const clip = { ...upload, actionId, trim, durationSeconds: upload.sourceDurationSeconds };
  return pendingAction(upload.videoData, clip, origin, now);
}
