import type { Rect, Size } from "../../../shell/geometry";
import type { Context2D, Picture } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { Triangle, VertexPositions } from "../grid";
import { layerPasses } from "../layer-passes";
import type { RigLayer } from "../layers";
import type { MeshPainter, TexturedMesh } from "./mesh-painter";
import { SoftwarePainter } from "./software-painter";
import { WebGlPainter } from "./webgl-painter";

// A page may hold only a few WebGL contexts, so all renderers share one. Null: there is none to be had.
let webGl: WebGlPainter | null | undefined;
let fallback: SoftwarePainter | undefined;

function bestPainter(): MeshPainter {
  if (webGl === undefined || webGl?.isLost) webGl = WebGlPainter.create({ needsGraphicsCard: true });
  if (webGl) return webGl;
  fallback ??= new SoftwarePainter();
  return fallback;
}

/** A picture is uploaded when it is first drawn. Call this after drawing into it, or to free its copy at once. */
export function forgetPicture(picture: Picture): void {
  webGl?.forget(picture);
  fallback?.forget(picture);
}

/** Lists of triangles are kept from frame to frame. */
const corners = new WeakMap<readonly Triangle[], Uint32Array>();

/** Each vertex of the triangles once. */
function cornersOf(triangles: readonly Triangle[]): Uint32Array {
  const known = corners.get(triangles) ?? Uint32Array.from(new Set(triangles.flat()));
  corners.set(triangles, known);
  return known;
}

/** The whole pixels of the canvas that the meshes can touch; not positive in size when there are none. */
function coveredPixels(meshes: readonly TexturedMesh[], matrix: AffineMatrix, canvas: Size): Rect {
  const [a, b, c, d, e, f] = matrix;
  let [left, top, right, bottom] = [canvas.width, canvas.height, 0, 0];
  for (const { target, triangles } of meshes) {
    for (const vertex of cornersOf(triangles)) {
      const x = a * target[2 * vertex]! + c * target[2 * vertex + 1]! + e;
      const y = b * target[2 * vertex]! + d * target[2 * vertex + 1]! + f;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      if (y > bottom) bottom = y;
    }
  }
  const x = Math.max(0, Math.floor(left));
  const y = Math.max(0, Math.floor(top));
  return {
    x,
    y,
    width: Math.min(canvas.width, Math.ceil(right)) - x,
    height: Math.min(canvas.height, Math.ceil(bottom)) - y,
  };
}

/** Draws pictures through deformed triangles, under the context's transform and clip. */
export class MeshRenderer {
  readonly #painter: MeshPainter | undefined;

  /** Without a painter: WebGL where a graphics card does it, else the processor. */
  constructor(painter?: MeshPainter) {
    this.#painter = painter;
  }

  render(
    context: Context2D,
    picture: Picture,
    source: VertexPositions,
    target: VertexPositions,
    triangles: readonly Triangle[],
    alpha = 1,
  ): void {
    this.renderTogether(context, [{ picture, source, target, triangles }], alpha);
  }

  /** Later layers cover earlier ones; a triangle without a layer id belongs to the first. */
  renderLayered(
    context: Context2D,
    picture: Picture,
    source: VertexPositions,
    target: VertexPositions,
    triangles: readonly Triangle[],
    layers: readonly RigLayer[],
    triangleLayerIds: readonly string[],
    alpha = 1,
  ): void {
    for (const pass of layerPasses(triangles, layers, triangleLayerIds)) {
      this.render(context, picture, source, target, pass.triangles, alpha * pass.opacity);
    }
  }

  /** Makes a mesh's picture ready, which the first frame that shows it would do otherwise. */
  prepare({ a, b, c, d }: DOMMatrix, mesh: TexturedMesh): void {
    (this.#painter ?? bestPainter()).paint([mesh], [a, b, c, d, 0, 0], { width: 1, height: 1 });
  }

  /** Several meshes as one picture: in one pass, and without showing through each other when translucent. */
  renderTogether(context: Context2D, meshes: readonly TexturedMesh[], alpha = 1): void {
    const { a, b, c, d, e, f } = context.getTransform();
    const { x, y, width, height } = coveredPixels(meshes, [a, b, c, d, e, f], context.canvas);
    if (width <= 0 || height <= 0) return;
    const painter = this.#painter ?? bestPainter();
    const surface = painter.paint(meshes, [a, b, c, d, e - x, f - y], { width, height });
    const { globalAlpha } = context;
    context.resetTransform();
    context.globalAlpha = alpha;
    context.drawImage(surface, 0, 0, width, height, x, y, width, height);
    context.globalAlpha = globalAlpha;
    context.setTransform(a, b, c, d, e, f);
  }
}
