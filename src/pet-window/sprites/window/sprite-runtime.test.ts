/*
 * Loads one action without a hairstyle or recoloring and adds up the size of the pictures it
 * keeps.
 */
import "../../../../tools/node-page";
import { expect, it } from "vitest";
import { RED_SCARF_TEMPLATE } from "../../../character/templates/human-templates";
import { templateSpritePackUrl } from "../../../character/templates/window/template-urls";
import { AssetLoads } from "../../canvas/asset-loads";
import { SpriteRuntime } from "./sprite-runtime";

it("keeps only the drawn part of an action's sheets in memory", async () => {
  const manifest = templateSpritePackUrl(RED_SCARF_TEMPLATE)!;
  const runtime = await SpriteRuntime.open(manifest, {}, new AssetLoads(), new AbortController().signal);
  const { frames } = (await runtime.loadSpriteAction("wave"))!;
  // Without a hairstyle, faceMask and seamExclusionMask are the same picture, which the set counts
  // once, as it takes up memory once.
  const pictures = new Set(frames.flatMap((frame) => Object.values(frame)).map(({ image }) => image));
  const megapixels = [...pictures].reduce((sum, { width, height }) => sum + width * height, 0) / 1e6;
  // Its three sheets have 10.5.
  expect(megapixels).toBeLessThan(3.5);
});
