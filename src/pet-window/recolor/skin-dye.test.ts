import "../../../tools/node-page";
import { expect, it } from "vitest";
import { templateById } from "../../character/templates/template-catalog";
import { templateBodyImageUrl } from "../../character/templates/window/template-urls";
import { readPixels } from "../../rig/window/read-pixels";
import { loadImage } from "../../shell/window/load-image";
import { findSkin } from "./skin-dye";

type Spots = Record<string, [x: number, y: number]>;

// In fractions of the picture. The cloths are those nearest to skin in color.
it.each<[templateId: string, costumeId: string | null, skin: Spots, cloth: Spots]>([
  [
    "chibi-detective-red-scarf-v2",
    null,
    { face: [0.5, 0.52], hand: [0.343, 0.777] },
    { hat: [0.42, 0.18], coat: [0.42, 0.8] },
  ],
  [
    "purple-fashion-girl-v1",
    null,
    { face: [0.5, 0.4], hand: [0.3, 0.687] },
    { sleeve: [0.36, 0.58], skirt: [0.56, 0.72] },
  ],
  ["purple-fashion-girl-v1", "sunset-pop", { arm: [0.35, 0.6], leg: [0.44, 0.87] }, { hat: [0.55, 0.1] }],
])("finds the skin of %s in %s, and none in her clothes", async (templateId, costumeId, skin, cloth) => {
  const picture = await loadImage(templateBodyImageUrl(templateById(templateId), costumeId));
  const { width, height } = picture;
  const shares = findSkin(readPixels(picture, { width, height }));
  const found = Object.entries({ ...skin, ...cloth }).filter(
    ([, [x, y]]) => shares[Math.round(y * height) * width + Math.round(x * width)]! > 128,
  );
  expect(found.map(([name]) => name)).toEqual(Object.keys(skin));
});
