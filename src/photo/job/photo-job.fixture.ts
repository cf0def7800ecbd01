/*
 * Supplies one freshly created job with a fixed time and well-formed hashes, so that tests can
 * compare whole results exactly.
 */
import { createPhotoJob } from "./photo-job";

export const AT = "2026-03-01T09:00:00.000Z";
export const HASH = "a".repeat(64);

const INPUT = {
  originalMimeType: "image/jpeg",
  originalSha256: HASH,
  cutoutSha256: HASH,
  originalAssetName: "source-original.jpg",
  cutoutAssetName: "source-cutout.png",
} as const;

export const NEW_JOB = createPhotoJob("photo-daily-aaaaaaaaaaaaaaaa-1", HASH, INPUT, AT);
