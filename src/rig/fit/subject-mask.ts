// Which cells of a small thumbnail belong to the photographed subject.
import type { Rgb } from "../../shell/color";
import type { Point, Size } from "../../shell/geometry";
import type { Pixels } from "../pixels";

/** Row by row; a set cell belongs to the subject. */
export interface SubjectMask extends Size {
  cells: readonly boolean[];
}

/** In cells, both ends included. */
export interface CellBox {
  minX: number;
  minY: number;
  maxX: number;
  maxY: number;
}

export function isCellSet({ cells, width }: SubjectMask, x: number, y: number): boolean {
  return x >= 0 && x < width && cells[y * width + x] === true;
}

/** The places of the set cells, all of them or those within a box. */
export function setCells({ cells, width }: SubjectMask, box?: CellBox): Point[] {
  return cells
    .flatMap((isSet, index) => (isSet ? { x: index % width, y: Math.floor(index / width) } : []))
    .filter(({ x, y }) => !box || (x >= box.minX && x <= box.maxX && y >= box.minY && y <= box.maxY));
}

export function maskBoundingBox(mask: SubjectMask): CellBox | null {
  const cells = setCells(mask);
  if (cells.length === 0) return null;
  const columns = [...new Set(cells.map(({ x }) => x))];
  return { minX: Math.min(...columns), minY: cells[0]!.y, maxX: Math.max(...columns), maxY: cells.at(-1)!.y };
}

/** Clears the border, and every cell with fewer than three set neighbors. */
export function removeIsolatedMaskCells(mask: SubjectMask): SubjectMask {
  const { width, height } = mask;
  const cells = mask.cells.map((isSet, index) => {
    const x = index % width;
    const y = Math.floor(index / width);
    if (!isSet || x === 0 || y === 0 || x === width - 1 || y === height - 1) return false;
    const block = [-1, 0, 1].flatMap((dy) => [-1, 0, 1].filter((dx) => isCellSet(mask, x + dx, y + dy)));
    return block.length - 1 >= 3;
  });
  return { width, height, cells };
}

/** The colors of the corners and of the middles of the edges, as far as they are opaque. */
export function sampleBorderColors({ data, width, height }: Pixels): Rgb[] {
  const [right, bottom, middleX, middleY] = [width - 1, height - 1, Math.floor(width / 2), Math.floor(height / 2)];
  const columns = [0, right, 0, right, middleX, middleX, 0, right];
  const rows = [0, 0, bottom, bottom, 0, bottom, middleY, middleY];
  return columns
    .map((column, index) => (rows[index]! * width + column) * 4)
    .filter((at) => data[at + 3]! >= 250)
    .map((at) => [data[at]!, data[at + 1]!, data[at + 2]!]);
}

export function isNearAnyColor(red: number, green: number, blue: number, samples: readonly Rgb[], threshold: number) {
  return samples.some(([r, g, b]) => Math.hypot(red - r, green - g, blue - b) < threshold);
}
