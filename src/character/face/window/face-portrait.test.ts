/*
 * Renders whole portraits and compares them by fingerprint or by the color and alpha of single
 * pixels, so no reference images are needed. Settings are passed incomplete on purpose, and the
 * portrait code fills in the rest.
 */
import { describe, expect, it } from "vitest";
import { allowedFeatureOptionIds } from "../face-options";
import { FACE_BUILDER_FEATURE_KEYS, FACE_BUILDER_PROFILES } from "../face-settings";
import { renderFaceCanvas } from "./face-portrait";
import { alphaAt, colorAt, fingerprint } from "./pixels.fixture";

const portrait = (settings: unknown, size = 96) => renderFaceCanvas(settings, "#efc5a7", size);

describe("the portrait of a face", () => {
  it.each(FACE_BUILDER_PROFILES)("looks different for every option that a %s face is offered", (profile) => {
    for (const key of FACE_BUILDER_FEATURE_KEYS) {
      const options = allowedFeatureOptionIds(profile, key);
      const looks = options.map((typeId) => fingerprint(portrait({ profile, features: { [key]: { typeId } } })));
      // Two options that look alike would collapse into one entry of the set. The key is the
      // message that names the failing feature.
      expect(new Set(looks).size, key).toBe(options.length);
    }
  });

  it("is the same every time, and bad settings give the default", () => {
    expect(fingerprint(portrait("nonsense"))).toBe(fingerprint(portrait({})));
    // The middle of the head is opaque, and the corner outside it stays transparent.
    expect([alphaAt(portrait({}), 0.5, 0.5), alphaAt(portrait({}), 0.02, 0.02)]).toEqual([255, 0]);
  });

  it("gives the second pupil color to the eye on the right only", () => {
    const face = portrait({ finish: { rightPupilColor: "#1030c0" } }, 256);
    const isBlue = (x: number) => {
      // Positions are given on a 512-unit face and divided into shares, so they hold at any pixel
      // size.
      const [red = 0, , blue = 0] = colorAt(face, x / 512, 256 / 512);
      return blue > red;
    };
    expect([isBlue(164), isBlue(340)]).toEqual([false, true]);
  });

  it("shows no pupil in a crescent eye", () => {
    const withPupil = (typeId: string) =>
      portrait({ profile: "avian", features: { eyes: { typeId: "eye-crescent" }, pupils: { typeId } } });
    // Both pupil options have to give the same picture here, unlike in the first test.
    expect(fingerprint(withPupil("pupil-star"))).toBe(fingerprint(withPupil("pupil-round")));
  });
});
