import "../../../tools/node-page";
import { expect, it } from "vitest";
import { fetchSpritePack } from "../../character/sprites/window/fetch-sprite-pack";
import { templateById } from "../../character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID } from "../../character/templates/template-ids";
import { templateSpritePackUrl } from "../../character/templates/window/template-urls";
import { readPixels } from "../../rig/window/read-pixels";
import { loadImage } from "../../shell/window/load-image";
import { findSkin } from "../recolor/skin-dye";
import { skinPlaces } from "./skin-places";

it("keeps the dye of a hand off the cream sleeve beside it", async () => {
  const packUrl = templateSpritePackUrl(templateById(FASHION_GIRL_TEMPLATE_ID))!;
  const { actions } = await fetchSpritePack(packUrl);
  const picture = await loadImage(packUrl.replace("manifest.json", "dance.webp"));
  const pixels = readPixels(picture, { width: picture.width, height: picture.height });
  const [hand, sleeve] = [1839 + 830 * picture.width, 1841 + 806 * picture.width];
  const found = (shares: Uint8Array) => [hand, sleeve].map((pixel) => shares[pixel]! > 128);
  expect(found(findSkin(pixels))).toEqual([true, true]);
  expect(found(findSkin(pixels, skinPlaces(actions.dance!)))).toEqual([true, false]);
});
