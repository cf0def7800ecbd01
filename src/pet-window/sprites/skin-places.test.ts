/*
 * Checks on a packaged sheet that the circles from skinPlaces keep findSkin off cloth that has the
 * color of skin. It loads the pack and its dance picture, picks a pixel of a hand and one of a
 * sleeve in the same frame, and compares their shares without and with the circles.
 */
import "../../../tools/node-page";
import { expect, it } from "vitest";
import { placeInSheet } from "../../character/sprites/sprite-sheets";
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
  const { actions, frameSize } = await fetchSpritePack(packUrl);
  const dance = actions.dance!;
  const picture = await loadImage(packUrl.replace("manifest.json", "dance.webp"));
  const pixels = readPixels(picture, { width: picture.width, height: picture.height });
  const { frame } = placeInSheet(dance, 7, "body", frameSize)!;
  // Turns a place within the frame into an index into the whole sheet, counted row by row.
  const pixelAt = (x: number, y: number) => frame.x + x + (frame.y + y) * picture.width;
  const [hand, sleeve] = [pixelAt(303, 318), pixelAt(305, 294)];
  const found = (shares: Uint8Array) => [hand, sleeve].map((pixel) => shares[pixel]! > 128);
  // Without the circles the sleeve passes for skin too, so the next result is due to them.
  expect(found(findSkin(pixels))).toEqual([true, true]);
  expect(found(findSkin(pixels, skinPlaces(dance, frameSize)))).toEqual([true, false]);
});
