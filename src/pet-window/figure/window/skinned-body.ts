import { ARM_BONE_IDS } from "../../../rig/cutout/cutout";
import { lockLimbsToTorso } from "../../../rig/cutout/joint-motion";
import type { PhotoActionDrawPath } from "../../../rig/cutout/render-mode";
import type { CutoutRig } from "../../../rig/cutout/window/cutout-rig";
import { type CutoutPhase, drawJointPatches } from "../../../rig/cutout/window/draw-cutout";
import type { VertexPositions } from "../../../rig/mesh/grid";
import type { Mesh } from "../../../rig/mesh/mesh";
import { MeshRenderer } from "../../../rig/mesh/window/mesh-renderer";
import { type AffineMatrix, identityAffine } from "../../../rig/skeleton/affine";
import type { ImageLayout } from "../../../rig/skeleton/image-layout";
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { isLowPosture } from "../stance";
import type { BodyArt } from "./body-art";
import type { FigureFrame } from "./figure-frame";
import { drawRigid } from "./whole-figure";

/** An animal's triangles stretch further, and need more overlap to leave no cracks. */
const ANIMAL_TRIANGLE_GROWTH = 1.2;

const renderer = new MeshRenderer();
const textureGrids = new WeakMap<Picture, { mesh: Mesh; vertices: VertexPositions }>();

function textureGridOf(picture: Picture, mesh: Mesh): VertexPositions {
  let grid = textureGrids.get(picture);
  if (grid?.mesh !== mesh) {
    grid = { mesh, vertices: mesh.getTexturePixelVertices(picture) };
    textureGrids.set(picture, grid);
  }
  return grid.vertices;
}

/** "parts": a trunk with limbs behind and in front of it. "mesh": one picture that bends. "rigid": one that doesn't. */
type Build = "parts" | "mesh" | "rigid";

function chooseBuild({ cutout, isBeingCut }: BodyArt, drawPath: PhotoActionDrawPath): Build {
  if (isBeingCut) return "rigid";
  if (!cutout || drawPath === "continuous-animal-mesh") return "mesh";
  if (drawPath === "upper-limbs") return cutout.upperLimbBaseCanvas ? "parts" : "rigid";
  return drawPath === "whole-body-fallback" ? "rigid" : "parts";
}

/** One pose of a body. Draw the limbs "behind", the trunk, and the limbs in "front"; other layers go between them. */
export class SkinnedBody {
  readonly build: Build;
  /** The one matrix that moves the trunk and the head, where they can't bend. */
  readonly stiffTrunk: AffineMatrix | null;
  readonly #context: Context2D;
  readonly #body: BodyArt;
  readonly #hasStiffLimbs: boolean;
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
    this.build = chooseBuild(body, drawPath);
    this.#hasStiffLimbs = isLowPosture(state) && drawPath === "authored-cutout" && !body.hasAuthoredParts;
    const isStiff = this.build === "rigid" || (this.build === "parts" && body.isPhoto && !body.hasAuthoredParts);
    this.stiffTrunk = isStiff ? (skin.get(body.puppet.skeleton.getDefinition().rootId) ?? identityAffine()) : null;
  }

  drawLimbs(phase: CutoutPhase): void {
    const { cutout } = this.#body;
    if (!cutout || this.build !== "parts") return;
    const only = this.drawPath === "upper-limbs" ? ARM_BONE_IDS : undefined;
    drawJointPatches(this.#context, cutout, this.skin, this.layout, phase, this.opacity, this.#hasStiffLimbs, only);
  }

  drawTrunk(): void {
    const { cutout, picture, rig, puppet } = this.#body;
    if (cutout) {
      const isAnimal = cutout.hasAnimalSegments || this.drawPath === "continuous-animal-mesh";
      this.drawOnTrunk(this.#trunkOf(cutout), isAnimal ? ANIMAL_TRIANGLE_GROWTH : undefined);
    } else if (rig && !this.stiffTrunk) {
      const { mesh } = puppet;
      const grids = [textureGridOf(picture, mesh), this.#deformed(), mesh.triangles] as const;
      renderer.renderLayered(this.#context, picture, ...grids, rig.layers, rig.rig.mesh.triangleLayerIds, this.opacity);
    } else {
      this.drawOnTrunk(picture);
    }
  }

  /** Draws a picture of the body's size so that it moves and bends with the trunk. */
  drawOnTrunk(picture: Picture, growth?: number): void {
    if (this.stiffTrunk) {
      drawRigid(this.#context, picture, this.stiffTrunk, this.layout, this.opacity);
      return;
    }
    const { mesh } = this.#body.puppet;
    const source = textureGridOf(picture, mesh);
    renderer.render(this.#context, picture, source, this.#deformed(), mesh.triangles, this.opacity, growth);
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
