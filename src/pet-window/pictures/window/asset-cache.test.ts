/*
 * Drives AssetCache through eviction, timed release and retry with a stub decoder that logs each
 * attempt. Ages are measured with performance.now() and sweeps run on setTimeout, so the fake
 * clock has to move both.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import type { Picture } from "../../../shell/window/surface";
import { AssetCache, type CacheRules } from "./asset-cache";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function cacheWith(rules: CacheRules, missing = new Set<string>()) {
  const decoded: string[] = [];
  const cache = new AssetCache(rules, async (path) => {
    // Logged before the throw, so that failed attempts count as loads too.
    decoded.push(path);
    if (missing.has(path)) throw new Error("404");
    return { path } as unknown as Picture;
  });
  return { cache, decoded };
}

it("decodes a picture once, however many frames ask meanwhile, and drops the least recently drawn one", async () => {
  const { cache, decoded } = cacheWith({ capacity: 2 });
  expect([cache.get("a"), cache.get("a"), cache.status("a")]).toEqual([null, null, "loading"]);
  await cache.load("a");
  await cache.load("b");
  // Makes "b" the least recently used, so loading "c" into the two places evicts "b" and not "a".
  cache.get("a");
  await cache.load("c");
  expect(decoded).toEqual(["a", "b", "c"]);
  expect(decoded.map((path) => cache.status(path))).toEqual(["ready", "idle", "ready"]);
});

it("releases what is no longer drawn, keeps what is, and ends with no timer running", async () => {
  const { cache } = cacheWith({ capacity: 9, releaseAfterMs: 1000 });
  await Promise.all([cache.load("shown"), cache.load("left")]);
  // Sweeps come at 1000 and 2000 ms. The first finds "left" 1000 ms old and releases it, but
  // "shown" was used at 900.
  for (let frame = 0; frame < 25; frame++) {
    expect(cache.get("shown")).not.toBeNull();
    vi.advanceTimersByTime(100);
  }
  expect(cache.status("left")).toBe("idle");
  // "shown" was last used at 2400 ms: the sweep at 3000 keeps it, the one at 4000 releases it, and
  // an empty cache schedules no other.
  vi.advanceTimersByTime(2000);
  expect([cache.status("shown"), vi.getTimerCount()]).toEqual(["idle", 0]);
});

it.each([
  [5000, "ready", 2],
  [undefined, "failed", 1],
])(
  "with retryAfterMs %s, a picture that turns up later ends %s after %i loads",
  async (retryAfterMs, status, loads) => {
    const missing = new Set(["a"]);
    const { cache, decoded } = cacheWith({ capacity: 1, retryAfterMs }, missing);
    expect(await cache.load("a")).toBeNull();
    missing.clear();
    // Frames are 16 ms apart, so frame 300 is at 4800 ms, before the retry is due; frame 313, at
    // 5008 ms, is the first to start it.
    for (let frame = 0; frame < 400; frame++) {
      cache.get("a");
      if (frame < 300) expect(cache.status("a")).toBe("failed");
      await vi.advanceTimersByTimeAsync(16);
    }
    expect([cache.status("a"), decoded.length]).toEqual([status, loads]);
  },
);
