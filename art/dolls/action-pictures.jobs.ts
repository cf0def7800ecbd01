import "../../tools/node-page";
import type { Canvas } from "@napi-rs/canvas";
import { type ActionState, statesOf } from "../../src/actions/actions";
import { EXPRESSIONS } from "../../src/actions/expressions";
import { INTERACTIONS } from "../../src/actions/interactions";
import { FUN } from "../../src/actions/people/fun";
import { LIFE_SCENES } from "../../src/actions/people/life-scenes";
import { SOCIAL } from "../../src/actions/people/social";
import { actionCatalogFor } from "../../src/character/actions/action-catalog";
import { ACTION_PICTURE_COLUMNS } from "../../src/character/actions/action-pictures";
import { templateById } from "../../src/character/templates/template-catalog";
import {
  FASHION_GIRL_TEMPLATE_ID,
  RED_SCARF_TEMPLATE_ID,
  type TemplateId,
} from "../../src/character/templates/template-ids";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../src/pet-window/canvas/stage";
import { PetStage, templateCharacter } from "../../src/pet-window/canvas/window/pet-stage.fixture";
import { boundsWhere } from "../../src/rig/cutout/pixels/patch";
import type { Rect } from "../../src/shell/geometry";
import { type Context2D, createSurface } from "../../src/shell/window/surface";
import { defaultAppearance } from "../../src/template-editor/character-draft";
import { offeredActionGroups } from "../../src/template-editor/preview/action-groups";
import type { ArtJob } from "../pipeline/job";

const CELL = 112;
/** The stage is drawn larger than it is needed, which keeps the threads fine. */
const SCALE = 1.4;
const STEP_MS = 80;
const LONGEST_LOOK_MS = 1600;
const ENTRANCE_MS = 6000;
/** Milliseconds to the height of what hardly changes a doll's outline, or only while stars cover her face. */
const DOLL_HEIGHTS: Partial<Record<ActionState, number>> = {
  greet: 280,
  cheer: 800,
  salute: 640,
  think: 480,
  point: 880,
  sit: 1200,
  sleep: 4800,
};

/** Around a standing doll's upper body, from the hat to the waist with both arms, in units of the stage. */
const UPPER_BODY_SIDE = 172;
const AIR = 8;
/** The floor's shadow is fainter. */
const FIGURE_ALPHA = 150;

/** What happens in the face and the hands. */
const UPPER_BODY_ACTIONS = { ...EXPRESSIONS, ...SOCIAL, cheer: FUN.cheer };

const isIn = (group: Readonly<Record<string, unknown>>, state: string) => Object.hasOwn(group, state);

/** Everything that menus offer for the character, each once. */
function statesFor(templateId: TemplateId): ActionState[] {
  const template = templateById(templateId);
  const catalog = actionCatalogFor({ species: template.species ?? "human", mode: "photo-rig" });
  const preview = offeredActionGroups(template, defaultAppearance(template));
  const states = [
    ...catalog.flatMap(({ actions }) => actions.map(({ state }) => state)),
    ...preview.flatMap(({ actions }) => actions),
    ...statesOf(INTERACTIONS),
  ];
  return [...new Set(states)] as ActionState[];
}

/** How far a picture is from another, seen from afar. */
function difference(one: Uint8ClampedArray, other: Uint8ClampedArray): number {
  return one.reduce((sum, level, index) => sum + Math.abs(level - other[index]!), 0);
}

const copyOf = (stage: PetStage, onto: Context2D): Context2D => {
  const { width, height } = onto.canvas;
  onto.clearRect(0, 0, width, height);
  onto.drawImage(stage.context.canvas, 0, 0, width, height);
  return onto;
};

/**
 * Plays the action and keeps its most telling moment in `best`: the one after `heightMs`, or else the one that looks
 * least like standing still.
 */
