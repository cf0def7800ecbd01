// Every costume and hairstyle as the pet canvas draws it: at rest, walking, waving, cheering, and in another color.
// `npm run sheet -- wardrobe [red|purple]`

import type { TemplateFaceInput } from "../src/character/project/project-creators";
import { FASHION_GIRL_TEMPLATE, RED_SCARF_TEMPLATE } from "../src/character/templates/human-templates";
import type { TemplateDefinition } from "../src/character/templates/template-definition";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../src/pet-window/canvas/stage";
import { PetStage, templateCharacter } from "../src/pet-window/canvas/window/pet-stage.fixture";
import type { AnimationState } from "../src/rig/clips/clip";
import { createSurface, type Picture } from "../src/shell/window/surface";
import { type Ground, type SheetRow, writeContactSheet } from "./kit/contact-sheet";
import { ACTOR_SIZE } from "./kit/cutout-actor";

/**
 * The keys are the names accepted on the command line and also go into the names of the sheets.
 */
const TEMPLATES = { red: RED_SCARF_TEMPLATE, purple: FASHION_GIRL_TEMPLATE };
const OTHER_COLORS = { accentColor: "#1f9e6e", hairstyleColor: "#d8567c" };

/** Heights of the figure, in pixels. */
const LARGE = 300;
const SMALL = 100;
/** The part of the stage's width that a figure needs. */
const CELL_WIDTH = 210;

/**
 * A state and how long it runs before its frame is taken.
 */
type Moment = readonly [state: AnimationState, ms: number];

/**
 * Named by itself because the recolored frame is taken at this moment as well.
 */
const AT_REST: Moment = ["idle", 400];
const MOMENTS: readonly Moment[] = [AT_REST, ["skeletalWalk", 300], ["skeletalWave", 1000], ["cheer", 700]];

/**
 * One look, photographed at all its moments.
 */
interface Fitting {
  label: string;
  /** One for each of the moments, then the recolored one. */
  frames: Picture[];
}

/**
 * Plays the moments one after another on a single stage, so each begins out of the one before and
 * their order affects the frames.
 */
async function photograph(look: TemplateFaceInput, moments: readonly Moment[]): Promise<Picture[]> {
  const stage = await PetStage.open(templateCharacter(look), LARGE / ACTOR_SIZE);
  const frames: Picture[] = [];
  for (const [state, ms] of moments) {
    await stage.play(state);
    // Four equal steps rather than one leap: 300 ms of walking become four steps of 75 ms.
    for (let elapsed = 0; elapsed < ms; elapsed += ms / 4) stage.step(ms / 4);
    // The stage goes on drawing on its one canvas, so each frame needs a copy of its own.
    const frame = createSurface(stage.context.canvas.width, stage.context.canvas.height);
    frame.drawImage(stage.context.canvas, 0, 0);
    frames.push(frame.canvas);
  }
  return frames;
}

async function fit(label: string, look: TemplateFaceInput): Promise<Fitting> {
  const frames = await photograph(look, MOMENTS);
  // The recolored look opens a second stage. Its frame comes last, at index 4 after the four
  // moments, and `writeFittings` counts on that place.
  return { label, frames: [...frames, ...(await photograph({ ...look, ...OTHER_COLORS }, [AT_REST]))] };
}

/**
 * Lays frames side by side at a chosen height of the figure. Frames without a label at their index
 * stay unlabelled.
 */
function row(frames: readonly Picture[], height: number, ground: Ground, labels: readonly string[] = []): SheetRow {
  const scale = height / ACTOR_SIZE;
  return {
    ground,
    cellSize: { width: Math.round(CELL_WIDTH * scale), height: Math.round(STAGE_HEIGHT * scale) },
    cells: frames.map((frame, index) => ({
      label: labels[index],
      draw(context) {
        context.imageSmoothingQuality = "high";
        // Scales stage units to the wanted height, so the same large frames serve for the small
        // row too.
        context.scale(scale, scale);
        // Centers the stage in the narrower cell: a negative x cuts the same strip off its left
        // and right sides.
        context.drawImage(frame, (CELL_WIDTH - STAGE_WIDTH) / 2, 0, STAGE_WIDTH, STAGE_HEIGHT);
      },
    })),
  };
}

/**
 * Photographs the looks one at a time, then turns the table around: a fitting holds all moments of
 * one look, while a row shows all looks at one moment.
 */
async function writeFittings(name: string, looks: readonly (readonly [string, TemplateFaceInput])[]): Promise<void> {
  const fittings: Fitting[] = [];
  for (const [label, look] of looks) fittings.push(await fit(label, look));
  const everyoneAt = (moment: number) => fittings.map(({ frames }) => frames[moment]!);
  const labels = fittings.map(({ label }) => label);
  // One ground for each frame of a fitting, four moments and the recolored one. The index of the
  // ground picks the frame, so the list has to grow along with MOMENTS.
  const grounds: Ground[] = ["slate", "light", "dark", "light", "slate"];
  // The small row joins rest, walk and wave of all looks: ten looks give thirty cells.
  await writeContactSheet(`wardrobe-${name}`, [
    ...grounds.map((ground, moment) => row(everyoneAt(moment), LARGE, ground, labels)),
    row([0, 1, 2].flatMap(everyoneAt), SMALL, "colorful"),
  ]);
}

/**
 * Hairstyles take their costumes from the end of the list: the first gets the last costume, the
 * second the one before it. Once the costumes run out, `at` gives undefined and the hairstyle is
 * shown without one.
 */
async function writeWardrobe(name: string, template: TemplateDefinition): Promise<void> {
  const { id: templateId, colorization, hairstyles = [] } = template;
  const costumes = colorization?.costumes ?? [];
  await writeFittings(
    `${name}-costumes`,
    costumes.map(({ id }) => [id, { templateId, costumeId: id }]),
  );
  // Each over another costume, whose hat and hair it has to replace without a trace.
  await writeFittings(
    `${name}-hairstyles`,
    hairstyles.map(({ id }, index) => [id, { templateId, hairstyleId: id, costumeId: costumes.at(-1 - index)?.id }]),
  );
}

const [wanted] = process.argv.slice(2);
// Without an argument both templates are drawn; a name that matches neither draws nothing.
for (const [name, template] of Object.entries(TEMPLATES)) {
  if (!wanted || wanted === name) await writeWardrobe(name, template);
}
