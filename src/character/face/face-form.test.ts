/*
 * Checks that the form of a face is visible on a doll through the places of its features. A plain
 * face must leave the doll's seat unchanged, and each departure from it must shift something
 * noticeably.
 */
import { describe, expect, it } from "vitest";
import { RED_SCARF_TEMPLATE_ID } from "../templates/template-ids";
import { seatForForm } from "./face-form";
import { templateSeat } from "./face-seat";
import { createDefaultFaceBuilderSettings, FACE_BUILDER_FACE_SHAPES } from "./face-settings";

const plain = createDefaultFaceBuilderSettings();
const doll = templateSeat(RED_SCARF_TEMPLATE_ID);
/**
 * The plain shape is left out, as it moves nothing.
 */
const otherShapes = FACE_BUILDER_FACE_SHAPES.filter((shape) => shape !== plain.base.shape);

describe("the form of a face on a doll", () => {
  it("leaves a plain face where the doll was drawn for it", () => expect(seatForForm(doll, plain)).toEqual(doll));

  // Shapes and sculpt keys are read from the settings, so a new one gets its own case and fails
  // until `seatForForm` responds to it.
  it.each([
    ...otherShapes.map((shape) => ({ base: { shape } })),
    { base: { width: 0.9 } },
    { base: { length: 1.1 } },
    ...Object.keys(plain.sculpt).map((key) => ({ sculpt: { [key]: 0.5 } })),
  ])("shows %j", ({ base, sculpt }: { base?: object; sculpt?: object }) => {
    const formed = { ...plain, base: { ...plain.base, ...base }, sculpt: { ...plain.sculpt, ...sculpt } };
    const { eyes, browY, cheekY, mouth, muzzleScale } = seatForForm(doll, formed);
    const moves = [eyes[0]! - doll.eyes[0]!, browY - doll.browY, cheekY - doll.cheekY, mouth.x - doll.mouth.x];
    // The jaw moves no feature and only scales the muzzle, hence the factor of 100: half strength
    // gives 1.11 on a doll whose scale is 1, which counts as 11.
    const change = Math.max(...[...moves, mouth.y - doll.mouth.y, 100 * (muzzleScale - 1)].map(Math.abs));
    // The weakest sculpting case is the chin, whose 12 units at half strength raise the mouth by
    // 6.
    expect(change).toBeGreaterThan(5);
  });
});
