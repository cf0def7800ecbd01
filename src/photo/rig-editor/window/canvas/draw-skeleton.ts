/*
 * Lays the skeleton and the targets of its two-bone constraints over the picture. Bones come
 * first, then joints, then the highlighted joints with their names, so that later things cover
 * earlier ones. Positions come from the scene's joints, while selection, zoom and pointer come
 * from the draft.
 */
import { CREAM } from "../../../../felt/window/needlework";
import type { DesktopLocale } from "../../../../shell/locale";
import { clamp } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";
import { boneName, featureGroupOf } from "../../bone-names";
import { boneAt, type CanvasScene, onCanvas } from "../../canvas-scene";
import type { Draft } from "../../editor-state";
import { basting, button, FELTS, line, pin, stroke, tag } from "./haberdashery";

/** From this zoom on there is room to name every joint of the body. */
const NAMING_ZOOM = 3;

/** The bones as yarn between buttons. Those of hair, clothes and props stay small until one of their kind is selected. */
export function drawSkeleton(context: Context2D, draft: Draft, scene: CanvasScene, locale: DesktopLocale): void {
  const { joints } = scene;
  const { lastSelectedBoneId: selected, zoom } = draft.view;
  const { pointer, gesture, canvasSize } = draft.tools;
  const hovered = pointer && !gesture ? boneAt(draft, scene, pointer) : null;
  // A bone without a feature group is never minor. With nothing or a body bone selected, every
  // grouped bone is minor; with a grouped bone selected, its own group is full size as well.
  const isMinor = (id: string) => ![undefined, featureGroupOf(selected)].includes(featureGroupOf(id));

  // One hundredth of the figure's height: 500 pixels give a radius of 5, while heights below 340
  // or above 600 stay at the limits.
  const radius = clamp(scene.layout.height / 100, 3.4, 6);
  const [yarn, thread] = [new Path2D(), new Path2D()];
  for (const { id, parentId } of draft.rig.skeleton.bones) {
    // A bone without a parent starts and ends at its own joint, which leaves no more than a dot
    // beneath its button.
    const [from, to] = [joints.get(parentId ?? id), joints.get(id)];
    if (from && to && !isMinor(id)) line(from, to, featureGroupOf(id) ? thread : yarn);
  }
  stroke(context, yarn, "#7d5211a0", 0.6 * radius + 1.4);
  stroke(context, yarn, FELTS.honey, 0.6 * radius);
  stroke(context, yarn, CREAM, 1, [2, 4]);
  basting(context, thread, FELTS.plum);

  for (const [id, joint] of joints) if (isMinor(id)) button(context, joint, 0.35 * radius, "#d9c2ee");
  // Drawn in reverse, so that where buttons overlap, the joint that comes first in the map lies on
  // top.
  for (const [id, joint] of [...joints].reverse()) {
    if (!isMinor(id)) button(context, joint, radius, featureGroupOf(id) ? "#d9c2ee" : CREAM);
  }
  const named = zoom >= NAMING_ZOOM ? [...joints.keys()].filter((id) => !isMinor(id)).reverse() : [];
  // The set keeps a joint that is named, hovered and selected at once from being drawn more than
  // once. Empty entries find no joint and are skipped.
  for (const id of new Set([...named, hovered, selected])) {
    const joint = id && joints.get(id);
    if (!joint) continue;
    if (id === selected) button(context, joint, radius + 2.5, "#ee6a62");
    else if (id === hovered) button(context, joint, radius + 2, FELTS.honey);
    // The tag is pushed inside the canvas's width, so without this test the names of joints out of
    // view would gather at its edges.
    if (joint.x >= 0 && joint.x <= canvasSize.width) tag(context, boneName(locale, id), joint, canvasSize.width);
  }
}

export function drawIkTargets(context: Context2D, { rig, view }: Draft, { layout, joints }: CanvasScene): void {
  for (const constraint of rig.constraints) {
    if (constraint.type !== "two-bone-ik") continue;
    const target = onCanvas({ x: constraint.targetX, y: constraint.targetY }, layout);
    const color = constraint.enabled ? FELTS.plum : FELTS.faded;
    basting(context, line(joints.get(constraint.endBoneId) ?? target, target), color);
    pin(context, target, color, constraint.id === view.lastSelectedConstraintId ? 9 : 7);
  }
}
