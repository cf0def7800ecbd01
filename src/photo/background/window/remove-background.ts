import { edgeDistances } from "../../../rig/cutout/pixels/flood";
import type { Pixels } from "../../../rig/pixels";
import { readPixels } from "../../../rig/window/read-pixels";
import { smoothstep } from "../../../shell/numbers";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { vision } from "../../vision/window/vision";
import { clearBackdrop, findBackdrop, isGreenScreen } from "../backdrop";

/** Pixels over which an outline fades in. The outermost still hold some of the background's color. */
const FRINGE = 3;

function trimFringe(pixels: Pixels): void {
  const { data } = pixels;
  const depths = edgeDistances(pixels, (pixel) => data[4 * pixel + 3]! > 0, FRINGE);
  for (let pixel = 0; pixel < depths.length; pixel++) {
    if (depths[pixel]) data[4 * pixel + 3]! *= (depths[pixel]! - 1) / FRINGE;
  }
}

/**
 * Returns the subject of an opaque picture alone: a person, or anything before a plain backdrop.
 * Null when the picture shows neither.
 */
export async function removeBackgroundLocally(picture: Picture): Promise<OffscreenCanvas | null> {
  const pixels = readPixels(picture, picture);
  const backdrop = findBackdrop(pixels);
  // A green screen gives a finer outline than the model.
  const person = backdrop && isGreenScreen(backdrop) ? null : await vision.findPerson(picture);
  if (person) {
    const { mask } = person;
    for (let pixel = 0; pixel < mask.length; pixel++)
      pixels.data[4 * pixel + 3] = 255 * smoothstep(0.4, 0.7, mask[pixel]!);
  } else if (backdrop) clearBackdrop(pixels, backdrop);
  else return null;
  trimFringe(pixels);

  const cutout = createSurface(picture.width, picture.height, { willReadFrequently: true });
  const image = cutout.createImageData(picture.width, picture.height);
  image.data.set(pixels.data);
  cutout.putImageData(image, 0, 0);
  return cutout.canvas;
}
