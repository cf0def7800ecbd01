/*
 * Checks that missing settings yield an unconfigured capability and that the species picks the
 * model and with it the price. Only the human model is set here, so the rabbit falls back to the
 * default one.
 */
import { expect, test } from "vitest";
import { computeStandardPoseCapability } from "./standard-pose-capability";

test("without settings nothing is offered", () => {
  expect(computeStandardPoseCapability(null)).toMatchObject({ configured: false, model: null });
});

test("people and animals are priced by their own models", () => {
  const settings = { region: "singapore", humanModel: "qwen-image-edit-max" } as const;
  expect(computeStandardPoseCapability(settings)).toMatchObject({ model: "qwen-image-edit-max", estimatedUsd: 0.075 });
  expect(computeStandardPoseCapability(settings, "rabbit")).toEqual({
    configured: true,
    provider: "qwen",
    model: "wan2.6-image",
    region: "singapore",
    estimatedUsd: 0.03,
  });
});
