import { scaledSize } from "../../rig/window/read-pixels";
import type { Size } from "../../shell/geometry";
import { createSurface } from "../../shell/window/surface";
import { checkImageFile } from "../image-file";
import { imageRefusalTexts } from "../image-file-texts";
import { checkImageSize } from "../image-size";
import { MediaRefusal } from "../media-refusal";

/** A copy whose longer side is at most `maxSide` pixels. It is never enlarged. */
export function workingCopy(source: CanvasImageSource, size: Size, maxSide: number): OffscreenCanvas {
  const { width, height } = scaledSize(size, Math.min(1, maxSide / Math.max(size.width, size.height)));
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.imageSmoothingQuality = "high";
  surface.drawImage(source, 0, 0, width, height);
  return surface.canvas;
}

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
  const photo = await createImageBitmap(file).catch(refuseAsUndecodable);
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
