// A template put together from its packaged parts and moved by the application's own clips and cut-out code.
import { createTemplateFaceRender } from "../../src/character/face/template-face-render";
import { drawFaceLayerOnTransform } from "../../src/character/face/window/face-placement";
import { TemplateFaceLayers } from "../../src/character/face/window/template-face-layers";
import { ENGINE_CONDITIONS } from "../../src/character/overlays/condition-clips";
import { faceMoodForState } from "../../src/character/overlays/state-moods";
import { DEFAULT_FACE_FIT } from "../../src/character/project/face-fit";
import type { TemplateDefinition } from "../../src/character/templates/template-definition";
import type { AnimationState } from "../../src/rig/clips/clip";
import { BUILT_IN_CLIPS } from "../../src/rig/clips/library";
import { AnimationEngine } from "../../src/rig/engine/animation-engine";
import { FloorContact } from "../../src/rig/engine/floor-contact";
import { applyRigConstraints } from "../../src/rig/skeleton/apply-constraints";
import { ManualClock } from "../../src/shell/manual-clock.fixture";
import type { Context2D } from "../../src/shell/window/surface";
import { readPicture } from "../../tools/node-canvas";
import { CutFigure } from "./cut-figure";

/** The longer side of a figure on the pet canvas, which the offsets of the clips are meant for. */
export const ACTOR_SIZE = 260;

/** Draws the pose at `progress` (0..1) of the state's clip, standing on the origin. */
export type CutoutActor = (context: Context2D, state: AnimationState, progress: number) => void;

/**
 * Everything slow happens once here. The returned function is synchronous and reuses the same
 * figure, engine and floor contact for each pose.
 */
export async function loadCutoutActor(template: TemplateDefinition): Promise<CutoutActor> {
  const figure = await CutFigure.load(template, false, (path) => readPicture(`public/${path}`));
  const { document, skeleton } = figure;
  const floor = new FloorContact(skeleton);
  const face = createTemplateFaceRender(template, {
    faceSource: "template-default",
    fit: DEFAULT_FACE_FIT,
    faceBuilder: null,
  });
  const faceLayers = new TemplateFaceLayers(face);

  // Nothing here moves the clock on. The moment of a clip is chosen with previewAt, so the same
  // state and progress can be asked for in any order.
  const engine = new AnimationEngine({
    clock: new ManualClock(),
    clips: BUILT_IN_CLIPS,
    conditions: ENGINE_CONDITIONS,
  });
  engine.setRigSpecies(document.rig.species);

  // A source of 1000 by 1300 is scaled by 260 / 1300 = 0.2 and stands 200 by 260.
  const scale = ACTOR_SIZE / Math.max(template.sourceWidth, template.sourceHeight);
  const [width, height] = [template.sourceWidth * scale, template.sourceHeight * scale];

  return (context, state, progress) => {
    engine.previewAt(state, progress);
    // If the engine has no frame, the figure is drawn in its rest pose without offsets.
    const { poses = {}, globalOffsetX = 0, globalOffsetY = 0 } = engine.getSkeletalFrame(0) ?? {};
    // The origin is the middle of the box's lower edge. The sideways offset is already in this
    // box, but the vertical one is held back, because limitDrop needs the pose and the box at
    // floor level to decide how much of it to allow. If it returns -20, the top of the layout is
    // at -20 - 260 = -280.
    const standing = { x: globalOffsetX - width / 2, y: -height, width, height };
    const pose = applyRigConstraints(poses, document.rig.skeleton, document.constraints, standing);
    const layout = { ...standing, y: floor.limitDrop(pose, standing, globalOffsetY) - height };
    figure.draw(context, pose, layout);
    // The head is taken from the same pose and layout as the drawn figure, so the face stays on
    // it. The skeleton must have a bone with the id head.
    const head = skeleton.computeCurrentWorldTransforms(pose, layout).get("head")!;
    const layer = faceLayers.layer(faceMoodForState(state))!;
    // The face goes on last and so lies over the whole figure, including a scarf or collar.
    drawFaceLayerOnTransform(context, layer, head, face.slot, face.fit, width, height);
  };
}
