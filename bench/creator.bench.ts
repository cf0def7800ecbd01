// How soon the creator's preview answers a choice, and what it loads or loses on the way.
import type { FrameLocator } from "playwright-core";
import { openCreator, press, previewCanvas, QUIET_USER } from "../e2e/creator-probes";
import { startDesktop } from "../e2e/desktop";
import { type Figure, median } from "./figure";

interface Answer {
  /** From the press to the first frame that shows the change. */
  ms: number;
  /**
   * Animation frames from the press to the last change seen, counted from 1.
   */
  frames: number;
  /** Pictures fetched, and frames in which the doll was partly gone, until all has settled. */
  loads: number;
  /**
   * Each one is a sudden loss of solid pixels from one frame to the next; a gap that lasts several
   * frames counts once, when it opens.
   */
  flickers: number;
}

/** Runs in the creator's page: presses the button and films the preview. */
async function filmChoice(button: HTMLElement): Promise<Answer> {
  // Playwright sends this function to the page as source text, so it can use nothing from this
  // module, neither constants nor imports.
  const canvas = document.querySelector<HTMLCanvasElement>("canvas[data-figure]")!;
  // A copy of 30 by 35 is only 1050 pixels to read back, which keeps the filming from slowing the
  // frames that it counts.
  const copy = new OffscreenCanvas(30, 35).getContext("2d", { willReadFrequently: true })!;
  // Each picture replaces the last one, transparent parts included. With ordinary drawing, old
  // pixels would show through the gaps and hide a flicker.
  copy.globalCompositeOperation = "copy";
  const answer = { ms: 0, frames: 0, loads: 0, flickers: 0 };
  // Reports only what is fetched from here on, since earlier entries aren't asked for.
  const fetching = new PerformanceObserver((list) => (answer.loads += list.getEntries().length));
  fetching.observe({ type: "resource" });
  let { lookCount } = canvas.dataset;
  let frame = 0;
  // Taken before the click, whose handlers run at once, so their time belongs to the answer.
  const start = performance.now();
  let fullness = 0;
  button.click();
  do {
    await new Promise(requestAnimationFrame);
    frame++;
    // The last change counts: a color first shows the old body once more.
    if (canvas.dataset.lookCount !== lookCount || (answer.ms === 0 && canvas.dataset.state !== "idle")) {
      // A changed look count overwrites the earlier time, so the last change wins. Leaving the
      // idle state counts only while nothing has been noted; otherwise an action would be timed
      // anew in each frame that it plays.
      Object.assign(answer, { ms: performance.now() - start, frames: frame });
    }
    lookCount = canvas.dataset.lookCount;
    copy.drawImage(canvas, 0, 0, 30, 35);
    // Every fourth byte is a pixel's alpha, so this counts the pixels that are more than half
    // opaque.
    const solid = copy.getImageData(0, 0, 30, 35).data.filter((value, index) => index % 4 === 3 && value > 128).length;
    // After a frame with 500 solid pixels, 299 is a flicker and 300 is not. `fullness` starts at
    // 0, so the first frame can't be one.
    if (solid < 0.6 * fullness) answer.flickers++;
    fullness = solid;
  } while (answer.ms === 0 || canvas.closest('[aria-busy="true"]') || canvas.dataset.assetsReady !== "true");
  fetching.disconnect();
  return answer;
}

async function choose(creator: FrameLocator, names: readonly string[]): Promise<Answer[]> {
  const answers: Answer[] = [];
  for (const name of names) {
    // The film takes any state but idle as the answer to the press, so the previous choice must
    // have come to rest and have its pictures loaded.
    await previewCanvas(creator, { "assets-ready": "true", state: "idle" }).waitFor();
    // The patches repaint themselves a moment after a choice.
    await creator.owner().page().waitForTimeout(900);
    answers.push(
      await creator
        .getByRole("button", { name: new RegExp(`^${name}`) })
        .last()
        .evaluate(filmChoice),
    );
  }
  return answers;
}

export async function measure(): Promise<Figure[]> {
  const desktop = await startDesktop({ files: QUIET_USER });
  try {
    const creator = await openCreator(desktop);
    const drawer = creator.getByRole("dialog");
    // The fashion girl has the largest pictures.
    await press(creator, "Violet Fashion Companion");
    const action = await choose(creator, ["Wave", "Bow", "Stretch"]);

    await press(creator, "Color");
    const color = await choose(creator, ["Red color", "Green color", "Blue color"]);
    await press(drawer, "Outfits");
    const costume = await choose(creator, ["Cherry punk", "Mint street", "Berry idol"]);
    await press(drawer, "Hairstyles");
    // Measured apart from the others and before them: this one may load files and is judged by
    // time, while those after it are held to a few frames and no loads at all.
    const firstHair = await choose(creator, ["Sleek bob"]);
    const hair = await choose(creator, ["Twin tails", "Grape buns", "Side braid"]);
    await press(drawer, "Eyewear");
    const eyewear = await choose(creator, ["Silver rounds", "Plum square", "Holo visor"]);
    await press(drawer, "Done");
    await press(creator, "Face designer");
    await press(creator, "Expressions");
    const face = await choose(creator, ["Laughing", "Surprised", "Playful"]);

    // The groups in `live` are judged by frames until the change shows, those in `loaded` by
    // milliseconds. Flickers are added up over both.
    const live = { "an action": action, "a hairstyle": hair, eyewear, "a face": face };
    const loaded = { "a color": color, "a costume": costume, "a first hairstyle": firstHair };
    const total = (answers: Answer[], key: keyof Answer) => answers.reduce((sum, answer) => sum + answer[key], 0);
    return [
      ...Object.entries(live).map(
        ([what, answers]): Figure => ({
          name: `Creator: frames until ${what} shows`,
          value: median(answers.map(({ frames }) => frames)),
          unit: "frames",
          goal: 3,
        }),
      ),
      ...Object.entries(loaded).map(
        ([what, answers]): Figure => ({
          name: `Creator: time until ${what} shows`,
          value: median(answers.map(({ ms }) => ms)),
          unit: "ms",
          goal: 1000,
        }),
      ),
      {
        name: "Creator: files loaded for a hairstyle, eyewear or a face",
        value: total([...hair, ...eyewear, ...face], "loads"),
        unit: "files",
        goal: 0,
      },
      {
        name: "Creator: frames in which the preview flickers",
        value: total(Object.values({ ...live, ...loaded }).flat(), "flickers"),
        unit: "frames",
        goal: 0,
      },
    ];
  } finally {
    await desktop.close();
  }
}
