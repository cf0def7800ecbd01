// A template put together from its packaged parts and moved by the application's own clips and cut-out code.
import { createTemplateFaceRender } from "../../src/character/face/template-face-render";
import { drawFaceLayerOnTransform } from "../../src/character/face/window/face-placement";
import { TemplateFaceLayers } from "../../src/character/face/window/template-face-layers";
import { ENGINE_CONDITIONS } from "../../src/character/overlays/condition-clips";
import { faceMoodForState } from "../../src/character/overlays/state-moods";
import { DEFAULT_FACE_FIT } from "../../src/character/project/face-fit";
import type { TemplateDefinition } from "../../src/character/templates/template-definition";
import { templateCutoutPartPaths } from "../../src/character/templates/template-pictures";
import type { AnimationState } from "../../src/rig/clips/clip";
import { BUILT_IN_CLIPS } from "../../src/rig/clips/library";
import { lockLimbsToTorso } from "../../src/rig/cutout/joint-motion";
import { buildCutoutRig } from "../../src/rig/cutout/window/build-cutout-rig";
import { drawJointPatches } from "../../src/rig/cutout/window/draw-cutout";
import { createTemplateRigDocument } from "../../src/rig/document/template-rig";
import { AnimationEngine } from "../../src/rig/engine/animation-engine";
import { FloorContact } from "../../src/rig/engine/floor-contact";
import { Mesh } from "../../src/rig/mesh/mesh";
import { MeshRenderer } from "../../src/rig/mesh/window/mesh-renderer";
import { applyRigConstraints } from "../../src/rig/skeleton/apply-constraints";
import { Skeleton } from "../../src/rig/skeleton/skeleton";
import { ManualClock } from "../../src/shell/manual-clock.fixture";
import type { Context2D } from "../../src/shell/window/surface";
import { readPicture } from "../../tools/node-canvas";

/** The longer side of a figure on the pet canvas, which the offsets of the clips are meant for. */
export const ACTOR_SIZE = 260;

/** Draws the pose at `progress` (0..1) of the state's clip, standing on the origin. */
export type CutoutActor = (context: Context2D, state: AnimationState, progress: number) => void;

async function loadCutoutRig(template: TemplateDefinition, cutout: Parameters<typeof buildCutoutRig>[1]) {
  const sources = templateCutoutPartPaths(template).map(
    async ({ partId, assetPath, sourceBounds }) =>
      [partId, { source: await readPicture(`public/${assetPath}`), sourceBounds }] as const,
  );
  const body = await readPicture(`public/${template.assetPath}`);
  const rig = await buildCutoutRig(body, cutout, new Map(await Promise.all(sources)));
  if (!rig) throw new Error(`${template.id} has no cut-out`);
  return rig;
}

export async function loadCutoutActor(template: TemplateDefinition): Promise<CutoutActor> {
  const document = createTemplateRigDocument(template, { now: new Date(0), rigId: "sheet" });
  const rig = await loadCutoutRig(template, document.rig.cutout);
  const skeleton = new Skeleton(document.rig.skeleton);
  const floor = new FloorContact(skeleton);
  const mesh = new Mesh(document.rig.mesh.columns, document.rig.mesh.rows);
  mesh.setWeights(document.rig.mesh.weights, document.rig.skeleton);
  const texture = mesh.getTexturePixelVertices(rig.baseCanvas);
  const { skeletalOverlayAssetPath } = template;
  const overlay = skeletalOverlayAssetPath && (await readPicture(`public/${skeletalOverlayAssetPath}`));
  const face = createTemplateFaceRender(template, {
    faceSource: "template-default",
    fit: DEFAULT_FACE_FIT,
    faceBuilder: null,
  });
  const faceLayers = new TemplateFaceLayers(face);

  const engine = new AnimationEngine({
    clock: new ManualClock(),
    clips: BUILT_IN_CLIPS,
    conditions: ENGINE_CONDITIONS,
  });
  engine.setRigSpecies(document.rig.species);

  const scale = ACTOR_SIZE / Math.max(template.sourceWidth, template.sourceHeight);
  const [width, height] = [template.sourceWidth * scale, template.sourceHeight * scale];

  return (context, state, progress) => {
    engine.previewAt(state, progress);
    const { poses = {}, globalOffsetX = 0, globalOffsetY = 0 } = engine.getSkeletalFrame(0) ?? {};
    const standing = { x: globalOffsetX - width / 2, y: -height, width, height };
    const pose = applyRigConstraints(poses, document.rig.skeleton, document.constraints, standing);
    const layout = { ...standing, y: floor.limitDrop(pose, standing, globalOffsetY) - height };
    const transforms = skeleton.computeWorldTransforms(pose, layout);

    drawJointPatches(context, rig, transforms, layout, "behind");
    const bent = mesh.deform(lockLimbsToTorso(transforms, rig), layout);
    new MeshRenderer().render(context, rig.baseCanvas, texture, bent, mesh.triangles);
    drawJointPatches(context, rig, transforms, layout, "front");
    if (overlay) new MeshRenderer().render(context, overlay, texture, bent, mesh.triangles);

    const head = skeleton.computeCurrentWorldTransforms(pose, layout).get("head")!;
    const layer = faceLayers.layer(faceMoodForState(state))!;
    drawFaceLayerOnTransform(context, layer, head, face.slot, face.fit, width, height);
  };
}
