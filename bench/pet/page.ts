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
import { FRAME_MS, ManualFrameClock } from "../../src/shell/frame-clock.fixture";
import { type Figure, timePerCall } from "../figure";

const WARM_UP_FRAMES = 150;
const FRAMES_A_ROUND = 40;

async function timeFrames(project: PetProjectLoad, state: string): Promise<number> {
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

export async function run(photo: PetProjectLoad): Promise<Figure[]> {
  const template = (templateId: string, eyewearId?: string) =>
    templateProjectLoad(createTemplateFaceCharacterProject({ now: new Date(), templateId, eyewearId }));
  const detective = template(RED_SCARF_TEMPLATE_ID, "classic-black");
  const cases: [name: string, project: PetProjectLoad, state: string, goal: number][] = [
    ["the detective on her skeleton", detective, "idle", 3],
    ["the detective from sprites", detective, "walk", 3],
    ["the fashion girl on her skeleton", template(FASHION_GIRL_TEMPLATE_ID), "sleep", 3],
    ["the detective swinging a whip", detective, "weapon:thunder-chain-whip:left", 3],
    ["the detective behind a shield", detective, "shield:dragon-scale-shield:block", 3],
    ["the kitten", template("pet-kitten-v1"), "animalQuadWalk", 3],
    ["the chick", template("pet-chick-v1"), "idle", 3],
    ["a photo character with its mesh", photo, "animalQuadWalk", 8],
  ];
  const figures: Figure[] = [];
  for (const [name, project, state, goal] of cases) {
    figures.push({ name: `A frame of ${name}`, value: await timeFrames(project, state), unit: "ms", goal });
  }
  return figures;
}
