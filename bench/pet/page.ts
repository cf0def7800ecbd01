// Runs in Chromium: composes single frames, with the work that the canvas would put off included.
import { createTemplateFaceCharacterProject } from "../../src/character/project/project-creators";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../src/character/templates/template-ids";
import { AssetLoads } from "../../src/pet-window/canvas/asset-loads";
import { stageSizeAt } from "../../src/pet-window/canvas/render-surface";
import { CharacterLoader, type PetCharacter } from "../../src/pet-window/canvas/window/character-loader";
import { FrameComposer } from "../../src/pet-window/canvas/window/frame-composer";
import { createPetEngine } from "../../src/pet-window/pet-engine";
import { type PetProjectLoad, templateProjectLoad } from "../../src/pet-window/project/window/load-pet-project";
import { lookOfProject, tuneEngineTo } from "../../src/pet-window/project/window/project-look";
import type { AnimationState } from "../../src/rig/clips/clip";
import { FRAME_MS, ManualFrameClock } from "../../src/shell/frame-clock.fixture";
import { createSurface } from "../../src/shell/window/surface";

/**
 * Drawn at the end of staging, so that the costs of the first frames stay out of what the bench
 * times afterwards.
 */
const WARM_UP_FRAMES = 150;

/**
 * Leaving out `eyewearId` passes undefined on to the project creator.
 */
const template = (templateId: string, eyewearId?: string) =>
  templateProjectLoad(createTemplateFaceCharacterProject({ now: new Date(), templateId, eyewearId }));

/**
 * Functions rather than projects, so a companion's project is only created once it is staged.
 */
const COMPANIONS = {
  detective: () => template(RED_SCARF_TEMPLATE_ID, "classic-black"),
  "fashion girl": () => template(FASHION_GIRL_TEMPLATE_ID),
  kitten: () => template("pet-kitten-v1"),
  chick: () => template("pet-chick-v1"),
};

/**
 * Either a key from the list above or a project that the caller has loaded itself, as the bench
 * does for its photo character.
 */
export type BenchCompanion = keyof typeof COMPANIONS | PetProjectLoad;

/**
 * Replaced by each `stageCompanion`. Before the first one, drawing frames does nothing and would
 * time an empty loop.
 */
let drawCompanion = () => {};

export function drawCompanionFrames(count: number): void {
  for (let frame = 0; frame < count; frame++) drawCompanion();
}

/** From now on `drawCompanionFrames` draws this one. */
export async function stageCompanion(companion: BenchCompanion, state: AnimationState): Promise<void> {
  const project = typeof companion === "string" ? COMPANIONS[companion]() : companion;
  // The clock goes on by FRAME_MS for each frame drawn, so the animation takes the same steps
  // however long the drawing takes.
  const clock = new ManualFrameClock();
  const engine = createPetEngine(clock);
  tuneEngineTo(engine, project);
  engine.play(state);
  let character: PetCharacter | undefined;
  // `show` hands over the character through this callback. The warm-up below already draws with
  // it, so `show` has to be awaited first.
  const loader = new CharacterLoader(engine, new AssetLoads(), (shown) => (character = shown));
  await loader.show(lookOfProject(project)!);

  const composer = new FrameComposer(engine);
  const visible = document.createElement("canvas").getContext("2d")!;
  drawCompanion = () => {
    // When the engine has gone over to another state, the wanted one is played again, so the timed
    // frames keep to the state under test.
    if (engine.getState() !== state) engine.play(state);
    composer.draw(visible, stageSizeAt(1), character!, clock.pass(FRAME_MS));
    // Reading one pixel back forces the canvas to finish its drawing within the measured time.
    visible.getImageData(0, 0, 1, 1);
  };
  drawCompanionFrames(WARM_UP_FRAMES);
}

const { width, height } = stageSizeAt(1);
const plainPicture = createSurface(width, height);
plainPicture.fillRect(60, 90, 180, 240);
/**
 * As large as the stage at scale 1, which is also the size that the companion is drawn at.
 */
const plainCanvas = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d")!;

/** Shows a picture that is only turned a little. */
export function drawPlainFrames(count: number): void {
  for (let frame = 0; frame < count; frame++) {
    // Clears the turn as well as the pixels. Otherwise each frame's rotation would add to the last
    // one's.
    plainCanvas.reset();
    // The angle is never zero and differs from frame to frame: 0.01 for frame 0, and 0.0219
    // radians for frame 119.
    plainCanvas.rotate(0.01 + frame / 1e4);
    plainCanvas.drawImage(plainPicture.canvas, 0, 0);
    plainCanvas.getImageData(0, 0, 1, 1);
  }
}
