// What a companion on the desktop costs: the time of a frame, the frames of a quiet second, and memory.
import { RETURNING_USER, startDesktop } from "../e2e/desktop";
import { menuPathTo, paintsDuring, petCanvas } from "../e2e/pet-probes";
import { photoCharacter } from "../sheets/kit/photo-character";
import type { AnimationState } from "../src/rig/clips/clip";
import { openInChromium } from "../tools/run-in-chromium";
import { type Figure, median } from "./figure";
import { pageMemoryMb } from "./page-memory";
import type { BenchCompanion } from "./pet/page";
import { startProcessorClock } from "./processor-clock";

const DISPLAY_FRAMES = 60;
/** More sprite actions and scenes than are kept. */
const STATES = ["crawl", "salute", "sit", "walkRight", "bow", "cook", "swim", "watchTV", "readBook", "sleep"];

const ROUNDS = 7;
/** Two seconds: in each round an action gets through all of its poses. */
const FRAMES_A_ROUND = 120;

/** A frame's processor time against that of a plain picture. The two take turns, since a busy machine slows both. */
async function measureFrames(): Promise<Figure[]> {
  const photo = await photoCharacter("pet-puppy-v1");
  // The goals are 3 and 8 ms on a quiet machine.
  const cases: [name: string, companion: BenchCompanion, state: AnimationState, goal: number][] = [
    ["the detective on her skeleton", "detective", "idle", 7],
    ["the detective from sprites", "detective", "walk", 7],
    ["the fashion girl on her skeleton", "fashion girl", "sleep", 7],
    ["the detective swinging a whip", "detective", "weapon:thunder-chain-whip:left", 7],
    ["the detective behind a shield", "detective", "shield:dragon-scale-shield:block", 7],
    ["the kitten", "kitten", "animalQuadWalk", 7],
    ["the chick", "chick", "idle", 7],
    ["a photo character with its mesh", photo, "animalQuadWalk", 18],
  ];
  const { page, call, close } = await openInChromium<typeof import("./pet/page")>(
    new URL("./pet/page.ts", import.meta.url),
  );
  try {
    const processorMs = await startProcessorClock(page);
    const timeOf = async (draw: "drawCompanionFrames" | "drawPlainFrames") => {
      const before = await processorMs();
      await call(draw, FRAMES_A_ROUND);
      return (await processorMs()) - before;
    };
    const figures: Figure[] = [];
    for (const [name, companion, state, goal] of cases) {
      await call("stageCompanion", companion, state);
      const ratios: number[] = [];
      for (let round = 0; round < ROUNDS; round++)
        ratios.push((await timeOf("drawCompanionFrames")) / (await timeOf("drawPlainFrames")));
      figures.push({ name: `A frame of ${name}, against a plain picture`, value: median(ratios), unit: "times", goal });
    }
    return figures;
  } finally {
    await close();
  }
}

async function measureWindow(): Promise<Figure[]> {
  const desktop = await startDesktop({ files: RETURNING_USER });
  try {
    await petCanvas(desktop, { "assets-ready": "true", state: "idle" }).waitFor();
    await paintsDuring(desktop, 2 * DISPLAY_FRAMES);
    const idle = await paintsDuring(desktop, DISPLAY_FRAMES);
    for (const state of STATES) {
      await desktop.chooseFromPetMenu(...menuPathTo(state, "en"));
      await petCanvas(desktop, { state, "assets-ready": "true" }).waitFor();
    }
    const memory = await pageMemoryMb(desktop);

    await desktop.page.evaluate('desktop.power("lock-screen")');
    await paintsDuring(desktop, DISPLAY_FRAMES);
    const unseen = await paintsDuring(desktop, DISPLAY_FRAMES);
    return [
      { name: `Frames drawn of ${DISPLAY_FRAMES} while the pet idles`, value: idle, unit: "frames" },
      { name: `Frames drawn of ${DISPLAY_FRAMES} while nobody looks`, value: unseen, unit: "frames", goal: 0 },
      { name: `Memory of the pet window after ${STATES.length} actions`, value: memory, unit: "MB", goal: 250 },
    ];
  } finally {
    await desktop.close();
  }
}

export async function measure(): Promise<Figure[]> {
  return [...(await measureFrames()), ...(await measureWindow())];
}
