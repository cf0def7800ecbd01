import type { Size } from "../../shell/geometry";
import { checkImageSize } from "../../shell/image-size";
import { BackgroundWorker } from "../../shell/window/background-worker";
import { checkImageFile } from "../image-file";
import { imageRefusalTexts } from "../image-file-texts";
import { MediaRefusal } from "../media-refusal";
import type { DecodeWorker } from "./decode.worker";
import { workingCopy } from "./working-copy";

/** From the header alone: a small file can unpack into gigabytes. */
function measure(file: File): Promise<Size> {
  const image = new Image();
  return new Promise<Size>((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = reject;
    image.src = URL.createObjectURL(file);
  }).finally(() => URL.revokeObjectURL(image.src));
}

function refuseAsUndecodable(): never {
  throw new MediaRefusal(imageRefusalTexts.undecodable);
}

/** Returns a working copy of a picked photo, or fails with a `MediaRefusal`. */
export async function openPhoto(file: File, maxSide: number): Promise<OffscreenCanvas> {
  const refusal = checkImageFile(file) ?? checkImageSize(await measure(file).catch(refuseAsUndecodable));
  if (refusal) throw new MediaRefusal(imageRefusalTexts[refusal]);
  // Scaling a photo of many megapixels would hold the page up.
  const worker = new BackgroundWorker<DecodeWorker>(
    () => new Worker(new URL("./decode.worker.ts", import.meta.url), { type: "module" }),
  );
  const decoding = worker.call((api) => api.decode(file, maxSide)).finally(() => worker.stop());
  const photo = await decoding.catch(refuseAsUndecodable);
  const copy = workingCopy(photo, photo, maxSide);
  photo.close();
  return copy;
}

/** `openPhoto` for one of several files, whose refusal says which it is. */
export function openNamedPhoto(file: File, maxSide: number): Promise<OffscreenCanvas> {
  return openPhoto(file, maxSide).catch((error) => {
    throw error instanceof MediaRefusal ? error.naming(file) : error;
  });
}
