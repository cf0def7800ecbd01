/*
 * Checks the recoloring of single pixels with exact results, and then which settings may share a
 * cached picture. The pixels cover the key color, its shades and edge, and the colors that have to
 * stay as they are.
 */
import { expect, it } from "vitest";
import { RED_TO_BLUE } from "./recolor.fixture";
import { recolorPixels } from "./recolor-pixels";
import { recolorCacheKey } from "./recolor-plan";

/**
 * The target is the fixture's base color in other letter case, so only the neutral target changes
 * anything.
 */
const GREY_TO_GREEN = {
  ...RED_TO_BLUE,
  targetColor: "#C93038",
  neutralTargetColor: "#2f6f4f",
  neutralSaturationCeiling: 0.24,
  neutralLightnessCeiling: 0.58,
};

// Null in the last column means that the pixel stays as it is. The skin's hue of 22.5° is only
// 25.6° from the key's 356.9°, within the tolerance of 30, so it is the test for skin that spares
// it.
it.each([
  ["the key color", RED_TO_BLUE, [201, 48, 56, 255], [48, 96, 201, 255]],
  ["its shadow", RED_TO_BLUE, [150, 30, 40, 7], [30, 71, 150, 7]],
  ["a hue across 0°", RED_TO_BLUE, [230, 120, 110, 255], [110, 131, 230, 255]],
  ["the tolerance's edge", RED_TO_BLUE, [200, 60, 120, 255], [111, 121, 171, 255]],
  ["skin", RED_TO_BLUE, [240, 190, 160, 255], null],
  ["grey", RED_TO_BLUE, [128, 128, 128, 255], null],
  ["a clear pixel", RED_TO_BLUE, [201, 48, 56, 0], null],
  ["the key color, to grey", { ...RED_TO_BLUE, targetColor: "#505050" }, [201, 48, 56, 255], [89, 89, 89, 255]],
  ["an outfit's grey", GREY_TO_GREEN, [128, 128, 128, 255], [82, 148, 115, 255]],
  ["an outfit's black", GREY_TO_GREEN, [20, 20, 20, 255], [22, 41, 31, 255]],
  ["an outfit's white", GREY_TO_GREEN, [230, 230, 230, 255], null],
  ["an outfit's key color", GREY_TO_GREEN, [201, 48, 56, 255], null],
])("recolors %s", (_, settings, pixel, changed) => {
  // The typed array is a copy, so recoloring in place leaves the expected `pixel` untouched.
  expect([...recolorPixels(new Uint8ClampedArray(pixel), settings)]).toEqual(changed ?? pixel);
});

it("shares a cache key exactly between settings that give the same picture", () => {
  const keyOf = (changes: object) => recolorCacheKey("a.png", { ...RED_TO_BLUE, ...changes });
  expect(keyOf({ targetColor: "#C93038" })).toBe(recolorCacheKey("a.png", null));
  expect(keyOf({ targetColor: "#3060C9" })).toBe(keyOf({}));
  expect(
    new Set([{}, { hueTolerance: 31 }, GREY_TO_GREEN, { ...GREY_TO_GREEN, neutralLightnessFloor: 0.1 }].map(keyOf))
      .size,
  ).toBe(4);
});
