/*
 * Checks which way of drawing wins when several are possible, one table row for each case.
 */
import { expect, it } from "vitest";
import { chooseDrawingWay } from "./drawing-way";

const LOADED = { isLoaded: true, hasStandIn: false, canBeActedOut: false };
const LOADING = { isLoaded: false, hasStandIn: true, canBeActedOut: false };

it.each([
  ["a salute with its pictures", { sprite: LOADED }, "sprite"],
  ["a salute whose pictures are on their way", { sprite: LOADING }, "stand-in"],
  ["the same while there is nobody to stand in", { sprite: { ...LOADING, hasStandIn: false } }, "skeleton"],
  ["a walk whose pictures are on their way", { sprite: { ...LOADING, canBeActedOut: true } }, "skeleton"],
  ["a state without a sprite", { sprite: null }, "skeleton"],
  ["a bounce of the whole picture", { sprite: null, clip: "transform" }, "picture"],
  ["getting up from the chair that has a sprite", { sprite: LOADED, isGettingUpOrDown: true }, "skeleton"],
] as const)("%s", (_case, options, way) => {
  // The row is spread last, so it overrides the defaults. There is no default for sprite, so each
  // row has to give one: the last row's loaded sprite still loses to getting up.
  expect(chooseDrawingWay({ isGettingUpOrDown: false, clip: "skeletal", ...options })).toBe(way);
});
