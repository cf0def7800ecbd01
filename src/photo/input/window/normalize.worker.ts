/*
 * Measures the subject on a small sample of the picture, then draws that part of the full-size
 * picture on the canvas planned for the species. A green screen is cleared twice: from the sample,
 * so that the measuring sees the subject alone, and from the full picture, so that the drawing
 * does. The answer is a text that names a refusal, or the PNG with its bitmap.
 */
import { expose, transfer } from "comlink";
import type { RigSpecies } from "../../../rig/species";
import { readPixels, scaledSize } from "../../../rig/window/read-pixels";
import type { Rgb } from "../../../shell/color";
import { createSurface } from "../../../shell/window/surface";
import { clearBackdrop, findBackdrop } from "../../background/backdrop";
import { isGreenScreen } from "../../background/screen-colors";
import { pngDataUrl } from "../../window/data-url";
import { checkSubject, measureSubjectBounds, planStandardCanvasPlacement } from "../standard-canvas";

const ANALYSIS_SIDE = 1024;

function withoutBackdrop(cutout: ImageBitmap, backdrop: Rgb): Promise<ImageBitmap> {
  const pixels = readPixels(cutout, cutout);
  clearBackdrop(pixels, backdrop);
  return createImageBitmap(new ImageData(pixels.data, pixels.width, pixels.height));
}

const normalizer = {
  /** Returns the cut-out on its standard canvas, or why it is refused. */
  async normalize(cutout: ImageBitmap, species: RigSpecies) {
    // The bounds are measured in the sample, and dividing by this brings them back to the full
    // picture: 4096 wide gives 0.25, so an x of 100 becomes 400.
    const shrink = Math.min(1, ANALYSIS_SIDE / Math.max(cutout.width, cutout.height));
    const sample = readPixels(cutout, scaledSize(cutout, shrink));
    // Only a picture whose own transparency was taken for a cut-out still has one.
    const backdrop = findBackdrop(sample);
    const screen = backdrop && isGreenScreen(backdrop) ? backdrop : null;
    if (screen) clearBackdrop(sample, screen);
    const measure = measureSubjectBounds(sample);
    if (!measure) return "noSubject";
    const refusal = checkSubject(measure);
    if (refusal) return refusal;

    const { bounds } = measure;
    const { width, height, destination } = planStandardCanvasPlacement(bounds, species);
    const canvas = createSurface(width, height, { willReadFrequently: true });
    canvas.imageSmoothingQuality = "high";
    canvas.drawImage(
      screen ? await withoutBackdrop(cutout, screen) : cutout,
      bounds.x / shrink,
      bounds.y / shrink,
      bounds.width / shrink,
      bounds.height / shrink,
      destination.x,
      destination.y,
      destination.width,
      destination.height,
    );
    // The PNG has to come first: `transferToImageBitmap` takes the pixels away and leaves the
    // canvas blank.
    const dataUrl = await pngDataUrl(canvas.canvas);
    const picture = canvas.canvas.transferToImageBitmap();
    return transfer({ dataUrl, picture }, [picture]);
  },
};

export type NormalizeWorker = typeof normalizer;

expose(normalizer);
