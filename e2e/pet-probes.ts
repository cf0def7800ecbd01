// Ways to look at the companion in the pet window, and to find its actions in its menu.
import type { Locator } from "playwright-core";
import { allActionsEntry } from "../src/app/menus/action-menu";
import type { MenuEntry } from "../src/app/menus/menu-entry";
import type { CharacterProject } from "../src/character/project/character-project";
import { describeCharacter } from "../src/companions/actions/menu-character";
import type { DesktopLocale } from "../src/shell/locale";
import type { Desktop } from "./desktop";

/** What the pet canvas showed in one frame of the display. Lengths are units of the 300 × 350 stage. */
export interface PetFrame {
  state: string;
  /** How it was drawn, such as "sprite wave" or "skeleton parts, sofa". */
  figure: string;
  /** The share of the stage that is solid, and the box around that. */
  solid: number;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** The pet canvas, when its data attributes have these values: `{ state: "idle", "assets-ready": "true" }`. */
export function petCanvas(desktop: Desktop, data: Record<string, string> = {}): Locator {
  const selector = Object.entries(data).map(([name, value]) => `[data-${name}="${value}"]`);
  return desktop.window("pet").locator(`canvas${selector.join("")}`);
}

/** Films the pet from now on, so that no short action is missed on a slow machine. The result fetches the film so far. */
export async function filmPet(desktop: Desktop): Promise<() => Promise<PetFrame[]>> {
  const film = await petCanvas(desktop).evaluateHandle((canvas: HTMLCanvasElement) => {
    const CELL = 5;
    const [columns, rows] = [300 / CELL, 350 / CELL];
    // Through a copy, since reading the pet's own canvas would slow its drawing down.
    const copy = new OffscreenCanvas(columns, rows).getContext("2d", { willReadFrequently: true })!;
    copy.globalCompositeOperation = "copy";
    const frames: PetFrame[] = [];
    void (async () => {
      while (await new Promise(requestAnimationFrame)) {
        copy.drawImage(canvas, 0, 0, columns, rows);
        const { data } = copy.getImageData(0, 0, columns, rows);
        const cells = [...Array(columns * rows).keys()].filter((cell) => data[4 * cell + 3]! > 100);
        const xs = cells.map((cell) => (cell % columns) * CELL);
        const ys = cells.map((cell) => Math.floor(cell / columns) * CELL);
        const { state = "", figure = "" } = canvas.dataset;
        const box = { left: Math.min(...xs), right: Math.max(...xs) + CELL, top: ys[0]!, bottom: ys.at(-1)! + CELL };
        frames.push({ state, figure, solid: cells.length / (columns * rows), ...box });
      }
    })();
    return frames;
  });
  const fetched: PetFrame[] = [];
  return async () => {
    // As text, which crosses far more quickly than thousands of objects.
    const added = await film.evaluate((frames, from) => JSON.stringify(frames.slice(from)), fetched.length);
    fetched.push(...JSON.parse(added));
    return fetched;
  };
}

/** How often the pet canvas is painted while the display shows that many frames. */
export function paintsDuring(desktop: Desktop, displayFrames: number): Promise<number> {
  return petCanvas(desktop).evaluate(async (canvas: HTMLCanvasElement, frames) => {
    const context = canvas.getContext("2d")!;
    let paints = 0;
    context.drawImage = new Proxy(context.drawImage, {
      apply(draw, self, args) {
        if (context.globalCompositeOperation === "copy") paints++;
        Reflect.apply(draw, self, args);
      },
    });
    for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
    Reflect.deleteProperty(context, "drawImage");
    return paints;
  }, displayFrames);
}

/** The labels that lead through a template character's menu to a state. */
export function menuPathTo(state: string, locale: DesktopLocale, project: CharacterProject | null = null): string[] {
  const character = describeCharacter({ project, rig: null, hasPicture: false });
  let played = "";
  const search = (entries: readonly MenuEntry[]): string[] | undefined => {
    for (const { label = "", submenu, click } of entries) {
      click?.();
      const rest = played === state ? [] : submenu && search(submenu);
      if (rest) return [label, ...rest];
    }
  };
  const root =
    character.mode !== "ultra-video" && allActionsEntry({ locale, character, play: (next) => (played = next) });
  const path = root && search([root]);
  if (!path) throw new Error(`The menu has no "${state}"`);
  return path;
}
