/*
 * Fits a reference photo into a side limit and a byte limit before it is sent to the cloud. A
 * photo that meets both and has an accepted type is passed on untouched; any other is redrawn and
 * encoded at falling quality, then at falling size, until a file is small enough.
 */
import { naturalSize } from "../../../rig/mesh/mesh";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { untilAborted } from "../../../shell/window/until-aborted";
import { QwenImageProviderError } from "../../cloud/provider-error";
import { PHOTO_FILE_TYPES } from "../../image-file";
import { readBlobAsDataUrl } from "../../window/data-url";

export const CLOUD_REFERENCE_MAX_SIDE = 3072;
export const CLOUD_REFERENCE_MAX_BYTES = 6.5 * 1024 * 1024;

const SHRINKINGS = [1, 0.8, 0.64, 0.512];
const JPEG_QUALITIES = [0.92, 0.84, 0.76, 0.68];
const SHORTEST_SIDE = 64;

/** Returns the photo's own address when the cloud takes it as it is, else that of a smaller JPEG on white. */
export async function prepareCloudReferencePhoto(
  photo: Picture,
  dataUrl: string,
  byteSize: number,
  mimeType: string,
  signal?: AbortSignal,
  { forceOpaque = false } = {},
): Promise<string> {
  const { width, height } = naturalSize(photo);
  // Stops at 1, so a small photo is not enlarged. A side of 4000 gives 0.768.
  const fit = Math.min(1, CLOUD_REFERENCE_MAX_SIDE / Math.max(width, height));
  const isTaken =
    fit === 1 && byteSize <= CLOUD_REFERENCE_MAX_BYTES && PHOTO_FILE_TYPES.includes(mimeType.toLowerCase());
  if (isTaken && !forceOpaque) return dataUrl;

  for (const shrinking of SHRINKINGS) {
    signal?.throwIfAborted();
    // The floor holds for each side by itself: 3072 × 70 shrunk by 0.8 becomes 2458 × 64, slightly
    // stretched.
    const scaled = (side: number) => Math.max(SHORTEST_SIDE, Math.round(side * fit * shrinking));
    const surface = createSurface(scaled(width), scaled(height));
    const { canvas } = surface;
    // JPEG has no transparency, and without this fill clear parts would turn black.
    surface.fillStyle = "#ffffff";
    surface.fillRect(0, 0, canvas.width, canvas.height);
    surface.imageSmoothingQuality = "high";
    surface.drawImage(photo, 0, 0, canvas.width, canvas.height);
    for (const quality of JPEG_QUALITIES) {
      const jpeg = await untilAborted(canvas.convertToBlob({ type: "image/jpeg", quality }), signal);
      if (jpeg.size <= CLOUD_REFERENCE_MAX_BYTES) return readBlobAsDataUrl(jpeg, signal);
    }
  }
  throw new QwenImageProviderError("qwen-input-too-large", { fault: "user" });
}
