/*
 * Checks that borrowers with equal inputs share one load, that the value is released with its last
 * user, and that a failed load isn't kept.
 */
import { expect, it, vi } from "vitest";
import { SharedLoads } from "./shared-loads";

it("loads once for all who need the same, and releases when the last is done", async () => {
  const release = vi.fn();
  const shared = new SharedLoads<object>(release);
  // Each call makes a new object, so identity tells whether two borrowers share a load.
  const load = vi.fn(async () => ({}));
  // The second borrower comes while the first load is still pending, and joins it.
  const [first, second, other] = await Promise.all([
    shared.borrow(["doll", 1], load),
    shared.borrow(["doll", 1], load),
    shared.borrow(["doll", 2], load),
  ]);
  expect(second).toBe(first);
  expect(other).not.toBe(first);
  expect(load).toHaveBeenCalledTimes(2);

  shared.giveBack(first);
  expect(release).not.toHaveBeenCalled();
  shared.giveBack(second);
  expect(release.mock.calls).toEqual([[first]]);
  // A released value is forgotten, so the same inputs load again.
  expect(await shared.borrow(["doll", 1], load)).not.toBe(first);
});

it("tries anew after a failure", async () => {
  const shared = new SharedLoads<string>(() => {});
  await expect(shared.borrow(["doll"], () => Promise.reject(new Error("offline")))).rejects.toThrow("offline");
  expect(await shared.borrow(["doll"], async () => "there")).toBe("there");
});
