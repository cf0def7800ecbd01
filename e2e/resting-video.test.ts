/*
 * Plays a short clip as a resting companion in Chromium and checks the window shapes that the page
 * reports.
 */
import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { openInChromium } from "../tools/run-in-chromium";

it("cuts the window down to all that a resting video shows of the companion, and only while it rests", async () => {
  const clip = await readFile(new URL("./tilting-block.webm", import.meta.url), "base64");
  const entry = new URL("./resting-video.page.tsx", import.meta.url);
  const { page, call, close } = await openInChromium<typeof import("./resting-video.page")>(entry);
  try {
    const report = await call("run", `data:video/webm;base64,${clip}`);
    expect(report).toMatchObject({ hasWholeFigure: true, shapeInAction: null });
    const narrow = 0.7 * page.viewportSize()!.width;
    expect(report.width).toBeLessThan(narrow);

    await page.mouse.move(100, 100);
    // While the button is held the companion isn't at rest, so the shape has to be null through
    // eight rounds.
    await page.mouse.down();
    expect(await call("shapeAfter", 8)).toBeNull();
    await call("fillPicture");
    await page.mouse.up();
    await page.waitForTimeout(700);
    // Narrow again: the picture filled meanwhile must not widen the new shape.
    expect((await call("shapeAfter", 8))?.width).toBeLessThan(narrow);
  } finally {
    await close();
  }
});
