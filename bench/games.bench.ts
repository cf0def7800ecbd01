// What the games cost: the wait for the first frame, the script time of a busy frame, and what stays in memory.
import { setTimeout as pause } from "node:timers/promises";
import { QUIET_USER } from "../e2e/creator-probes";
import { type Desktop, startDesktop } from "../e2e/desktop";
import { beginGame, playToTheMiddle } from "../e2e/game-playing";
import { KEY_PLAYS } from "../e2e/game-plays";
import { leaveGame } from "../e2e/game-probes";
import { paintsDuring, petCanvas } from "../e2e/pet-probes";
import type { Figure } from "./figure";
import { pageMemoryMb } from "./page-memory";

interface Stopwatch {
  /** From the last click to the frame after the one in which the game was there. */
  firstFrameMs: number;
  /** The time that each frame's callbacks took, by the frame's time. */
  scriptMs: Map<number, number>;
}

/** Runs in the pet's page. */
function installStopwatch(): Stopwatch {
  const stopwatch: Stopwatch = { firstFrameMs: Number.NaN, scriptMs: new Map() };
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (callback) =>
    nextFrame((now) => {
      const start = performance.now();
      callback(now);
      stopwatch.scriptMs.set(now, (stopwatch.scriptMs.get(now) ?? 0) + performance.now() - start);
    });

  let clickedAt = 0;
  let shown = false;
  addEventListener("click", (event) => (clickedAt = event.timeStamp), true);
  new MutationObserver(() =>
    nextFrame(() => {
      const ready = Boolean(document.querySelector("[data-game-frame]:not(:has([data-scene-loading]))"));
      if (ready && !shown) nextFrame(() => (stopwatch.firstFrameMs = performance.now() - clickedAt));
      shown = ready;
    }),
  ).observe(document.body, { subtree: true, childList: true, attributeFilter: ["data-scene-loading"] });
  return stopwatch;
}

/** The frame that only one in twenty exceeds. */
const busiest = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? 0;

async function timeEveryGame(desktop: Desktop): Promise<Figure[]> {
  const stopwatch = await (await desktop.frame("pet")).evaluateHandle(installStopwatch);
  const figures: Figure[] = [];
  for (const play of KEY_PLAYS) {
    const player = await beginGame(desktop, play);
    await stopwatch.evaluate(({ scriptMs }) => scriptMs.clear());
    await playToTheMiddle(player, play);
    const { firstFrameMs, times } = await stopwatch.evaluate((watch) => ({
      firstFrameMs: watch.firstFrameMs,
      times: [...watch.scriptMs.values()],
    }));
    await leaveGame(desktop);
    figures.push({ name: `${play.game}: click to the first frame`, value: firstFrameMs, unit: "ms", goal: 1000 });
    // A game that is made of page elements asks for no frames.
    if (times.length > 0)
      figures.push({ name: `${play.game}: script time of a busy frame`, value: busiest(times), unit: "ms", goal: 8 });
  }
  return figures;
}

/**
 * The browser keeps a copy of every file that a page fetches, for the tests' connection, which records them. Playwright
 * offers no switch for that, so this one turns it off on its own session.
 */
async function stopRecordingFiles({ page }: Desktop): Promise<void> {
  const { delegate } = Reflect.get(page, "_connection").toImpl(page);
  await delegate._mainFrameSession._client.send("Network.disable");
}

/** By then the companion has drawn the pictures of its rest, which it keeps until the next game. */
const SETTLING_MS = 10_000;

/** Without the browser's caches of decoded pictures, which grow for as long as memory is plenty. */
async function keptMemoryMb(desktop: Desktop): Promise<number> {
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  await pause(SETTLING_MS);
  const session = await desktop.page.context().newCDPSession(desktop.page);
  await session.send("Memory.simulatePressureNotification", { level: "critical" });
  await paintsDuring(desktop, 90);
  return pageMemoryMb(desktop);
}

export async function measure(): Promise<Figure[]> {
  const desktop = await startDesktop({ files: QUIET_USER });
  try {
    await stopRecordingFiles(desktop);
    const figures = await timeEveryGame(desktop);
    const afterOnce = await keptMemoryMb(desktop);
    for (const play of KEY_PLAYS) {
      await playToTheMiddle(await beginGame(desktop, play), play);
      await leaveGame(desktop);
    }
    const afterTwice = await keptMemoryMb(desktop);
    return [
      ...figures,
      { name: "Memory of the pet window after every game once", value: afterOnce, unit: "MB" },
      {
        name: "Memory of the pet window after every game twice",
        value: afterTwice,
        unit: "MB",
        goal: Math.round(afterOnce * 1.1),
      },
    ];
  } finally {
    await desktop.close();
  }
}
