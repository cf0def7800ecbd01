/*
 * Checks how stored wardrobe ids turn into drawn layers, allowed sprites and recolor settings. The
 * cases run against the real catalog, so renaming an item or changing its colors there can fail
 * them. `detective` is an alias for the red scarf template, not for `DETECTIVE_TEMPLATE`. Cases
 * that need a different catalog alter it through `changedCopy`, with dotted paths as keys.
 */
import { expect, test } from "vitest";
import { changedCopy } from "../changed-copy.fixture";
import { resolveTemplateAppearance, templateRecolorSettings, templateSpriteActionIds } from "./appearance";
import { RED_SCARF_TEMPLATE as detective, FASHION_GIRL_TEMPLATE as girl } from "./human-templates";
import { templateById } from "./template-catalog";
import { templateSpritePackPath } from "./template-pictures";

/**
 * With no layer worn the policy is "sprite-compatible", whatever the template itself declares.
 */
const BARE = { costume: null, hairstyle: null, accessory: null, eyewear: null, motionPolicy: "sprite-compatible" };
/**
 * These must be the entries at index 0 of the detective's lists, because the withheld cases below
 * alter the paths with `.0.` in them.
 */
const FIRST_ITEMS = { hairstyleId: "obsidian-crop", accessoryId: "silver-detective-badge", eyewearId: "classic-black" };

test("ids that the template doesn't offer dress it in nothing", () => {
  expect(resolveTemplateAppearance(girl)).toEqual(BARE);
  // The ids belong to the detective's wardrobe. The valid hair color has no effect either, since
  // there is no hairstyle to tint.
  expect(
    resolveTemplateAppearance(girl, { ...FIRST_ITEMS, costumeId: "tactical-agent", hairstyleColor: "#c93038" }),
  ).toEqual(BARE);
});

// The order of the calls matters: the untinted result is read after a tinted one, so a tint
// written into the catalog's own entry would show up in the last assertion.
test("a valid hair color tints a copy of the hairstyle", () => {
  const wear = (hairstyleColor: string) =>
    resolveTemplateAppearance(girl, { hairstyleId: "violet-sleek-bob", hairstyleColor }).hairstyle;
  expect(wear("#C93038")?.material).toMatchObject({
    tintColor: "#c93038",
    tintBaseColor: "#4c2772",
    tintHueTolerance: 120,
    tintSaturationFloor: 0.01,
  });
  // Without the "#" the color isn't valid, so the hairstyle keeps its plain material, cell 0 of
  // the atlas.
  expect(wear("c93038")?.material).toMatchObject({ index: 0 });
  expect(wear("c93038")?.material).not.toHaveProperty("tintColor");
});

test("eyewear takes each valid color and keeps its own for the other", () => {
  const { eyewear } = resolveTemplateAppearance(detective, {
    eyewearId: "half-rim",
    eyewearFrameColor: "#8B55BD",
    eyewearLensColor: "red",
  });
  // The frame color comes back in lower case. "red" isn't accepted, so the lens keeps the
  // catalog's "#edf8ff".
  expect(eyewear).toMatchObject({ frameColor: "#8b55bd", lensColor: "#edf8ff" });
});

// Three cases withhold an item, three give it a picture from the other template. `%#` puts the
// case's index in the title, which tells the repeated layer names apart.
test.each([
  ["hairstyle", { "hairstyles.0.hold": true }],
  ["accessory", { "accessories.0.hold": true }],
  ["eyewear", { "eyewears.0.hold": true }],
  ["hairstyle", { "hairstyles.0.material": girl.hairstyles?.[0]?.material }],
  ["eyewear", { "eyewears.0.material": girl.eyewears?.[0]?.material }],
  ["eyewear", { "eyewears.0.headMaterial": girl.hairstyles?.[0]?.material }],
] as const)("a withheld or foreign %s is left off (%#)", (layer, changes) => {
  const dressed = resolveTemplateAppearance(detective, FIRST_ITEMS);
  // Without this, a layer that was empty from the start would pass the comparison below.
  expect(dressed[layer]).not.toBeNull();
  // Two layers are still worn, so the motion policy has to stay the same as well.
  expect(resolveTemplateAppearance(changedCopy(detective, changes), FIRST_ITEMS)).toEqual({
    ...dressed,
    [layer]: null,
  });
});

test("a worn item switches the sprites off unless the template is made for it", () => {
  const worn = { accessoryId: "rose-brooch" };
  // An undefined value hides the template's own setting, and the policy of a worn layer falls back
  // to "skeletal-only".
  const unprepared = { ...detective, appearanceCompatibility: undefined };
  expect(templateSpritePackPath(detective, null, worn)).toBe(detective.spritePackAssetPath);
  expect(templateSpritePackPath(unprepared, null, {})).toBe(detective.spritePackAssetPath);
  expect(templateSpritePackPath(unprepared, null, worn)).toBeNull();
});

test("a worn item rules out the lying sprites", () => {
  const withGlasses = templateSpriteActionIds(
    detective,
    resolveTemplateAppearance(detective, { eyewearId: "half-rim" }),
  );
  expect(withGlasses).toHaveLength(detective.spriteActionIds!.length - 1);
  expect(withGlasses).not.toContain("lieSleep");
  expect(templateSpriteActionIds(detective, resolveTemplateAppearance(detective))).toEqual(detective.spriteActionIds);
  // Leaving out the appearance counts as wearing nothing.
  expect(templateSpriteActionIds(girl)).toEqual(girl.spriteActionIds);
  // Null means that the template sets no restriction, which differs from an empty list.
  expect(templateSpriteActionIds(templateById("pet-pony-v1"))).toBeNull();
});

test("the recolor target is the accent color, else the costume's, else the art's own", () => {
  const costume = "colorization.costumes.0";
  const dyed = changedCopy(detective, { [`${costume}.accentColor`]: "#112233", [`${costume}.outfitColor`]: "#445566" });
  expect(templateRecolorSettings(dyed, "#8b55bd", "tactical-agent")?.targetColor).toBe("#8b55bd");
  // The neutral bounds appear because this costume has an outfit color; without a costume, as
  // below, they are absent.
  expect(templateRecolorSettings(dyed, null, "tactical-agent")).toMatchObject({
    targetColor: "#112233",
    neutralTargetColor: "#445566",
    neutralSaturationCeiling: 0.24,
  });
  expect(templateRecolorSettings(dyed, null, null)).toEqual({
    baseColor: "#c93038",
    targetColor: "#c93038",
    hueTolerance: 30,
    saturationFloor: 0.22,
    neutralTargetColor: null,
  });
  expect(templateRecolorSettings(templateById("pet-pony-v1"), "#8b55bd", null)).toBeNull();
});
