// One frame: the phase "behind", the base, the phase "front"; or the whole picture in place of all three.
import type { Context2D, Picture } from "../../../shell/window/surface";
import { gridTriangles, type VertexPositions } from "../../mesh/grid";
import type { TexturedMesh } from "../../mesh/window/mesh-painter";
import { MeshRenderer } from "../../mesh/window/mesh-renderer";
import type { AffineMatrix } from "../../skeleton/affine";
import type { ImageLayout } from "../../skeleton/image-layout";
import type { BoneTransforms } from "../../skeleton/skeleton";
import type { CutoutRigPart, PlacedArt } from "../cutout-rig";
import { blendAffineAtJoint } from "../joint-motion";
import { bendSkin } from "../seamless/bend-skin";
import type { CutoutRig } from "./cutout-rig";

export type CutoutPhase = "behind" | "front";

const QUAD = gridTriangles(1, 1);
const renderer = new MeshRenderer();

/** Where the rig's working picture lies on the canvas. */
class Placement {
  readonly #layout: ImageLayout;
  readonly #scaleX: number;
  readonly #scaleY: number;

  constructor(rig: CutoutRig, layout: ImageLayout) {
    this.#layout = layout;
    this.#scaleX = layout.width / rig.sourceWidth;
    this.#scaleY = layout.height / rig.sourceHeight;
  }

  x(workingX: number): number {
    return this.#layout.x + workingX * this.#scaleX;
  }

  y(workingY: number): number {
    return this.#layout.y + workingY * this.#scaleY;
  }

  /** Carries points of a piece's own picture to the canvas, each by its matrix. */
  move(art: PlacedArt<Picture>, source: VertexPositions, matrixOf: (vertex: number) => AffineMatrix): VertexPositions {
    const target = new Float32Array(source.length);
    for (let at = 0; at < source.length; at += 2) {
      const matrix = matrixOf(at / 2);
      const x = this.x(art.sourceX + source[at]!);
      const y = this.y(art.sourceY + source[at + 1]!);
      target[at] = matrix[0] * x + matrix[2] * y + matrix[4];
      target[at + 1] = matrix[1] * x + matrix[3] * y + matrix[5];
    }
    return target;
  }
}

/** Kept from frame to frame, because a painter prepares a picture anew for every other mesh. */
const corners = new WeakMap<PlacedArt<Picture>, VertexPositions>();

function cornersOf(art: PlacedArt<Picture>): VertexPositions {
  const { sourceWidth: width, sourceHeight: height } = art;
  const known = corners.get(art) ?? Float32Array.of(0, 0, width, 0, 0, height, width, height);
  corners.set(art, known);
  return known;
}

function rigidMesh(art: PlacedArt<Picture>, matrix: AffineMatrix, placement: Placement): TexturedMesh {
  const source = cornersOf(art);
  return { picture: art.canvas, source, target: placement.move(art, source, () => matrix), triangles: QUAD };
}

function bentMesh(part: CutoutRigPart<Picture>, parent: AffineMatrix, own: AffineMatrix, placement: Placement) {
  const { sourceVertices: source, triangles, childWeights, jointX, jointY } = part.mesh;
  // Whole rows of vertices share a weight, and with it a matrix.
  let weight = 0;
  let matrix = parent;
  const target = placement.move(part, source, (vertex) => {
    if (childWeights[vertex] !== weight) {
      weight = childWeights[vertex] ?? 1;
      matrix = blendAffineAtJoint(parent, own, placement.x(jointX), placement.y(jointY), weight);
    }
    return matrix;
  });
  return { picture: part.canvas, source, target, triangles } satisfies TexturedMesh;
}

const areAlike = (a: AffineMatrix, b: AffineMatrix) => a.every((entry, index) => Math.abs(entry - b[index]!) <= 1e-5);

/** The joint covers and then the parts that lie behind the body, or those in front of it, as meshes to be drawn. */
export function jointPatchMeshes(
  rig: CutoutRig,
  transforms: BoneTransforms,
  layout: ImageLayout,
  phase: CutoutPhase,
  forceRigid = false,
  boneFilter?: ReadonlySet<string>,
): TexturedMesh[] {
  const placement = new Placement(rig, layout);
  const isWanted = (zIndex: number, boneId: string) =>
    (zIndex < 0 ? "behind" : "front") === phase && (boneFilter?.has(boneId) ?? true);
  const meshes: TexturedMesh[] = [];

  for (const joint of rig.joints) {
    const parent = transforms.get(joint.parentBoneId);
    const child = transforms.get(joint.childBoneId);
    if (!parent || !child || !isWanted(joint.zIndex, joint.childBoneId)) continue;
    const halfway = blendAffineAtJoint(parent, child, placement.x(joint.centerX), placement.y(joint.centerY), 0.5);
    meshes.push(rigidMesh(joint, halfway, placement));
  }
  for (const part of rig.parts) {
    const own = transforms.get(part.definition.boneId);
    if (!own || !isWanted(part.definition.zIndex, part.definition.boneId)) continue;
    const parent = transforms.get(part.mesh.parentBoneId);
    const bends = parent && !forceRigid && !part.rigid && !areAlike(parent, own);
    meshes.push(bends ? bentMesh(part, parent, own, placement) : rigidMesh(part, own, placement));
  }
  return meshes;
}

/** The whole figure as one mesh to be drawn; undefined for a rig that is cut into parts. */
export function seamlessMesh(
  rig: CutoutRig,
  transforms: BoneTransforms,
  layout: ImageLayout,
): TexturedMesh | undefined {
  const { seamless, wholeCanvas: picture, sourceWidth: width, sourceHeight: height } = rig;
  if (!seamless) return undefined;
  const { source, triangles } = seamless;
  return { picture, source, triangles, target: bendSkin(seamless, { width, height }, transforms, layout) };
}

/** Draws one phase of the parts by itself. */
export function drawJointPatches(
  context: Context2D,
  rig: CutoutRig,
  transforms: BoneTransforms,
  layout: ImageLayout,
  phase: CutoutPhase,
  opacity = 1,
  forceRigid = false,
  boneFilter?: ReadonlySet<string>,
): void {
  renderer.renderTogether(context, jointPatchMeshes(rig, transforms, layout, phase, forceRigid, boneFilter), opacity);
}

/** Draws the base, or another of the rig's full-size pictures, as one stiff piece. */
export function drawCutoutBase(
  context: Context2D,
  rig: CutoutRig,
  matrix: AffineMatrix,
  layout: ImageLayout,
  opacity = 1,
  canvas = rig.baseCanvas,
): void {
  context.save();
  context.globalAlpha = opacity;
  context.imageSmoothingQuality = "high";
  context.transform(...matrix);
  context.drawImage(canvas, layout.x, layout.y, layout.width, layout.height);
  context.restore();
}
