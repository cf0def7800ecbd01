// A grid of labelled cells on the kinds of wallpaper that a companion has to look good on.
import type { Size } from "../../src/shell/geometry";
import { type Context2D, createSurface } from "../../src/shell/window/surface";
import { writePng } from "../../tools/node-canvas";

/** Colors from the upper left to the lower right. */
const GROUNDS = {
  slate: ["#9fb1c6", "#7a8fa9", "#586d89"],
  light: ["#ffffff", "#f1eee8"],
  dark: ["#1c2230", "#0d1017"],
  colorful: ["#2a6fc0", "#3fae8c", "#f0c24a", "#e0567a"],
} as const;

export type Ground = keyof typeof GROUNDS;

export interface SheetCell {
  label?: string;
  /** The origin is the cell's upper left corner. */
  draw(context: Context2D): void;
}

export interface SheetRow {
  cellSize: Size;
  cells: readonly SheetCell[];
  ground?: Ground;
}

/** Breaks cells into rows, which take the grounds in turn. */
export function inRows(
  cells: readonly SheetCell[],
  perRow: number,
  cellSize: Size,
  grounds: readonly Ground[] = ["slate", "light", "dark", "colorful"],
): SheetRow[] {
  return Array.from({ length: Math.ceil(cells.length / perRow) }, (_, row) => ({
    cellSize,
    cells: cells.slice(row * perRow, (row + 1) * perRow),
    ground: grounds[row % grounds.length],
  }));
}

function drawRow(sheet: Context2D, { cellSize, cells, ground = "slate" }: SheetRow): void {
  const wallpaper = sheet.createLinearGradient(0, 0, sheet.canvas.width, cellSize.height);
  for (const [index, color] of GROUNDS[ground].entries()) {
    wallpaper.addColorStop(index / (GROUNDS[ground].length - 1), color);
  }
  sheet.fillStyle = wallpaper;
  sheet.fillRect(0, 0, sheet.canvas.width, cellSize.height);

  for (const [column, { label, draw }] of cells.entries()) {
    sheet.save();
    sheet.translate(column * cellSize.width, 0);
    draw(sheet);
    sheet.restore();
    if (!label) continue;
    sheet.font = "13px sans-serif";
    sheet.fillStyle = ground === "light" ? "#444444" : "#ffffff";
    sheet.fillText(label, column * cellSize.width + 6, 16);
  }
}

export function drawSheet(rows: readonly SheetRow[]) {
  const width = Math.max(...rows.map(({ cellSize, cells }) => cellSize.width * cells.length));
  const height = rows.reduce((sum, { cellSize }) => sum + cellSize.height, 0);
  const sheet = createSurface(width, height);
  for (const row of rows) {
    drawRow(sheet, row);
    sheet.translate(0, row.cellSize.height);
  }
  return sheet;
}

/** Writes out/sheets/NAME.png and prints its path. */
export async function writeContactSheet(name: string, rows: readonly SheetRow[]): Promise<void> {
  const path = `out/sheets/${name}.png`;
  await writePng(path, drawSheet(rows));
  console.log(path);
}
