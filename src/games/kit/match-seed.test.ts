/*
 * Checks that seeds for successive matches advance by a fixed amount within 32 bits.
 */
import { expect, it } from "vitest";
import { matchSeed } from "./match-seed";

it("starts with the session's seed, wraps at 32 bits and never returns 0", () => {
  expect([0, 1, 2].map((match) => matchSeed(7, match))).toEqual([7, 2_654_435_776, 1_013_904_249]);
  // This sum is exactly 2 ** 32, which wraps to 0 and is replaced by 1.
  expect(matchSeed(2 ** 32 - 2_654_435_769, 1)).toBe(1);
});
