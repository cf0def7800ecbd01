/*
 * Checks that merging flat grid blocks saves triangles without opening gaps, by drawing the same
 * pose with and without merging. It also covers the inputs for which merging must not happen.
 */
import { expect, it } from "vitest";
import { FlatBlocks } from "./flat-blocks";
import { Mesh } from "./mesh";
import { rasterize, Texture } from "./rasterize";

const SIDE = 120;
const mesh = new Mesh(18, 14);
const texture = new Texture({ data: new Uint8ClampedArray(4 * SIDE * SIDE).fill(255), width: SIDE, height: SIDE });
const source = mesh.getTexturePixelVertices({ width: SIDE, height: SIDE });

/** Turned a little, with its lower right bent out of the plane. */
const target = source.map((_, at) => {
  // Positions alternate x and y, so an even index is an x and the pair is looked up from there.
  const [x, y] = [source[at - (at % 2)]!, source[at - (at % 2) + 1]!];
  // Zero up to x + y = 170, then growing with the square: about 5.4 pixels at (120, 120).
  const bend = Math.max(0, x + y - 170) ** 2 / 900;
  return at % 2 === 0 ? 12 + 0.98 * x - 0.13 * y + bend : 5 + 0.13 * x + 0.98 * y - bend;
});

it("draws few triangles where a mesh is flat, and leaves no gap between them and the others", () => {
  const blocks = new FlatBlocks(source, mesh.triangles);
  // `trianglesFor` moves some vertices in place, so each drawing gets its own copy.
  const [plain, merged] = [target.slice(), target.slice()];
  const triangles = blocks.trianglesFor(merged);
  expect(triangles.length).toBeLessThan(mesh.triangles.length / 2);
  expect(triangles.length).toBeGreaterThan(mesh.triangles.length / 8);

  const draw = (positions: typeof target, drawn: typeof triangles) => {
    const raster = { pixels: new Int32Array(160 * 160), width: 160, height: 160 };
    rasterize(raster, texture, source, positions, drawn);
    // Keeps only the top byte of each pixel, its alpha.
    return raster.pixels.map((pixel) => pixel >>> 24);
  };
  const wanted = draw(plain, mesh.triangles);
  // Only pixels fully covered in the plain drawing count, which leaves soft outer edges out.
  const gaps = draw(merged, triangles).filter((alpha, at) => wanted[at] === 255 && alpha < 128);
  expect(gaps).toHaveLength(0);
});

it("leaves triangles alone that are not from a grid, or whose pose bends everywhere", () => {
  // Rotating the corners breaks the order by which a grid is recognized.
  const loose = mesh.triangles.toReversed().map(([a, b, c]) => [b, c, a] as const);
  expect(new FlatBlocks(source, loose).trianglesFor(source.slice())).toHaveLength(loose.length);
  // Shifts of 0, 1 and 2 pixels in turn leave no block flat.
  const wavy = source.map((place, at) => place + (at % 3));
  expect(new FlatBlocks(source, mesh.triangles).trianglesFor(wavy)).toHaveLength(mesh.triangles.length);
});
