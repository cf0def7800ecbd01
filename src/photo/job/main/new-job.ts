/*
 * Decodes and checks both pictures before it builds anything, so bad input throws and leaves no
 * half-made job. The digests of the two pictures make up the appearance hash, which goes into the
 * job id, and that id in turn prefixes the asset paths. The caller has to store the job and its
 * assets together.
 */
import { randomUUID } from "node:crypto";
import { decodeImageDataUrl } from "../../../companions/files/main/data-url";
import { sha256Of } from "../../../shell/main/digest";
import { isRecord } from "../../../shell/records";
import { PHOTO_INPUT_MAX_BYTES } from "../../cloud/standard-pose";
import { CUTOUT_ASSET_NAME, createPhotoJob } from "../photo-job";

/** The job for a photo and its cut-out as a page sent them, with the files of its asset folder. It writes nothing. */
export function prepareNewJob(payload: unknown, now: Date) {
  if (!isRecord(payload)) throw new TypeError("Invalid photo production payload");
  const original = decodeImageDataUrl(payload.originalDataUrl, PHOTO_INPUT_MAX_BYTES);
  const cutout = decodeImageDataUrl(payload.cutoutDataUrl, PHOTO_INPUT_MAX_BYTES);
  if (cutout.mimeType !== "image/png") throw new TypeError("Photo cutout must be a PNG");

  const input = {
    originalMimeType: original.mimeType,
    originalSha256: sha256Of(original.buffer),
    cutoutSha256: sha256Of(cutout.buffer),
    originalAssetName: `source-original.${original.extension}`,
    cutoutAssetName: CUTOUT_ASSET_NAME,
  } as const;
  const appearanceHash = sha256Of(`${input.originalSha256}\0${input.cutoutSha256}`);
  // The hash part repeats for the same two pictures. The time in base 36 and the random piece keep
  // a second job for them in a folder of its own.
  const jobId = `photo-daily-${appearanceHash.slice(0, 16)}-${now.getTime().toString(36)}${randomUUID().slice(0, 8)}`;
  return {
    job: createPhotoJob(jobId, appearanceHash, input, now.toISOString()),
    picture: cutout.buffer,
    assets: new Map([
      [`${jobId}/${input.originalAssetName}`, original.buffer],
      [`${jobId}/${input.cutoutAssetName}`, cutout.buffer],
    ]),
  };
}
