import type { Size } from "../../src/shell/geometry";
import { type Context2D, createSurface } from "../../src/shell/window/surface";
import { writePng } from "../../tools/node-canvas";

export interface Cell {
  label: string;
  /** Draws on a clear surface of the cell's size. */
  draw(context: Context2D, size: Size): void;
}

const LABEL_HEIGHT = 18;
const GROUNDS = ["#7d93ad", "#e9e4dc", "#2c3340"];

/** Writes labelled cells to out/sheets/faces-NAME.png, the rows on a middling, a light and a dark desktop in turn. */
export async function writeGrid(name: string, columns: number, size: Size, cells: readonly Cell[]): Promise<void> {
  const rowHeight = size.height + LABEL_HEIGHT;
  const sheet = createSurface(columns * size.width, Math.ceil(cells.length / columns) * rowHeight);
  const surface = createSurface(size.width, size.height);
  sheet.font = "13px sans-serif";
  sheet.textAlign = "center";
  for (const [index, cell] of cells.entries()) {
    const row = Math.floor(index / columns);
    const [x, y] = [(index % columns) * size.width, row * rowHeight];
    surface.clearRect(0, 0, size.width, size.height);
    surface.save();
    cell.draw(surface, size);
    surface.restore();
    sheet.fillStyle = GROUNDS[row % GROUNDS.length]!;
    sheet.fillRect(x, y, size.width, rowHeight);
    sheet.drawImage(surface.canvas, x, y);
    sheet.fillStyle = row % GROUNDS.length === 2 ? "#ffffff" : "#14141c";
    sheet.fillText(cell.label, x + size.width / 2, y + rowHeight - 5);
  }
  const path = `out/sheets/faces-${name}.png`;
  await writePng(path, sheet);
  console.log(path);
}
