import type { Size } from "../../src/shell/geometry";
import { type Context2D, createSurface } from "../../src/shell/window/surface";
import { inRows, type SheetCell, writeContactSheet } from "../kit/contact-sheet";

export interface Cell {
  label: string;
  /** Draws on a clear surface of the cell's size. */
  draw(context: Context2D, size: Size): void;
}

const LABEL_HEIGHT = 20;

/** Writes out/sheets/faces-NAME.png. Each cell is drawn apart from its ground, which a tint would otherwise color too. */
export function writeGrid(name: string, columns: number, size: Size, cells: readonly Cell[]): Promise<void> {
  const drawnApart = cells.map(
    ({ label, draw }): SheetCell => ({
      label,
      draw(sheet) {
        const surface = createSurface(size.width, size.height);
        draw(surface, size);
        sheet.drawImage(surface.canvas, 0, LABEL_HEIGHT);
      },
    }),
  );
  const cellSize = { width: size.width, height: size.height + LABEL_HEIGHT };
  return writeContactSheet(`faces-${name}`, inRows(drawnApart, columns, cellSize, ["slate", "light", "dark"]));
}
