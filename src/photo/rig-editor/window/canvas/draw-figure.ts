/*
 * Paints the figure in the pose that the scene holds. The plain picture is drawn when there is no
 * skin, or when the scene is cut but no cut is at hand yet. Otherwise the chosen build decides
 * between moving the whole canvas by one bone, bending one mesh, or bending a trunk with limb
 * patches around it. Renderer and meshes are shared by all draws, so a new pose only has to deform
 * a mesh that already exists.
 */
import { drawRigid } from "../../../../pet-window/figure/window/whole-figure";
import { lockLimbsToTorso } from "../../../../rig/cutout/joint-motion";
import { chooseFigureBuild } from "../../../../rig/cutout/render-mode";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { type CutoutPhase, jointPatchMeshes, seamlessMesh } from "../../../../rig/cutout/window/draw-cutout";
import { Mesh } from "../../../../rig/mesh/mesh";
import { MeshRenderer } from "../../../../rig/mesh/window/mesh-renderer";
import type { BoneTransforms } from "../../../../rig/skeleton/skeleton";
import type { Context2D, Picture } from "../../../../shell/window/surface";
import type { CanvasScene } from "../../canvas-scene";
import type { Draft } from "../../editor-state";

const renderer = new MeshRenderer();

/** By the list of weights, which stays the same while a pose changes. */
const meshes = new WeakMap<object, Mesh>();

/**
 * The grid's columns and rows aren't part of the key, so a change of grid has to come with a new
 * list of weights. A list changed in place would still find its old mesh.
 */
function meshOf({ document, rig }: Draft): Mesh {
  let mesh = meshes.get(rig.weights);
  if (!mesh) {
    mesh = new Mesh(document.rig.mesh.columns, document.rig.mesh.rows);
    mesh.setWeights(rig.weights, rig.skeleton);
    meshes.set(rig.weights, mesh);
  }
  return mesh;
}

/** As on the desktop. A picture that isn't cut bends layer by layer. */
function drawPosed(
  context: Context2D,
  draft: Draft,
  scene: CanvasScene,
  skin: BoneTransforms,
  picture: Picture,
  cut: CutoutRig | null,
) {
  const { layout, opacity, drawPath } = scene;
  const build = chooseFigureBuild(cut, drawPath);
  if (build === "rigid") {
    drawRigid(context, cut?.wholeCanvas ?? picture, skin.get(draft.rig.skeleton.rootId)!, layout, opacity);
    return;
  }
  const mesh = meshOf(draft);
  const { triangles } = mesh;
  // Source vertices are in the texture's own pixels and target vertices follow the layout, so one
  // mesh serves textures of different sizes.
  const bent = (texture: Picture, transforms: BoneTransforms) => ({
    picture: texture,
    source: mesh.getTexturePixelVertices(texture),
    target: mesh.deform(transforms, layout),
    triangles,
  });
  if (!cut) {
    const { source, target } = bent(picture, skin);
    const { layers, triangleLayerIds } = draft.rig;
    renderer.renderLayered(context, picture, source, target, triangles, layers, triangleLayerIds, opacity);
  } else if (build === "mesh") {
    renderer.renderTogether(context, [seamlessMesh(cut, skin, layout) ?? bent(cut.wholeCanvas, skin)], opacity);
  } else {
    const limbs = (phase: CutoutPhase) => jointPatchMeshes(cut, skin, layout, phase);
    // The limbs are held to the torso here because their own movement comes from the patches,
    // which go into the list before and after the trunk.
    const trunk = bent(cut.baseCanvas, lockLimbsToTorso(skin, cut));
    renderer.renderTogether(context, [...limbs("behind"), trunk, ...limbs("front")], opacity);
  }
}

export function drawFigure(
  context: Context2D,
  draft: Draft,
  scene: CanvasScene,
  picture: Picture,
  cut: CutoutRig | null,
): void {
  const { x, y, width, height } = scene.layout;
  const { skin, isCut } = scene;
  // Until the first cut is there, the picture would tear where its limbs are going to part from it.
  if (skin && (cut || !isCut)) drawPosed(context, draft, scene, skin, picture, isCut ? cut : null);
  else context.drawImage(picture, x, y, width, height);
}
