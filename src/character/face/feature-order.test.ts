/*
 * Checks that brows, eyes, nose and mouth stay in order and apart on the drawn face, however far
 * their offsets push them towards each other. Each face is tried on a doll's head and on the
 * portrait's, with the seat fitted to its form first.
 */
import { expect, it } from "vitest";
import { RED_SCARF_TEMPLATE_ID } from "../templates/template-ids";
import { seatForForm } from "./face-form";
import { OFFSET_REACH } from "./face-layout";
import { portraitSeat, templateSeat } from "./face-seat";
import { createDefaultFaceBuilderSettings, type FaceBuilderSettings, type FaceFeatureKey } from "./face-settings";
import { withFeaturesInOrder } from "./feature-order";

const plain = createDefaultFaceBuilderSettings();
const doll = templateSeat(RED_SCARF_TEMPLATE_ID);

function faceWith(drops: Partial<Record<FaceFeatureKey, number>>): FaceBuilderSettings {
  // The copy keeps the changed offsets out of the plain face that the tests share.
  const features = { ...plain.features };
  for (const [key, offsetY] of Object.entries(drops) as [FaceFeatureKey, number][])
    features[key] = { ...features[key], offsetY };
  return { ...plain, base: { ...plain.base, shape: "round" }, sculpt: { ...plain.sculpt, chin: 1 }, features };
}

it.each([
  { nose: 0.1, mouth: -0.1 },
  { nose: 0.5, mouth: -0.5 },
  { eyebrows: 0.5, eyes: 0.5, nose: -0.5, mouth: -0.5 },
])("keeps brows, eyes, nose and mouth below each other, with room between them, for %j", (drops) => {
  for (const head of [doll, portraitSeat(plain)]) {
    const chosen = faceWith(drops);
    const seat = seatForForm(head, chosen);
    const { eyebrows, eyes, nose, mouth } = withFeaturesInOrder(chosen, seat, head).features;
    const rest = [seat.browY, seat.eyeY, seat.nose!.y, seat.mouth.y];
    // An offset counts from the rest place on the fitted seat, so both are added to get the drawn
    // height. A negative gap would mean that two features had changed places.
    const places = [eyebrows, eyes, nose, mouth].map(({ offsetY }, index) => rest[index]! + offsetY * OFFSET_REACH);
    const gaps = places.slice(1).map((y, index) => y - places[index]!);
    expect(Math.min(...gaps)).toBeGreaterThan(30);
  }
});

it("leaves a face alone whose features have room", () => {
  const settings = { ...plain, features: faceWith({ mouth: 0.1, eyebrows: -0.1 }).features };
  // The very same object has to come back, not an equal copy.
  expect(withFeaturesInOrder(settings, doll, doll)).toBe(settings);
});
