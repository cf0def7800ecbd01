// The steps that are the same for a person and for an animal.
import { measureAlphaStats } from "../../../rig/fit/alpha-stats";
import { readPixels } from "../../../rig/window/read-pixels";
import { wouldLoseClothes } from "../../background/lost-clothes";
import { type RemovalOptions, removeBackgroundLocally } from "../../background/window/remove-background";
import { cutoutRefusalTexts } from "../../input/cutout-refusal-texts";
import { prepareCloudReferencePhoto } from "../../input/window/cloud-reference";
import { MediaRefusal } from "../../media-refusal";
import { readPhotoAsDataUrl } from "../../window/data-url";
import { openPhoto } from "../../window/open-photo";
import { workingCopy } from "../../window/working-copy";
import { photoFailureTexts } from "../texts/failure-texts";
import type { OpenedPhoto, PhotoSteps } from "./photo-steps";

/** Leaves a subject that fills half the photo's height enough pixels for the standard canvas. */
const WORKING_SIDE = 3072;
/**
 * Transparency and clothes are judged on a small copy, which spares reading every pixel of the
 * large one.
 */
const SAMPLE_SIDE = 512;
/**
 * In a sample of 512 by 512 pixels this is about 262 pixels; a picture that shows less is refused
 * as transparent.
 */
const LEAST_VISIBLE_FRACTION = 0.001;

export async function openChosenPhoto(file: File, signal: AbortSignal): Promise<OpenedPhoto> {
  const picture = await openPhoto(file, WORKING_SIDE);
  const small = workingCopy(picture, picture, SAMPLE_SIDE);
  const sample = readPixels(small, small);
  const { visibleFraction, hasMeaningfulAlpha } = measureAlphaStats(sample);
  // Refused before the file is read as a data URL, which would be wasted work for an empty
  // picture.
  if (visibleFraction < LEAST_VISIBLE_FRACTION) throw new MediaRefusal(photoFailureTexts.transparentImage);
  return {
    file,
    picture,
    isCutOut: hasMeaningfulAlpha,
    wouldLoseClothes: wouldLoseClothes(sample, "standardPose"),
    dataUrl: await readPhotoAsDataUrl(file, signal),
  };
}

/** From the file, since the working copy no longer tells how large the photo is. */
export async function prepareUpload({ file, dataUrl }: OpenedPhoto, signal: AbortSignal): Promise<string> {
  // This step owns the bitmap and closes it whether the preparation succeeds or fails.
  const photo = await createImageBitmap(file);
  return prepareCloudReferencePhoto(photo, dataUrl, file.size, file.type, signal).finally(() => photo.close());
}

/**
 * Binds the subject once and returns the step. A photo without a background gives back its own
 * working copy, not a new canvas, and reports no progress; whoever draws on the result changes the
 * photo.
 */
export function cuttingOut(subject: RemovalOptions["subject"]): PhotoSteps["cutOut"] {
  return async ({ picture, isCutOut }, signal, tell) => {
    if (isCutOut) return picture;
    const cutout = await removeBackgroundLocally(picture, {
      subject,
      signal,
      onProgress: (report) => tell(report.progress),
    });
    // No cut-out from the removal is a fault of the photo, so it becomes a refusal with a text for
    // the user.
    if (!cutout) throw new MediaRefusal(cutoutRefusalTexts.backgroundLeft);
    return cutout;
  };
}
