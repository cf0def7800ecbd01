/*
 * Checks the finished pictures under `public`, so they must have been drawn before these tests
 * run. Pictures are stacked into one pixel array, and a check then counts the share of solid
 * pixels for which a condition holds. The limits are small shares instead of zero, which leaves
 * room for a few odd pixels along soft edges.
 */
import { readFileSync } from "node:fs";
import { loadImage } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { templateRecolorSettings } from "../../../src/character/templates/appearance";
import { templateById } from "../../../src/character/templates/template-catalog";
import { recolorPixels } from "../../../src/pet-window/recolor/recolor-pixels";
import { blank, pixelsOf } from "../../felt/pictures";
import { FASHION_GIRL, RED_DETECTIVE } from "../cast";
import type { Sitter } from "./sitter";
import { FRAME } from "./sprite-manifest";

async function stacked({ size }: Pick<Sitter, "size">, paths: readonly string[]): Promise<Uint8ClampedArray> {
  const context = blank(size.width, size.height);
  // Loading one at a time keeps the order of the paths, in which later pictures cover earlier
  // ones. Nothing is scaled; what exceeds the size is cut off.
  for (const path of paths) context.drawImage(await loadImage(`public/${path}`), 0, 0);
  return pixelsOf(context.canvas);
}

/** Among the solid pixels of a picture, the share for which something holds. */
function shareOf(pixels: Uint8ClampedArray, holds: (offset: number) => boolean): number {
  let [solid, found] = [0, 0];
  for (let offset = 0; offset < pixels.length; offset += 4) {
    if (pixels[offset + 3]! < 250) continue;
    solid++;
    if (holds(offset)) found++;
  }
  // Without any solid pixel this is 0 / 0, and NaN fails the comparisons below, so an empty
  // picture can't pass.
  return found / solid;
}

test.each([RED_DETECTIVE, FASHION_GIRL])("the parts of $name add up to the body without a gap", async (sitter) => {
  const { assetPath, cutoutPartAssets } = templateById(sitter.templateId);
  const body = await stacked(sitter, [assetPath]);
  const parts = await stacked(
    sitter,
    cutoutPartAssets!.map((part) => part.assetPath),
  );
  // The first check finds holes between the parts, the second finds parts that stick out of the
  // body. Of 100,000 solid pixels, fewer than 50 may differ.
  expect(shareOf(body, (offset) => parts[offset + 3]! < 200)).toBeLessThan(0.0005);
  expect(shareOf(parts, (offset) => body[offset + 3]! < 200)).toBeLessThan(0.0005);
});

test("another accent color changes the red scarf and spares skin, hair, coat and boots", async () => {
  const template = templateById(RED_DETECTIVE.templateId);
  const body = await stacked(RED_DETECTIVE, [template.assetPath]);
  const scarf = await stacked(RED_DETECTIVE, [template.skeletalOverlayAssetPath!]);
  // A copy is recolored, because `body` is still needed for the comparison.
  const recolored = recolorPixels(body.slice(), templateRecolorSettings(template, "#2f6fd0", null)!);
  const hasTurnedBlue = (offset: number) => recolored[offset + 2]! - body[offset + 2]! > 35;

  expect(shareOf(scarf, hasTurnedBlue)).toBeGreaterThan(0.95);
  // Pixels with even a trace of the scarf are left out, so its fuzzy rim doesn't count against the
  // rest.
  expect(shareOf(body, (offset) => scarf[offset + 3] === 0 && hasTurnedBlue(offset))).toBeLessThan(0.01);
});

test("another accent color leaves no speckles on a sprite's hat, hair and skin", async () => {
  const template = templateById(RED_DETECTIVE.templateId);
  const folder = `templates/${template.id}/sprite-pack`;
  const { sheets } = JSON.parse(readFileSync(`public/${folder}/manifest.json`, "utf8")).actions["idle-front"];
  const { width, y } = sheets.body.part;
  // The sheet lacks the top `y` rows of each frame, so the frame's middle lies that much higher:
  // half of 500 less 40 is 210. This keeps the upper part of the first row of cells.
  const aboveScarf = { width: sheets.columns * width, height: FRAME.height / 2 - y };
  const heads = await stacked({ size: aboveScarf }, [`${folder}/idle-front.webp`]);
  const recolored = recolorPixels(heads.slice(), templateRecolorSettings(template, "#2f6fd0", null)!);

  // The new accent has little red, so a pixel that was wrongly recolored shows by its loss of red.
  expect(shareOf(heads, (offset) => heads[offset]! - recolored[offset]! > 12)).toBeLessThan(0.02);
});
