import { faceMoodForState } from "../../../character/overlays/state-moods";
import { ACTION_FRAME_COUNT } from "../../../companions/files/action-override";
import { AssetLoads } from "../../../pet-window/canvas/asset-loads";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../../pet-window/canvas/stage";
import { CharacterLoader, type PetCharacter } from "../../../pet-window/canvas/window/character-loader";
import { FrameComposer } from "../../../pet-window/canvas/window/frame-composer";
import { createPetEngine } from "../../../pet-window/pet-engine";
import { lookOfProject, tuneEngineTo } from "../../../pet-window/project/window/project-look";
import type { AnimationState } from "../../../rig/clips/clip";
import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import type { Rect } from "../../../shell/geometry";
import { createSurface } from "../../../shell/window/surface";
import type { CharacterDraft } from "../../character-draft";
import { loadOfDraft } from "../../window/draft-look";

/** Pixels. */
const STAGE = { width: STAGE_WIDTH, height: STAGE_HEIGHT };
const SIDE = 220;
/** Pixels around the figure. */
const AIR = 8;
/** The time between two poses, in which what swings comes to rest. */
const REST_MS = 400;

/** Returns the smallest square around all figures, with the lowest one's feet at its lower edge. */
function squareAround(boxes: readonly Rect[]): Rect {
  const left = Math.min(...boxes.map(({ x }) => x));
  const right = Math.max(...boxes.map(({ x, width }) => x + width));
  const top = Math.min(...boxes.map(({ y }) => y));
  const bottom = Math.max(...boxes.map(({ y, height }) => y + height));
  const side = Math.max(right - left, bottom - top);
  return { x: (left + right - side) / 2, y: bottom - side, width: side, height: side };
}

/** Paints the companion as it plays an action of its own, alone and in as many steps as the user's frames will have. */
export async function paintPoses(
  draft: CharacterDraft,
  state: AnimationState,
  signal?: AbortSignal,
): Promise<OffscreenCanvas[]> {
  const project = loadOfDraft(draft);
  const look = lookOfProject(project)!;
  let now = 0;
  const engine = createPetEngine({ now: () => now, after: () => () => {} });
  tuneEngineTo(engine, project);

  const composer = new FrameComposer(engine);
  const drawFigures = (character: PetCharacter) =>
    Array.from({ length: ACTION_FRAME_COUNT }, (_, step) => {
      const progress = (step + 0.5) / ACTION_FRAME_COUNT;
      engine.previewAt(state, progress);
      const mood = faceMoodForState(state, progress);
      // Sewn now: a face that changes while it is drawn takes its new look only some frames later.
      character.face?.layer(mood);
      const figure = createSurface(STAGE.width, STAGE.height, { willReadFrequently: true });
      now += REST_MS;
      figure.drawImage(composer.drawActor(STAGE, character, now, {}, mood), 0, 0);
      return figure;
    });

  const actor: { character?: PetCharacter } = {};
  const loader = new CharacterLoader(engine, new AssetLoads(), (character) => Object.assign(actor, { character }));
  let figures: OffscreenCanvasRenderingContext2D[];
  try {
    // The sprites of other actions would only take memory.
    await loader.show({ ...look, spriteActionStateIds: look.spriteActionStateIds?.filter((id) => id === state) });
    const { character } = actor;
    await character?.sprites?.preload([state]);
    if (!character || signal?.aborted) return [];
    figures = drawFigures(character);
  } finally {
    loader.clear();
  }

  const whole = { x: 0, y: 0, ...STAGE };
  const boxes = figures.map((figure) => {
    const { data } = figure.getImageData(0, 0, STAGE.width, STAGE.height);
    return boundsWhere(whole, (pixel) => data[4 * pixel + 3]! > 128) ?? whole;
  });
  const { x, y, width } = squareAround(boxes);
  const scale = (SIDE - 2 * AIR) / width;
  return figures.map(({ canvas }) => {
    const pose = createSurface(SIDE, SIDE);
    pose.imageSmoothingQuality = "high";
    pose.drawImage(canvas, AIR - x * scale, AIR - y * scale, STAGE.width * scale, STAGE.height * scale);
    return pose.canvas;
  });
}
