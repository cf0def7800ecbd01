/*
 * Checks the absolute picture addresses of templates, and through them the rules in
 * template-pictures that choose between a costume's art and the template's own. The cases are a
 * costume with a full set of art, ids that bring none, and an animal with cropped parts.
 */
import { expect, test, vi } from "vitest";
import { RED_SCARF_TEMPLATE as detective, FASHION_GIRL_TEMPLATE as girl } from "../human-templates";
import { templateById } from "../template-catalog";
import {
  templateBodyImageUrl,
  templateCutoutPartAssets,
  templateForegroundUrl,
  templateHeadMaskUrl,
  templateSkeletalOverlayUrl,
  templateSpritePackUrl,
} from "./template-urls";

// packagedUrl reads document.baseURI at each call, so a stub with that one field will do.
// Resolving drops the page's file name and the hash.
vi.stubGlobal("document", { baseURI: "https://pages.invalid/index.html#/pets" });

const folderOf = (id: string) => `https://pages.invalid/templates/${id}`;

test("a costume with a body of its own brings all its pictures and goes without sprites", () => {
  const costume = "tactical-agent";
  const folder = `${folderOf(detective.id)}/outfits/${costume}`;
  expect(templateBodyImageUrl(detective, costume)).toBe(`${folder}/body.png`);
  expect(templateHeadMaskUrl(detective, costume)).toBe(`${folder}/head-mask.png`);
  expect(templateForegroundUrl(detective, costume)).toBe(`${folder}/foreground-no-glasses.png`);
  expect(templateSkeletalOverlayUrl(detective, costume)).toBe(`${folder}/parts/overlays/scarf.png`);
  expect(templateSpritePackUrl(detective, costume)).toBeNull();

  const parts = templateCutoutPartAssets(detective, costume);
  // The indices also pin the order of the template's part list: a cutout part at 0, a joint at 12,
  // the base at 24. Each of these kinds has its own folder.
  expect([parts[0], parts[12], parts[24]]).toEqual([
    { partId: "upper-arm-L", imageSrc: `${folder}/parts/cutout/upper-arm-L.png` },
    { partId: "joint-upper-arm-L", imageSrc: `${folder}/parts/joints/upper-arm-L.png` },
    { partId: "base", imageSrc: `${folder}/parts/base/body-core.png` },
  ]);
});

test.each(["violet-rider", "no-such-costume", null])("the costume %s shows the template's own pictures", (costume) => {
  const folder = folderOf(girl.id);
  expect(templateBodyImageUrl(girl, costume)).toBe(`${folder}/body.png`);
  expect(templateForegroundUrl(girl, costume)).toBe(`${folder}/foreground.png`);
  expect(templateSkeletalOverlayUrl(girl, costume)).toBeNull();
  expect(templateSpritePackUrl(girl, costume)).toBe(`${folder}/sprite-pack/manifest.json`);
  expect(templateCutoutPartAssets(girl, costume)[0]?.imageSrc).toBe(`${folder}/parts/cutout/upper-arm-L.png`);
});

test("an animal's cropped pictures keep their bounds", () => {
  const pony = templateById("pet-pony-v1");
  // Without a costume folder the template's own part records are passed on whole, sourceBounds
  // included. Paths rebuilt for a costume carry only partId and assetPath.
  expect(templateCutoutPartAssets(pony).at(-1)).toEqual({
    partId: "base",
    imageSrc: `${folderOf(pony.id)}/parts/base/body-core.png`,
    sourceBounds: pony.animalRigMaterials?.baseSourceBounds,
  });
  // There is no head mask because the pony has no hairstyles.
  expect([templateSpritePackUrl(pony), templateHeadMaskUrl(pony)]).toEqual([null, null]);
});
