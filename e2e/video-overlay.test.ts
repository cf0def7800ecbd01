/*
 * Runs the overlay page in Chromium with four actions and compares the colors seen, the events and
 * the alert with what each clip must give.
 */
import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { runInChromium } from "../tools/run-in-chromium";
import type { run } from "./video-overlay.page";

// A red figure before a green screen for a second, a blue one for the next, and then a second without a screen.
const CLIP = `data:video/webm;base64,${await readFile(new URL("./green-screen.webm", import.meta.url), "base64")}`;

const action = (startSeconds: number, endSeconds: number, loop: boolean, videoUrl = CLIP) => ({
  actionId: "wave",
  displayName: "Wave",
  runtimeAsset: { videoUrl },
  trim: { startSeconds, endSeconds },
  loop,
});

it("plays a video action keyed and trimmed, loops without a blink, and never shows a frame that didn't key", async () => {
  // The reports come back in the order of the actions.
  const [once, looped, unkeyable, broken] = await runInChromium<typeof run>(
    new URL("./video-overlay.page.tsx", import.meta.url),
    [
      action(0.3, 1.7, false),
      action(1.1, 1.5, true),
      action(1.1, 2.8, false),
      action(0, 1, true, "data:video/webm;base64,AAAA"),
    ],
  );
  // Crosses from red to blue at second 1. The page presses Escape twice, yet "closed" comes once.
  expect(once).toEqual({ seen: ["red on clear", "blue on clear"], events: ["ended", "closed"], hasAlert: false });
  // Lies wholly within the blue second, so a blink or a red frame at the loop would add an entry.
  expect(looped).toEqual({ seen: ["blue on clear"], events: ["closed"], hasAlert: false });
  // From second 2 on there is no screen to key, so the picture is cleared.
  expect(unkeyable).toEqual({
    seen: ["blue on clear", "clear on clear"],
    events: ["The frame could not be keyed", "closed"],
    hasAlert: true,
  });
  expect(broken).toEqual({ seen: [], events: ["The video can't be decoded", "closed"], hasAlert: true });
});
