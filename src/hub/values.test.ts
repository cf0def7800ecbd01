/*
 * Holds both list readers to little work on long input: `parseList` gives up at the 201st
 * unreadable element, `listOf` before the first.
 */
import { expect, it, vi } from "vitest";
import { z } from "zod";
import { listOf, parseList } from "./values";

it("leaves out what it can't read, and reads no more of a long bad list than tells that it is one", () => {
  const parse = vi.fn((value: unknown) => (typeof value === "string" ? value : null));
  expect(parseList(["a", 1, "b"], parse)).toEqual(["a", "b"]);
  expect(parseList(Array(100_000).fill(1), parse)).toBeNull();
  expect(parse.mock.calls.length).toBeLessThan(1000);

  // Accepts everything, so only the length can refuse the list.
  const element = vi.fn(() => true);
  expect(listOf(z.custom(element), { max: 5 }).safeParse(Array(100_000)).success).toBe(false);
  expect(element).not.toHaveBeenCalled();
});
