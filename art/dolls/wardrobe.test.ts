// What the application does to the packaged wardrobe pictures has to work on each of them.
import { join } from "node:path";
import { loadImage } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { templateRecolorSettings } from "../../src/character/templates/appearance";
import { FASHION_GIRL_TEMPLATE, RED_SCARF_TEMPLATE } from "../../src/character/templates/human-templates";
import {
  templateBodyImagePath,
  templateCoreHeadMaskPath,
  templateCutoutPartPaths,
  templateHeadMaskPath,
} from "../../src/character/templates/template-pictures";
import { recolorPixels } from "../../src/pet-window/recolor/recolor-pixels";
import { blank, pixelsOf, release } from "../felt/pictures";
import { ROOT } from "../pipeline/files";

/**
 * Pictures and masks are all scaled to this square, so that one offset means the same spot in each
 * of them.
 */
const SIDE = 256;

const OUTFITS = [RED_SCARF_TEMPLATE, FASHION_GIRL_TEMPLATE].flatMap((template) =>
  template.colorization!.costumes.map(({ id }) => ({ template, id })),
);

/**
 * Draws the picture, then erases it wherever the mask is opaque, so only what lies outside the
 * head is left. The mask path must not be null, despite its type. The pixels are read before the
 * canvas is released.
 */
async function withoutHead(path: string, maskPath: string | null): Promise<Uint8ClampedArray> {
  const context = blank(SIDE, SIDE);
  context.drawImage(await loadImage(join(ROOT, "public", path)), 0, 0, SIDE, SIDE);
  context.globalCompositeOperation = "destination-out";
  context.drawImage(await loadImage(join(ROOT, "public", maskPath!)), 0, 0, SIDE, SIDE);
  const pixels = pixelsOf(context.canvas);
  release(context.canvas);
  return pixels;
}

/**
 * Gives the offset of the red byte of each nearly solid pixel; alpha lies three bytes on. Pixel 10
 * starts at 40 and has its alpha at 43. The limit of 200 leaves out soft edges.
 */
const opaqueOffsets = (pixels: Uint8ClampedArray) =>
  Array.from({ length: SIDE * SIDE }, (_, pixel) => pixel * 4).filter((offset) => pixels[offset + 3]! > 200);

test.for(OUTFITS)("$id takes an accent color on some of its cloth, hat or no hat", async ({ template, id }) => {
  const before = await withoutHead(templateBodyImagePath(template, id), templateHeadMaskPath(template, id));
  // Recolors a copy, because `before` is still needed for the comparison.
  const after = recolorPixels(before.slice(), templateRecolorSettings(template, "#1f9e6e", id)!);
  const cloth = opaqueOffsets(before);
  // Looks at the green byte alone, as the accent is a green: a rise from 90 to 125 counts, one
  // from 90 to 115 doesn't. The share must lie between 1.5% and 60% of the cloth, so neither an
  // unchanged outfit nor one dyed all over passes.
  const greener = cloth.filter((offset) => after[offset + 1]! - before[offset + 1]! > 30);
  expect(greener.length / cloth.length).toBeGreaterThan(0.015);
  expect(greener.length / cloth.length).toBeLessThan(0.6);
});

test("no long hair is left behind the arms when a hairstyle replaces it", async () => {
  const core = templateCutoutPartPaths(FASHION_GIRL_TEMPLATE).find(({ partId }) => partId === "base")!;
  const pixels = await withoutHead(core.assetPath, templateCoreHeadMaskPath(FASHION_GIRL_TEMPLATE));
  // Turns an offset back into fractions of the picture. Column 160 in row 100 gives x 0.625 and y
  // 0.39; that is 0.125 from the middle and above 0.6, so a solid pixel there would fail the test.
  const besideBodice = opaqueOffsets(pixels).filter((offset) => {
    const [x, y] = [((offset / 4) % SIDE) / SIDE, offset / 4 / SIDE / SIDE];
    return y < 0.6 && Math.abs(x - 0.5) > 0.11;
  });
  expect(besideBodice).toEqual([]);
});
