/*
 * Paints the enabled parts of a cutout as translucent shapes over a picture, in list order. Path
 * points are fractions of the layout; they become canvas pixels first, then overlapping discs are
 * laid along them and the manual strokes follow. The selected part is drawn stronger and gets
 * rings at its path points.
 */
import { distance, type Point } from "../../../shell/geometry";
import { lerp, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { pointBetween, segmentsOf } from "../../plane";
import type { ImageLayout } from "../../skeleton/image-layout";
import type { CutoutPart, RigCutout } from "../cutout";
import { shorterSide } from "../cutting/placed-part";

const onCanvas = ({ x, y }: Point, layout: ImageLayout): Point => ({
  x: layout.x + x * layout.width,
  y: layout.y + y * layout.height,
});

function traceDisc(context: Context2D, { x, y }: Point, radius: number): void {
  // Without a new path, every fill would paint the earlier discs again.
  context.beginPath();
  context.arc(x, y, radius, 0, TAU);
}

function paintPart(context: Context2D, { path, radii, manualStrokes }: CutoutPart, layout: ImageLayout): void {
  const paintDisc = (centre: Point, radius: number) => {
    traceDisc(context, centre, Math.max(0.75, radius * shorterSide(layout)));
    context.fill();
  };
  for (const [index, [start, end]] of segmentsOf(path.map((point) => onCanvas(point, layout))).entries()) {
    const steps = Math.max(6, Math.ceil(distance(start, end) / 5));
    for (let step = 0; step <= steps; step++) {
      // The radii run parallel to the path: segment 0 goes from radius 0 to radius 1, so each path
      // point needs one.
      paintDisc(pointBetween(start, end, step / steps), lerp(radii[index]!, radii[index + 1]!, step / steps));
    }
  }
  for (const stroke of manualStrokes) {
    // Erasing takes away what this canvas already holds under the disc.
    context.globalCompositeOperation = stroke.mode === "add" ? "source-over" : "destination-out";
    paintDisc(onCanvas(stroke, layout), stroke.radius);
  }
}

/** The capsules and strokes of a cutout, as the rig editor shows them over the picture. */
export function drawPartOverlay(
  context: Context2D,
  cutout: RigCutout,
  layout: ImageLayout,
  selectedPartId: string | null,
  zoom = 1,
): void {
  for (const [index, part] of cutout.parts.entries()) {
    if (!part.enabled) continue;
    const isSelected = part.id === selectedPartId;
    context.save();
    context.globalAlpha = isSelected ? 0.4 : 0.14;
    // The index counts disabled parts too, so switching one off leaves the other hues alone; index
    // 8 gives 376 % 360 = 16.
    context.fillStyle = isSelected ? "#5cf0be" : `hsl(${(index * 47) % 360}, 78%, 58%)`;
    paintPart(context, part, layout);
    // The last stroke may have been an erasing one, which would make the rings erase as well.
    context.globalCompositeOperation = "source-over";
    context.globalAlpha = 1;
    context.strokeStyle = "#d8fff2";
    context.lineWidth = 1.5 / zoom;
    for (const point of isSelected ? part.path : []) {
      traceDisc(context, onCanvas(point, layout), 4 / zoom);
      context.stroke();
    }
    context.restore();
  }
}
