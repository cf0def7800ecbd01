import { readFile } from "node:fs/promises";
import { openPhotoPage } from "../../e2e/person-photo";
import { uploadFaceFitPreset } from "../../src/character/face/photo-fit";
import { createPhotoCharacterProject } from "../../src/character/project/project-creators";
import { templateById } from "../../src/character/templates/template-catalog";
import { templateCharacter } from "../../src/pet-window/canvas/window/pet-stage.fixture";
import { bareProjectLoad, type PetProjectLoad } from "../../src/pet-window/project/window/load-pet-project";
import { drawPerson } from "../../tools/drawn/person";

/** A template with the face that the real models cut out of a photo. */
export async function photographedFace(templateId: string, path = "e2e/portrait.jpg"): Promise<PetProjectLoad> {
  const { files, call, close } = await openPhotoPage();
  files.set("/photo", await readFile(path));
  const { dataUrl, skinTone, alignment } = await call("cutFaceOut", "/photo").finally(close);
  const fit = uploadFaceFitPreset(templateById(templateId));
  const character = templateCharacter({ templateId, faceSource: "uploaded", fit, alignment });
  return { ...character, face: dataUrl, faceSkinTone: skinTone };
}

/** A person as the real models cut them out and rig them. A refused rig is shown all the same. */
export async function personCharacter(path?: string): Promise<PetProjectLoad> {
  const photo = path ? await readFile(path) : drawPerson(0, { background: "busy", scale: 1 });
  const { files, call, close } = await openPhotoPage();
  files.set("/photo", photo);
  const { dataUrl, analysis } = await call("rigPerson", "/photo").finally(close);
  const rig = analysis.document ?? analysis.candidateDocument;
  return { ...bareProjectLoad(createPhotoCharacterProject(new Date(0))), image: dataUrl, rig };
}
