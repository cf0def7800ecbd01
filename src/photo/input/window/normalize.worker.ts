import { expose, transfer } from "comlink";
import type { RigSpecies } from "../../../rig/species";
import { readPixels, scaledSize } from "../../../rig/window/read-pixels";
import { createSurface } from "../../../shell/window/surface";
import { pngDataUrl } from "../../window/data-url";
import {
  checkSubject,
  measureSubjectBounds,
  planStandardCanvasPlacement,
  removeGreenScreenBorder,
} from "../standard-canvas";

const ANALYSIS_SIDE = 1024;

function withoutGreenScreen(cutout: ImageBitmap): Promise<ImageBitmap> {
  const pixels = readPixels(cutout, cutout);
  removeGreenScreenBorder(pixels);
  return createImageBitmap(new ImageData(pixels.data, pixels.width, pixels.height));
}

const normalizer = {
  /** Returns the cut-out on its standard canvas, or why it is refused. */
  async normalize(cutout: ImageBitmap, species: RigSpecies) {
    const shrink = Math.min(1, ANALYSIS_SIDE / Math.max(cutout.width, cutout.height));
    const sample = readPixels(cutout, scaledSize(cutout, shrink));
    const hasGreenScreen = removeGreenScreenBorder(sample) > 0;
    const measure = measureSubjectBounds(sample);
    if (!measure) return "noSubject";
    const refusal = checkSubject(measure);
    if (refusal) return refusal;

    const { bounds } = measure;
    const { width, height, destination } = planStandardCanvasPlacement(bounds, species);
    const canvas = createSurface(width, height, { willReadFrequently: true });
    canvas.imageSmoothingQuality = "high";
    canvas.drawImage(
      hasGreenScreen ? await withoutGreenScreen(cutout) : cutout,
      bounds.x / shrink,
      bounds.y / shrink,
      bounds.width / shrink,
      bounds.height / shrink,
      destination.x,
      destination.y,
      destination.width,
      destination.height,
    );
    const dataUrl = await pngDataUrl(canvas.canvas);
    const picture = canvas.canvas.transferToImageBitmap();
    return transfer({ dataUrl, picture }, [picture]);
  },
};

export type NormalizeWorker = typeof normalizer;

expose(normalizer);
