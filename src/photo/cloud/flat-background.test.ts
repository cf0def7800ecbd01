/*
 * Tests the judging and the clearing of a flat background on two kinds of picture. Small ones are
 * laid out as rows of letters, which makes shares of area and enclosed holes easy to reckon. Large
 * ones show a drawn person on a colored screen with uneven light, a shadow and JPEG noise, to see
 * that clothes close to the screen's color survive. Clearing works in place, so a test that
 * compares with the state before has to copy it first.
 */
import { createCanvas, loadImage } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import { drawPerson } from "../../../tools/drawn/person";
import type { PixelBuffer } from "../../character/photo/background-pixels";
import { hexToRgb, type Rgb } from "../../shell/color";
import { detectFlatBackground, removeFlatBackground } from "./flat-background";
import { opaqueImage } from "./pose-drawing";

/**
 * `f` and `d` differ from the white `w` in red alone, by 65 and 80. The fading test expects the
 * first to be half transparent and the second to be kept.
 */
const COLORS: Record<string, Rgb> = {
  g: [0, 255, 0],
  m: [255, 0, 255],
  w: [255, 255, 255],
  f: [190, 255, 255],
  d: [175, 255, 255],
  "#": [90, 60, 40],
};

/** So many pixels wide and high is what a letter stands for. */
const PATCH = 12;

/**
 * Rows must be equally long, as the first one sets the width. With five letters the width is 60,
 * so pixel 750 is in column 30 of pixel row 12, which is letter 2 of row 1.
 */
function picture(...rows: string[]) {
  const width = PATCH * rows[0]!.length;
  const letterOf = (pixel: number) => rows[Math.floor(pixel / width / PATCH)]![Math.floor((pixel % width) / PATCH)]!;
  return opaqueImage({ width, height: PATCH * rows.length }, (pixel) => COLORS[letterOf(pixel)]!);
}

/**
 * Reads the middle of a patch. `PATCH` has to be even: half of an odd one would give a fractional
 * index, and so undefined.
 */
const alphaAt = ({ pixels, width }: PixelBuffer, column: number, row: number) =>
  pixels[4 * (PATCH * (row + 0.5) * width + PATCH * (column + 0.5)) + 3];

/**
 * The patch in the middle has the background's color but is cut off from the border by the ring.
 */
const ringOn = (key: string) =>
  picture(...[".....", ".###.", ".#.#.", ".###.", "....."].map((row) => row.replaceAll(".", key)));
/**
 * The frame is one patch thick. With a side of 7 it covers 24 of 49 patches, or 49%, and with 8
 * only 28 of 64, or 43.75%, so the two lie on either side of the least share of 45%.
 */
const framed = (side: number) =>
  picture("g".repeat(side), ...Array(side - 2).fill(`g${"#".repeat(side - 2)}g`), "g".repeat(side));

/**
 * Returns the very image that it was given, already changed.
 */
function withoutBackground(image: PixelBuffer): PixelBuffer {
  removeFlatBackground(image);
  return image;
}

it.each([
  ["half of it green", framed(7), true],
  ["a subject that fills it", framed(8), false],
  ["white", ringOn("w"), true],
  ["nothing at all", withoutBackground(ringOn("g")), true],
  ["a border of two colors", picture("ggww"), false],
  ["a lawn", opaqueImage({ width: 9, height: 9 }, (pixel) => [(pixel % 4) * 30, 130 + (pixel % 3) * 25, 30]), false],
  ["a wall of another color", opaqueImage({ width: 9, height: 9 }, () => [141, 138, 134]), false],
])("judges a background: %s", (_name, image, isFlat) => {
  expect(detectFlatBackground(image)).toBe(isFlat);
});

// A green or magenta hole is cleared although it doesn't touch the border, but a white one stays,
// since white may well belong to the subject. Places 0, 1 and 2 on the diagonal are the
// background, the ring and the hole.
it.each([
  ["g", 0],
  ["m", 0],
  ["w", 255],
])("clears the background %s, and leaves a hole in the subject with alpha %i", (key, holeAlpha) => {
  const image = withoutBackground(ringOn(key));
  expect([0, 1, 2].map((place) => alphaAt(image, place, place))).toEqual([0, 255, holeAlpha]);
});

it("fades what is near a white key, and keeps what is farther", () => {
  const image = withoutBackground(picture("wfdw"));
  expect([1, 2].map((column) => alphaAt(image, column, 0))).toEqual([128, 255]);
});

