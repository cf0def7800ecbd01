/*
 * Runs the search for skin on the packaged pictures of two dolls and on sheets of their sprites.
 * Each case names spots on skin and spots on cloth of a similar color, and exactly the former must
 * be found. The sprite pack's manifest is fetched while the module loads, because the table of
 * cases already needs its frames.
 */
import "../../../tools/node-page";
import { expect, it } from "vitest";
import { placeInSheet } from "../../character/sprites/sprite-sheets";
import { fetchSpritePack } from "../../character/sprites/window/fetch-sprite-pack";
import { templateById } from "../../character/templates/template-catalog";
import { packagedUrl, templateBodyImageUrl } from "../../character/templates/window/template-urls";
import { readPixels } from "../../rig/window/read-pixels";
import { loadImage } from "../../shell/window/load-image";
import { findSkin } from "./skin-dye";

const PURPLE = "purple-fashion-girl-v1";
const bodyOf = (templateId: string, costumeId?: string) =>
  templateBodyImageUrl(templateById(templateId), costumeId ?? null);
const packUrl = packagedUrl(`templates/${PURPLE}/sprite-pack/manifest.json`);
const { actions, frameSize } = await fetchSpritePack(packUrl);
/**
 * The sheet's path stands relative to the manifest, so it takes the place of the manifest's name
 * in the URL.
 */
const spritesOf = (action: string) => packUrl.replace("manifest.json", actions[action]!.frames[0]!.body);

type Spots = Record<string, [x: number, y: number]>;

/** A pixel of one of an action's frames, counted from 0, in fractions of the sheet. */
function spotIn(actionId: string, index: number, x: number, y: number): [x: number, y: number] {
  const action = actions[actionId]!;
  const { frame } = placeInSheet(action, index, "body", frameSize)!;
  // The last frame's cell is taken to end at the sheet's lower right corner, so its far edges
  // serve as the sheet's size.
  const { cell } = placeInSheet(action, action.frames.length - 1, "body", frameSize)!;
  return [(frame.x + x) / (cell.x + cell.width), (frame.y + y) / (cell.y + cell.height)];
}

// In fractions of the picture. The cloths are those nearest to skin in color.
it.each<[picture: string, url: string, skin: Spots, cloth: Spots]>([
  [
    "the detective",
    bodyOf("chibi-detective-red-scarf-v2"),
    { face: [0.5, 0.52], hand: [0.343, 0.777] },
    { hat: [0.42, 0.18], coat: [0.42, 0.8] },
  ],
  [
    "the fashion girl",
    bodyOf(PURPLE),
    { face: [0.5, 0.4], hand: [0.3, 0.687] },
    { sleeve: [0.36, 0.58], skirt: [0.56, 0.72] },
  ],
  ["her summer dress", bodyOf(PURPLE, "sunset-pop"), { arm: [0.35, 0.6], leg: [0.44, 0.87] }, { hat: [0.55, 0.1] }],
  ["her bow", spritesOf("take-bow"), { "hand behind her": spotIn("take-bow", 5, 349, 364) }, {}],
  [
    "her talk",
    spritesOf("talk"),
    { "hand at her waist": spotIn("talk", 3, 230, 310) },
    { "sleeve above it": spotIn("talk", 3, 224, 284) },
  ],
])("finds the skin in the picture of %s, and none in the clothes", async (_, url, skin, cloth) => {
  const picture = await loadImage(url);
  const { width, height } = picture;
  // No places are given, so the whole picture is searched and regions keep to their limited reach
  // from lit skin.
  const shares = findSkin(readPixels(picture, { width, height }));
  // A spot counts as skin if more than half of its pixel is, that is over 128 of 255. The skin's
  // names come first and filtering keeps the order, so a missed hand and a found sleeve both make
  // the lists differ.
  const found = Object.entries({ ...skin, ...cloth }).filter(
    ([, [x, y]]) => shares[Math.round(y * height) * width + Math.round(x * width)]! > 128,
  );
  expect(found.map(([name]) => name)).toEqual(Object.keys(skin));
});
