import type { Size } from "../../../shell/geometry";
import type { Picture } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { Triangle, VertexPositions } from "../grid";

export interface TexturedMesh {
  picture: Picture;
  /** In the picture's pixels. */
  source: VertexPositions;
  /** In the units of the context that is drawn on. */
  target: VertexPositions;
  triangles: readonly Triangle[];
}

/** Paints meshes, later ones over earlier ones, on a surface of its own. */
export interface MeshPainter {
  /**
   * Gives the surface, whose top left `size` pixels hold the meshes until the next call. `toSurface` carries the
   * targets to its pixels.
   */
  paint(meshes: readonly TexturedMesh[], toSurface: AffineMatrix, size: Size): Picture;
}

const SIZE_STEP = 64;

/** Enlarges in steps and never shrinks, because a figure's size changes every frame and resizing is slow. */
export function growToHold(canvas: Size, { width, height }: Size): void {
  if (canvas.width < width) canvas.width = Math.ceil(width / SIZE_STEP) * SIZE_STEP;
  if (canvas.height < height) canvas.height = Math.ceil(height / SIZE_STEP) * SIZE_STEP;
}
