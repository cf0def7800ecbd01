// `npm run faces [-- NAME…]`: every face option, preset, expression, cue, condition and particle, for looking at.
import "../tools/node-canvas";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { TEMPLATE_CATALOG } from "../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../src/character/templates/template-ids";
import { writeOptionSheets, writePresetSheet, writeRandomSheet, writeThumbnailSheet } from "./faces/design-sheets";
import { writeGrid } from "./faces/grid";
import { writeConditionSheet, writeCueSheet, writeParticleSheet } from "./faces/overlay-sheets";
import { Sitter } from "./faces/sitter";

/**
 * A template without its body picture under public is left out, so the sheets can be drawn with
 * part of the art in place. The path is relative to the working directory, so the command has to
 * run from the project root.
 */
const drawnTemplates = TEMPLATE_CATALOG.filter(({ assetPath }) => existsSync(join("public", assetPath)));
const sitters = await Promise.all(drawnTemplates.map(Sitter.load));

function sitterOf(id: string): Sitter {
  const sitter = sitters.find(({ template }) => template.id === id);
  if (!sitter) throw new Error(`No picture of ${id}: run "npm run art" first`);
  return sitter;
}

/**
 * Both dolls are looked up as the script loads, so a missing picture of either stops the run
 * whichever sheet was asked for. The kitten and the chick are looked up only when the conditions
 * sheet is written.
 */
const detective = sitterOf(RED_SCARF_TEMPLATE_ID);
const fashionGirl = sitterOf(FASHION_GIRL_TEMPLATE_ID);
const animals = sitters.filter(({ template }) => template.faceUploadPreset);

function writeTemplateSheet(): Promise<void> {
  return writeGrid(
    "templates",
    4,
    { width: 480, height: 512 },
    sitters.map((sitter) => ({
      label: sitter.template.id,
      draw: (context, size) => sitter.draw(context, sitter.whole(size), sitter.ownFace),
    })),
  );
}

/**
 * The keys are the names accepted on the command line, and their order is the order of writing.
 */
const SHEETS: Record<string, () => Promise<void>> = {
  templates: writeTemplateSheet,
  options: () => writeOptionSheets([detective, fashionGirl]),
  thumbnails: writeThumbnailSheet,
  presets: () => writePresetSheet(detective),
  random: () => writeRandomSheet([detective, fashionGirl]),
  cues: () => writeCueSheet("cues", () => detective),
  "cues-fashion": () => writeCueSheet("cues-fashion", () => fashionGirl),
  "cues-animals": () => writeCueSheet("cues-animals", (index) => animals[index % animals.length]!),
  conditions: () => writeConditionSheet([detective, sitterOf("pet-kitten-v1"), sitterOf("pet-chick-v1")]),
  particles: () => writeParticleSheet(detective),
};

const asked = process.argv.slice(2);
for (const [name, write] of Object.entries(SHEETS)) {
  // Without names every sheet is written. Each one is finished before the next begins, and a name
  // that matches no key selects nothing.
  if (asked.length === 0 || asked.includes(name)) await write();
}
