/*
 * Shows which pixels belong to which cutout part. A dyed pattern is built from the finished cut in
 * the size of its source picture, cached, and scaled into the layout; strokes newer than that cut
 * are painted over it on each draw. Separately, a part's path and radii are drawn as outlines,
 * with optional pins. The overlay takes colors from the part's place in the draft, not in the cut.
 */
import { CREAM, isolated, oval, paint } from "../../../../felt/window/needlework";
import type { CutoutPart } from "../../../../rig/cutout/cutout";
import { shorterSide } from "../../../../rig/cutout/cutting/placed-part";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { segmentsOf } from "../../../../rig/plane";
import type { ImageLayout } from "../../../../rig/skeleton/image-layout";
import { type Context2D, createSurface, type Picture } from "../../../../shell/window/surface";
import { onCanvas } from "../../canvas-scene";
import { type Draft, selectedPart } from "../../editor-state";
import { swatchAt } from "../../swatches";
import { bleachFigure } from "./draw-mesh";
import { basting, FELTS, pin } from "./haberdashery";

const TINT = { selected: 0.75, other: 0.42 };

/** The cut laid together again, so that what it clears or leaves out shows, with every part dyed. */
function layOutPattern(cut: CutoutRig, colorOf: (partId: string) => string, selectedId?: string): Picture {
  const sheet = createSurface(cut.sourceWidth, cut.sourceHeight);
  const lay = (isBehind: boolean) => {
    for (const { canvas, definition, sourceX, sourceY } of cut.parts) {
      // The comparison with 0 is made first, and its result is compared with isBehind. A zIndex of
      // -1 thus goes below the base, while 0 and above go over it.
      if (definition.zIndex < 0 === isBehind) sheet.drawImage(canvas, sourceX, sourceY);
    }
  };
  lay(true);
  sheet.drawImage(cut.baseCanvas, 0, 0);
  lay(false);
  bleachFigure(sheet, { x: 0, y: 0, width: cut.sourceWidth, height: cut.sourceHeight });

  // From here on dye sticks to pixels already on the sheet and can't spill into empty areas.
  sheet.globalCompositeOperation = "source-atop";
  const isSelected = ({ id }: CutoutPart) => id === selectedId;
  // The selected part is dyed last, so that its color isn't covered where parts overlap. The
  // sorted copy leaves the cut's own order alone.
  const selectedLast = cut.parts.toSorted(
    (a, b) => Number(isSelected(a.definition)) - Number(isSelected(b.definition)),
  );
  for (const { canvas, definition, sourceX, sourceY } of selectedLast) {
    const dyed = createSurface(canvas.width, canvas.height);
    dyed.drawImage(canvas, 0, 0);
    // Source-in swaps the part's colors for the dye but keeps its transparency, so the part has to
    // be drawn before the fill.
    Object.assign(dyed, { globalCompositeOperation: "source-in", fillStyle: colorOf(definition.id) });
    dyed.fillRect(0, 0, canvas.width, canvas.height);
    sheet.globalAlpha = isSelected(definition) ? TINT.selected : TINT.other;
    sheet.drawImage(dyed.canvas, sourceX, sourceY);
  }
  return sheet.canvas;
}

/** Until the next cut is there: dye where pixels are added, and chalk where they are erased. */
function drawNewStrokes(
  context: Context2D,
  part: CutoutPart,
  cut: CutoutRig,
  layout: ImageLayout,
  color: string,
): void {
  // The number of strokes that the cut was made with. If it had 3 and the draft has 5, the last 2
  // are drawn, which relies on new strokes being added at the end. A part that the cut doesn't
  // hold gives undefined, and then all its strokes count as new.
  const known = cut.parts.find(({ definition }) => definition.id === part.id)?.definition.manualStrokes.length;
  // One path for each, so that dabs that overlap don't pile up.
  const trails = { add: new Path2D(), erase: new Path2D() };
  for (const stroke of part.manualStrokes.slice(known)) {
    const { x, y } = onCanvas(stroke, layout);
    // Stroke radii are shares of the layout's shorter side: 0.05 of 400 pixels is 20.
    trails[stroke.mode].addPath(oval(x, y, stroke.radius * shorterSide(layout)));
  }
  isolated(context, () => {
    Object.assign(context, { globalCompositeOperation: "source-atop", globalAlpha: TINT.selected });
    paint(context, trails.add, color);
    paint(context, trails.erase, CREAM);
  });
}

/**
 * Keyed by the cut, so a pattern can be collected together with it. Each cut keeps just the
 * pattern for the latest selection.
 */
const patterns = new WeakMap<CutoutRig, { selectedId?: string; picture: Picture }>();

/** The figure with the pixels that each part really owns dyed. */
export function drawPartOverlay(context: Context2D, draft: Draft, cut: CutoutRig, layout: ImageLayout): void {
  const selected = selectedPart(draft);
  const colorOf = (partId: string) => swatchAt(draft.rig.cutout.parts.findIndex(({ id }) => id === partId));
  let pattern = patterns.get(cut);
  if (!pattern || pattern.selectedId !== selected?.id) {
    pattern = { selectedId: selected?.id, picture: layOutPattern(cut, colorOf, selected?.id) };
    patterns.set(cut, pattern);
  }
  context.drawImage(pattern.picture, layout.x, layout.y, layout.width, layout.height);
  // These change with every dab, so they stay out of the cached pattern.
  if (selected?.enabled) drawNewStrokes(context, selected, cut, layout, colorOf(selected.id));
}

/** The part's widths as a basted outline, with a pin on each point of its path when those can be dragged. */
export function drawPartPattern(
  context: Context2D,
  { path, radii }: CutoutPart,
  layout: ImageLayout,
  hasPins: boolean,
): void {
  // Each point of the path needs a radius at the same index.
  const discs = path.map((point, index) => ({
    ...onCanvas(point, layout),
    radius: radii[index]! * shorterSide(layout),
  }));
  for (const [start, end] of segmentsOf(discs)) {
    // The direction turned by a quarter. For a segment pointing right it is half pi, which is
    // downward on a canvas: the first arc runs from the bottom over the left to the top, the
    // second from the top over the right back down. Closing the path adds the last straight side,
    // also when the two radii differ.
    const side = Math.atan2(end.y - start.y, end.x - start.x) + Math.PI / 2;
    const outline = new Path2D();
    outline.arc(start.x, start.y, start.radius, side, side + Math.PI);
    outline.arc(end.x, end.y, end.radius, side + Math.PI, side);
    outline.closePath();
    basting(context, outline, FELTS.ink);
  }
  if (hasPins) for (const disc of discs) pin(context, disc, FELTS.scarf, 5);
}
