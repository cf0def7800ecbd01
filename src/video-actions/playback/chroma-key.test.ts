import { expect, it } from "vitest";
import { chromaKeyPixels, clearGreenFringe, gainForScreen, isChromaKeySafe, reachesSides } from "./chroma-key";

const SCREEN = [0, 255, 0, 255];
const FELT = [220, 160, 100, 255];
const MOSS = [110, 150, 100, 255];

it.each([
  ["the screen", SCREEN, [0, 71, 0, 0]],
  ["a shadow on it", [5, 130, 5, 255], [5, 40, 5, 0]],
  ["spill on an edge", [100, 163, 80, 255], [100, 150, 80, 192]],
  ["felt", FELT, FELT],
  ["black", [0, 0, 0, 255], [0, 0, 0, 255]],
])("keys %s", (_, pixel, keyed) => {
  const data = new Uint8ClampedArray(pixel);
  chromaKeyPixels(data);
  expect([...data]).toEqual(keyed);
});

it.each([
  ["a figure before the screen", [70, 30, 0], true],
  ["an empty screen", [100, 0, 0], false],
  ["too little screen", [10, 90, 0], false],
  ["green left on the figure", [70, 28, 2], false],
  ["no pixels", [0, 0, 0], false],
])("judges %s", (_, counts, isSafe) => {
  const pixels = [SCREEN, FELT, MOSS].flatMap((pixel, index) => Array(counts[index]).fill(pixel).flat());
  expect(isChromaKeySafe(chromaKeyPixels(new Uint8ClampedArray(pixels)))).toBe(isSafe);
});

it.each([
  ["pure green", SCREEN, true],
  ["a studio's cloth", [0, 177, 64, 255], true],
  ["a cloth in dim light", [60, 160, 70, 255], true],
  ["a greenish wall", MOSS, false],
])("fits the key to a screen of %s, and leaves the figure alone", (_, screen, isSafe) => {
  const data = new Uint8ClampedArray([...Array(700).fill(screen), ...Array(300).fill(FELT)].flat());
  expect(isChromaKeySafe(chromaKeyPixels(data, gainForScreen(data)))).toBe(isSafe);
  expect([...data.slice(-4)]).toEqual(FELT);
});

it("takes the green out of a figure's outline, but not out of its clothes", () => {
  const row = new Uint8ClampedArray([[0, 71, 0, 0], FELT, MOSS, FELT, MOSS].flat());
  clearGreenFringe(row, 5);
  expect([...row.slice(4)]).toEqual([FELT, [142, 135, 129, 198], FELT, MOSS].flat());
});

it.each([
  [[SCREEN, FELT, SCREEN], false],
  [[SCREEN, SCREEN, FELT], true],
])("notices a figure that is cut off at a side (%#)", (row, isCut) => {
  const data = new Uint8ClampedArray([SCREEN, SCREEN, SCREEN, ...row].flat());
  chromaKeyPixels(data);
  expect(reachesSides({ data, width: 3, height: 2 })).toBe(isCut);
});
