// From a photo to the two pictures of a video character: its cutout, and the same on a green screen.

import { wouldLoseClothes } from "../../../photo/background/lost-clothes";
import { removeBackgroundLocally } from "../../../photo/background/window/remove-background";
import type { UltraVideoSubjectKind } from "../../../photo/cloud/full-body-reference";
import { prepareCloudReferencePhoto } from "../../../photo/input/window/cloud-reference";
import { detectPhotoSpecies } from "../../../photo/input/window/detect-species";
import { MediaRefusal } from "../../../photo/media-refusal";
import { pngDataUrl, readPhotoAsDataUrl } from "../../../photo/window/data-url";
import { openPhoto } from "../../../photo/window/open-photo";
import { workingCopy } from "../../../photo/window/working-copy";
import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import { measureAlphaStats } from "../../../rig/fit/alpha-stats";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Rect, Size } from "../../../shell/geometry";
import { loadImage } from "../../../shell/window/load-image";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { type ActionIssue, issuesOfFirstFrame, SAMPLE_SIDE } from "../../review/action-review";
import { type CutoutReview, limbsOverlap, reviewCharacterCutout } from "../../review/cutout-review";
import { sharesOf } from "../../review/frame-shares";
import { isTrimmedToSubject } from "../../review/trimmed-cutout";
import { layoutGreenScreenFrame } from "../green-frame-layout";
import { removeUniformLightBackground } from "../light-background";
import { problemTexts } from "../problem-texts";

export interface CharacterPhoto {
  sourceDataUrl: string;
  byteSize: number;
  hasTransparency: boolean;
  /** Somebody in it wears the color of the screen on which the cloud draws. */
  wouldLoseClothes: boolean;
  /** Null when no model knew the subject. */
  detectedSubjectKind: UltraVideoSubjectKind | null;
  /** 0..1. */
  detectionConfidence: number;
}

export interface CharacterCutout extends Size {
  cutoutDataUrl: string;
  greenScreenDataUrl: string;
  /** As fractions of the frame. */
  subjectBounds: Rect;
  /** The share of these bounds that the subject covers. */
  fill: number;
  review: CutoutReview;
  /** What every video of this character would be refused for. */
  videoIssues: ActionIssue[];
}

const THUMBNAIL_SIDE = 640;
/** More than the frame has, since the subject is enlarged to fill that. */
const WORKING_SIDE = 2048;
const SUBJECT_ALPHA = 12;
const SUBJECT_KINDS = { human: "human", animal: "pet", unknown: null } as const;

export async function readCharacterPhoto(file: File, signal: AbortSignal): Promise<CharacterPhoto> {
  const thumbnail = await openPhoto(file, THUMBNAIL_SIDE);
  // The outline alone would take most portraits for pets.
  const { species, confidence } = await detectPhotoSpecies(thumbnail, signal);
  const sample = readPixels(thumbnail, thumbnail);
  return {
    sourceDataUrl: await readPhotoAsDataUrl(file, signal),
    byteSize: file.size,
    hasTransparency: measureAlphaStats(sample).hasMeaningfulAlpha,
    wouldLoseClothes: wouldLoseClothes(sample, "fullBody"),
    detectedSubjectKind: SUBJECT_KINDS[species],
    detectionConfidence: confidence,
  };
}

/** The photo in the form in which it may be sent to the cloud. */
export async function cloudCopyOf(photo: CharacterPhoto, signal: AbortSignal): Promise<string> {
  const { sourceDataUrl, byteSize, hasTransparency } = photo;
  const mimeType = sourceDataUrl.slice("data:".length, sourceDataUrl.indexOf(";"));
  const image = await loadImage(sourceDataUrl);
  return prepareCloudReferencePhoto(image, sourceDataUrl, byteSize, mimeType, signal, { forceOpaque: hasTransparency });
}

/**
 * Fits a subject that is already cut out into its frame, and reviews it.
 * @param cameCutOut The picture had no background from the start, and may have been trimmed to its subject.
 */
async function composeGreenScreenFrame(
  subject: Picture,
  kind: UltraVideoSubjectKind,
  cameCutOut = false,
): Promise<CharacterCutout> {
  const pixels = readPixels(subject, subject);
  const whole = { x: 0, y: 0, width: pixels.width, height: pixels.height };
  const box = boundsWhere(whole, (pixel) => pixels.data[4 * pixel + 3]! > SUBJECT_ALPHA);
  if (!box) throw new MediaRefusal(problemTexts.noSubject);
  const { destination: to, ...size } = layoutGreenScreenFrame(pixels, box);
  const placeInPhoto = cameCutOut && isTrimmedToSubject(pixels, box) ? undefined : sharesOf(box, pixels);

  const cutout = createSurface(size.width, size.height, { willReadFrequently: true });
  cutout.imageSmoothingQuality = "high";
  cutout.drawImage(subject, box.x, box.y, box.width, box.height, to.x, to.y, to.width, to.height);
  // Drawn without the graphics card, so that the same cutout always gives the same frame, which is paid for once.
  const screen = createSurface(size.width, size.height, { alpha: false, willReadFrequently: true });
  screen.fillStyle = "#00ff00";
  screen.fillRect(0, 0, size.width, size.height);
  screen.drawImage(cutout.canvas, 0, 0);
  const subjectBounds = sharesOf(to, size);
  const review = reviewCharacterCutout(readPixels(cutout.canvas, size), kind, placeInPhoto);
  const fill = review.metrics.canvasCoverage / subjectBounds.width / subjectBounds.height;
  const sample = workingCopy(screen.canvas, size, SAMPLE_SIDE);
  return {
    ...size,
    cutoutDataUrl: await pngDataUrl(cutout.canvas),
    greenScreenDataUrl: await pngDataUrl(screen.canvas),
    subjectBounds,
    fill,
    review,
    videoIssues: issuesOfFirstFrame(readPixels(sample, sample), {
      subjectKind: kind,
      limbsOverlap: limbsOverlap(review),
      frame: { ...size, subjectBounds, fill },
    }),
  };
}

/**
 * Cuts the subject out of a picture, unless it is a cutout already, and fits it into its frame.
 * @param onProgress Is told how far the removal of a background has come, from 0 to 100.
 */
export async function prepareCharacterCutout(
  dataUrl: string,
  kind: UltraVideoSubjectKind,
  signal: AbortSignal,
  onProgress?: (progress: number) => void,
): Promise<CharacterCutout> {
  const image = await loadImage(dataUrl);
  const picture = workingCopy(image, image, WORKING_SIDE);
  const pixels = readPixels(picture, picture);
  if (measureAlphaStats(pixels).hasMeaningfulAlpha) return composeGreenScreenFrame(picture, kind, true);
  if (removeUniformLightBackground(pixels)) {
    picture.getContext("2d")?.putImageData(new ImageData(pixels.data, pixels.width), 0, 0);
    return composeGreenScreenFrame(picture, kind);
  }
  const subject = await removeBackgroundLocally(picture, {
    subject: kind === "human" ? "person" : "animal",
    signal,
    onProgress: ({ progress }) => onProgress?.(progress),
  });
  if (!subject) throw new MediaRefusal(problemTexts.noSubject);
  return composeGreenScreenFrame(subject, kind);
}