it("leaves black clothes alone where there is no background", () => {
  const image = opaqueImage({ width: 9, height: 9 }, () => [0, 0, 0]);
  // Leaves 18 opaque pixels, in columns 3 to 8 of rows 3 to 5. The transparent ones are black as
  // well, so a border color read without regard to alpha would be black and take the clothes with
  // it.
  for (let pixel = 0; pixel < 81; pixel++)
    if (pixel % 9 < 3 || pixel < 27 || pixel >= 54) image.pixels[4 * pixel + 3] = 0;
  const before = image.pixels.slice();
  expect(withoutBackground(image).pixels).toEqual(before);
});

/** As an image service sends it: unevenly lit, with a shadow under the feet, and smeared by compression. */
async function pictureOnScreen(screen: string, shirt: string) {
  const person = await loadImage(drawPerson(0, { background: "none", shirt }));
  const { width, height } = person;
  const canvas = createCanvas(width, height);
  const pen = canvas.getContext("2d");
  pen.fillStyle = screen;
  pen.fillRect(0, 0, width, height);
  // Darkens the picture from nothing at the top left to about 9% black at the bottom right.
  const light = pen.createLinearGradient(0, 0, width, height);
  light.addColorStop(0, "#0000");
  light.addColorStop(1, "#00000018");
  const shadow = pen.createRadialGradient(0, 0, 0, 0, 0, 1);
  shadow.addColorStop(0, "#0009");
  shadow.addColorStop(1, "#0000");
  pen.fillStyle = light;
  pen.fillRect(0, 0, width, height);
  // Stretches the unit circle of the gradient to an ellipse that reaches 200 pixels sideways and
  // 40 up and down. The gradient follows the transform in force when it is filled, so this has to
  // come before the fill.
  pen.setTransform(200, 0, 0, 40, width / 2, 0.92 * height);
  pen.fillStyle = shadow;
  pen.fillRect(-1, -1, 2, 2);
  pen.resetTransform();
  pen.drawImage(person, 0, 0);
  // The trip through JPEG blurs colors across edges, which is why the tests below allow for
  // deviations.
  pen.drawImage(await loadImage(canvas.toBuffer("image/jpeg", 88)), 0, 0);
  return { width, height, pixels: new Uint8Array(pen.getImageData(0, 0, width, height).data) };
}

const at = ({ width, pixels }: PixelBuffer, x: number, y: number) => [
  ...pixels.subarray(4 * (y * width + x)).slice(0, 4),
];

it.each([
  ["olive", "#00ff00", "#6b8e23"],
  ["forest green", "#00ff00", "#228b22"],
  ["sea green", "#00ff00", "#2e8b57"],
  ["dark green", "#00ff00", "#006400"],
  ["white", "#00ff00", "#ffffff"],
  ["purple", "#ff00ff", "#800080"],
  ["pink", "#ff00ff", "#ff69b4"],
])("leaves a person in %s clothes whole on the screen %s", async (_name, screen, shirt) => {
  const image = withoutBackground(await pictureOnScreen(screen, shirt));
  // Pixel rows in the drawn person at full size; another size or posture of the drawing would need
  // other numbers.
  const [center, chest, feet] = [image.width / 2, 275, 706];
  // The appended 255 holds alpha to the same tolerance of 12 as the colors. The seam check below
  // is strict and wants exactly 255 in rows 275 to 394.
  for (const [channel, level] of [...hexToRgb(shirt), 255].entries()) {
    expect(at(image, center, chest)[channel]).toBeGreaterThan(level - 12);
    expect(at(image, center, chest)[channel]).toBeLessThan(level + 12);
  }
  // Nor does the seam open where the shirt meets the trousers.
  const alphas = Array.from({ length: 120 }, (_, row) => at(image, center, chest + row)[3]);
  expect(alphas.filter((alpha) => alpha !== 255)).toEqual([]);
  // Nothing is left of the shadow between the feet, nor of the screen.
  expect([at(image, center, feet)[3], at(image, 5, 5)[3], at(image, center, 500)[3]]).toEqual([0, 0, 0]);
});

it("fades a figure's outline without a trace of the screen's color", async () => {
  const image = withoutBackground(await pictureOnScreen("#00ff00", "#ffffff"));
  const outline = [];
  for (let pixel = 0; pixel < image.width * image.height; pixel++) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = image.pixels.subarray(4 * pixel, 4 * pixel + 4);
    // Only half-transparent pixels count as outline. The excess of green is 0 for the white shirt
    // and 255 for the bare screen, so a high value betrays a remnant of the screen.
    if (alpha > 40 && alpha < 215) outline.push(green - Math.max(red, blue));
  }
  // Makes the share below meaningful: of 501 outline pixels, at most 10 may be greenish.
  expect(outline.length).toBeGreaterThan(500);
  expect(outline.filter((excess) => excess > 30).length).toBeLessThan(0.02 * outline.length);
});
