/*
 * Finds an animal's keypoints in a picture and has them judged. The subject is located in a small
 * copy, a square around it is cut from the full picture, and a worker turns that tensor into
 * landmarks with the help of the same crop. The exported functions build on each other: bare
 * landmarks, their analysis, and an analysis that is null unless accepted.
 */
import { naturalSize } from "../../../rig/mesh/mesh";
import type { SkeletonDefinition } from "../../../rig/skeleton/definition";
import type { RigSpecies } from "../../../rig/species";
import { readPixels, scaledSize } from "../../../rig/window/read-pixels";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { MediaRefusal } from "../../media-refusal";
import { findModelAbsence } from "../../models/window/model-files";
import { type AnimalPoseAnalysis, analyzeKeypoints } from "../animal-pose-analysis";
import { animalRefusalTexts } from "../animal-refusal-texts";
import { cropAround, findAlphaSubjectBounds, RTMPOSE_AP10K_INPUT_SIZE, toInputTensor } from "../keypoint-tensors";
import { type AnimalKeypoint, isAnimalSpecies } from "../keypoints";
import type { KeypointsWorker } from "./keypoints.worker";

/**
 * The longer side of the copy in which the subject is looked for: 2048 by 1024 is scanned at 512
 * by 256. Smaller pictures are not enlarged.
 */
const SCANNING_SIDE = 512;

const worker = new BackgroundWorker<KeypointsWorker>(
  () => new Worker(new URL("./keypoints.worker.ts", import.meta.url), { type: "module" }),
);

function prepareAnimalPoseInput(picture: Picture) {
  const size = naturalSize(picture);
  const small = readPixels(picture, scaledSize(size, Math.min(1, SCANNING_SIDE / Math.max(size.width, size.height))));
  // `size` brings the bounds from the small copy back to the full picture, so the crop is in its
  // pixels and the network's input keeps the detail.
  const crop = cropAround(findAlphaSubjectBounds(small, size), size);
  const side = RTMPOSE_AP10K_INPUT_SIZE;
  // Drawing the whole picture at this scale, shifted by the crop's corner, leaves just the crop on
  // the surface. Where the crop starts outside, say at y = -50, that strip stays transparent.
  const scale = side / crop.size;
  const surface = createSurface(side, side, { willReadFrequently: true });
  surface.imageSmoothingQuality = "high";
  surface.drawImage(picture, -crop.x * scale, -crop.y * scale, size.width * scale, size.height * scale);
  return { crop, input: toInputTensor(surface.getImageData(0, 0, side, side)) };
}

/** Fails with a `MediaRefusal` while the model's file is missing. A run takes a second at most, and is not cut short. */
export async function findAnimalKeypoints(picture: Picture, signal?: AbortSignal): Promise<AnimalKeypoint[]> {
  // Asked before any pixel is read, so a missing model ends in a refusal with its own text.
  const absence = await findModelAbsence("animalPose");
  if (absence) throw new MediaRefusal(animalRefusalTexts[absence]);
  signal?.throwIfAborted();
  const { input, crop } = prepareAnimalPoseInput(picture);
  const landmarks = await worker.call((api) => api.find(input, crop));
  // The worker doesn't get the signal. An abort during the run takes effect here, and the
  // landmarks are dropped.
  signal?.throwIfAborted();
  return landmarks;
}

/** Null for a species that the model doesn't know. `template` stands in for the keypoints that it misses. */
export async function analyzeAnimalPose(
  picture: Picture,
  template: SkeletonDefinition,
  species: RigSpecies,
  signal?: AbortSignal,
): Promise<AnimalPoseAnalysis | null> {
  // The species comes first, so an unknown one gives null even while the model is missing.
  return isAnimalSpecies(species)
    ? analyzeKeypoints(await findAnimalKeypoints(picture, signal), template, species)
    : null;
}

/** As `analyzeAnimalPose`, but null too where the keypoints can't be trusted. */
export async function detectAnimalPose(
  ...request: Parameters<typeof analyzeAnimalPose>
): Promise<AnimalPoseAnalysis | null> {
  const analysis = await analyzeAnimalPose(...request);
  return analysis?.accepted ? analysis : null;
}
