import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clearBackdrop } from "./backdrop";
import { SCREENS, wouldLoseClothes } from "./lost-clothes";

const SIDE = 40;

/** A shirt, with skin around it. */
function somebody(shirt: Rgb, backdrop: readonly number[]): Pixels {
  const data = Array.from({ length: SIDE * SIDE }, (_, pixel) => {
    const depth = Math.min(
      pixel % SIDE,
      Math.floor(pixel / SIDE),
      SIDE - 1 - (pixel % SIDE),
      SIDE - 1 - Math.floor(pixel / SIDE),
    );
    return depth < 5 ? backdrop : [...(depth < 7 ? [224, 172, 138] : shirt), 255];
  });
  return { width: SIDE, height: SIDE, data: Uint8ClampedArray.from(data.flat()) };
}

it.each(["standardPose", "actionPose"] as const)(
  "tells of every shirt that a %s would lack, and of few others",
  (order) => {
    const levels = [0, 51, 102, 153, 204, 255];
    const shirts = levels.flatMap((red) => levels.flatMap((green) => levels.map((blue): Rgb => [red, green, blue])));
    const isLost = (shirt: Rgb) => {
      const picture = somebody(shirt, [...SCREENS[order], 255]);
      clearBackdrop(picture, SCREENS[order]);
      return picture.data[4 * ((SIDE * SIDE) / 2 + SIDE / 2) + 3] === 0;
    };
    const isTold = (shirt: Rgb) => wouldLoseClothes(somebody(shirt, [0, 0, 0, 0]), order);
    const [lost, told] = [shirts.filter(isLost), shirts.filter(isTold)];
    expect(lost).toContainEqual(SCREENS[order]);
    expect(told).toEqual(expect.arrayContaining(lost));
    expect(told.length).toBeLessThan(0.08 * shirts.length);
  },
);

it("takes a photo before a green screen for what it is", () => {
  expect(wouldLoseClothes(somebody([90, 60, 40], [10, 240, 20, 255]), "standardPose")).toBe(false);
});
