// Ways to open the character creator and to look at its preview.
import type { FrameLocator, Locator } from "playwright-core";
import { hexToRgb } from "../src/shell/color";
import { type Desktop, RETURNING_USER } from "./desktop";

/** The files of a user whose companion stays where it is. */
export const QUIET_USER = { ...RETURNING_USER, "companion-behavior.json": { mode: "quiet" } };

/** Opens the creator from the pet's menu and waits until its preview is assembled. */
export async function openCreator(desktop: Desktop): Promise<FrameLocator> {
  await desktop.chooseFromPetMenu("Character and display", "Edit template and face");
  const creator = desktop.window("import");
  await previewCanvas(creator, { "assets-ready": "true" }).waitFor();
  return creator;
}

/** The preview, when nothing is being applied to it and its data attributes have these values. */
export function previewCanvas(creator: FrameLocator, data: Record<string, string> = {}): Locator {
  const selector = Object.entries(data).map(([name, value]) => `[data-${name}="${value}"]`);
  return creator.locator(`[aria-busy="false"] canvas[data-figure]${selector.join("")}`);
}

/** Presses a button by the start of its name, with the keyboard. */
export function press(within: FrameLocator | Locator, name: string): Promise<void> {
  return within
    .getByRole("button", { name: new RegExp(`^${name}`), disabled: false })
    .first()
    .press("Enter");
}

/** The share of a canvas's solid pixels that have about this color. */
export function shareOf(canvas: Locator, color: string): Promise<number> {
  return canvas.evaluate((element: HTMLCanvasElement, wanted) => {
    const copy = new OffscreenCanvas(300, 350).getContext("2d")!;
    copy.drawImage(element, 0, 0, 300, 350);
    const { data } = copy.getImageData(0, 0, 300, 350);
    let [solid, alike] = [0, 0];
    for (let offset = 0; offset < data.length; offset += 4) {
      if (data[offset + 3]! < 250) continue;
      solid++;
      if (wanted.every((level, channel) => Math.abs(data[offset + channel]! - level) < 14)) alike++;
    }
    return alike / solid;
  }, hexToRgb(color));
}
