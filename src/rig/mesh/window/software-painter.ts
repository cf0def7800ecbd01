import type { Size } from "../../../shell/geometry";
import { createSurface, type Picture } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import { readPixels, scaledSize } from "../../window/read-pixels";
import type { Triangle, VertexPositions } from "../grid";
import { naturalSize } from "../mesh";
import { rasterise, straightenAlpha, Texture } from "../rasterise";
import { growToHold, type MeshPainter, type TexturedMesh } from "./mesh-painter";

/** Texture pixels to one of the surface. Fewer would blur; with more, samples would skip pixels and glitter. */
const DETAIL = { least: 0.95, usual: 1.35, most: 2 };

function areaOf(positions: VertexPositions, triangles: readonly Triangle[]): number {
  let area = 0;
  for (const [a, b, c] of triangles) {
    const x = positions[2 * a]!;
    const y = positions[2 * a + 1]!;
    area += Math.abs(
      (positions[2 * b]! - x) * (positions[2 * c + 1]! - y) - (positions[2 * c]! - x) * (positions[2 * b + 1]! - y),
    );
  }
  return area / 2;
}

function transformed(positions: VertexPositions, [a, b, c, d, e, f]: AffineMatrix): VertexPositions {
  const result = new Float32Array(positions.length);
  for (let at = 0; at < positions.length; at += 2) {
    result[at] = a * positions[at]! + c * positions[at + 1]! + e;
    result[at + 1] = b * positions[at]! + d * positions[at + 1]! + f;
  }
  return result;
}

/** For where there is no graphics card. WebGL is emulated there, and fetching one picture from it takes many frames' time. */
export class SoftwarePainter implements MeshPainter {
  readonly #surface = createSurface(1, 1, { willReadFrequently: true });
  readonly #textures = new WeakMap<Picture, { scale: number; texture: Texture }>();
  #pixels = new Int32Array(0);

  paint(meshes: readonly TexturedMesh[], toSurface: AffineMatrix, { width, height }: Size): Picture {
    const count = width * height;
    if (this.#pixels.length < count) this.#pixels = new Int32Array(2 * count);
    const output = { pixels: this.#pixels.fill(0, 0, count), width, height };

    for (const mesh of meshes) {
      const target = transformed(mesh.target, toSurface);
      const shownScale = Math.sqrt(areaOf(target, mesh.triangles) / areaOf(mesh.source, mesh.triangles));
      if (!(shownScale > 0)) continue;
      const size = naturalSize(mesh.picture);
      const texture = this.#textureOf(mesh.picture, shownScale);
      const toTexture: AffineMatrix = [
        (texture.width - 2) / size.width,
        0,
        0,
        (texture.height - 2) / size.height,
        0.5,
        0.5,
      ];
      rasterise(output, texture, transformed(mesh.source, toTexture), target, mesh.triangles);
    }

    straightenAlpha(output);
    growToHold(this.#surface.canvas, output);
    this.#surface.putImageData(new ImageData(new Uint8ClampedArray(output.pixels.buffer, 0, 4 * count), width), 0, 0);
    return this.#surface.canvas;
  }

  forget(picture: Picture): void {
    this.#textures.delete(picture);
  }

  /** The picture at about the size at which it is shown, read again only when that has changed a good deal. */
  #textureOf(picture: Picture, shownScale: number): Texture {
    const known = this.#textures.get(picture);
    const isSharp = known && known.scale >= Math.min(1, DETAIL.least * shownScale);
    if (isSharp && known.scale <= DETAIL.most * shownScale) return known.texture;
    const scale = Math.min(1, DETAIL.usual * shownScale);
    const texture = new Texture(readPixels(picture, scaledSize(naturalSize(picture), scale)));
    this.#textures.set(picture, { scale, texture });
    return texture;
  }
}
