/*
 * Checks the face presets, the option lists and the templates' own faces against one another. Each
 * preset is applied to sparse settings and then looked up from the result, so applying and
 * detecting must agree on what marks a preset. Further cases pin what a preset leaves alone, and
 * that an unknown or foreign id leaves the face equal to what it was.
 */
import { describe, expect, it } from "vitest";
import { TEMPLATE_CATALOG, templateById } from "../templates/template-catalog";
import { applyExpressionPreset, detectExpressionPreset, FACE_EXPRESSION_PRESETS } from "./expression-presets";
import { allowedFeatureOptionIds, drawnOptionId, FACE_FEATURE_OPTIONS } from "./face-options";
import { createDefaultFaceBuilderSettings, FACE_BUILDER_FEATURE_KEYS, isFaceBuilderSettings } from "./face-settings";
import { applyFinishPreset, detectFinishPreset, FACE_FINISH_PRESETS } from "./finish-presets";
import { applyStylePreset, detectStylePreset, FACE_STYLE_PRESETS } from "./style-presets";
import { defaultFaceBuilderForTemplate, TEMPLATE_DEFAULT_FACES } from "./template-faces";

describe("face options", () => {
  it("are twenty to a feature, narrowed by profile for nose and mouth", () => {
    for (const key of FACE_BUILDER_FEATURE_KEYS) expect(FACE_FEATURE_OPTIONS[key]).toHaveLength(20);
    expect(allowedFeatureOptionIds("human", "nose").at(-1)).toBe("nose-cat");
    expect(allowedFeatureOptionIds("avian", "nose").every((id) => id.includes("beak"))).toBe(true);
    // An id that is not an option is drawn as a fallback instead of failing, here `eye-almond`.
    expect(drawnOptionId("eyes", "eye-unheard-of")).toBe("eye-almond");
  });

  it("include every one that a preset or a template names", () => {
    const looks = [...FACE_EXPRESSION_PRESETS, ...FACE_STYLE_PRESETS].map(({ features }) => features);
    for (const features of [...looks, ...Object.values(TEMPLATE_DEFAULT_FACES)]) {
      for (const key of FACE_BUILDER_FEATURE_KEYS) {
        const typeId = features[key]?.typeId;
        // A known id comes back as itself and an unknown one as the fallback, so a misspelled id
        // in a table shows up here as a mismatch.
        if (typeId) expect(drawnOptionId(key, typeId)).toBe(typeId);
      }
    }
  });
});

describe("face presets", () => {
  it("are each detected after being applied", () => {
    for (const { id } of FACE_EXPRESSION_PRESETS)
      expect(detectExpressionPreset(applyExpressionPreset({}, id))?.id).toBe(id);
    // The profile has to be given, since a style is looked up only among those of the face's own
    // profile.
    for (const { id, profile } of FACE_STYLE_PRESETS)
      expect(detectStylePreset(applyStylePreset({ profile }, id))?.id).toBe(id);
    for (const { id, profile } of FACE_FINISH_PRESETS)
      expect(detectFinishPreset(applyFinishPreset({ profile }, id))?.id).toBe(id);
  });

  it("change only what they name", () => {
    const own = { base: { skinTone: "#7d4932" }, features: { eyes: { spacing: 1.2, color: "#eeeeff" } } };
    expect(applyExpressionPreset(own, "happy").features.eyes).toMatchObject({
      spacing: 1.2,
      color: "#eeeeff",
      scaleY: 0.92,
    });
    expect(applyStylePreset(own, "human-sweet").base).toMatchObject({ skinTone: "#7d4932", shape: "round" });
    // The right pupil's color comes from the first finish and outlasts the second, so finishes
    // applied in turn add up.
    expect(applyFinishPreset(applyFinishPreset({}, "human-arcane"), "human-rosy").finish.rightPupilColor).toBe(
      "#bf7bd7",
    );
  });

  it("of another profile, or unknown ones, change nothing", () => {
    const bird = createDefaultFaceBuilderSettings("avian");
    // `toEqual` and not `toBe`, because the apply functions return normalized settings.
    expect(applyStylePreset(bird, "mammal-fox")).toEqual(bird);
    expect(applyFinishPreset(bird, "human-rosy")).toEqual(bird);
    expect(applyExpressionPreset(bird, "bored")).toEqual(bird);
    expect(detectStylePreset(bird)).toBeUndefined();
  });
});

describe("the templates' own faces", () => {
  it("are valid and have their template's skin", () => {
    for (const template of TEMPLATE_CATALOG) {
      const face = defaultFaceBuilderForTemplate(template);
      expect(isFaceBuilderSettings(face)).toBe(true);
      expect(face.base.skinTone).toBe(template.faceSlot.skinTone);
    }
  });

  it("follow the species", () => {
    const faceOf = (id: string) => defaultFaceBuilderForTemplate(templateById(id));
    expect(faceOf("pet-kitten-v1")).toMatchObject({
      facing: "left",
      features: { pupils: { typeId: "pupil-slit-round" } },
    });
    expect(faceOf("pet-chick-v1").profile).toBe("avian");
    // The puppy's brows and eyes differ from the preset in scale, which detection ignores.
    expect(detectStylePreset(faceOf("pet-puppy-v1"))?.id).toBe("mammal-puppy");
  });
});
