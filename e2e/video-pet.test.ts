/*
 * Drives the whole application through the life of a video companion: one video generated from a
 * still picture, one uploaded, a locked screen, a drag, a game, and the switch to a template and
 * back. What the user sees is measured by reading the pet's canvas, while the creator's part is
 * called over the bridge of the import window. All steps share one desktop and one cloud, so each
 * starts from the state that the last one left, and the paid items at the end cover both calls for
 * a generation.
 */
import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { openCloud } from "../services/cloud/stand-in.fixture";
import { toPngDataUrl } from "../src/companions/files/main/data-url";
import { generationOf, plainPicture, uploadOf } from "../src/video-actions/main/video-stores.fixture";
import { PASSED } from "../src/video-actions/records/video.fixture";
import type { UltraVideoAction } from "../src/video-actions/records/video-action";
import type { UltraVideoTask } from "../src/video-actions/records/video-task";
import { dollOnGreen, GREEN_SCREEN_SIZE } from "../tools/drawn/green-screen";
import { type Desktop, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { petCanvas } from "./pet-probes";

/** Counts the pixels that can be seen, and how many of them are green, or blue. */
function seenPixels(desktop: Desktop) {
  return desktop
    .window("pet")
    .locator(".ultra-video-pet-overlay__canvas")
    .evaluate((canvas: HTMLCanvasElement) => {
      const { data } = canvas.getContext("2d")!.getImageData(0, 0, canvas.width, canvas.height);
      const seen = { all: 0, green: 0, blue: 0 };
      // Four bytes make a pixel, so `at` is the index of its red and `at + 3` that of its alpha.
      // An alpha of 24 or less counts as unseen, here and for the neighbours below.
      for (let at = 0; at < data.length; at += 4) {
        const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(at, at + 4);
        if (alpha <= 24) continue;
        seen.all++;
        // An edge pixel has an unseen neighbour to the left, right, above or below: with a width
        // of 100, the one above byte 800 starts at 400. Beyond the first or last row the lookup
        // gives undefined, which compares as false, so those borders make no edge. Green has to
        // lead both other colours by more than 16: (90, 110, 80) counts, (90, 106, 80) does not.
        const isAtEdge = [-1, 1, -canvas.width, canvas.width].some((step) => data[at + 4 * step + 3]! <= 24);
        if (isAtEdge && green > Math.max(red, blue) + 16) seen.green++;
        if (blue > red + 100) seen.blue++;
      }
      return seen;
    });
}

/** Calls the creator's bridge for something that closes its window, which may be gone before the answer is out. */
async function finishWith(desktop: Desktop, method: string, ...values: unknown[]): Promise<void> {
  const answer = desktop.callBridge(await desktop.frame("import"), method, ...values);
  // A rejection passes only if it speaks of something detached or destroyed; any other error fails
  // the test here. An answer that does arrive is accepted unread.
  await answer.catch((error) => expect(String(error)).toMatch(/detached|destroyed/));
  // Without this wait, a later `openImportWindow` could meet a window that is still closing.
  await desktop.windowElement("import").waitFor({ state: "detached" });
}

it("stands on the desktop as a video, plays a second one, joins a game, and comes back from a template", async () => {
  const cloud = await openCloud();
  const desktop = await openDesktop({ env: cloud.env, files: RETURNING_USER, random: 0.6 });
  const pet = desktop.window("pet");
  const ask = <Answer>(method: string, payload?: unknown) => desktop.callBridge<Answer>("import", method, payload);
  const firstVideo = generationOf("first", {
    sourceImageDataUrl: toPngDataUrl(await dollOnGreen()),
    ...GREEN_SCREEN_SIZE,
  });
  const resting = pet.getByRole("region", { name: "Desktop idle action" });
  const isPaused = () => pet.locator("video").evaluate((video: HTMLVideoElement) => video.paused);
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();

  await desktop.callBridge("pet", "openImportWindow");
  const { actionId, jobId } = await ask<UltraVideoTask>("generateUltraVideoAction", firstVideo);
  // Arrays match only at equal length, so this also says that there is a single task. It must have
  // come as far as validation before it is finalized.
  await expect.poll(() => ask("listUltraVideoTasks")).toMatchObject([{ status: "validating" }]);
  await finishWith(desktop, "finalizeUltraVideoAction", { actionId, jobId, quality: PASSED });
  await expect.poll(async () => (await seenPixels(desktop)).all).toBeGreaterThan(10_000);
  // No blue now is what lets the count above 300 further down prove that the second video is
  // playing.
  expect(await seenPixels(desktop)).toMatchObject({ green: 0, blue: 0 });

  await expect.poll(isPaused).toBe(false);
  await desktop.page.evaluate('desktop.power("lock-screen")');
  await expect.poll(isPaused).toBe(true);
  await desktop.page.evaluate('desktop.power("unlock-screen")');
  await expect.poll(isPaused).toBe(false);

  const from = await desktop.pointAtPet();
  // Measured anew at each poll. The button is released only after the window has been seen to
  // move, so the pet must follow during the drag and not just at its end.
  const left = async () => (await desktop.windowElement("pet").boundingBox())!.x;
  const before = await left();
  await desktop.page.mouse.down();
  await desktop.page.mouse.move(from.x - 40, from.y);
  await expect.poll(left).toBeLessThan(before);
  await desktop.page.mouse.up();

  await resting.press("F2");
  await expect.poll(async () => (await desktop.frame("import")).url()).toContain("#/ultra-video");
  // Between these two times the file shows a blue figure.
  const clip = {
    fileName: "blue.webm",
    mimeType: "video/webm",
    sourceDurationSeconds: 3,
    trimStartSeconds: 1.1,
    trimEndSeconds: 1.5,
    loop: true,
  } as const;
  const videoData = new Uint8Array(await readFile(new URL("./green-screen.webm", import.meta.url)));
  // The upload is finalized by its `actionId` alone, while the generated video was given its
  // `jobId` as well.
  const upload = await ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("Blue", { ...clip, videoData }));
  await ask("finalizeUltraVideoAction", { actionId: upload.actionId, quality: PASSED });
  await desktop.closeWindow("import");
  await pet.getByRole("button", { name: "Stop" }).press("Enter");

  await resting.press("Space");
  await desktop.choose("All video actions", "Blue");
  await expect.poll(async () => (await seenPixels(desktop)).blue).toBeGreaterThan(300);
  await pet.getByRole("region", { name: "Blue" }).press("Escape");
  await expect.poll(async () => (await seenPixels(desktop)).blue).toBe(0);

  await desktop.chooseFromPetMenu("Character and display", "Companion size", /^Small/);
  // The game is opened only once the window has its small height, so the portrait is measured with
  // that size in force.
  await expect.poll(async () => (await desktop.windowElement("pet").boundingBox())!.height).toBe(280);
  await desktop.chooseFromPetMenu("Games", /Rock/);
  const portrait = pet.getByTestId("game-mode-lobby").locator('img[src^="data:image/png"]').first();
  // In a game it is as sharp as one of the usual size.
  expect(await portrait.evaluate((image: HTMLImageElement) => image.naturalHeight)).toBeGreaterThan(250);
  await pet.getByTestId("game-mode-lobby-back").press("Enter");
  await resting.waitFor();

  await desktop.chooseFromPetMenu("Character and display", "Switch companion mode");
  await finishWith(desktop, "saveTemplateFaceProject", plainPicture("tan"), RETURNING_USER["pet-project.json"]);
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  await desktop.callBridge("pet", "openImportWindow");
  // The same picture and settings under a new `requestId`. This time the generating call itself is
  // expected to close the window, with no finalizing after it.
  await finishWith(desktop, "generateUltraVideoAction", { ...firstVideo, requestId: "again" });
  await expect.poll(async () => (await seenPixels(desktop)).all).toBeGreaterThan(10_000);
  // Generation was asked for twice, but one item may be paid: a second charge would give two
  // entries and fail.
  expect(cloud.paidItems()).toEqual(["video"]);
});
