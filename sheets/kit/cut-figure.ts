// A packaged character taken apart and posed by the rig's own code. Runs in a page: see tools/run-in-chromium.ts.
import type { TemplateDefinition } from "../../src/character/templates/template-definition";
import type { SkeletalPose } from "../../src/rig/clips/clip";
import { createAnimalSegmentCutout } from "../../src/rig/cutout/animal-cutout";
import { lockLimbsToTorso } from "../../src/rig/cutout/joint-motion";
import { buildCutoutRig } from "../../src/rig/cutout/window/build-cutout-rig";
import type { CutoutRig, CutoutSources } from "../../src/rig/cutout/window/cutout-rig";
import { drawJointPatches } from "../../src/rig/cutout/window/draw-cutout";
import type { RigDocument } from "../../src/rig/document/rig-document";
import { createTemplateRigDocument } from "../../src/rig/document/template-rig";
import type { VertexPositions } from "../../src/rig/mesh/grid";
import { Mesh } from "../../src/rig/mesh/mesh";
import { MeshRenderer } from "../../src/rig/mesh/window/mesh-renderer";
import type { ImageLayout } from "../../src/rig/skeleton/image-layout";
import { Skeleton } from "../../src/rig/skeleton/skeleton";
import { loadImage } from "../../src/shell/window/load-image";
import type { Context2D, Picture } from "../../src/shell/window/surface";

/**
 * The fixed time and the template's id as rig id keep the document the same from run to run.
 */
export const templateDocument = (template: TemplateDefinition) =>
  createTemplateRigDocument(template, { now: 0, rigId: template.id });

/**
 * The grid size and the weights must come from the same document, because the weights belong to
 * the points of that grid.
 */
export function meshOf({ rig }: RigDocument): Mesh {
  const mesh = new Mesh(rig.mesh.columns, rig.mesh.rows);
  mesh.setWeights(rig.mesh.weights, rig.skeleton);
  return mesh;
}

type ReadPicture = (assetPath: string) => Promise<Picture>;

/**
 * The result is undefined when the template lists no part pictures, which is not the same as an
 * empty map. The pictures are read at the same time, and one that fails rejects the whole call.
 * The reader can be replaced, so the same code also works outside a page.
 */
export async function loadPartSources(
  { cutoutPartAssets }: TemplateDefinition,
  read: ReadPicture = loadImage,
): Promise<CutoutSources | undefined> {
  const entries = cutoutPartAssets?.map(
    async ({ partId, assetPath, sourceBounds }) => [partId, { source: await read(assetPath), sourceBounds }] as const,
  );
  return entries && new Map(await Promise.all(entries));
}

/**
 * Holds one character's rig document, cut-out pictures, skeleton and mesh, so that many poses can
 * be drawn after a single load. The skeleton is public because callers also need the bone
 * positions, for example to put a face on the head.
 */
export class CutFigure {
  readonly document: RigDocument;
  readonly rig: CutoutRig;
  readonly skeleton: Skeleton;
  readonly #mesh: Mesh;
  readonly #source: VertexPositions;
  /** A scarf or collar that lies over the shoulders. */
  readonly #overlay: Picture | undefined;
  readonly #renderer = new MeshRenderer();

  /** `flat` does without the template's own part pictures and cuts its body picture as if that were a photo. */
  static async load(template: TemplateDefinition, flat = false, read: ReadPicture = loadImage): Promise<CutFigure> {
    const document = templateDocument(template);
    // The cutout is replaced before the rig is built from it below. Other species keep the
    // document's cutout even when flat, and lose only the part pictures and the overlay.
    if (flat && template.species === "quadruped") {
      document.rig.cutout = createAnimalSegmentCutout(template.skeleton, template.species);
    }
    const picture = await read(template.assetPath);
    const rig = await buildCutoutRig(
      picture,
      document.rig.cutout,
      flat ? undefined : await loadPartSources(template, read),
    );
    if (!rig) throw new Error(`${template.id} has no cutout`);
    const overlayPath = flat ? undefined : template.skeletalOverlayAssetPath;
    return new CutFigure(document, rig, overlayPath ? await read(overlayPath) : undefined);
  }

  constructor(document: RigDocument, rig: CutoutRig, overlay?: Picture) {
    this.#overlay = overlay;
    this.document = document;
    this.rig = rig;
    this.skeleton = new Skeleton(document.rig.skeleton);
    this.#mesh = meshOf(document);
    // These points are in pixels of the base canvas and are used for the overlay too, so an
    // overlay picture must have the same size and alignment as that canvas.
    this.#source = this.#mesh.getTexturePixelVertices(rig.baseCanvas);
  }

  /** The picture's rectangle with the given longer side and center. */
  layoutAround(x: number, y: number, side: number): ImageLayout {
    // A source of 800 by 1000 with side 500 is scaled by 0.5 to 400 by 500; around x 300 its left
    // edge is at 100.
    const scale = side / Math.max(this.rig.sourceWidth, this.rig.sourceHeight);
    const [width, height] = [this.rig.sourceWidth * scale, this.rig.sourceHeight * scale];
    return { x: x - width / 2, y: y - height / 2, width, height };
  }

  draw(context: Context2D, pose: SkeletalPose, layout: ImageLayout): void {
    const { rig } = this;
    const transforms = this.skeleton.computeWorldTransforms(pose, layout);
    // The body mesh bends with the transforms that lockLimbsToTorso returns, while the joint
    // patches get the skeleton's own transforms. All of them use the same layout, or the pieces
    // would come apart.
    const body = this.#mesh.deform(lockLimbsToTorso(transforms, rig), layout);
    // The order of drawing makes the layers: patches behind, the body, patches in front, then the
    // overlay. The overlay is bent with the body's vertices so that it follows the shoulders.
    drawJointPatches(context, rig, transforms, layout, "behind");
    this.#renderer.render(context, rig.baseCanvas, this.#source, body, this.#mesh.triangles);
    drawJointPatches(context, rig, transforms, layout, "front");
    if (this.#overlay) this.#renderer.render(context, this.#overlay, this.#source, body, this.#mesh.triangles);
  }
}
