// A person from file to rig, with the models loaded on the way and without IS-Net.
import { openPhotoPage } from "../e2e/person-photo";
import { drawPerson } from "../tools/drawn/person";
import type { Figure } from "./figure";

export async function measure(): Promise<Figure[]> {
  const { files, call, close } = await openPhotoPage();
  files.set("/photo", drawPerson(0, { background: "busy", scale: 2 }));
  const { ms, longestTaskMs, analysis } = await call("rig", "/photo").finally(close);
  if (!analysis.accepted) throw new Error(`The drawn person was refused: ${analysis.warnings}`);
  return [
    { name: "Photo: a person from file to rig", value: ms, unit: "ms", goal: 5000 },
    { name: "Photo: longest hold-up of the page on the way", value: longestTaskMs, unit: "ms", goal: 100 },
  ];
}
