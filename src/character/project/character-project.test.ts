/*
 * Runs the validator, the migration and the creators against each other on three shared projects,
 * one per mode, built once by the creators. The cases derive changed copies from these, or from a
 * hand-written schema 12 record, through dotted paths. For a project of the current schema both
 * functions must reach the same verdict, since the migration repairs nothing there that the
 * validator refuses. Older records are upgraded by way of the creators' repairs, or come back as
 * null.
 */
import { describe, expect, test } from "vitest";
import { changedCopy } from "../changed-copy.fixture";
import { createDefaultFaceBuilderSettings } from "../face/face-settings";
import { isCharacterProject } from "./character-project";
import { DEFAULT_FACE_FIT } from "./face-fit";
import {
  createPhotoCharacterProject,
  createTemplateFaceCharacterProject,
  createUltraVideoCharacterProject,
} from "./project-creators";
import { migrateCharacterProject } from "./project-migration";

const now = new Date("2026-03-04T05:06:07.008Z");
/**
 * Serves both as a valid stored face and as the expected result wherever an empty object gets
 * normalized.
 */
const faceBuilder = createDefaultFaceBuilderSettings();
const PROJECTS = {
  photo: createPhotoCharacterProject(now),
  template: createTemplateFaceCharacterProject({ now, templateId: "pet-pony-v1" }),
  video: createUltraVideoCharacterProject({ now, defaultActionId: "idle.1" }),
};

describe("a current project", () => {
  // A change to undefined removes the key. That is fatal for a nullable field such as shieldId,
  // but not for hairstyleColor, the one appearance field with a default. The numbers probe the
  // edges: a scale of 1.8 and a rotation of π/4 still pass, 1.81 doesn't, and an id of 129
  // characters is one too long. The "face-builder" source alone fails because the template's
  // faceBuilder is still null.
  test.each([
    ["photo", {}, true],
    ["photo", { ultraVideo: undefined }, false],
    ["photo", { updatedAt: "some day" }, false],
    ["photo", { schemaVersion: "15" }, false],
    ["video", {}, true],
    ["video", { "ultraVideo.actionPackId": "other" }, false],
    ["template", {}, true],
    ["template", { ultraVideo: PROJECTS.video.ultraVideo }, false],
    ["template", { "templateFace.templateId": "x".repeat(129) }, false],
    ["template", { "templateFace.faceCacheFile": "../pet-face.png" }, false],
    ["template", { "templateFace.appearance.accentColor": "#C93038" }, false],
    ["template", { "templateFace.appearance.costumeId": "-suit" }, false],
    ["template", { "templateFace.appearance.shieldId": undefined }, false],
    ["template", { "templateFace.appearance.hairstyleColor": undefined }, true],
    ["template", { "templateFace.faceSource": "face-builder" }, false],
    ["template", { "templateFace.faceBuilder": faceBuilder }, true],
    ["template", { "templateFace.faceBuilder": {} }, false],
    ["template", { "templateFace.fit.scale": 1.8, "templateFace.fit.rotation": Math.PI / 4 }, true],
    ["template", { "templateFace.fit.scale": 1.81 }, false],
  ] as const)("%s with %j is valid: %s", (kind, changes, isValid) => {
    const project = changedCopy(PROJECTS[kind], changes);
    expect(isCharacterProject(project)).toBe(isValid);
    expect(migrateCharacterProject(project) !== null).toBe(isValid);
  });

  test("is copied deeply, with its unknown keys except among the features", () => {
    // The unknown "note" and "tilt" survive because the migration clones the stored value itself
    // instead of taking the parser's output, which would drop them.
    const expected = changedCopy(PROJECTS.template, {
      note: "kept",
      "templateFace.faceBuilder": faceBuilder,
      "templateFace.fit.tilt": 1,
    });
    // Differs from the expected copy in just two ways: a missing hair color, which must come back
    // as null, and an unknown feature, which must vanish.
    const stored = changedCopy(expected, {
      "templateFace.appearance.hairstyleColor": undefined,
      "templateFace.faceBuilder.features.horns": {},
    });
    const copy = migrateCharacterProject(stored);
    expect(copy).toEqual(expected);
    // A shared fit would let an edit of the copy reach the stored object. The next check proves
    // that the hair color was filled in on the copy alone.
    expect(copy?.templateFace?.fit).not.toBe(stored.templateFace.fit);
    expect(stored.templateFace.appearance).not.toHaveProperty("hairstyleColor");
  });
});

