/*
 * Checks the starting fit of photo faces on dolls, which are the templates without a rig profile:
 * the layer comes out square, and a stored fit is replaced only while it still equals the former
 * preset.
 */
import { expect, it } from "vitest";
import { DEFAULT_FACE_FIT } from "../project/face-fit";
import { TEMPLATE_CATALOG } from "../templates/template-catalog";
import { faceSlotBox } from "./face-slot";
import { keptPhotoFit, uploadFaceFitPreset } from "./photo-fit";

const dolls = TEMPLATE_CATALOG.filter(({ rigProfile }) => !rigProfile);

it.each(dolls.map((doll) => [doll.id, doll] as const))("doesn't stretch a photo on %s", (_, doll) => {
  // The slot's fractions need the source size to become pixels; only in pixels can the two sides
  // be compared.
  const { width, height } = faceSlotBox(doll.faceSlot, uploadFaceFitPreset(doll), doll.sourceWidth, doll.sourceHeight);
  expect(width).toBeCloseTo(height);
});

it("takes a stored face out of the old, squeezing fit, unless the user adjusted it", () => {
  const squeezed = {
    offsetY: 0.12,
    scale: 0.92,
    scaleX: 1.02,
    scaleY: 0.85,
    feather: 0.85,
    brightness: 1.06,
    warmth: 0.2,
  };
  const stored = { ...DEFAULT_FACE_FIT, ...squeezed };
  expect(keptPhotoFit(dolls[0]!, stored)).toEqual(uploadFaceFitPreset(dolls[0]!));
  const adjusted = { ...stored, scale: 1.1 };
  // One changed field is enough to keep the user's own object.
  expect(keptPhotoFit(dolls[0]!, adjusted)).toBe(adjusted);
});
