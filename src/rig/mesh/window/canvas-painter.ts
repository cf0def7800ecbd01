/*
 * Paints textured meshes with the 2D canvas alone. The triangles of a mesh are gathered on one
 * surface, which is then laid over the meshes already on the other. Both surfaces are reused from
 * call to call and may be larger than the size asked for, and the next call clears what the
 * returned canvas shows.
 */
import type { Size } from "../../../shell/geometry";
import { clamp } from "../../../shell/numbers";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { type AffineMatrix, applyAffine, identityAffine } from "../../skeleton/affine";
import type { Triangle, VertexPositions } from "../grid";
import { affineBetweenTriangles, type Corners, growTriangleAboutIncentre } from "../triangle-geometry";
import { growToHold, type MeshPainter, type TexturedMesh } from "./mesh-painter";

function cornersOf(positions: VertexPositions, triangle: Triangle, matrix: AffineMatrix): Corners {
  // Positions are flat pairs of x and y: vertex 3 is at 6 and 7.
  const corner = (vertex: number) => {
    const [x, y] = applyAffine(matrix, positions[vertex * 2]!, positions[vertex * 2 + 1]!);
    return { x, y };
  };
  return [corner(triangle[0]), corner(triangle[1]), corner(triangle[2])];
}

/** For where there is no WebGL: every triangle is a clip and a draw of the whole picture. */
export class CanvasPainter implements MeshPainter {
  readonly #all = createSurface(1, 1);
  readonly #single = createSurface(1, 1);

  paint(meshes: readonly TexturedMesh[], toSurface: AffineMatrix, size: Size, expand: number): Picture {
    growToHold(this.#all.canvas, size);
    growToHold(this.#single.canvas, size);
    this.#all.clearRect(0, 0, size.width, size.height);
    for (const { picture, source, target, triangles } of meshes) {
      this.#single.clearRect(0, 0, size.width, size.height);
      for (const triangle of triangles) {
        const from = cornersOf(source, triangle, identityAffine());
        this.#drawTexturedTriangle(picture, from, cornersOf(target, triangle, toSurface), expand);
      }
      this.#all.drawImage(this.#single.canvas, 0, 0);
    }
    return this.#all.canvas;
  }

  #drawTexturedTriangle(picture: Picture, from: Corners, to: Corners, expand: number): void {
    const matrix = affineBetweenTriangles(from, to);
    // A source triangle with almost no area has no usable matrix and is left out.
    if (!matrix) return;
    const context = this.#single;
    context.save();
    context.beginPath();
    // Growing the clip makes neighbors overlap a little, which hides the seams that smoothed clip
    // edges would leave.
    for (const { x, y } of growTriangleAboutIncentre(to, clamp(expand, 0, 1.5))) context.lineTo(x, y);
    context.clip();
    // The transform follows the clip because the clip's corners are already in surface pixels.
    context.transform(...matrix);
    context.imageSmoothingQuality = "high";
    context.drawImage(picture, 0, 0);
    // Without this, the next triangle would be cut to its overlap with this clip.
    context.restore();
  }
}
