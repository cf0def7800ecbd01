/*
 * Fits the shared photo screen to animals. The steps recognize, cut out, rig and commit a pet, and
 * PhotoModeler receives them together with the ANIMAL subject. An absent model shows up as a
 * refusal text, thrown by recognition or returned as the obstacle to the cloud.
 */
import { bridgeFor } from "../../../shell/window/bridge-access";
import { animalRefusalTexts } from "../../animal/animal-refusal-texts";
import type { AnimalSpecies } from "../../animal/keypoints";
import { buildAnimalPhotoRig } from "../../animal/window/build-animal-rig";
import type { StandardPoseSpecies } from "../../cloud/standard-pose";
import { photoCommitChannels } from "../../commit/channels";
import { detectPhotoSpecies } from "../../input/window/detect-species";
import { normalizePhotoCutout } from "../../input/window/normalize-cutout";
import { MediaRefusal } from "../../media-refusal";
import { findModelAbsence } from "../../models/window/model-files";
import { ANIMAL } from "../photo-subjects";
import { PhotoModeler, type PhotoModelerProps } from "./photo-modeler";
import type { PhotoSteps } from "./photo-steps";
import { cuttingOut, openChosenPhoto, prepareUpload } from "./shared-steps";

/**
 * Any value but rabbit becomes quadruped, which narrows the wider cloud type to what the animal
 * rig and the commit accept.
 */
const animalOf = (species: StandardPoseSpecies): AnimalSpecies => (species === "rabbit" ? "rabbit" : "quadruped");

const steps: PhotoSteps = {
  open: openChosenPhoto,
  // An unknown result is refused only when a model was absent. If the models were there, "unknown"
  // goes back to the flow as an ordinary answer.
  async recognize({ picture }, signal) {
    const { species, animalModelAbsence } = await detectPhotoSpecies(picture, signal);
    if (species === "unknown" && animalModelAbsence) throw new MediaRefusal(animalRefusalTexts[animalModelAbsence]);
    return species;
  },
  // A cloud picture needs this model too when it is rigged, so its absence is found before
  // anything is paid for.
  async findCloudObstacle() {
    const absence = await findModelAbsence("animalPose");
    return absence && animalRefusalTexts[absence];
  },
  prepareUpload,
  cutOut: cuttingOut("animal"),
  normalize: normalizePhotoCutout,
  // With no reliable keypoint the skeleton is null, though the document is still handed on.
  async rig({ picture }, { species, guideFacing, signal }) {
    const options = { registrationFacing: guideFacing, requireSeparatedLimbs: true, signal };
    const draft = await buildAnimalPhotoRig(picture, animalOf(species), options);
    const skeleton = draft.reliableKeypointCount > 0 ? draft.skeleton : null;
    return { document: draft.document, skeleton, isAssisted: draft.assistedBinding };
  },
  commit: ({ cutoutDataUrl, document, species, paidRequestId }) =>
    bridgeFor(photoCommitChannels).commitAnimalPhotoRig(cutoutDataUrl, document, animalOf(species), paidRequestId),
};

export const AnimalPhotoModeler = (props: PhotoModelerProps) => (
  <PhotoModeler subject={ANIMAL} steps={steps} {...props} />
);