async function keepHeight(
  stage: PetStage,
  state: ActionState,
  heightMs: number | undefined,
  best: Context2D,
  small: Context2D,
): Promise<void> {
  const glance = () => copyOf(stage, small).getImageData(0, 0, small.canvas.width, small.canvas.height).data;
  await stage.play("idle");
  stage.step(600);
  const standing = glance();
  await stage.play(state);
  if (heightMs !== undefined) {
    for (let time = 0; time < heightMs; time += STEP_MS) stage.step(STEP_MS);
    await stage.settle();
    stage.step(0);
    copyOf(stage, best);
    return;
  }
  for (let time = 0, farthest = -1; time < LONGEST_LOOK_MS; time += STEP_MS) {
    stage.step(STEP_MS);
    const far = difference(glance(), standing);
    if (far > farthest) copyOf(stage, best);
    farthest = Math.max(far, farthest);
  }
}

function figureOn(picture: Context2D): Rect {
  const { width, height } = picture.canvas;
  const { data } = picture.getImageData(0, 0, width, height);
  const area = { x: 0, y: 0, width, height };
  const { x, y, ...size } = boundsWhere(area, (index) => data[index * 4 + 3]! > FIGURE_ALPHA) ?? area;
  const unit = width / STAGE_WIDTH;
  return { x: x / unit, y: y / unit, width: size.width / unit, height: size.height / unit };
}

/** The square of the stage that a picture shows. */
function frameFor(state: string, figure: Rect, isDoll: boolean) {
  const center = figure.x + figure.width / 2;
  if (isIn(LIFE_SCENES, state)) return { x: figure.x, y: figure.y, side: Math.min(figure.width, figure.height) };
  if (isDoll && isIn(UPPER_BODY_ACTIONS, state)) {
    return { x: center - UPPER_BODY_SIDE / 2, y: figure.y - AIR, side: UPPER_BODY_SIDE };
  }
  const side = Math.max(figure.width, figure.height) + 2 * AIR;
  return { x: center - side / 2, y: figure.y + figure.height + AIR - side, side };
}

async function drawSheet(templateId: TemplateId, states: readonly ActionState[]): Promise<Canvas> {
  const stage = await PetStage.open(
    templateCharacter({ templateId, eyewearId: templateById(templateId).defaultEyewearId }),
    SCALE,
  );
  const isDoll = !templateById(templateId).rigProfile;
  const sheet = createSurface(ACTION_PICTURE_COLUMNS * CELL, Math.ceil(states.length / ACTION_PICTURE_COLUMNS) * CELL);
  sheet.imageSmoothingQuality = "high";
  const picture = createSurface(stage.context.canvas.width, stage.context.canvas.height, { willReadFrequently: true });
  const small = createSurface(60, 70, { willReadFrequently: true });
  const cell = createSurface(CELL, CELL);
  cell.imageSmoothingQuality = "high";
  for (const [index, state] of states.entries()) {
    // A room is entered first, and then business goes on in it.
    const heightMs = isIn(LIFE_SCENES, state) ? ENTRANCE_MS : isDoll ? DOLL_HEIGHTS[state] : undefined;
    await keepHeight(stage, state, heightMs, picture, small);
    const { x, y, side } = frameFor(state, figureOn(picture), isDoll);
    cell.setTransform(CELL / side, 0, 0, CELL / side, 0, 0);
    cell.clearRect(0, 0, side, side);
    cell.drawImage(picture.canvas, -x, -y, STAGE_WIDTH, STAGE_HEIGHT);
    sheet.drawImage(
      cell.canvas,
      (index % ACTION_PICTURE_COLUMNS) * CELL,
      Math.floor(index / ACTION_PICTURE_COLUMNS) * CELL,
    );
  }
  return sheet.canvas as unknown as Canvas;
}

const ACTORS = {
  detective: RED_SCARF_TEMPLATE_ID,
  fashion: FASHION_GIRL_TEMPLATE_ID,
  kitten: "pet-kitten-v1",
  chick: "pet-chick-v1",
} as const;

/**
 * Each action at its height, for the tiles that ask for it. They are drawn by the application's own code, whose changes
 * are not watched: after new actions or moves, add `--force`.
 */
export const jobs: ArtJob[] = Object.entries(ACTORS).map(([name, templateId]) => {
  const sheet = `public/assets/actions/${name}.webp`;
  const order = `src/character/actions/pictures/${name}.generated.json`;
  return {
    name: `dolls/actions/${name}`,
    outputs: [sheet, order],
    async draw(write) {
      const states = statesFor(templateId);
      write.webp(sheet, await drawSheet(templateId, states), 78);
      write.json(order, states);
    },
  };
});
