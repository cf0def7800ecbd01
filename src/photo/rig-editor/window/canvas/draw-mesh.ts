// The mesh over the picture.
import { CREAM, faded, isolated, oval, paint } from "../../../../felt/window/needlework";
import type { Triangle } from "../../../../rig/mesh/grid";
import type { ImageLayout } from "../../../../rig/skeleton/image-layout";
import { mixHex, withAlpha } from "../../../../shell/color";
import type { Point } from "../../../../shell/geometry";
import type { Context2D } from "../../../../shell/window/surface";
import { type CanvasScene, onCanvas } from "../../canvas-scene";
import type { Draft } from "../../editor-state";
import { gridOf } from "../../edits/skeleton-edits";
import { swatchAt } from "../../swatches";
import { FELTS, line, stroke } from "./haberdashery";

/**
 * Moves the vertices onto the canvas but keeps their order, since triangles, layer ids and weights
 * all refer to them or to each other by index.
 */
function placedGrid(draft: Draft, { layout }: CanvasScene): { vertices: Point[]; triangles: Triangle[] } {
  const { vertices, triangles } = gridOf(draft);
  return { vertices: vertices.map((vertex) => onCanvas(vertex, layout)), triangles };
}

/**
 * With source-atop, paint lands only where the canvas already has pixels. The figure must
 * therefore be drawn first, or nothing shows.
 */
function onFigure(context: Context2D, draw: () => void): void {
  isolated(context, () => {
    context.globalCompositeOperation = "source-atop";
    draw();
  });
}

/** Pales the figure, so that the colors laid over it stay true. */
export function bleachFigure(context: Context2D, { x, y, width, height }: ImageLayout): void {
  onFigure(context, () => {
    context.fillStyle = withAlpha(CREAM, 0.3);
    context.fillRect(x, y, width, height);
  });
}

export function drawWireframe(context: Context2D, { document }: Draft, { layout }: CanvasScene): void {
  const { columns, rows } = document.rig.mesh;
  const at = (column: number, row: number) => onCanvas({ x: column / columns, y: row / rows }, layout);
  const wires = new Path2D();
  for (let column = 0; column <= columns; column++) line(at(column, 0), at(column, rows), wires);
  for (let row = 0; row <= rows; row++) line(at(0, row), at(columns, row), wires);
  // Each diagonal joins the grid points whose column and row add up to the same sum. With 2
  // columns and 3 rows, sum 3 runs from column 2, row 1 to column 0, row 3. Sums 0 and 5 are left
  // out, as they would be single corners.
  for (let sum = 1; sum < columns + rows; sum++) {
    const [column, row] = [Math.min(sum, columns), Math.min(sum, rows)];
    line(at(column, sum - column), at(sum - row, row), wires);
  }
  onFigure(context, () => stroke(context, wires, "#ffffff55", 0.7));
}

export function drawLayers(context: Context2D, draft: Draft, scene: CanvasScene): void {
  const { vertices, triangles } = placedGrid(draft, scene);
  const { layers, triangleLayerIds } = draft.rig;
  // A layer's place in the list picks its swatch, so reordering the layers also changes their
  // colors.
  for (const [place, { id }] of layers.entries()) {
    const area = new Path2D();
    for (const [index, [a, b, c]] of triangles.entries()) {
      if (triangleLayerIds[index] !== id) continue;
      // Two sides are enough, because filling closes the triangle. Gathering a layer's triangles
      // in one path lets a single translucent coat cover them all.
      line(vertices[a]!, vertices[b]!, area).lineTo(vertices[c]!.x, vertices[c]!.y);
    }
    const isSelected = id === draft.view.selectedLayerId;
    onFigure(context, () => paint(context, area, withAlpha(swatchAt(place), isSelected ? 0.85 : 0.45)));
  }
}

/** A bead on every vertex that follows the bone; those beside the figure matter little, and are faint. */
export function drawWeights(context: Context2D, draft: Draft, scene: CanvasScene): void {
  const beads = placedGrid(draft, scene).vertices.flatMap((vertex, index) => {
    // Weights are looked up by the vertex's index. Without a selected bone, or below 0.01, the
    // vertex gets no bead.
    const weight = draft.rig.weights[index]?.find(({ boneId }) => boneId === draft.view.selectedWeightBoneId)?.weight;
    return weight && weight >= 0.01 ? [{ ...vertex, weight }] : [];
  });
  const drawBeads = () => {
    for (const { x, y, weight } of beads) {
      // A weight of 0.5 gives a radius of 3.5 and a mixing share of 0.7. The share reaches 1 at a
      // weight of about 0.71, while the radius goes on growing to 5.4 at weight 1.
      paint(context, oval(x, y, 1.6 + 3.8 * weight), mixHex(FELTS.honey, FELTS.scarf, Math.min(1, 1.4 * weight)));
    }
  };
  // The first pass shows on the figure alone, the second everywhere at 0.4, so beads beside the
  // figure get just the faint one.
  onFigure(context, drawBeads);
  faded(context, 0.4, drawBeads);
}
