/*
 * Turns picture data URLs into bytes and reports failures as task store errors.
 */
import { decodeImageDataUrl } from "../../companions/files/main/data-url";
import { ULTRA_VIDEO_MAX_IMAGE_BYTES } from "../records/video-requests";
import { UltraVideoTaskStoreError } from "./video-errors";

/** The bytes of a request's picture, which must begin as its type does. */
export function decodePicture(dataUrl: string) {
  try {
    return decodeImageDataUrl(dataUrl, ULTRA_VIDEO_MAX_IMAGE_BYTES);
  } catch (cause) {
    // Whatever made the decoding fail gets this one code; the original error stays reachable as
    // the cause.
    throw new UltraVideoTaskStoreError("ultra-video-task-image-format-mismatch", { cause });
  }
}

/**
 * The type is compared only after decoding, so a broken PNG fails with decodePicture's code, not
 * with this one.
 */
export function decodePng(dataUrl: string): Buffer {
  const { buffer, mimeType } = decodePicture(dataUrl);
  if (mimeType !== "image/png") throw new UltraVideoTaskStoreError("ultra-video-task-reference-must-be-png");
  return buffer;
}
