import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import type { Landmark } from "../vision/sightings";
import { clearAroundPerson } from "./person-matte";

const [WIDTH, HEIGHT] = [160, 80];
const [WALL, SLEEVE, SKIN] = [
  [217, 210, 196],
  [30, 34, 52],
  [222, 184, 160],
];

/** An arm that lies along the middle of the picture, with the hand seen from its edge. */
const colorAt = (x: number, y: number) => {
  if (x < 100 && Math.abs(y - 40) < 12) return SLEEVE;
  return x < 130 && Math.abs(y - 40) < 3 ? SKIN : WALL;
};

it("keeps a thin hand at the end of a dark sleeve, though its color is nearer to the wall's", () => {
  const places = Array.from(
    { length: WIDTH * HEIGHT },
    (_, pixel) => [pixel % WIDTH, Math.floor(pixel / WIDTH)] as const,
  );
  const data = Uint8ClampedArray.from(places.flatMap(([x, y]) => [...colorAt(x, y)!, 255]));
  const picture: Pixels = { data, width: WIDTH, height: HEIGHT };
  const mask = Float32Array.from(places, ([x, y]) => Number(colorAt(x, y) !== WALL));
  const arm = new Map([11, 13, 15, 17, 19, 21].map((index, joint) => [index, [5, 50, 98, 126, 128, 120][joint]!]));
  const landmarks = Array.from({ length: 33 }, (_, index): Landmark => {
    const x = arm.get(index) ?? 0;
    return { x: x / WIDTH, y: 0.5, visibility: Number(x > 0) };
  });
  clearAroundPerson(picture, { mask, landmarks });
  const isKept = (x: number, y: number) => data[4 * (y * WIDTH + x) + 3] === 255;
  expect([isKept(50, 40), isKept(110, 40), isKept(124, 40), isKept(110, 50), isKept(150, 40)]).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
});
