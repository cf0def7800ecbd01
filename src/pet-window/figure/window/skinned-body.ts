import { ARM_BONE_IDS } from "../../../rig/cutout/cutout";
import { lockLimbsToTorso } from "../../../rig/cutout/joint-motion";
import { chooseFigureBuild, type FigureBuild, type PhotoActionDrawPath } from "../../../rig/cutout/render-mode";
import type { CutoutRig } from "../../../rig/cutout/window/cutout-rig";
import { type CutoutPhase, jointPatchMeshes, seamlessMesh } from "../../../rig/cutout/window/draw-cutout";
import { type Triangle, toVertexPositions, type VertexPositions } from "../../../rig/mesh/grid";
import type { Mesh } from "../../../rig/mesh/mesh";
import { Texture } from "../../../rig/mesh/rasterize";
import type { TexturedMesh } from "../../../rig/mesh/window/mesh-painter";
import { MeshRenderer } from "../../../rig/mesh/window/mesh-renderer";
import { type AffineMatrix, identityAffine } from "../../../rig/skeleton/affine";
import type { ImageLayout } from "../../../rig/skeleton/image-layout";
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { isLowPosture } from "../stance";
import type { BodyArt } from "./body-art";
import type { FigureFrame } from "./figure-frame";
import { drawRigid } from "./whole-figure";

const renderer = new MeshRenderer();

interface TextureGrid {
  mesh: Mesh;
  vertices: VertexPositions;
  /** Without the empty surroundings of the figure, which would take as long to draw as it does. */
  visibleTriangles: readonly Triangle[];
}

/** The side, in pixels, of the thumbnail on which a picture's visible triangles are found. */
const THUMBNAIL_SIDE = 128;
const textureGrids = new WeakMap<Picture, TextureGrid>();

function textureGridOf(picture: Picture, mesh: Mesh): TextureGrid {
  const known = textureGrids.get(picture);
  if (known?.mesh === mesh) return known;
  const thumbnail = new Texture(readPixels(picture, { width: THUMBNAIL_SIDE, height: THUMBNAIL_SIDE }));
  const visibleTriangles = thumbnail.visibleTriangles(
    toVertexPositions(mesh.vertices.map(({ x, y }) => ({ x: x * THUMBNAIL_SIDE + 0.5, y: y * THUMBNAIL_SIDE + 0.5 }))),
    mesh.triangles,
  );
  const grid = { mesh, vertices: mesh.getTexturePixelVertices(picture), visibleTriangles };
  textureGrids.set(picture, grid);
  return grid;
}

/** One pose of a body. Add the limbs "behind", the trunk, and the limbs in "front"; other layers go between them. */
export class SkinnedBody {
  readonly build: FigureBuild;
  /** The one matrix that moves the trunk and the head, where they can't bend. */
  readonly stiffTrunk: AffineMatrix | null;
  readonly #context: Context2D;
  readonly #body: BodyArt;
  readonly #hasStiffLimbs: boolean;
  readonly #added: TexturedMesh[] = [];
  #vertices: VertexPositions | undefined;

  constructor(
    { context, character: { body }, state }: FigureFrame,
    private readonly skin: BoneTransforms,
    private readonly layout: ImageLayout,
    private readonly drawPath: PhotoActionDrawPath,
    private readonly opacity: number,
  ) {
    this.#context = context;
    this.#body = body;
    this.build = body.isBeingCut ? "rigid" : chooseFigureBuild(body.cutout, drawPath);
    this.#hasStiffLimbs = isLowPosture(state) && drawPath === "authored-cutout" && !body.hasAuthoredParts;
    // Limbs that move in full would come off a trunk that didn't bend with their spine.
    const isStiffPhoto = body.isPhoto && !body.hasAuthoredParts && drawPath !== "full-photo-skeleton";
    const isStiff = this.build === "rigid" || (this.build === "parts" && isStiffPhoto);
    this.stiffTrunk = isStiff ? (skin.get(body.puppet.skeleton.getDefinition().rootId) ?? identityAffine()) : null;
  }

  /** All limbs of that phase that can move, or the parts on the given bones. */
  addLimbs(phase: CutoutPhase, boneIds?: ReadonlySet<string>): void {
    const { cutout } = this.#body;
    if (!cutout || this.build !== "parts") return;
    const only = boneIds ?? (this.drawPath === "upper-limbs" ? ARM_BONE_IDS : undefined);
    this.#added.push(...jointPatchMeshes(cutout, this.skin, this.layout, phase, this.#hasStiffLimbs, only));
  }

  addTrunk(): void {
    const { cutout, picture, rig, puppet } = this.#body;
    const seamless = cutout && !this.stiffTrunk && seamlessMesh(cutout, this.skin, this.layout);
    if (seamless) {
      this.#added.push(seamless);
      return;
    }
    if (cutout || !rig || this.stiffTrunk) {
      this.addOnTrunk(cutout ? this.#trunkOf(cutout) : picture);
      return;
    }
    this.draw();
    const { mesh } = puppet;
    const grids = [textureGridOf(picture, mesh).vertices, this.#deformed(), mesh.triangles] as const;
    renderer.renderLayered(this.#context, picture, ...grids, rig.layers, rig.rig.mesh.triangleLayerIds, this.opacity);
  }

  /** Adds a picture of the body's size, which moves and bends with the trunk. */
  addOnTrunk(picture: Picture): void {
    if (this.stiffTrunk) {
      this.draw();
      drawRigid(this.#context, picture, this.stiffTrunk, this.layout, this.opacity);
      return;
    }
    const { vertices, visibleTriangles } = textureGridOf(picture, this.#body.puppet.mesh);
    this.#added.push({ picture, source: vertices, target: this.#deformed(), triangles: visibleTriangles });
  }

  /** Draws what has been added, in one pass. Call it before anything else is drawn over the body, and at the end. */
  draw(): void {
    if (this.#added.length > 0) renderer.renderTogether(this.#context, this.#added.splice(0), this.opacity);
  }

  /** Makes the pictures of what has been added ready, one at each step, in place of drawing them. */
  *prepare(): Generator<void> {
    const matrix = this.#context.getTransform();
    for (const mesh of this.#added.splice(0)) yield renderer.prepare(matrix, mesh);
  }

  #trunkOf({ wholeCanvas, baseCanvas, upperLimbBaseCanvas }: CutoutRig): Picture {
    if (this.build !== "parts") return wholeCanvas;
    return (this.drawPath === "upper-limbs" && upperLimbBaseCanvas) || baseCanvas;
  }

  #deformed(): VertexPositions {
    const { cutout, puppet } = this.#body;
    this.#vertices ??= puppet.mesh.deform(
      cutout && this.build === "parts" ? lockLimbsToTorso(this.skin, cutout) : this.skin,
      this.layout,
    );
    return this.#vertices;
  }
}
