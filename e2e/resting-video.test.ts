import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { runInChromium } from "../tools/run-in-chromium";
import type { run } from "./resting-video.page";

it("cuts the window down to all that a resting video shows of the companion, and only while it rests", async () => {
  const clip = await readFile(new URL("./tilting-block.webm", import.meta.url), "base64");
  const page = new URL("./resting-video.page.tsx", import.meta.url);
  const report = await runInChromium<typeof run>(page, `data:video/webm;base64,${clip}`);
  expect(report).toMatchObject({ hasWholeFigure: true, shapeInAction: null });
  expect(report.widthShare).toBeLessThan(0.7);
});
