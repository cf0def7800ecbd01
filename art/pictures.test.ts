/*
 * Checks the packaged pictures against the code that draws them. One test asks the ledger whether
 * any job is stale; the other redraws the sample jobs in memory and compares the results with the
 * files on disk. JSON must match by value, while pictures may differ slightly, since they are
 * compared as coarse blocks.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { loadImage } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { blank, pixelsOf, resized } from "./felt/pictures";
import { drawJob } from "./pipeline/draw-job";
import { ROOT } from "./pipeline/files";
import { isStale, listJobs, loadJob } from "./pipeline/job-list";
import { readLedger } from "./pipeline/ledger";

const jobs = await listJobs(ROOT, { reload: true });

/** In levels of 255. Another processor rounds differently, which moves single hairs and the palette but no shapes. */
const LARGEST_DIFFERENCE = 16;
/**
 * Averaging 64 pixels forgives specks but not shapes: one pixel that is off by 255 moves its block
 * by about 4, while a patch of 4 by 4 moves it by about 64, far over the limit.
 */
const BLOCK = 8;

/** The picture's size, and its blocks averaged over mid grey, where a change of alpha shows as well. */
async function impressionOf(file: Uint8Array) {
  const image = await loadImage(file);
  const context = blank(image.width, image.height);
  context.fillStyle = "#808080";
  context.fillRect(0, 0, image.width, image.height);
  context.drawImage(image, 0, 0);
  const blocks = pixelsOf(resized(context.canvas, image.width / BLOCK, image.height / BLOCK));
  return { size: [image.width, image.height], blocks };
}

test("no packaged picture is missing or older than its sources", () => {
  const ledger = readLedger(ROOT);
  const stale = jobs.filter((job) => isStale(ROOT, job, ledger)).map((job) => job.name);
  expect(stale, "`npm run art` redraws them").toEqual([]);
});

test.for(jobs.filter((job) => job.sample))("$name still draws what is packaged", { timeout: 120_000 }, async (job) => {
  const files = new Map<string, Uint8Array>();
  // The callback only collects the files, so the packaged ones stay untouched for the comparison
  // below.
  await drawJob(await loadJob(ROOT, job), (path, content) => files.set(path, content));

  for (const [path, content] of files) {
    const packaged = readFileSync(join(ROOT, path));
    if (path.endsWith(".json")) {
      expect(JSON.parse(Buffer.from(content).toString()), path).toEqual(JSON.parse(packaged.toString()));
      continue;
    }
    const [drawn, kept] = await Promise.all([impressionOf(content), impressionOf(packaged)]);
    // Sizes are compared first because the blocks are matched by index, which means the same spot
    // only in pictures of equal size.
    expect(drawn.size, path).toEqual(kept.size);
    const difference = drawn.blocks.reduce((most, level, at) => Math.max(most, Math.abs(level - kept.blocks[at]!)), 0);
    expect(difference, path).toBeLessThanOrEqual(LARGEST_DIFFERENCE);
  }
});
