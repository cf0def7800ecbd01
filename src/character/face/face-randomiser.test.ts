/*
 * Replaces the random source with constants, so that the bounds, locks and intensity thresholds of
 * the randomiser can be checked exactly. Each case starts from the default avian face.
 */
import { describe, expect, it, vi } from "vitest";
import { randomizeFaceBuilder } from "./face-randomiser";
import { createDefaultFaceBuilderSettings, FACE_BUILDER_FEATURE_KEYS } from "./face-settings";

const bird = createDefaultFaceBuilderSettings("avian");

describe("the face randomiser", () => {
  it("leaves locked parts alone, without a draw", () => {
    const random = vi.fn(() => 0.3);
    const locks = { lockedFeatures: new Set(FACE_BUILDER_FEATURE_KEYS), lockBase: true, lockFinish: true };
    expect(randomizeFaceBuilder(bird, random, locks)).toEqual(bird);
    // Matters for seeded sources: a locked part must not use up a number.
    expect(random).not.toHaveBeenCalled();
  });

  it("reaches from the first to the last choice that the profile offers", () => {
    // The intensity of 5 is cut to 1, so both faces use the same amplitudes and differ by their
    // draws.
    const lowest = randomizeFaceBuilder(bird, () => 0, { intensity: 5 });
    const highest = randomizeFaceBuilder(bird, () => 0.999999, { intensity: 1 });
    expect([lowest, highest].map(({ features }) => features.nose.typeId)).toEqual([
      "nose-beak-soft",
      "nose-beak-chick",
    ]);
    // The lowest draw isn't above 0.68 and gives null; the highest is, and then picks the last
    // pupil color.
    expect([lowest, highest].map(({ finish }) => finish.rightPupilColor)).toEqual([null, "#7d4a63"]);
    expect(highest.features.mouth.typeId).toBe("mouth-beak-line");
    expect(lowest.features.eyes.offsetX).toBeCloseTo(-0.1);
    // The size amplitude at full intensity is 0.055 + 0.095 = 0.15, and a draw of 0 takes all of
    // it off 1.
    expect(lowest.features.eyes.scale).toBeCloseTo(0.85);
  });

  it("keeps colors at a light intensity, and the marking at a middling one", () => {
    // `undefined` stands for the default of 0.65, which lies above the accent's 0.54 and below the
    // marking's 0.72.
    const [light, middling] = [0.3, undefined].map((intensity) => randomizeFaceBuilder(bird, () => 0.9, { intensity }));
    expect(light).toMatchObject({ finish: bird.finish, base: { skinTone: bird.base.skinTone, shape: "pear" } });
    expect(light?.features.pupils.color).toBe(bird.features.pupils.color);
    expect(middling).toMatchObject({
      finish: { marking: "clear", accentColor: "#4a9d99" },
      base: { skinTone: "#596474" },
    });
  });
});
