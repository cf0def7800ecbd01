import type { Point, Size } from "../../shell/geometry";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import { type ImageLayout, isImageLayout } from "../skeleton/image-layout";
import type { BoneTransforms } from "../skeleton/skeleton";
import { createGridMesh, type GridMesh, type Triangle, toVertexPositions, type VertexPositions } from "./grid";
import { computeSkinWeights } from "./skin-weights";
import { normalizeVertexWeights, type VertexWeight } from "./vertex-weights";

/** An image element knows its pixels as its natural size; everything else has just a size. */
export type PictureSize = Size & { naturalWidth?: number; naturalHeight?: number };

export function naturalSize({ width, height, naturalWidth, naturalHeight }: PictureSize): Size {
  return { width: naturalWidth || width, height: naturalHeight || height };
}

/** A grid over the picture whose vertices follow the bones. Build one for each rig; each frame only `deform`. */
export class Mesh {
  readonly #cols: number;
  readonly #rows: number;
  readonly #grid: GridMesh;
  #weights: VertexWeight[][] = [];

  constructor(columns = 12, rows = 14) {
    this.#cols = columns;
    this.#rows = rows;
    this.#grid = createGridMesh(columns, rows);
  }

  get cols(): number {
    return this.#cols;
  }

  get rows(): number {
    return this.#rows;
  }

  get vertices(): readonly Point[] {
    return this.#grid.vertices;
  }

  get triangles(): readonly Triangle[] {
    return this.#grid.triangles;
  }

  /** One list for each vertex; empty until weights are assigned or set. */
  get weights(): readonly VertexWeight[][] {
    return this.#weights;
  }

  assignWeights(skeleton: SkeletonDefinition): void {
    this.#weights = computeSkinWeights(skeleton, this.#cols, this.#rows);
  }

  /** Takes stored weights. Throws, and keeps the old ones, when they don't fit the grid or the skeleton. */
  setWeights(weights: readonly VertexWeight[][], skeleton: SkeletonDefinition): void {
    const count = this.vertices.length;
    if (weights.length !== count) throw new Error(`Expected ${count} vertex weight records`);
    const boneIds = boneIdsOf(skeleton);
    const normalized = weights.map((influences) => normalizeVertexWeights(influences, boneIds));
    if (normalized.some((influences) => influences.length === 0)) {
      throw new Error("Every mesh vertex requires at least one valid bone influence");
    }
    this.#weights = normalized;
  }

  /** Where the skin matrices put the vertices, in canvas pixels. Pass the last frame's result as `reuse`. */
  deform(transforms: BoneTransforms, layout: ImageLayout, reuse?: VertexPositions): VertexPositions {
    if (!isImageLayout(layout)) throw new Error("Mesh.deform requires a valid ImageLayout");
    const { vertices } = this.#grid;
    const positions = reuse?.length === vertices.length * 2 ? reuse : new Float32Array(vertices.length * 2);
    for (let index = 0; index < vertices.length; index++) {
      const restX = layout.x + vertices[index]!.x * layout.width;
      const restY = layout.y + vertices[index]!.y * layout.height;
      let x = restX;
      let y = restY;
      // Weights sum to 1, so adding each bone's share of its displacement leaves the share of a missing bone at rest.
      for (const { boneId, weight } of this.#weights[index] ?? []) {
        const matrix = transforms.get(boneId);
        if (!matrix) continue;
        x += weight * (matrix[0] * restX + matrix[2] * restY + matrix[4] - restX);
        y += weight * (matrix[1] * restX + matrix[3] * restY + matrix[5] - restY);
      }
      positions[index * 2] = x;
      positions[index * 2 + 1] = y;
    }
    return positions;
  }

  /** The grid in the picture's own pixels. Compute it once for each picture, not each frame. */
  getTexturePixelVertices(picture: PictureSize): VertexPositions {
    const { width, height } = naturalSize(picture);
    if (!isImageLayout({ x: 0, y: 0, width, height })) {
      throw new Error("Texture source requires positive naturalWidth/naturalHeight");
    }
    return toVertexPositions(this.vertices.map(({ x, y }) => ({ x: x * width, y: y * height })));
  }
}
