// The codes of all failures of video characters.
import type { CloudRefusal } from "../../photo/cloud/provider-error";
import type { SettingFault } from "../../photo/cloud/service-settings";

/** Those of the cloud's service. Each has its sentence in the studio's `wording.ts`. */
export type WanVideoErrorCode = `wan-video-${
  | Exclude<CloudRefusal, "input-too-large">
  | SettingFault
  | "download-empty"
  | "download-failed"
  | "download-too-large"
  | "input-image-too-large"
  | "invalid-mp4"
  | "invalid-response"
  | "invalid-result"
  | "negative-prompt-too-long"
  | "network-error"
  | "not-configured"
  | "prompt-too-long"
  | "request-cancelled"
  | "response-too-large"
  | "still-generating"
  | "task-cancelled"
  | "task-failed"
  | "task-id-mismatch"
  | "task-unavailable"}`;

/** Those of this device. Most lie in a file or a request, of which the user is told by what did not work. */
export type UltraVideoErrorCode = `ultra-video-${
  | "action-id-collision"
  | "action-not-found"
  | "character-mother-corrupt"
  | "character-mother-read-failed"
  | "invalid-action"
  | "invalid-original-file-name"
  | "manifest-asset-mismatch"
  | "manifest-invalid"
  | "not-sent"
  | "operation-failed"
  | "pack-full"
  | "pack-identity-mismatch"
  | "quality-already-finalized"
  | "quality-failed"
  | "quality-not-passed"
  | "source-empty"
  | "source-format-mismatch"
  | "source-too-large"
  | "store-delete-failed"
  | "store-read-failed"
  | "store-write-failed"
  | "submission-uncertain"
  | "task-image-format-mismatch"
  | "task-index-invalid"
  | "task-index-read-failed"
  | "task-index-too-large"
  | "task-invalid"
  | "task-invalid-transition"
  | "task-limit-reached"
  | "task-not-found"
  | "task-reference-corrupt"
  | "task-reference-must-be-png"
  | "task-result-not-found"
  | "task-source-corrupt"}`;
