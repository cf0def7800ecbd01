// The life scenes, the furniture and the interaction sheets with companions in them, as the pet canvas composes them.
// `npm run sheet -- world [scenes,furniture,effects,strips]`
import "../tools/node-page";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../src/character/templates/template-ids";
import { BODY_CENTER_Y, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../src/pet-window/canvas/stage";
import { PetStage, templateCharacter } from "../src/pet-window/canvas/window/pet-stage.fixture";
import { INTERACTION_EFFECTS, type InteractionEffect } from "../src/pet-window/effects/interaction-effects";
import { loadInteractionSheet } from "../src/pet-window/effects/window/interaction-sheets";
import { SUSTAINED_ACTIVITY_CATALOG } from "../src/pet-window/scenes/activity-catalog";
import { getSustainedActivityCharacterFrame } from "../src/pet-window/scenes/scene-timeline";
import type { SustainedActivity } from "../src/pet-window/scenes/sustained-activity";
import {
  beginSustainedActivityCharacterLayer,
  drawSustainedActivityBackdrop,
  drawSustainedActivityForeground,
} from "../src/pet-window/scenes/window/scene-layers";
import type { AnimationState } from "../src/rig/clips/clip";
import { createSurface } from "../src/shell/window/surface";
import { type SheetCell, type SheetRow, writeContactSheet } from "./kit/contact-sheet";
import { photoCharacter } from "./kit/photo-character";

const STAGE_SIZE = { width: STAGE_WIDTH, height: STAGE_HEIGHT };
/** Long enough for the dissolve between two kinds of frame to end. */
const SETTLING_MS = 200;

/**
 * Opened once and shared by the sheets below. They must be used one after another, since `frames`
 * moves the time of the stage it is given.
 */
const red = await PetStage.open(templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID }));
const purple = await PetStage.open(templateCharacter({ templateId: FASHION_GIRL_TEMPLATE_ID }));
const kitten = await PetStage.open(templateCharacter({ templateId: "pet-kitten-v1" }));
const photo = await PetStage.open(await photoCharacter());

/** The frames at these times since the state began; the first carries its name. */
async function frames(stage: PetStage, state: AnimationState, timesMs: readonly number[]): Promise<SheetCell[]> {
  // Going through idle first makes the state start afresh, even when the stage was left in another
  // one.
  await stage.play("idle");
  stage.step(SETTLING_MS);
  await stage.play(state);
  let elapsedMs = 0;
  return timesMs.map((timeMs, index) => {
    // Splits the way to each time into a long step and a last one of up to SETTLING_MS. For 250
    // and 1500 the steps are 50 and 200, then 1050 and 200. A time less than 200 ms ahead is
    // reached in the last step alone. The times have to ascend, or that step would be negative.
    const nearlyMs = Math.max(0, timeMs - elapsedMs - SETTLING_MS);
    stage.step(nearlyMs);
    stage.step(timeMs - elapsedMs - nearlyMs);
    elapsedMs = timeMs;
    // A copy, because the cells are drawn later, when the stage has long moved on.
    const still = createSurface(STAGE_WIDTH, STAGE_HEIGHT);
    still.drawImage(stage.context.canvas, 0, 0);
    return { label: index === 0 ? state : undefined, draw: (context) => context.drawImage(still.canvas, 0, 0) };
  });
}

/** Several sheets, so that each can be taken in at a glance. */
async function writePages(name: string, rows: readonly SheetRow[], rowsPerPage: number): Promise<void> {
  for (let first = 0; first < rows.length; first += rowsPerPage) {
    // Pages count from 1: with three rows a page, the row at index 3 opens page 2. The last page
    // may hold fewer rows.
    await writeContactSheet(`world-${name}-${first / rowsPerPage + 1}`, rows.slice(first, first + rowsPerPage));
  }
}

/** The engine plays life scenes for humans only, so the idle kitten is put between the scene's layers by hand. */
async function animalInside(activity: SustainedActivity): Promise<SheetCell> {
  const [idle] = await frames(kitten, "idle", [SETTLING_MS]);
  // The moment at which the entry ends. Backdrop, character and foreground share it, so that they
  // fit together.
  const timing = { startedAt: 0, timestamp: activity.entryDurationMs, reducedMotion: false };
  const frame = getSustainedActivityCharacterFrame(activity, timing);
  const still = createSurface(STAGE_WIDTH, STAGE_HEIGHT);
  drawSustainedActivityBackdrop(still, activity, timing, STAGE_WIDTH, STAGE_HEIGHT);
  // The `restore` below belongs to this call, as no `save` stands here. It has to come before the
  // foreground, which is not to be moved or scaled with the kitten.
  beginSustainedActivityCharacterLayer(still, activity, frame, STAGE_WIDTH, STAGE_HEIGHT);
  // Scales around the center of the body instead of the corner of the stage. At a scale of 0.5, a
  // point 100 pixels above the center ends up 50 above it, and the offset is added unscaled.
  still.translate(STAGE_CENTER_X + frame.offsetX, BODY_CENTER_Y + frame.offsetY);
  still.scale(frame.characterScale, frame.characterScale);
  still.translate(-STAGE_CENTER_X, -BODY_CENTER_Y);
  idle?.draw(still);
  still.restore();
  drawSustainedActivityForeground(still, activity, timing, STAGE_WIDTH, STAGE_HEIGHT);
  return { draw: (context) => context.drawImage(still.canvas, 0, 0) };
}

