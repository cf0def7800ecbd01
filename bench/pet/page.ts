// Runs in Chromium: the cost of composing one frame, with the work that the canvas would put off included.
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
import { type Figure, timePerCall } from "../figure";

const WARM_UP_FRAMES = 150;
const FRAMES_A_ROUND = 40;

async function timeFrames(project: PetProjectLoad, state: AnimationState): Promise<number> {
  const clock = new ManualFrameClock();
  const engine = createPetEngine(clock);
  tuneEngineTo(engine, project);
  engine.play(state);
  let character: PetCharacter | undefined;
  const loader = new CharacterLoader(engine, new AssetLoads(), (shown) => (character = shown));
  await loader.show(lookOfProject(project)!);

  const composer = new FrameComposer(engine);
  const visible = document.createElement("canvas").getContext("2d")!;
  const drawFrame = () => {
    if (engine.getState() !== state) engine.play(state);
    composer.draw(visible, stageSizeAt(1), character!, clock.pass(FRAME_MS));
    visible.getImageData(0, 0, 1, 1);
  };
  for (let frame = 0; frame < WARM_UP_FRAMES; frame++) drawFrame();
  const time = timePerCall(FRAMES_A_ROUND, drawFrame);
  loader.clear();
  return time;
}

/** What the same canvas takes to show a picture that is only turned a little. */
function timePlainPicture(): number {
  const { width, height } = stageSizeAt(1);
  const picture = createSurface(width, height);
  picture.fillRect(60, 90, 180, 240);
  const visible = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d")!;
  return timePerCall(5 * FRAMES_A_ROUND, (frame) => {
    visible.reset();
    visible.rotate(0.01 + frame / 1e4);
    visible.drawImage(picture.canvas, 0, 0);
    visible.getImageData(0, 0, 1, 1);
  });
}

export async function run(photo: PetProjectLoad): Promise<Figure[]> {
  const template = (templateId: string, eyewearId?: string) =>
    templateProjectLoad(createTemplateFaceCharacterProject({ now: new Date(), templateId, eyewearId }));
  const detective = template(RED_SCARF_TEMPLATE_ID, "classic-black");
  // The goals are 3 and 8 ms on a quiet machine.
  const cases: [name: string, project: PetProjectLoad, state: AnimationState, goal: number][] = [
    ["the detective on her skeleton", detective, "idle", 7],
    ["the detective from sprites", detective, "walk", 7],
    ["the fashion girl on her skeleton", template(FASHION_GIRL_TEMPLATE_ID), "sleep", 7],
    ["the detective swinging a whip", detective, "weapon:thunder-chain-whip:left", 7],
    ["the detective behind a shield", detective, "shield:dragon-scale-shield:block", 7],
    ["the kitten", template("pet-kitten-v1"), "animalQuadWalk", 7],
    ["the chick", template("pet-chick-v1"), "idle", 7],
    ["a photo character with its mesh", photo, "animalQuadWalk", 18],
  ];
  const plain = timePlainPicture();
  const figures: Figure[] = [{ name: "A frame of a plain picture", value: plain, unit: "ms" }];
  for (const [name, project, state, goal] of cases) {
    figures.push({
      name: `A frame of ${name}`,
      value: (await timeFrames(project, state)) / plain,
      unit: "times",
      goal,
    });
  }
  return figures;
}
