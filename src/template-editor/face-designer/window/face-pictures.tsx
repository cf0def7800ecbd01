/*
 * Draws the small pictures on the designer's choices: a design on the user's plush, a design on a
 * bare head, and a single option of a feature. The two thumbnails pass a string made from the
 * design as their subject, along with the function that paints it.
 */
import type { FaceBuilderSettings, FaceFeatureKey } from "../../../character/face/face-settings";
import { drawFaceBuilderFace } from "../../../character/face/window/face-portrait";
import { drawFeatureOptionThumbnail } from "../../../character/face/window/face-thumbnails";
import { FACE_FRAMING } from "../../../pet-window/portrait/framing";
import { Thumbnail } from "../../../pet-window/portrait/window/thumbnail";
import { dressed } from "../../character-draft";
import { Portrait } from "../../portrait/window/portrait";
import { useDesigner } from "./use-designer";

/** A design on the user's own plush, without the glasses that would hide it. */
export function WornFace({ design }: { design: FaceBuilderSettings }) {
  const { draft } = useDesigner();
  // Builds a new draft for the picture, so the user's own draft keeps its glasses and its face.
  return <Portrait draft={{ ...dressed(draft, { eyewearId: null }), faceBuilder: design }} framing={FACE_FRAMING} />;
}

/** A design on a head without hair, which shows its outline. */
export function BareFace({ design }: { design: FaceBuilderSettings }) {
  const paint = (context: CanvasRenderingContext2D) =>
    drawFaceBuilderFace(context, design, design.base.skinTone, context.canvas.width);
  return <Thumbnail subject={JSON.stringify(design)} prepare={() => paint} />;
}

/** One option of a feature from near. */
export function FeatureOptionPreview({ feature, optionId }: { feature: FaceFeatureKey; optionId: string }) {
  const { design } = useDesigner();
  const { profile, facing, base, features } = design;
  const paint = ({ canvas }: CanvasRenderingContext2D) =>
    drawFeatureOptionThumbnail(canvas, feature, optionId, design, base.skinTone);
  // The colours of all features go into the subject, not just this one's. Slider values are left
  // out, so dragging a slider leaves the subject as it was.
  const colors = Object.values(features).map(({ color }) => color);
  return <Thumbnail subject={[optionId, profile, facing, base.skinTone, ...colors].join()} prepare={() => paint} />;
}
