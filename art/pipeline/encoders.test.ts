/*
 * Tests the encoders by reading their files back with the canvas library. Two overlapping balls,
 * one of them furry, serve as a picture with many shades and soft edges; plain pictures cover the
 * case of a single color.
 */
import { loadImage } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { blank, pixelsOf, resized } from "../felt/pictures";
import { ellipse } from "../felt/shapes";
import { Stage } from "../felt/stage";
import { encodeIco } from "./encode-ico";
import { encodePalettePng } from "./encode-png";
import { quantise } from "./quantise";

const balls = new Stage(150, 110)
  .piece(ellipse(55, 55, 44), { color: "#f2a65e", material: "fleece", puff: 40, fur: {} })
  .piece(ellipse(105, 62, 32), { color: "#3f8f9c", puff: 30 })
  .finish();

async function decoded(file: Buffer): Promise<Uint8ClampedArray> {
  const image = await loadImage(file);
  const context = blank(image.width, image.height);
  context.drawImage(image, 0, 0);
  return pixelsOf(context.canvas);
}

test("a palette picture is half the size, looks the same, and keeps solid pixels solid and clear ones clear", async () => {
  const original = pixelsOf(balls);
  const file = encodePalettePng(quantise(original, balls, 256));
  const copy = await decoded(file);

  let [squaredError, changedAlphas] = [0, 0];
  for (let at = 0; at < original.length; at += 4) {
    const [alpha, copiedAlpha] = [original[at + 3]!, copy[at + 3]!];
    // The remainder is 0 only for alphas 0 and 255, so translucent pixels may shift a little but
    // fully clear and solid ones may not.
    if (alpha % 255 === 0 && copiedAlpha !== alpha) changedAlphas++;
    for (let channel = at; channel < at + 3; channel++) {
      // Colors are weighted by their alpha, so whatever color a fully clear pixel holds adds no
      // error.
      squaredError += ((original[channel]! * alpha - copy[channel]! * copiedAlpha) / 255) ** 2;
    }
  }
  expect(changedAlphas).toBe(0);
  // Three of each pixel's four bytes are summed above, so 0.75 of the length is the number of
  // color values and the root is their typical error in levels.
  expect(Math.sqrt(squaredError / (original.length * 0.75))).toBeLessThan(2.5);
  expect(file.length).toBeLessThan(balls.encodeSync("png").length / 2);
});

test.for(["transparent", "#c93038"])("a picture that is all %s comes back exactly", async (color) => {
  const context = blank(3, 2);
  context.fillStyle = color;
  context.fillRect(0, 0, 3, 2);
  const pixels = pixelsOf(context.canvas);
  // Here not even a rounding error is allowed: a single color needs one palette entry, which must
  // equal it in all four channels.
  expect([...(await decoded(encodePalettePng(quantise(pixels, context.canvas, 256))))]).toEqual([...pixels]);
});

test("an icon file can be read, with its largest picture", async () => {
  const icon = await loadImage(encodeIco([16, 32].map((size) => resized(balls, size, size))));
  expect([icon.width, icon.height]).toEqual([32, 32]);
});
