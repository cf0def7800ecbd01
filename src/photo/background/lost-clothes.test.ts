/*
 * Flat pictures of a shirt ringed by skin are put through both the real screen removal and the
 * forecast made beforehand. The forecast may name too many shirt colors but must miss none that
 * the removal takes away.
 */
import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clearBackdrop } from "./backdrop";
import { SCREENS, wouldLoseClothes } from "./lost-clothes";

const SIDE = 80;

/** A shirt, with skin around it. */
function somebody(shirt: Rgb, backdrop: readonly number[]): Pixels {
  const data = Array.from({ length: SIDE * SIDE }, (_, pixel) => {
    const depth = Math.min(
      pixel % SIDE,
      Math.floor(pixel / SIDE),
      SIDE - 1 - (pixel % SIDE),
      SIDE - 1 - Math.floor(pixel / SIDE),
    );
    // The skin is a ring four pixels wide, at depths 16 to 19, which leaves a shirt of 40 by 40
    // pixels.
    return depth < 16 ? backdrop : [...(depth < 20 ? [224, 172, 138] : shirt), 255];
  });
  return { width: SIDE, height: SIDE, data: Uint8ClampedArray.from(data.flat()) };
}

const LEVELS = [0, 51, 102, 153, 204, 255];
const SHIRTS = LEVELS.flatMap((red) => LEVELS.flatMap((green) => LEVELS.map((blue): Rgb => [red, green, blue])));

it.each(["standardPose", "actionPose"] as const)(
  "tells of every shirt that a %s would lack, and of few others",
  (order) => {
    const isLost = (shirt: Rgb) => {
      const picture = somebody(shirt, [...SCREENS[order], 255]);
      clearBackdrop(picture, SCREENS[order]);
      // This is the pixel at column 40, row 40, in the middle of the shirt.
      return picture.data[4 * ((SIDE * SIDE) / 2 + SIDE / 2) + 3]! < 200;
    };
    const isTold = (shirt: Rgb) => wouldLoseClothes(somebody(shirt, [0, 0, 0, 0]), order);
    const [lost, told] = [SHIRTS.filter(isLost), SHIRTS.filter(isTold)];
    // With no lost shirts at all, the next check would pass without proving anything.
    expect(lost).toContainEqual(SCREENS[order]);
    expect(told).toEqual(expect.arrayContaining(lost));
    // Of 216 shirts, at most 17 may be told of.
    expect(told.length).toBeLessThan(0.08 * SHIRTS.length);
  },
);

it("takes a photo before a green screen for what it is", () => {
  expect(wouldLoseClothes(somebody([90, 60, 40], [10, 240, 20, 255]), "standardPose")).toBe(false);
});
