/*
 * Checks the renderer by the pixels it leaves on a canvas, and the grouping of layers by the
 * passes it yields. The tests share one mesh of 4 by 4 and one target without any bone moved,
 * which covers 5 to 25 on both axes.
 */
import "../../../../tools/node-canvas";
import { expect, it } from "vitest";
import { pixelAt } from "../../../shell/window/pixels.fixture";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import { layerPasses } from "../layer-passes";
import { Mesh } from "../mesh";
import { MeshRenderer } from "./mesh-renderer";

const mesh = new Mesh(4, 4);
const target = mesh.deform(new Map(), { x: 5, y: 5, width: 20, height: 20 });

/** Red on the left, blue on the right. */
function createPicture() {
  const surface = createSurface(40, 40);
  surface.fillStyle = "#f00";
  surface.fillRect(0, 0, 20, 40);
  surface.fillStyle = "#00f";
  surface.fillRect(20, 0, 20, 40);
  return { picture: surface.canvas, source: mesh.getTexturePixelVertices(surface.canvas) };
}

it("draws under the context's transform, evenly translucent and without seams", () => {
  const { picture, source } = createPicture();
  const context = createSurface(60, 60);
  // This mirrors and doubles: x becomes 60 - 2x, so the target covers 10 to 50 and the picture's
  // red left half ends up on the right.
  context.setTransform(-2, 0, 0, 2, 60, 0);
  new MeshRenderer().render(context, picture, source, target, mesh.triangles, 0.5);
  // The sample stays two pixels inside the drawn square, away from its soft border. Half opacity
  // is about 128; a seam would fall below the range and a triangle drawn twice would rise above
  // it.
  const alphas = context.getImageData(12, 12, 36, 36).data.filter((_, at) => at % 4 === 3);
  expect(Math.min(...alphas)).toBeGreaterThan(120);
  expect(Math.max(...alphas)).toBeLessThan(130);
  expect([pixelAt(context, 15, 30)[2], pixelAt(context, 45, 30)[0], pixelAt(context, 5, 30)[3]]).toEqual([255, 255, 0]);
});

it("leaves out hidden layers", () => {
  const { picture, source } = createPicture();
  const context = createSurface(30, 30);
  const layers = [true, false].map((visible) => ({ id: String(visible), name: "layer", visible, opacity: 1 }));
  // The first 16 triangles, the upper half, go to the visible layer and the others to the hidden
  // one.
  const layerIds = mesh.triangles.map((_, index) => String(index < 16));
  new MeshRenderer().renderLayered(context, picture, source, target, mesh.triangles, layers, layerIds);
  expect([pixelAt(context, 8, 8)[3], pixelAt(context, 8, 22)[3]]).toEqual([255, 0]);
});

it("draws neighboring layers of equal opacity in one pass, the later over the earlier", () => {
  const layers = [1, 1, 0.5, 1].map((opacity, index) => ({ id: `${index}`, name: "layer", visible: true, opacity }));
  const [a, b, c, d] = mesh.triangles;
  // Triangle d is on layer 0 and a on layer 3. Layer 3 is as opaque as the first two but gets its
  // own pass, since the half clear layer lies between.
  expect(layerPasses([a!, b!, c!, d!], layers, ["3", "2", "1", "0"])).toEqual([
    { opacity: 1, triangles: [d, c] },
    { opacity: 0.5, triangles: [b] },
    { opacity: 1, triangles: [a] },
  ]);
});

it("paints an unbent, turned, half clear picture just as the canvas itself would", () => {
  const picture = createSurface(80, 80);
  picture.fillStyle = "rgba(250, 120, 20, 0.6)";
  // Seven radians is more than a full turn, so this is a whole circle.
  picture.arc(50, 30, 22, 0, 7);
  picture.fill();
  const source = mesh.getTexturePixelVertices(picture.canvas);
  const [meshed, plain] = [
    (context: Context2D) => new MeshRenderer().render(context, picture.canvas, source, target, mesh.triangles),
    (context: Context2D) => context.drawImage(picture.canvas, 5, 5, 20, 20),
  ].map((draw) => {
    const context = createSurface(60, 60);
    context.fillRect(0, 0, 60, 60);
    context.transform(1.8, 0.5, -0.5, 1.8, 10, -5);
    draw(context);
    return context.getImageData(0, 0, 60, 60).data;
  });
  const differences = Array.from(meshed!, (value, at) => Math.abs(value - plain![at]!));
  // Over black, red 250 at opacity 0.6 gives 150; the precision of -1 allows a difference of 5.
  expect(Math.max(...meshed!.filter((_, at) => at % 4 === 0))).toBeCloseTo(150, -1);
  expect(differences.reduce((sum, difference) => sum + difference) / differences.length).toBeLessThan(0.5);
});
