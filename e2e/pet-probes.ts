// Ways to look at the companion in the pet window.
import type { Locator } from "playwright-core";
import type { Rect } from "../src/shell/geometry";
import type { Desktop } from "./desktop";

/** The pet canvas, when its data attributes have these values: `{ state: "idle", "assets-ready": "true" }`. */
export function petCanvas(desktop: Desktop, data: Record<string, string> = {}): Locator {
  const selector = Object.entries(data).map(([name, value]) => `[data-${name}="${value}"]`);
  return desktop.window("pet").locator(`canvas${selector.join("")}`);
}

/** The share of a rectangle of the 300 × 350 stage that is covered by something solid. */
export function coverage(desktop: Desktop, area: Rect): Promise<number> {
  return petCanvas(desktop).evaluate((canvas: HTMLCanvasElement, { x, y, width, height }) => {
    // Through a copy, since reading the pet's own canvas would slow its drawing down.
    const copy = new OffscreenCanvas(300, 350).getContext("2d")!;
    copy.drawImage(canvas, 0, 0, 300, 350);
    const { data } = copy.getImageData(x, y, width, height);
    return data.filter((value, index) => index % 4 === 3 && value > 200).length / (width * height);
  }, area);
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
