/*
 * Checks with one run of requests when the cache calls its loader and when it answers by itself.
 */
import { expect, it } from "vitest";
import { AsyncLruCache } from "./async-lru-cache";

it("shares loads, drops the least recently used one and forgets a failure", async () => {
  const cache = new AsyncLruCache<string>(2);
  const made: string[] = [];
  const ask = (key: string) =>
    cache.getOrCreate(key, async () => {
      made.push(key);
      return key === "bad" ? Promise.reject(new Error(key)) : key;
    });
  await Promise.all(["a", "b", "a", "c", "a", "b"].map(ask));
  await expect(ask("bad")).rejects.toThrow();
  await expect(ask("bad")).rejects.toThrow();
  // With room for two, "c" pushes out "b", as "a" was asked for again in between.
  expect(made).toEqual(["a", "b", "c", "b", "bad", "bad"]);
});
