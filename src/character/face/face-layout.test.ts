/*
 * Checks the computed places of features on the portrait against fixed design units, for frontal
 * and profile faces, offsets, spacing and scale. The expectations are partial, so each case names
 * just the values it is about.
 */
import { describe, expect, it } from "vitest";
import { computeFaceBuilderLayout } from "./face-layout";

describe("the layout of a face", () => {
  // Facing right mirrors x about 256: the mouth goes from 130 to 382, and its offset of 0.1 adds
  // 22, which makes 404. A spacing of 1.5 widens each eye's distance from 256 from 88 to 132.
  it.each([
    [
      {},
      {
        eyeCenters: [168, 344],
        eyeY: 226,
        browY: 161,
        cheekCenters: [168, 344],
        cheekY: 288,
        mouthX: 256,
        mouthY: 374,
      },
    ],
    [{ profile: "mammal" }, { eyeCenters: [236], cheekCenters: [194], mouthX: 130 }],
    [
      { profile: "mammal", facing: "right", features: { mouth: { offsetX: 0.1 } } },
      { eyeCenters: [276], cheekCenters: [318], mouthX: 404 },
    ],
    [{ features: { eyes: { spacing: 1.5, offsetY: 0.5 } } }, { eyeCenters: [124, 388], eyeY: 336, cheekY: 398 }],
  ])("of %j", (settings, expected) => expect(computeFaceBuilderLayout(settings)).toMatchObject(expected));

  it("keeps larger eyes where they were, instead of pushing them to one side", () => {
    expect(computeFaceBuilderLayout({ features: { eyes: { scale: 1.5 } } })).toMatchObject({
      eyeCenters: [168, 344],
      eyeWidth: 129,
    });
  });
});
