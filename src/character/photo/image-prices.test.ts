/*
 * Checks the price of a whole action pack and the refusal of impossible picture counts.
 */
import { expect, test } from "vitest";
import { estimatePhotoActionPackUsd, estimatePhotoImageCost } from "./image-prices";

test.each([
  ["qwen-image-2.0", "beijing", 0.229368],
  ["qwen-image-2.0", "singapore", 0.28],
  ["qwen-image-2.0-pro", "beijing", 0.573408],
  ["qwen-image-2.0-pro", "singapore", 0.6],
] as const)("an action pack by %s in %s costs %d dollars", (model, region, dollars) => {
  // The sums imply eight pictures, as in 8 × 0.035 = 0.28. Changing the number of actions changes
  // them all.
  expect(estimatePhotoActionPackUsd({ model, region })).toBe(dollars);
});

test.each([-1, 1.5])("%d pictures have no price", (imageCount) => {
  expect(() => estimatePhotoImageCost({ model: "qwen-image-2.0", region: "beijing", imageCount })).toThrow(RangeError);
});
