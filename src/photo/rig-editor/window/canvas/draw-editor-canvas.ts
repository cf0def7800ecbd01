/*
 * Paints a frame of the editor from the draft, the picture and the latest cut. `sceneOf` works out
 * the layout once, and the drawing steps share it. They run from back to front: the figure or the
 * selected part, then what the mode adds, then the skeleton and the brush.
 */
import { oval } from "../../../../felt/window/needlework";
import { shorterSide } from "../../../../rig/cutout/cutting/placed-part";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import type { DesktopLocale } from "../../../../shell/locale";
import type { Context2D, Picture } from "../../../../shell/window/surface";
import { brushOf } from "../../canvas-gestures";
import { type CanvasScene, sceneOf } from "../../canvas-scene";
import { canHideGrid, type Draft, selectedPart } from "../../editor-state";
import { drawFigure } from "./draw-figure";
import { bleachFigure, drawLayers, drawWeights, drawWireframe } from "./draw-mesh";
import { drawIkTargets, drawSkeleton } from "./draw-skeleton";
import { basting, FELTS } from "./haberdashery";
import { drawPartOverlay, drawPartPattern } from "./part-overlay";

function drawBrush(context: Context2D, draft: Draft, { layout }: CanvasScene): void {
  const { pointer } = draft.tools;
  if (!pointer || !brushOf(draft)) return;
  // With a radius of 0.1 on a layout of 400 by 600, a mesh brush reaches 40 across and 60 down; in
  // the parts mode both are equal.
  const { mode, brushRadius } = draft.view;
  // The mesh's brushes reach the same share of the width as of the height.
  const [width, height] = mode === "parts" ? [shorterSide(layout), shorterSide(layout)] : [layout.width, layout.height];
  basting(context, oval(pointer.x, pointer.y, brushRadius * width, brushRadius * height), FELTS.scarf);
}

/** Draws one frame on a clear canvas whose units are CSS pixels. */
export function drawEditorCanvas(
  context: Context2D,
  draft: Draft,
  picture: Picture,
  cut: CutoutRig | null,
  locale: DesktopLocale,
): void {
  const { mode } = draft.view;
  const scene = sceneOf(draft);
  const part = mode === "parts" && selectedPart(draft);
  // Until the first cut is there, the selected part is shown on the ordinary figure.
  if (part && cut) drawPartOverlay(context, draft, cut, scene.layout);
  else drawFigure(context, draft, scene, picture, cut);

  // The figure has to be bleached before the layers are drawn, or their colors would be bleached
  // too.
  if (mode === "layers") bleachFigure(context, scene.layout);
  if (mode === "layers") drawLayers(context, draft, scene);
  // Switching the grid off counts only in the modes that can hide it: in the weights mode it is
  // drawn regardless. A scene with a skin gets no wireframe.
  if (!scene.skin && (draft.tools.showsGrid || !canHideGrid(mode))) drawWireframe(context, draft, scene);
  if (mode === "weights") drawWeights(context, draft, scene);
  if (part) drawPartPattern(context, part, scene.layout, draft.tools.partTool === "anchors");
  drawSkeleton(context, draft, scene, locale);
  if (mode === "constraints") drawIkTargets(context, draft, scene);
  // The brush comes last, so that nothing covers its outline.
  drawBrush(context, draft, scene);
}
