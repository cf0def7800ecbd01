/*
 * Fits the shared photo screen to people. Its steps load the vision models early, recognize the
 * photo, rig the cut-out and compare it with the original photo when asked. PhotoModeler receives
 * them together with the PERSON subject.
 */
import { readPixels, scaledSize } from "../../../rig/window/read-pixels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { photoCommitChannels } from "../../commit/channels";
import { detectPhotoSpecies } from "../../input/window/detect-species";
import { normalizePhotoCutout } from "../../input/window/normalize-cutout";
import { hasLostLimb, standsInStandardPose } from "../../person/pose-in-photo";
import { analyzeHumanPhotoRig } from "../../person/window/analyze-person";
import { vision } from "../../vision/window/vision";
import { PERSON } from "../photo-subjects";
import { PhotoModeler, type PhotoModelerProps } from "./photo-modeler";
import type { PhotoSteps } from "./photo-steps";
import { cuttingOut, openChosenPhoto, prepareUpload } from "./shared-steps";

/** Enough pixels to find a torn arm by. */
const SAMPLE_SIDE = 1024;

const steps: PhotoSteps = {
  open(file, signal) {
    // The models load while the user still looks at the photo.
    vision.prepareForPerson();
    return openChosenPhoto(file, signal);
  },
  // An absent model is returned as the answer and not thrown, so the flow can show it as a
  // mismatch for which the user may vouch.
  async recognize({ picture }, signal) {
    const { species, animalModelAbsence } = await detectPhotoSpecies(picture, signal);
    return (species === "unknown" && animalModelAbsence) || species;
  },
  prepareUpload,
  cutOut: cuttingOut("person"),
  normalize: normalizePhotoCutout,
  // The skeleton is passed on only if its keypoints came from the pose model; from another source
  // it becomes null.
  async rig({ picture }, { signal, onStage }) {
    const { document, skeleton, candidateDocument, isCutoutAtFault } = await analyzeHumanPhotoRig(
      picture,
      onStage,
      signal,
    );
    const wasSeen = candidateDocument.rig.automation.keypointSource === "mediapipe-pose";
    return { document, skeleton: wasSeen ? skeleton : null, isAssisted: false, isCutoutAtFault };
  },
  // The landmarks come from the photo, the pixels from the cut-out. If nobody is found, both
  // checks get an empty list.
  async compareCutout({ picture }, cutout, signal) {
    const { landmarks } = (await vision.findPerson(picture, signal)) ?? { landmarks: [] };
    // It only shrinks: a longer side of 4096 gives 0.25, one of 800 stays at 1.
    const shrink = Math.min(1, SAMPLE_SIDE / Math.max(cutout.width, cutout.height));
    return {
      showsPose: standsInStandardPose(landmarks, picture),
      hasLostLimb: hasLostLimb(landmarks, readPixels(cutout, scaledSize(cutout, shrink))),
    };
  },
  commit: (rig) => bridgeFor(photoCommitChannels).commitStandardPhotoRig(rig),
};

export const HumanPhotoModeler = (props: PhotoModelerProps) => (
  <PhotoModeler subject={PERSON} steps={steps} {...props} />
);
