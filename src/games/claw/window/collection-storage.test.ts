/*
 * Checks that loading a collection yields an empty list for missing, broken or wrongly shaped
 * data, drops unknown and repeated entries but keeps the order, and that loading and saving do not
 * throw without a storage.
 */
import { afterEach, expect, it, vi } from "vitest";
import { loadClawCollection, saveClawCollection } from "./collection-storage";

afterEach(() => vi.unstubAllGlobals());

it.each([
  [null, []],
  ["{broken", []],
  ['{"cat-standard":true}', []],
  ['["whale-starlight",7,"yeti","cat-standard","whale-starlight"]', ["whale-starlight", "cat-standard"]],
])("reads the stored collection %s", (stored, toyIds) => {
  vi.stubGlobal("localStorage", { getItem: () => stored });
  expect(loadClawCollection()).toEqual(toyIds);
});

it("plays on without a storage", () => {
  vi.stubGlobal("localStorage", undefined);
  saveClawCollection(["cat-standard"]);
  expect(loadClawCollection()).toEqual([]);
});
