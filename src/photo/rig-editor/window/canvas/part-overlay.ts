import { isolated, oval, paint } from "../../../../felt/window/needlework";
import type { CutoutPart } from "../../../../rig/cutout/cutout";
import type { CutoutRigPart } from "../../../../rig/cutout/cutout-rig";
import { shorterSide } from "../../../../rig/cutout/cutting/placed-part";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { segmentsOf } from "../../../../rig/plane";
import type { ImageLayout } from "../../../../rig/skeleton/image-layout";
import { type Context2D, createSurface, type Picture, resizeSurface } from "../../../../shell/window/surface";
import { onCanvas } from "../../canvas-scene";
import { type Draft, selectedPart } from "../../editor-state";
import { swatchAt } from "../../swatches";
import { basting, FELTS, pin } from "./haberdashery";

const TINT = { selected: 0.75, other: 0.36 };

/** Where each part's pixels are dyed: there they can be erased without harm to the picture. */
let dyeBath: Context2D | undefined;

function placeOf(
  { sourceX, sourceY, sourceWidth, sourceHeight }: CutoutRigPart<Picture>,
  cut: CutoutRig,
  layout: ImageLayout,
) {
  const scale = layout.width / cut.sourceWidth;
  return [layout.x + sourceX * scale, layout.y + sourceY * scale, sourceWidth * scale, sourceHeight * scale] as const;
}

/** Lays what `draw` covers over the figure, once and in one color. */
function dye(context: Context2D, color: string, alpha: number, draw: (bath: Context2D) => void): void {
  dyeBath ??= createSurface(1, 1);
  const bath = dyeBath;
  const { width, height } = context.canvas;
  resizeSurface(bath, context.canvas);
  bath.clearRect(0, 0, width, height);
  isolated(bath, () => {
    bath.setTransform(context.getTransform());
    draw(bath);
    bath.resetTransform();
    Object.assign(bath, { globalCompositeOperation: "source-in", fillStyle: color });
    bath.fillRect(0, 0, width, height);
  });
  isolated(context, () => {
    context.resetTransform();
    Object.assign(context, { globalCompositeOperation: "source-atop", globalAlpha: alpha });
    context.drawImage(bath.canvas, 0, 0);
  });
}

const dyedPictures = new WeakMap<Picture, OffscreenCanvas>();

/** A part's picture in one color, made once for each cut. */
function dyedPicture(picture: Picture, color: string): OffscreenCanvas {
  if (!dyedPictures.has(picture)) {
    const surface = createSurface(picture.width, picture.height);
    surface.drawImage(picture, 0, 0);
    Object.assign(surface, { globalCompositeOperation: "source-in", fillStyle: color });
    surface.fillRect(0, 0, picture.width, picture.height);
    dyedPictures.set(picture, surface.canvas);
  }
  return dyedPictures.get(picture)!;
}

/** Dyes the pixels that each part really owns. Strokes that are newer than the cut show at once. */
export function drawPartOverlay(context: Context2D, draft: Draft, cut: CutoutRig, layout: ImageLayout): void {
  const selected = selectedPart(draft);
  const colorOf = (partId: string) => swatchAt(draft.rig.cutout.parts.findIndex(({ id }) => id === partId));
  isolated(context, () => {
    Object.assign(context, { globalCompositeOperation: "source-atop", globalAlpha: TINT.other });
    for (const part of cut.parts) {
      const { id } = part.definition;
      if (id !== selected?.id) context.drawImage(dyedPicture(part.canvas, colorOf(id)), ...placeOf(part, cut, layout));
    }
  });
  if (!selected?.enabled) return;
  const owned = cut.parts.find(({ definition }) => definition.id === selected.id);
  dye(context, colorOf(selected.id), TINT.selected, (bath) => {
    if (owned) bath.drawImage(owned.canvas, ...placeOf(owned, cut, layout));
    for (const stroke of selected.manualStrokes.slice(owned?.definition.manualStrokes.length)) {
      const { x, y } = onCanvas(stroke, layout);
      bath.globalCompositeOperation = stroke.mode === "add" ? "source-over" : "destination-out";
      paint(bath, oval(x, y, stroke.radius * shorterSide(layout)), "black");
    }
  });
}

/** The part's widths as a basted outline, with a pin on each point of its path when those can be dragged. */
export function drawPartPattern(
  context: Context2D,
  { path, radii }: CutoutPart,
  layout: ImageLayout,
  hasPins: boolean,
): void {
  const discs = path.map((point, index) => ({
    ...onCanvas(point, layout),
    radius: radii[index]! * shorterSide(layout),
  }));
  for (const [start, end] of segmentsOf(discs)) {
    const side = Math.atan2(end.y - start.y, end.x - start.x) + Math.PI / 2;
    const outline = new Path2D();
    outline.arc(start.x, start.y, start.radius, side, side + Math.PI);
    outline.arc(end.x, end.y, end.radius, side + Math.PI, side);
    outline.closePath();
    basting(context, outline, FELTS.ink);
  }
  if (hasPins) for (const disc of discs) pin(context, disc, FELTS.scarf, 5);
}
