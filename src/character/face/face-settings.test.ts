/*
 * Checks that the validator and the normalizer of face settings agree: what the validator refuses
 * the normalizer repairs, and what it accepts the normalizer keeps, apart from extra fields. The
 * refused and the accepted cases both start from the human default with one field replaced, so a
 * repaired face has to equal that default again. The other tests cover values that are no face at
 * all, the defaults of each profile, and the choice of facing.
 */
import { describe, expect, it } from "vitest";
import {
  createDefaultFaceBuilderSettings,
  FACE_BUILDER_PROFILES,
  isFaceBuilderSettings,
  normalizeFaceBuilderSettings,
} from "./face-settings";

/** The default human face with one field, named by its dotted path, replaced. */
function humanWith(path: string, value: unknown): unknown {
  // A fresh default for each call, because the assignment below changes it in place.
  const face = createDefaultFaceBuilderSettings();
  const names = path.split(".");
  const field = names.pop()!;
  // Walks down to the record that holds the field: features.eyes.typeId ends at the eyes, while a
  // bare name such as facing leaves no names to walk and gives the face itself.
  const owner = names.reduce(
    (record, name) => record[name] as Record<string, unknown>,
    face as Record<string, unknown>,
  );
  owner[field] = value;
  return face;
}

describe("face settings", () => {
  it.each([undefined, null, 7, "face", [], { profile: "bird", base: null, features: { eyes: 3 } }])(
    "makes the human default of %j",
    (value) => {
      // Compared as text, because toEqual would overlook a different order of the fields.
      expect(JSON.stringify(normalizeFaceBuilderSettings(value))).toBe(
        JSON.stringify(createDefaultFaceBuilderSettings()),
      );
    },
  );

  it.each(FACE_BUILDER_PROFILES)("has a valid default for %s, which also fills that profile's gaps", (profile) => {
    expect(isFaceBuilderSettings(createDefaultFaceBuilderSettings(profile))).toBe(true);
    expect(normalizeFaceBuilderSettings({ profile })).toEqual(createDefaultFaceBuilderSettings(profile));
  });

  // The id of 49 letters is one too long. #EFC5A7 is the default tone in capitals, so lower-casing
  // it is already the repair.
  it.each([
    ["base.width", 1.19],
    ["base.width", "1.1"],
    ["base.skinTone", "#abc"],
    ["base.skinTone", "#EFC5A7"],
    ["sculpt.jaw", Number.NaN],
    ["sculpt", undefined],
    ["finish.marking", "scar"],
    ["finish.rightPupilColor", undefined],
    ["features.eyes.typeId", "Eye-round"],
    ["features.eyes.typeId", "e".repeat(49)],
    ["features.nose.offsetX", -0.51],
    ["features.mouth", null],
    ["facing", "left"],
  ])("refuses %s = %j, and repairs it", (path, value) => {
    expect(isFaceBuilderSettings(humanWith(path, value))).toBe(false);
    expect(normalizeFaceBuilderSettings(humanWith(path, value))).toEqual(createDefaultFaceBuilderSettings());
  });

  it.each([
    ["base.width", 1.18],
    ["features.eyes.typeId", "eye-of-a-later-version"],
    ["finish.rightPupilColor", "#123abc"],
  ])("accepts and keeps %s = %j", (path, value) => {
    expect(isFaceBuilderSettings(humanWith(path, value))).toBe(true);
    expect(normalizeFaceBuilderSettings(humanWith(path, value))).toEqual(humanWith(path, value));
  });

  it("lower-cases a color, and drops a field that the validator lets pass", () => {
    expect(normalizeFaceBuilderSettings(humanWith("base.skinTone", "#AABBCC")).base.skinTone).toBe("#aabbcc");
    expect(isFaceBuilderSettings(humanWith("base.extra", 1))).toBe(true);
    expect(normalizeFaceBuilderSettings(humanWith("base.extra", 1)).base).not.toHaveProperty("extra");
  });

  it("lets a mammal face as given, else as the caller says, else left", () => {
    expect(normalizeFaceBuilderSettings({ profile: "mammal", facing: "front" }, "human", "right").facing).toBe("front");
    expect(normalizeFaceBuilderSettings({ profile: "mammal" }, "human", "right").facing).toBe("right");
    // Without a valid profile in the value, the caller's profile decides, and with it the facing.
    expect(normalizeFaceBuilderSettings({}, "mammal").facing).toBe("left");
  });
});
