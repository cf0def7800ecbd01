import { readFile } from "node:fs/promises";
import { openPhotoPage } from "../../e2e/person-photo";
import { createPhotoCharacterProject } from "../../src/character/project/project-creators";
import { bareProjectLoad, type PetProjectLoad } from "../../src/pet-window/project/window/load-pet-project";
import { drawPerson } from "../../tools/drawn/person";

/** A person as the real models cut them out and rig them. A refused rig is shown all the same. */
export async function personCharacter(path?: string): Promise<PetProjectLoad> {
  const photo = path ? await readFile(path) : drawPerson(0, { background: "busy", scale: 1 });
  const { files, call, close } = await openPhotoPage();
  files.set("/photo", photo);
  const { dataUrl, analysis } = await call("rigPerson", "/photo").finally(close);
  const rig = analysis.document ?? analysis.candidateDocument;
  return { ...bareProjectLoad(createPhotoCharacterProject(new Date(0))), image: dataUrl, rig };
}
