/*
 * Draws accessories, eyewear and atlas materials on small canvases and judges the outcome by
 * pixels. The tests compare how much is covered, or read single pixels where the place or color
 * can be worked out by hand. A shared face box in the middle of a 400 by 400 canvas gives the worn
 * things their place; the atlas test brings its own picture and box.
 */
import { expect, it } from "vitest";
import { FASHION_GIRL_TEMPLATE } from "../../../character/templates/human-templates";
import type { AtlasMaterial, TemplateAccessory } from "../../../character/templates/template-definition";
import { allPixels, coverage, drawn, pixelAt } from "../../../shell/window/pixels.fixture";
import type { FaceBox } from "../../canvas/face-box";
import { drawAtlasMaterial, isMaterialReady, preloadMaterial } from "./atlas-material";
import { ACCESSORY_PATTERNS, drawAccessory } from "./draw-accessory";
import { drawEyewear } from "./draw-eyewear";

const BOX: FaceBox = { centerX: 200, centerY: 200, width: 216, height: 173 };
const EYEWEARS = FASHION_GIRL_TEMPLATE.eyewears ?? [];

it.each(Object.entries(ACCESSORY_PATTERNS))("none of %s is cut off by its bounds", (_, { bounds, sew }) => {
  // The bounds are in the pattern's own coordinates, so the translation has to be still in force
  // when they are cleared below.
  const context = drawn(400, 400, (surface) => {
    surface.translate(200, 200);
    sew(surface, "#8855bb", "#ffcc66");
  });
  // Without this, a pattern that draws nothing would pass the check for leftovers.
  expect(coverage(context)).toBeGreaterThan(300);
  context.clearRect(bounds.x, bounds.y, bounds.width, bounds.height);
  expect(coverage(context)).toBeLessThan(1);
});

it("draws an accessory on its own layer only, within the bounds of its scale and at the box's opacity", () => {
  const area = (changes: Partial<TemplateAccessory>, box: Partial<FaceBox> = {}) => {
    const crown = {
      ...FASHION_GIRL_TEMPLATE.accessories![0]!,
      shape: "mini-crown",
      renderScale: 1,
      ...changes,
    } as const;
    return coverage(
      drawn(400, 400, (context) => drawAccessory(context, crown, { ...BOX, centerY: 399, ...box }, "over-foreground")),
    );
  };
  const plain = area({});
  expect([area({ renderLayer: "under-foreground" }), area({}, { width: 0 })]).toEqual([0, 0]);
  // The scale is capped: 5 gives about four times the area, as a scale of 2 would (2 × 2).
  expect(area({ renderScale: 5 }) / plain).toBeCloseTo(4, 0);
  // A scale that is not a number counts as 1, so halving the width alone halves the area.
  expect(area({ renderScale: Number.NaN, renderScaleX: 0.5 }) / plain).toBeCloseTo(0.5, 1);
  expect(area({}, { opacity: 0.25 }) / plain).toBeCloseTo(0.25, 1);
});

it.each(EYEWEARS)("$shape lies over the right eye, lets it show and follows a new color", (eyewear) => {
  const wearing = (frameColor: string) =>
    drawn(400, 400, (context) => drawEyewear(context, { ...eyewear, frameColor }, BOX));
  // Alpha above 0 shows that there is glass here; below 170 of 255 it is less than two thirds
  // opaque.
  const overEye = pixelAt(wearing("#ff0000"), 239, 218)[3];
  expect(overEye).toBeGreaterThan(0);
  expect(overEye).toBeLessThan(170);
  expect(allPixels(wearing("#ff0000")).equals(allPixels(wearing("#0000ff")))).toBe(false);
});

it("draws an atlas cell trimmed, on its anchor and tinted, once the atlas is there", async () => {
  // Cell 2 of the 2 by 2 atlas spans x 0 to 20 and y 20 to 40. Trimmed by 2 pixels it is just the
  // red square, so any green in the result betrays a wrong cut.
  const atlas = drawn(40, 40, (context) => {
    context.fillStyle = "#00ff00";
    context.fillRect(0, 0, 40, 40);
    context.fillStyle = "#c93038";
    context.fillRect(2, 22, 16, 16);
  });
  const material: AtlasMaterial = {
    assetPath: (atlas.canvas as unknown as HTMLCanvasElement).toDataURL(),
    index: 2,
    columns: 2,
    rows: 2,
    preserveAspectRatio: true,
    sourceInsetPx: 2,
    sourceAnchors: [0, 0, 0.1].map((x) => ({ x, y: 0.5 })),
    tintBaseColor: "#C93038",
  };
  const wearing = (tintColor: string) =>
    drawn(100, 100, (context) =>
      drawAtlasMaterial(context, { ...material, tintColor }, { centerX: 50, centerY: 50, width: 80, height: 40 }),
    );
  expect([isMaterialReady(material), coverage(wearing("#3060c9"))]).toEqual([false, 0]);
  await preloadMaterial(material);
  // Keeping its proportions, the square cell fills 40 by 40 of the 80 by 40 box.
  expect(coverage(wearing("#3060c9"))).toBe(40 * 40);
  // The anchor counts across the untrimmed cell: 0.1 × 20 is 2 pixels, the trimmed left edge. That
  // edge lies on x 50, so the picture ends at 89 and this is its top right corner.
  expect(pixelAt(wearing("#3060c9"), 89, 30)).toEqual([48, 96, 201, 255]);
  // A three-digit color is not taken as a tint, so the atlas's own red stays.
  expect(pixelAt(wearing("#36c"), 50, 69)).toEqual([201, 48, 56, 255]);
});
