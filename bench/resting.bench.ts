// What a companion costs while it is left alone, against a page that only shows a plain moving picture.
import { setTimeout as pause } from "node:timers/promises";
import { QUIET_USER } from "../e2e/creator-probes";
import { Desktop } from "../e2e/desktop";
import { menuPathTo, petCanvas } from "../e2e/pet-probes";
import type { Figure } from "./figure";
import { browserProcesses, largestPageMb } from "./page-memory";

/** By then the companion has also lain down. */
const SETTLING_MS = 6000;
/** The browser is busy with itself for a while after its start. */
const BROWSER_START_MS = 10_000;
/** The companion sets out for two strolls in this while. The first one takes the longest, since its pictures are new. */
const MEASURED_MS = 48_000;
const MEMORY_EVERY_MS = 100;

/** Copies one picture of the stage's size to a canvas 20 times a second. */
const PLAIN_PAGE = `<canvas width="300" height="350"></canvas><script>
  const picture = new OffscreenCanvas(300, 350);
  picture.getContext("2d").fillRect(60, 90, 180, 240);
  const context = document.querySelector("canvas").getContext("2d");
  context.globalCompositeOperation = "copy";
  setInterval(() => context.drawImage(picture, 0, 0), 50);
</script>`;

/** Runs in the page. One time in three the dice send the companion for a stroll, as often as it goes by itself. */
function strollNowAndThen(): void {
  const roll = Math.random;
  Math.random = () => (performance.now() % 24_000 < 8000 ? 0.25 : 0.5) + roll() / 1e6;
}

/** The share of one core that all the browser's processes take together. */
async function processorShare(desktop: Desktop): Promise<number> {
  const seconds = async () => (await browserProcesses(desktop)).reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  await pause(SETTLING_MS);
  const [before, start] = [await seconds(), performance.now()];
  await pause(MEASURED_MS);
  return (1000 * ((await seconds()) - before)) / (performance.now() - start);
}

/** Starts the application, and returns the most memory that its page took until the companion stood there. */
async function startingPeakMb(desktop: Desktop): Promise<number> {
  await desktop.start();
  const standing = petCanvas(desktop, { "assets-ready": "true", state: "idle" })
    .waitFor({ timeout: 120_000 })
    .then(() => pause(1000, true));
  let peak = 0;
  do peak = Math.max(peak, await largestPageMb(desktop));
  while (!(await Promise.race([standing, pause(MEMORY_EVERY_MS, false)])));
  return peak;
}

export async function measure(): Promise<Figure[]> {
  const desktop = await Desktop.prepare({ files: QUIET_USER });
  try {
    await desktop.page.addInitScript(strollNowAndThen);
    await desktop.page.setContent(PLAIN_PAGE);
    await pause(BROWSER_START_MS);
    const plain = await processorShare(desktop);
    const peak = await startingPeakMb(desktop);
    const awake = await processorShare(desktop);
    await desktop.chooseFromPetMenu(...menuPathTo("sleep", "en"));
    await petCanvas(desktop, { state: "sleep" }).waitFor();
    const asleep = await processorShare(desktop);
    return [
      { name: "Processor time awake, against a plain picture", value: awake / plain, unit: "times", goal: 1.5 },
      { name: "Processor time asleep, against a plain picture", value: asleep / plain, unit: "times", goal: 0.5 },
      { name: "Most memory of the pet window while it starts", value: peak, unit: "MB", goal: 250 },
    ];
  } finally {
    await desktop.close();
  }
}
