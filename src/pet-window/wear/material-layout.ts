import type { AtlasMaterial } from "../../character/templates/template-definition";
import type { Point, Rect, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";

/** `value` within its bounds; the fallback when it is no finite number. */
export function bounded(value: number | undefined, low: number, high: number, fallback: number): number {
  return value !== undefined && Number.isFinite(value) ? clamp(value, low, high) : fallback;
}

/** The point, in fractions of the cell, that goes to the center of the face box. */
export function materialAnchor(material: AtlasMaterial): Point {
  const anchor = material.sourceAnchors?.[material.index];
  return { x: bounded(anchor?.x, 0, 1, 0.5), y: bounded(anchor?.y, 0, 1, 0.5) };
}

export function materialInset(material: AtlasMaterial, cellWidth: number, cellHeight: number): number {
  return bounded(material.sourceInsetPx, 0, Math.max(0, Math.min(cellWidth, cellHeight) / 2 - 1), 0);
}

export function materialSize(material: AtlasMaterial, sourceWidth: number, sourceHeight: number, box: Size): Size {
  const width = box.width * bounded(material.scaleX, 0.1, 4, 1);
  const height = box.height * bounded(material.scaleY, 0.1, 4, 1);
  if (!material.preserveAspectRatio) return { width, height };
  const scale = Math.min(width / sourceWidth, height / sourceHeight);
  return { width: sourceWidth * scale, height: sourceHeight * scale };
}

/** The trimmed cell in pixels of the atlas, and where it is drawn, measured from the center of the face box. */
export function materialPlacement(material: AtlasMaterial, atlas: Size, box: Size): { source: Rect; target: Rect } {
  const cellWidth = atlas.width / material.columns;
  const cellHeight = atlas.height / material.rows;
  const inset = materialInset(material, cellWidth, cellHeight);
  const source = {
    x: (material.index % material.columns) * cellWidth + inset,
    y: Math.floor(material.index / material.columns) * cellHeight + inset,
    width: cellWidth - 2 * inset,
    height: cellHeight - 2 * inset,
  };
  const size = materialSize(material, source.width, source.height, box);
  const anchor = materialAnchor(material);
  const x = ((inset - anchor.x * cellWidth) * size.width) / source.width;
  const y = ((inset - anchor.y * cellHeight) * size.height) / source.height;
  return { source, target: { x, y, ...size } };
}
