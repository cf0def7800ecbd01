// Frames of the pet canvas, a strip for each state.
// `npm run sheet -- pet [CHARACTER,…] [STATE,…]`; "STATE@600" shows only the first 600 ms, "travel" is the arrow-key walk.
// "person", "red-photo" and "purple-photo" show the photo whose path PHOTO names, or else one of ours.

import { join } from "node:path";
import { TEMPLATE_ORDER } from "../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../src/character/templates/template-ids";
import { WALKING_SPEED } from "../src/pet-window/behavior/arrow-walk";
import { walkStateForSpecies } from "../src/pet-window/behavior/species-states";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../src/pet-window/canvas/stage";
import { PetStage, templateCharacter } from "../src/pet-window/canvas/window/pet-stage.fixture";
import type { PetProjectLoad } from "../src/pet-window/project/window/load-pet-project";
import { drawnAnimalCharacter } from "../src/photo/animal/window/drawn-animal.fixture";
import { createSurface } from "../src/shell/window/surface";
import { writePng } from "../tools/node-canvas";
import { personCharacter, photographedFace } from "./kit/person-character";
import { photoCharacter } from "./kit/photo-character";
import { stateNamed } from "./kit/state-named";

/**
 * Applies to the stage and to the cells of the sheet alike, so a frame fills its cell exactly.
 */
const SCALE = 0.7;
/**
 * Also divides the span of a strip: 1400 ms over 8 columns puts 175 ms between frames.
 */
const COLUMNS = 8;
/** A companion has to read on a light desktop and on a dark one. */
const GROUNDS = ["#eef0ee", "#22262e"];
/**
 * For entries that carry no "@" span of their own.
 */
const USUAL_SPAN_MS = 1400;

const DRESSED = {
  accentColor: "#3a7f88",
  hairstyleId: "honey-curtain",
  eyewearId: "round-wire",
  accessoryId: "silver-detective-badge",
};

/**
 * Functions, so that just the characters asked for are loaded. The spread at the end adds the
 * packaged animals under the second part of their id: "pet-kitten-v1" becomes "kitten".
 */
const CHARACTERS: Record<string, () => PetProjectLoad | Promise<PetProjectLoad>> = {
  red: () => templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID, eyewearId: "classic-black" }),
  purple: () => templateCharacter({ templateId: FASHION_GIRL_TEMPLATE_ID }),
  dressed: () => templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID, ...DRESSED }),
  suited: () => templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID, costumeId: "executive-suit" }),
  detective: () => templateCharacter({ templateId: "chibi-detective-v1" }),
  // An unset PHOTO arrives as undefined, on which both photo helpers fall back to their own
  // picture.
  person: () => personCharacter(process.env.PHOTO),
  "red-photo": () => photographedFace(RED_SCARF_TEMPLATE_ID, process.env.PHOTO),
  "purple-photo": () => photographedFace(FASHION_GIRL_TEMPLATE_ID, process.env.PHOTO),
  photo: () => photoCharacter(),
  "animal-photo": () => photoCharacter("pet-puppy-v1"),
  "dog-photo": () => drawnAnimalCharacter("dog"),
  "dog-photo-right": () => drawnAnimalCharacter("dog", "right"),
  "rabbit-photo": () => drawnAnimalCharacter("rabbit"),
  ...Object.fromEntries(
    TEMPLATE_ORDER.filter(({ id }) => id.startsWith("pet-")).map(({ id: templateId }) => [
      templateId.split("-")[1],
      () => templateCharacter({ templateId }),
    ]),
  ),
};

/**
 * Spans suit the motion: "idle@4000" shows a frame every 500 ms, "travel@360" one every 45 ms.
 */
const USUAL_STATES = ["idle@4000", "travel@360", "skeletalWave", "jump", "drag@720", "sleep", "readBook@3000"];

/**
 * Brings the stage to the start of a strip. One stage serves all rows of a sheet, so each row
 * first passes through 400 ms of idle instead of starting out of the last row's motion.
 */
async function begin(stage: PetStage, name: string): Promise<void> {
  const travels = name === "travel";
  // Set for every row, since a row after "travel" would otherwise keep its direction and speed.
  stage.composer.setLocomotion({ facing: travels ? "right" : undefined, speed: travels ? WALKING_SPEED : 0 });
  await stage.play("idle");
  stage.run(400);
  // "travel" is no state that can be looked up by name; the species of the rig decides which walk
  // stands for it.
  await stage.play(travels ? walkStateForSpecies(stage.engine.getRigSpecies()) : stateNamed(name));
  // Lets the walk get under way before the first frame is taken.
  if (travels) stage.run(200);
}

async function drawSheet(character: string, rows: readonly string[]): Promise<void> {
  // An unknown name has no function to call and gives undefined, which the next line answers with
  // the list of names.
  const project = await CHARACTERS[character]?.();
  if (!project) throw new Error(`Name one of: ${Object.keys(CHARACTERS).join(", ")}`);
  const stage = await PetStage.open(project, SCALE);
  const [width, height] = [STAGE_WIDTH * SCALE, STAGE_HEIGHT * SCALE];
  const sheet = createSurface(COLUMNS * width, rows.length * height);
  sheet.font = "12px sans-serif";
  for (const [row, entry] of rows.entries()) {
    // "drag@720" splits into state and span. The span is still text here and becomes a number
    // where it is divided.
    const [state = "idle", span = USUAL_SPAN_MS] = entry.split("@");
    await begin(stage, state);
    for (let column = 0; column < COLUMNS; column++) {
      // Time runs before the drawing, so a usual strip shows 175 ms to 1400 ms after `begin`, and
      // the moment 0 is not in it.
      stage.run(Number(span) / COLUMNS);
      const [x, y] = [column * width, row * height];
      // Even columns are light and odd ones dark, so neighboring frames test both grounds.
      sheet.fillStyle = GROUNDS[column % GROUNDS.length]!;
      sheet.fillRect(x, y, width, height);
      sheet.drawImage(stage.context.canvas, x, y);
      sheet.fillStyle = "#6f8a90";
      sheet.fillText(column === 0 ? `${state}: ${stage.description}` : stage.description, x + 4, y + 14);
    }
  }
  const path = join("out", "sheets", `pet-${character}.png`);
  await writePng(path, sheet);
  console.log(path);
}

/**
 * Both arguments are lists separated by commas. Without the second, each character goes through
 * the usual states.
 */
const [characters = "red,purple,kitten,chick,photo", states] = process.argv.slice(2);
for (const character of characters.split(",")) await drawSheet(character, states?.split(",") ?? USUAL_STATES);
