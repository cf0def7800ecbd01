/*
 * Tries the backdrop's removal on generated pictures of 108 by 108 pixels and reads the alpha at a
 * few places: 0 is cleared, 255 is kept. The ring separates screens, which also go from enclosed
 * places, from paper, which doesn't; the later pictures vary the light and the color of the
 * clothes.
 */
import { expect, it } from "vitest";
import { hexToRgb } from "../../shell/color";
import { clearBackdrop, findBackdrop } from "./backdrop";

const PATCH = 12;
const SIDE = 9 * PATCH;

/** A red ring with a hole, made of nine patches each way, before a backdrop whose color depends on the column. */
function ringBefore(backdropAt: (x: number) => number[]) {
  const data = Array.from({ length: SIDE ** 2 }, (_, pixel) => {
    const [x, y] = [Math.floor((pixel % SIDE) / PATCH), Math.floor(pixel / SIDE / PATCH)];
    // Patches two steps from the middle one form the ring, from 2 to 6 each way. The 3 by 3
    // patches inside are backdrop that no path joins to the border.
    const isRing = Math.max(Math.abs(x - 4), Math.abs(y - 4)) === 2;
    return [...(isRing ? [200, 30, 30] : backdropAt(x)), 255];
  });
  return { width: SIDE, height: SIDE, data: Uint8ClampedArray.from(data.flat()) };
}

it.each([
  ["a green screen, also from the hole", [30, 200, 60], [0, 255, 0]],
  ["white paper, but not the white that the subject encloses", [250, 250, 245], [0, 255, 255]],
])("clears %s", (_, color, alphas) => {
  const pixels = ringBefore(() => color);
  clearBackdrop(pixels, findBackdrop(pixels)!);
  // Counted in patches, these are the middles of the border, the ring and the hole. For x = 0.5
  // the pixel is (4.5 * 108 + 0.5) * 12 = 5838, which is column 6 of row 54.
  expect([0.5, 2.5, 4.5].map((x) => pixels.data[4 * (4.5 * SIDE + x) * PATCH + 3])).toEqual(alphas);
});

it("finds no backdrop in a picture whose border has many colors", () => {
  // Red runs from 0 to 240 along the border with a median of 120. About a sixth of the border is
  // within 30 of that, far from the 0.8 that a backdrop needs.
  expect(findBackdrop(ringBefore((x) => [30 * x, 100, 100]))).toBeNull();
});

it.each([
  ["#00ff00", "#1c711c"],
  ["#00ff00", "#39ff39"],
  ["#00b140", "#71aa39"],
  ["#ff00ff", "#aa39aa"],
])("clears a screen of %s on both sides of clothes of %s that part it, in different light", (screen, shirt) => {
  const [backdrop, clothes] = [hexToRgb(screen), hexToRgb(shirt)];
  const data = Array.from({ length: SIDE ** 2 }, (_, pixel) => {
    const x = pixel % SIDE;
    // The clothes reach from top to bottom and cut the screen in two. The right part has 0.7 of
    // the light, so a green of 255 becomes 178 there.
    if (x >= 40 && x < 70) return [...clothes, 255];
    return [...backdrop.map((level) => (x < 40 ? level : 0.7 * level)), 255];
  });
  const pixels = { width: SIDE, height: SIDE, data: Uint8ClampedArray.from(data.flat()) };
  clearBackdrop(pixels, backdrop);
  expect([20, 55, 90].map((x) => pixels.data[4 * (50 * SIDE + x) + 3])).toEqual([0, 255, 0]);
});

it.each(["#00ff00", "#00b140", "#ff00ff"])(
  "clears the floor of a screen of %s, which is darker than its wall",
  (screen) => {
    const backdrop = hexToRgb(screen);
    const light = screen === "#00b140" ? 0.6 : 0.75;
    const data = Array.from({ length: SIDE ** 2 }, (_, pixel) => {
      const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)];
      // The figure stands on the lower edge and parts the floor, which begins at row 70. The
      // alphas are read at row 85, so on both sides it is the darker floor that must go: for
      // `#00b140`, green 106 instead of 177.
      if (x >= 40 && x < 70 && y >= 20) return [200, 150, 120, 255];
      return [...backdrop.map((level) => (y < 70 ? level : light * level)), 255];
    });
    const pixels = { width: SIDE, height: SIDE, data: Uint8ClampedArray.from(data.flat()) };
    clearBackdrop(pixels, backdrop);
    expect([20, 55, 90].map((x) => pixels.data[4 * (85 * SIDE + x) + 3])).toEqual([0, 255, 0]);
  },
);
