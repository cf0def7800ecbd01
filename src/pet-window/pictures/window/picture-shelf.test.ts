/*
 * Holds PictureShelf to its contract towards code that asks for pictures every frame: get answers
 * at once, with null until the picture is there, while load can be awaited. A stub decoder logs
 * the paths it is asked for, and fake timers stand in for the waiting.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import type { Picture } from "../../../shell/window/surface";
import { PictureShelf, type ShelfRules } from "./picture-shelf";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function shelfWith(rules: ShelfRules, missing = new Set<string>()) {
  const decoded: string[] = [];
  const shelf = new PictureShelf(rules, async (path) => {
    decoded.push(path);
    // The set is read at each call, so a test can clear it later to make the picture turn up.
    if (missing.has(path)) throw new Error("404");
    return { path } as unknown as Picture;
  });
  return { shelf, decoded };
}

it("decodes a picture once, however many frames ask meanwhile, and drops the least recently drawn one", async () => {
  const { shelf, decoded } = shelfWith({ capacity: 2 });
  expect([shelf.get("a"), shelf.get("a"), shelf.status("a")]).toEqual([null, null, "loading"]);
  await shelf.load("a");
  await shelf.load("b");
  // This use has to count as recent: "c" must then push out "b", although "a" was loaded earlier.
  shelf.get("a");
  await shelf.load("c");
  expect(decoded).toEqual(["a", "b", "c"]);
  expect(decoded.map((path) => shelf.status(path))).toEqual(["ready", "idle", "ready"]);
});

it("releases what is no longer drawn, keeps what is, and ends with no timer running", async () => {
  const { shelf } = shelfWith({ capacity: 9, releaseAfterMs: 1000 });
  await Promise.all([shelf.load("shown"), shelf.load("left")]);
  // The 25 frames span 2500 ms, well past the 1000 ms limit, so "shown" survives only if each get
  // renews it.
  for (let frame = 0; frame < 25; frame++) {
    expect(shelf.get("shown")).not.toBeNull();
    vi.advanceTimersByTime(100);
  }
  expect(shelf.status("left")).toBe("idle");
  vi.advanceTimersByTime(2000);
  expect([shelf.status("shown"), vi.getTimerCount()]).toEqual(["idle", 0]);
});

it.each([
  [5000, "ready", 2],
  [undefined, "failed", 1],
])(
  "with retryAfterMs %s, a picture that turns up later ends %s after %i loads",
  async (retryAfterMs, status, loads) => {
    const missing = new Set(["a"]);
    const { shelf, decoded } = shelfWith({ capacity: 1, retryAfterMs }, missing);
    // A failed decode must resolve to null here and not reject.
    expect(await shelf.load("a")).toBeNull();
    missing.clear();
    for (let frame = 0; frame < 400; frame++) {
      shelf.get("a");
      if (frame < 300) expect(shelf.status("a")).toBe("failed");
      // The async variant also lets pending promises settle, so a retry started by one frame can
      // finish before a later one.
      await vi.advanceTimersByTimeAsync(16);
    }
    expect([shelf.status("a"), decoded.length]).toEqual([status, loads]);
  },
);
