// What a companion on the desktop costs: the time of a frame, the frames of a quiet second, and memory.
import { RETURNING_USER, startDesktop } from "../e2e/desktop";
import { menuPathTo, paintsDuring, petCanvas } from "../e2e/pet-probes";
import { photoCharacter } from "../sheets/kit/photo-character";
import { runInChromium } from "../tools/run-in-chromium";
import type { Figure } from "./figure";
import { pageMemoryMb } from "./page-memory";
import type { run } from "./pet/page";

const DISPLAY_FRAMES = 60;
/** More sprite actions and scenes than are kept. */
const STATES = ["crawl", "salute", "sit", "walkRight", "bow", "cook", "swim", "watchTV", "readBook", "sleep"];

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
  const photo = await photoCharacter("pet-puppy-v1");
  const frames = await runInChromium<typeof run>(new URL("./pet/page.ts", import.meta.url), photo);
  return [...frames, ...(await measureWindow())];
}
