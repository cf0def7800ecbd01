/*
 * A drawn arm with a mask and landmarks is cut out in place, and the alpha of six pixels is then
 * checked. Colors and mask disagree on purpose at the hand, so neither alone gives the right
 * outline.
 */
import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import type { Landmark } from "../vision/sightings";
import { clearAroundPerson } from "./person-matte";

const [WIDTH, HEIGHT] = [160, 80];
/**
 * The shade is about 111 from the wall in color but 192 from the sleeve, so the sleeve alone would
 * pull the fingers to the background.
 */
const [WALL, SLEEVE, SKIN, SHADE] = [
  [217, 210, 196],
  [30, 34, 52],
  [222, 184, 160],
  [176, 138, 122],
];

const isBetweenFingers = (x: number, y: number) => x >= 119 && x < 124 && y > 39 && y < 43;

/** An arm that lies along the middle of the picture, with the hand seen from its edge and its fingers in the shade. */
const colorAt = (x: number, y: number) => {
  if (x < 100 && Math.abs(y - 40) < 12) return SLEEVE;
  if (x >= 130 || Math.abs(y - 40) >= 3) return WALL;
  if (isBetweenFingers(x, y)) return WALL;
  return x < 118 ? SKIN : SHADE;
};

it("keeps a thin hand at the end of a dark sleeve, though its color is nearer to the wall's", () => {
  const places = Array.from(
    { length: WIDTH * HEIGHT },
    (_, pixel) => [pixel % WIDTH, Math.floor(pixel / WIDTH)] as const,
  );
  const data = Uint8ClampedArray.from(places.flatMap(([x, y]) => [...colorAt(x, y)!, 255]));
  const picture: Pixels = { data, width: WIDTH, height: HEIGHT };
  const mask = Float32Array.from(places, ([x, y]) => {
    if (isBetweenFingers(x, y)) return 0.8;
    // Comparing with the wall works by identity, as the same array is returned each time. At 0.8
    // the hand passes the limit for hands, 0.7, but not the 0.9 for other limbs.
    return colorAt(x, y) === WALL ? 0 : x < 100 ? 1 : 0.8;
  });
  const arm = new Map([11, 13, 15, 17, 19, 21].map((index, joint) => [index, [5, 50, 92, 110, 112, 104][joint]!]));
  const landmarks = Array.from({ length: 33 }, (_, index): Landmark => {
    const x = arm.get(index) ?? 0;
    return { x: x / WIDTH, y: 0.5, visibility: Number(x > 0) };
  });
  clearAroundPerson(picture, { mask, landmarks });
  const isKept = (x: number, y: number) => data[4 * (y * WIDTH + x) + 3] === 255;
  expect([isKept(50, 40), isKept(110, 40), isKept(126, 40)]).toEqual([true, true, true]);
  // The mask claims the gap at (121, 41), too, so only its color can clear it.
  expect([isKept(110, 50), isKept(121, 41), isKept(150, 40)]).toEqual([false, false, false]);
});
