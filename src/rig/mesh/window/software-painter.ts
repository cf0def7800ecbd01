import type { Size } from "../../../shell/geometry";
import { createSurface, type Picture } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import { readPixels, scaledSize } from "../../window/read-pixels";
import { FlatBlocks } from "../flat-blocks";
import type { Triangle, VertexPositions } from "../grid";
import { naturalSize } from "../mesh";
import { rasterize, straightenAlpha, Texture } from "../rasterize";
import { growToHold, type MeshPainter, type TexturedMesh } from "./mesh-painter";

/** Texture pixels to one of the surface. Fewer would blur; with more, samples would skip pixels and glitter. */
const DETAIL = { least: 0.95, usual: 1.35, most: 2 };

/** So many triangles, spread over the mesh, tell the size at which a picture is shown. */
const MEASURED = 64;

function areaOf(positions: VertexPositions, triangles: readonly Triangle[]): number {
  let area = 0;
  for (let index = 0; index < triangles.length; index += Math.ceil(triangles.length / MEASURED)) {
    const [a, b, c] = triangles[index]!;
    const x = positions[2 * a]!;
    const y = positions[2 * a + 1]!;
    area += Math.abs(
      (positions[2 * b]! - x) * (positions[2 * c + 1]! - y) - (positions[2 * c]! - x) * (positions[2 * b + 1]! - y),
    );
  }
  return area / 2;
}

/** Writes into `result`, which may be longer. */
function transformed(
  positions: VertexPositions,
  [a, b, c, d, e, f]: AffineMatrix,
  result: VertexPositions = new Float32Array(positions.length),
): VertexPositions {
  for (let at = 0; at < positions.length; at += 2) {
    result[at] = a * positions[at]! + c * positions[at + 1]! + e;
    result[at + 1] = b * positions[at]! + d * positions[at + 1]! + f;
  }
  return result;
}

/** A picture at about the size at which it is shown, with the mesh that was last laid over it. */
interface PreparedPicture {
  scale: number;
  texture: Texture;
  mesh: Pick<TexturedMesh, "source" | "triangles">;
  /** In the texture's pixels. */
  source: VertexPositions;
  /** The triangles that may show something. */
  blocks: FlatBlocks;
}

function prepare(mesh: TexturedMesh, scale: number, texture: Texture): PreparedPicture {
  const { width, height } = naturalSize(mesh.picture);
  const source = transformed(mesh.source, [(texture.width - 2) / width, 0, 0, (texture.height - 2) / height, 0.5, 0.5]);
  const blocks = new FlatBlocks(source, texture.visibleTriangles(source, mesh.triangles));
  return { scale, texture, mesh, source, blocks };
}

/** A canvas that a frame has drawn keeps its pixels until that frame is finished, and is copied when written to before. */
const SURFACES = 4;

/** For where there is no graphics card. WebGL is emulated there, and each picture fetched from it takes milliseconds. */
export class SoftwarePainter implements MeshPainter {
  /** Used in turn. */
  readonly #surfaces = Array.from({ length: SURFACES }, () => createSurface(1, 1, { willReadFrequently: true }));
  readonly #prepared = new WeakMap<Picture, PreparedPicture>();
  #pixels = new Int32Array(0);
  #target: VertexPositions = new Float32Array(0);

  paint(meshes: readonly TexturedMesh[], toSurface: AffineMatrix, { width, height }: Size): Picture {
    const count = width * height;
    if (this.#pixels.length < count) this.#pixels = new Int32Array(2 * count);
    const output = { pixels: this.#pixels.fill(0, 0, count), width, height };

    for (const mesh of meshes) {
      if (this.#target.length < mesh.target.length) this.#target = new Float32Array(mesh.target.length);
      const target = transformed(mesh.target, toSurface, this.#target);
      const shownScale = Math.sqrt(areaOf(target, mesh.triangles) / areaOf(mesh.source, mesh.triangles));
      if (!(shownScale > 0)) continue;
      const prepared = this.#preparedFor(mesh, shownScale);
      this.#prepared.set(mesh.picture, prepared);
      rasterize(output, prepared.texture, prepared.source, target, prepared.blocks.trianglesFor(target));
    }

    straightenAlpha(output);
    const surface = this.#surfaces.shift()!;
    this.#surfaces.push(surface);
    growToHold(surface.canvas, output);
    surface.putImageData(new ImageData(new Uint8ClampedArray(output.pixels.buffer, 0, 4 * count), width), 0, 0);
    return surface.canvas;
  }

  forget(picture: Picture): void {
    this.#prepared.delete(picture);
  }

  /** The picture is read again only when the size at which it is shown has changed a good deal. */
  #preparedFor(mesh: TexturedMesh, shownScale: number): PreparedPicture {
    const known = this.#prepared.get(mesh.picture);
    if (!known || known.scale < Math.min(1, DETAIL.least * shownScale) || known.scale > DETAIL.most * shownScale) {
      const scale = Math.min(1, DETAIL.usual * shownScale);
      return prepare(mesh, scale, new Texture(readPixels(mesh.picture, scaledSize(naturalSize(mesh.picture), scale))));
    }
    const isSameMesh = known.mesh.source === mesh.source && known.mesh.triangles === mesh.triangles;
    return isSameMesh ? known : prepare(mesh, known.scale, known.texture);
  }
}
