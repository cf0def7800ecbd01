// A person and a dog from file to rig, with the models loaded on the way and without IS-Net.
import { openPhotoPage } from "../e2e/person-photo";
import { FETCHED_MODELS } from "../src/photo/models/fetched-models";
import { FETCHED_MODELS_PATH } from "../src/shell/fetched-files";
import { drawAnimal } from "../tools/drawn/animals";
import { keypointNetwork } from "../tools/drawn/keypoint-network";
import { drawPerson } from "../tools/drawn/person";
import type { Figure } from "./figure";

export async function measure(): Promise<Figure[]> {
  const { files, call, close } = await openPhotoPage();
  try {
    // The page asks for its pictures by path, so each one has to be set before the call that names
    // it.
    files.set("/person", drawPerson(0, { background: "busy", scale: 2 }));
    const person = await call("rigPerson", "/person");
    // A refusal ends the bench with the reasons, since the time of a rig that was not accepted
    // would say nothing about the goal.
    if (!person.analysis.accepted) throw new Error(`The drawn person was refused: ${person.analysis.warnings}`);
    files.set("/dog", drawAnimal("dog", { background: "#dfe4ea" }));
    // Puts a drawn network where the page fetches its animal pose model from, so the dog's run
    // needs no download of it. It has to be there before `rigAnimal` is called.
    files.set(FETCHED_MODELS_PATH + FETCHED_MODELS.animalPose, keypointNetwork());
    const dog = await call("rigAnimal", "/dog");
    if (!dog.accepted) throw new Error(`The drawn dog was refused: ${dog.warnings}`);
    return [
      { name: "Photo: a person from file to rig", value: person.ms, unit: "ms", goal: 5000 },
      { name: "Photo: longest hold-up of the page on the way", value: person.longestTaskMs, unit: "ms", goal: 100 },
      { name: "Photo: longest hold-up of the page for a dog", value: dog.longestTaskMs, unit: "ms", goal: 100 },
    ];
  } finally {
    // Also reached when a picture is refused, so the page doesn't stay open after an error.
    await close();
  }
}
