import { isolated, oval, paint } from "../../../../felt/window/needlework";
import type { CutoutPart } from "../../../../rig/cutout/cutout";
import { shorterSide } from "../../../../rig/cutout/cutting/placed-part";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { segmentsOf } from "../../../../rig/plane";
import type { ImageLayout } from "../../../../rig/skeleton/image-layout";
import { type Context2D, createSurface, type Picture, resizeSurface } from "../../../../shell/window/surface";
import { onCanvas } from "../../canvas-scene";
import { type Draft, selectedPart } from "../../editor-state";
import { swatchAt } from "../../swatches";
import { bleachFigure } from "./draw-mesh";
import { basting, FELTS, pin } from "./haberdashery";

const TINT = { selected: 0.75, other: 0.36 };

/** Where the selected part is dyed: there a stroke can be erased without harm to the picture. */
let dyeBath: Context2D | undefined;

/** Turns all that is drawn on a surface to one color. */
function flood(surface: Context2D, color: string): void {
  surface.resetTransform();
  Object.assign(surface, { globalCompositeOperation: "source-in", fillStyle: color });
  surface.fillRect(0, 0, surface.canvas.width, surface.canvas.height);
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
    flood(bath, color);
  });
  isolated(context, () => {
    context.resetTransform();
    Object.assign(context, { globalCompositeOperation: "source-atop", globalAlpha: alpha });
    context.drawImage(bath.canvas, 0, 0);
  });
}

/** The cut laid together again, so that what it clears or leaves out shows, with all parts but one dyed. */
function layOutPattern(cut: CutoutRig, colorOf: (partId: string) => string, exceptId?: string): Picture {
  const sheet = createSurface(cut.sourceWidth, cut.sourceHeight);
  const lay = (isBehind: boolean) => {
    for (const { canvas, definition, sourceX, sourceY } of cut.parts) {
      if (definition.zIndex < 0 === isBehind) sheet.drawImage(canvas, sourceX, sourceY);
    }
  };
  lay(true);
  sheet.drawImage(cut.baseCanvas, 0, 0);
  lay(false);
  bleachFigure(sheet, { x: 0, y: 0, width: cut.sourceWidth, height: cut.sourceHeight });

  Object.assign(sheet, { globalCompositeOperation: "source-atop", globalAlpha: TINT.other });
  for (const { canvas, definition, sourceX, sourceY } of cut.parts) {
    if (definition.id === exceptId) continue;
    const dyed = createSurface(canvas.width, canvas.height);
    dyed.drawImage(canvas, 0, 0);
    flood(dyed, colorOf(definition.id));
    sheet.drawImage(dyed.canvas, sourceX, sourceY);
  }
  return sheet.canvas;
}

const patterns = new WeakMap<CutoutRig, { selectedId?: string; picture: Picture }>();

/** The figure with the pixels that each part really owns dyed. Strokes that are newer than the cut show at once. */
export function drawPartOverlay(context: Context2D, draft: Draft, cut: CutoutRig, layout: ImageLayout): void {
  const selected = selectedPart(draft);
  const colorOf = (partId: string) => swatchAt(draft.rig.cutout.parts.findIndex(({ id }) => id === partId));
  let pattern = patterns.get(cut);
  if (!pattern || pattern.selectedId !== selected?.id) {
    pattern = { selectedId: selected?.id, picture: layOutPattern(cut, colorOf, selected?.id) };
    patterns.set(cut, pattern);
  }
  context.drawImage(pattern.picture, layout.x, layout.y, layout.width, layout.height);
  if (!selected?.enabled) return;
  const owned = cut.parts.find(({ definition }) => definition.id === selected.id);
  dye(context, colorOf(selected.id), TINT.selected, (bath) => {
    if (owned) {
      const scale = layout.width / cut.sourceWidth;
      const { canvas, sourceX, sourceY, sourceWidth, sourceHeight } = owned;
      bath.drawImage(
        canvas,
        layout.x + sourceX * scale,
        layout.y + sourceY * scale,
        sourceWidth * scale,
        sourceHeight * scale,
      );
    }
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