/**
 * A row for each activity, with five cells: the first companion during the entry and after it, two
 * more after it, and the kitten.
 */
async function scenes(): Promise<void> {
  const rows: SheetRow[] = [];
  for (const activity of SUSTAINED_ACTIVITY_CATALOG) {
    const { state, entryDurationMs } = activity;
    // For an entry of 2000 ms these are 900 ms, on the way in, and 2500 ms, half a second after
    // arriving.
    const cells = await frames(red, state, [entryDurationMs * 0.45, entryDurationMs + 500]);
    for (const stage of [purple, photo]) cells.push(...(await frames(stage, state, [entryDurationMs + 500])));
    cells.push(await animalInside(activity));
    rows.push({ cellSize: STAGE_SIZE, cells });
  }
  await writePages("scenes", rows, 3);
}

async function furniture(): Promise<void> {
  const rows: SheetRow[] = [];
  for (const state of ["sit", "sleep", "lieSleep"] as const) {
    const cells: SheetCell[] = [];
    // An early and a late frame for each of three companions, six cells in a row.
    for (const stage of [red, purple, photo]) cells.push(...(await frames(stage, state, [250, 1500])));
    rows.push({ cellSize: STAGE_SIZE, cells });
  }
  await writeContactSheet("world-furniture", rows);
}

/**
 * Time from the start of an effect to the middle of a frame, counted from 0. With durations of
 * 100, 100 and 200, frame 2 gives 100 + 100 + 100 = 300. The frame must exist, or the sum is not a
 * number.
 */
function middleOfFrame({ frameDurationsMs }: InteractionEffect, frame: number): number {
  return frameDurationsMs.slice(0, frame).reduce((sum, duration) => sum + duration, frameDurationsMs[frame]! / 2);
}

async function effects(): Promise<void> {
  const rows: SheetRow[] = [];
  for (const effect of Object.values(INTERACTION_EFFECTS)) {
    // Ascending, as `frames` needs them, and reaching to index 7, so an effect must have at least
    // eight frames.
    const timesMs = [2, 4, 5, 7].map((frame) => middleOfFrame(effect, frame));
    const cells = await frames(red, effect.state, timesMs);
    // The others show just frame 4, which makes six cells with the four before.
    for (const stage of [purple, kitten])
      cells.push(...(await frames(stage, effect.state, [middleOfFrame(effect, 4)])));
    rows.push({ cellSize: STAGE_SIZE, cells });
  }
  await writePages("effects", rows, 5);
}

/**
 * The bare sheets without a companion, each as one wide cell.
 */
async function strips(): Promise<void> {
  const rows: SheetRow[] = [];
  for (const { state, frameCount, frameSize } of Object.values(INTERACTION_EFFECTS)) {
    const sheet = await loadInteractionSheet(state);
    if (!sheet) throw new Error(`${state} has no sheet`);
    // Frames are square and lie in one line: eight of 128 pixels make a cell of 1024 by 128.
    const cellSize = { width: frameSize * frameCount, height: frameSize };
    const strip = createSurface(cellSize.width, cellSize.height);
    strip.drawImage(sheet, 0, 0);
    const cell: SheetCell = { label: state, draw: (context) => context.drawImage(strip.canvas, 0, 0) };
    // Counted before the row is added, so the first ground is light, the second dark, and so on.
    rows.push({ cellSize, cells: [cell], ground: rows.length % 2 ? "dark" : "light" });
  }
  await writePages("strips", rows, 9);
}

const SHEETS: Record<string, () => Promise<void>> = { scenes, furniture, effects, strips };

// Without an argument all sheets are drawn, in the order of SHEETS. An unknown name stops the
// program when its turn comes, after the sheets named before it are written.
for (const name of process.argv[2]?.split(",") ?? Object.keys(SHEETS)) {
  const draw = SHEETS[name];
  if (!draw) throw new Error(`Name some of: ${Object.keys(SHEETS).join(", ")}`);
  await draw();
}
