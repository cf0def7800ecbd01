import type { Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import type { RigLayer } from "./layers";

/** How opaque the layers make each triangle of the grid, for a picture that is drawn in parts instead of through it. */
export interface LayerVeil {
  columns: number;
  rows: number;
  opacities: number[];
}

/** Nothing while every layer is fully visible. */
export function layerVeilOf(
  { columns, rows, triangleLayerIds }: { columns: number; rows: number; triangleLayerIds: readonly string[] },
  layers: readonly RigLayer[],
): LayerVeil | undefined {
  const byLayer = new Map(layers.map(({ id, visible, opacity }) => [id, visible ? opacity : 0]));
  const opacities = triangleLayerIds.map((id) => byLayer.get(id) ?? 1);
  return opacities.some((opacity) => opacity < 1) ? { columns, rows, opacities } : undefined;
}

/** At a point in fractions of the picture. */
export function veilOpacityAt({ columns, rows, opacities }: LayerVeil, { x, y }: Point): number {
  const column = clamp(Math.floor(x * columns), 0, columns - 1);
  const row = clamp(Math.floor(y * rows), 0, rows - 1);
  const isLowerRight = x * columns - column + (y * rows - row) > 1;
  return opacities[2 * (row * columns + column) + Number(isLowerRight)] ?? 1;
}
