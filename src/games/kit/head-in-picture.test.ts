/*
 * Paints simple figures into a transparent picture and checks where `findHead` puts the middle of
 * the head. Shapes are functions that tell whether they cover a point, so a figure is just a list
 * of them.
 */
import { expect, it } from "vitest";
import { findHead } from "./head-in-picture";

type Shape = (x: number, y: number) => boolean;

/**
 * Width and height are full diameters, hence the 0.25: half of each, squared.
 */
const oval =
  (centerX: number, centerY: number, width: number, height: number): Shape =>
  (x, y) =>
    ((x - centerX) / width) ** 2 + ((y - centerY) / height) ** 2 < 0.25;
const box =
  (left: number, top: number, width: number, height: number): Shape =>
  (x, y) =>
    x >= left && x < left + width && y >= top && y < top + height;

/**
 * Head, neck, body and legs. The neck is 10 wide, under the 17 or so that count as a head in a
 * figure 240 high; so is the raised arm below, at 12.
 */
const PERSON = [oval(60, 40, 24, 32), box(55, 54, 10, 12), box(35, 64, 50, 90), box(40, 150, 40, 90)];

it.each<[string, [number, number], Shape[], [number, number] | null]>([
  ["a person's head", [120, 240], PERSON, [60, 40]],
  ["it under a raised arm", [120, 240], [...PERSON, box(88, 4, 12, 90)], [60, 40]],
  ["a whole animal on four legs", [200, 120], [box(0, 30, 200, 50), box(10, 80, 20, 40)], [100, 60]],
  ["none in a figure without a neck", [100, 200], [box(0, 0, 100, 200)], null],
])("finds %s", (_name, [width, height], shapes, middle) => {
  // Only the fourth byte of a pixel, its opacity, is set, since `findHead` reads nothing else.
  const data = new Uint8ClampedArray(width * height * 4);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) if (shapes.some((covers) => covers(x, y))) data[(y * width + x) * 4 + 3] = 255;
  }
  const head = findHead({ data, width, height });
  // If either is null, the case passes only when both are.
  if (!head || !middle) return expect(head).toBe(middle);
  expect(Math.hypot(head.x + head.width / 2 - middle[0], head.y + head.height / 2 - middle[1])).toBeLessThan(5);
});
