/*
 * Makes test animals without a photo or a network: a figure is drawn, encoded as a PNG and decoded
 * again, while its keypoints come from the drawing itself. `drawnAnimalCharacter` sends these
 * findings through the real `draftAnimalRig` and wraps the document as a loaded project.
 */
import "../../../../tools/node-page";
import type { DrawnAnimal } from "../../../../tools/drawn/animal-figures";
import { drawAnimal, drawnKeypoints } from "../../../../tools/drawn/animals";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { bareProjectLoad, type PetProjectLoad } from "../../../pet-window/project/window/load-pet-project";
import { readPixels } from "../../../rig/window/read-pixels";
import { loadImage } from "../../../shell/window/load-image";
import { type AnimalFacing, buildRegistrationSkeleton } from "../registration-skeleton";
import { type AnimalFindings, draftAnimalRig } from "../rig-draft";

/** A drawn animal as a PNG data URL, with what a sure network would find on it. */
export async function drawnFindings(animal: DrawnAnimal, facing: AnimalFacing = "left") {
  const image = `data:image/png;base64,${drawAnimal(animal, { facing, hasDots: false }).toString("base64")}`;
  const decoded = await loadImage(image);
  const species = animal === "rabbit" ? "rabbit" : "quadruped";
  // A fixed time and id keep the document from depending on when a test runs. The strict demand on
  // the limbs lets tests see assisted drafts.
  const findings: AnimalFindings = {
    picture: readPixels(decoded, decoded),
    species,
    landmarks: drawnKeypoints(animal, facing),
    template: buildRegistrationSkeleton(species, facing),
    requireSeparatedLimbs: true,
    rigId: `drawn-${animal}`,
    now: new Date(0),
  };
  return { image, findings };
}

/** As the pet window loads it after the commit. */
export async function drawnAnimalCharacter(
  animal: DrawnAnimal,
  facing: AnimalFacing = "left",
): Promise<PetProjectLoad> {
  const { image, findings } = await drawnFindings(animal, facing);
  // A refused draft leaves `rig` null, so a test that reads `rig!` relies on the drawing being
  // accepted.
  return {
    ...bareProjectLoad(createPhotoCharacterProject(findings.now)),
    image,
    rig: draftAnimalRig(findings).document,
  };
}