describe("the creators", () => {
  test("repair what they are given", () => {
    // Each field is repaired on its own. The scale of 3 exceeds 1.8 and becomes 1.18, NaN becomes
    // the default warmth, yet a feather of 0 is in range and stays. A confidence of 2 turns to
    // null without costing the valid source. The empty faceBuilder is truthy, so it is normalized
    // to the defaults rather than to null, and "Suit" fails for its capital letter.
    const project = createTemplateFaceCharacterProject({
      now,
      templateId: "t",
      faceSource: "camera",
      fit: { scale: 3, feather: 0, warmth: Number.NaN },
      alignment: { source: "mediapipe-face", confidence: 2 },
      faceBuilder: {},
      accentColor: "#C93038",
      costumeId: "Suit",
      weaponId: "iron-staff",
    });
    expect(project.templateFace).toMatchObject({
      faceSource: "uploaded",
      fit: { ...DEFAULT_FACE_FIT, feather: 0 },
      alignment: { source: "mediapipe-face", confidence: null },
      faceBuilder,
      appearance: { accentColor: "#c93038", costumeId: null, weaponId: "iron-staff", shieldId: null },
    });
  });

  test("keep the time of creation across a change of mode", () => {
    // The previous project is of another mode, yet its createdAt wins; updatedAt comes from the
    // new date.
    const project = createUltraVideoCharacterProject({
      now: new Date("2027-01-01"),
      previous: PROJECTS.template,
      defaultActionId: "a",
    });
    expect(project).toMatchObject({ createdAt: now.toISOString(), updatedAt: "2027-01-01T00:00:00.000Z" });
  });

  test("refuse a malformed video action id", () => {
    // An id must begin with a letter or digit; hyphens are allowed only after that.
    expect(() => createUltraVideoCharacterProject({ now, defaultActionId: "-a" })).toThrow(
      "Ultra video character identifiers are invalid",
    );
  });
});

describe("an older project", () => {
  const times = { createdAt: "2024-01-01T00:00:00Z", updatedAt: "2024-02-02T00:00:00Z" };
  // Leaves out fit, faceBuilder, appearance and ultraVideo, none of which an older record needs to
  // have.
  const old = {
    schemaVersion: 12,
    mode: "template-face",
    ...times,
    templateFace: {
      templateId: "t",
      faceCacheFile: "pet-face.png",
      alignment: { source: "manual-fallback", confidence: 0 },
    },
  };
  const upgradedFace = (changes: Record<string, unknown>) =>
    migrateCharacterProject(changedCopy(old, changes))?.templateFace;

  test("of every schema opens, with its times and nothing foreign", () => {
    // Covers the numbers 1 to 14, all those below the current 15, and a version stored as text.
    for (const schemaVersion of [...Array.from({ length: 14 }, (_, at) => at + 1), "3"]) {
      const photo = migrateCharacterProject({
        schemaVersion,
        mode: "photo-rig",
        ...times,
        templateFace: null,
        note: 1,
      });
      // The comparison is exact, so it also proves that "note" is dropped and that the absent
      // ultraVideo is added as null.
      expect(photo).toEqual({ ...PROJECTS.photo, ...times });
      const template = migrateCharacterProject({ ...old, schemaVersion });
      expect(isCharacterProject(template)).toBe(true);
      expect(template).toMatchObject({ ...times, templateFace: old.templateFace });
    }
  });

  // Version 16 is neither the current one nor below it. An older photo project needs an explicit
  // null as its templateFace, and a bad confidence is refused here, although the creators would
  // repair it.
  test.each([
    { schemaVersion: 0 },
    { schemaVersion: 2.5 },
    { schemaVersion: 16 },
    { schemaVersion: undefined },
    { mode: "ultra-video" },
    { mode: "photo-rig", templateFace: undefined },
    { "templateFace.alignment.confidence": 2 },
  ])("with %j is no project", (changes) => {
    expect(migrateCharacterProject(changedCopy(old, changes))).toBeNull();
  });

  // Schema 10 ignores a stored face, so its source falls back to "uploaded". From 11 on an empty
  // object is filled with defaults, while the text "lost" is no record and counts as no face.
  test.each([
    [10, {}, { faceSource: "uploaded", faceBuilder: null }],
    [11, {}, { faceSource: "face-builder", faceBuilder }],
    [11, "lost", { faceSource: "uploaded", faceBuilder: null }],
  ])("of schema %i with the built face %j", (schemaVersion, stored, expected) => {
    const changes = { schemaVersion, "templateFace.faceSource": "face-builder", "templateFace.faceBuilder": stored };
    expect(upgradedFace(changes)).toMatchObject(expected);
  });

  // Glasses move out of the accessory slot, but valid eyewear already stored takes precedence.
  // "constructor" would find an inherited member if the old ids were looked up in a plain object
  // instead of a Map.
  test.each([
    [{ accessoryId: "gold-aviators" }, { accessoryId: null, eyewearId: "gold-aviator" }],
    [
      { accessoryId: "gold-aviators", eyewearId: "snow-goggles" },
      { accessoryId: null, eyewearId: "snow-goggles" },
    ],
    [{ accessoryId: "constructor" }, { accessoryId: "constructor", eyewearId: null }],
  ])("that wore %j wears %j", (appearance, expected) => {
    expect(upgradedFace({ "templateFace.appearance": appearance })?.appearance).toMatchObject(expected);
  });

  test("keeps the fit's fields that are in range", () => {
    expect(upgradedFace({ "templateFace.fit": { scale: 3, offsetX: 0.2 } })?.fit).toEqual({
      ...DEFAULT_FACE_FIT,
      offsetX: 0.2,
    });
  });
});
