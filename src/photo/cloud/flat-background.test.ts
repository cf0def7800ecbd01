import { expect, it } from "vitest";
import type { Rgb } from "../../shell/color";
import { detectFlatBackground, removeFlatBackground } from "./flat-background";
import { opaqueImage } from "./pose-drawing";

const COLORS: Record<string, Rgb> = {
  g: [0, 255, 0],
  m: [255, 0, 255],
  w: [255, 255, 255],
  f: [190, 255, 255],
  d: [175, 255, 255],
  "#": [90, 60, 40],
};

function picture(...rows: string[]) {
  const letters = rows.join("");
  return opaqueImage({ width: rows[0]!.length, height: rows.length }, (pixel) => COLORS[letters[pixel]!]!);
}

const ringOn = (key: string) =>
  picture(...[".....", ".###.", ".#.#.", ".###.", "....."].map((row) => row.replaceAll(".", key)));
const framed = (side: number) =>
  picture("g".repeat(side), ...Array(side - 2).fill(`g${"#".repeat(side - 2)}g`), "g".repeat(side));

it.each([
  ["half of it green", framed(7), { accepted: true, kind: "green-screen" }],
  ["a subject that fills it", framed(8), { accepted: false, kind: "green-screen" }],
  ["white", ringOn("w"), { accepted: true, kind: "blank-white" }],
  ["a border of two colors", picture("ggww"), { accepted: false, kind: "green-screen" }],
])("judges a background: %s", (_name, image, check) => {
  expect(detectFlatBackground(image)).toEqual(check);
});

it.each([
  ["g", 255],
  ["m", 0],
  ["w", 255],
])("clears the background %s, and leaves a hole in the subject with alpha %i", (key, holeAlpha) => {
  const image = ringOn(key);
  removeFlatBackground(image);
  expect([0, 6, 12].map((pixel) => image.pixels[pixel * 4 + 3])).toEqual([0, 255, holeAlpha]);
});

it("fades what is near a white key, and keeps what is farther", () => {
  const image = picture("wfdw");
  removeFlatBackground(image);
  expect([1, 2].map((pixel) => image.pixels[pixel * 4 + 3])).toEqual([128, 255]);
});
