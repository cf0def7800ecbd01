// Where things are in the sewing room, in stage units. The room's picture is drawn to these figures.

import { WELL_COLUMNS, WELL_ROWS } from "./well";

export const ROOM_SIZE = { width: 960, height: 600 };
export const CELL = 26;
export const WELL = { x: 214, y: 38, width: WELL_COLUMNS * CELL, height: WELL_ROWS * CELL };
export const WELL_MIDDLE_X = WELL.x + WELL.width / 2;
/** The rows above the red line. */
export const RED_ROWS = 4;
/** The middle of the tape that measures the stack. */
export const TAPE_X = 172;
/** Where the pet's feet are. */
export const STACKER_SPOT = { x: 80, y: 506 };

export const cellCenter = (column: number, row: number) => ({
  x: WELL.x + (column + 0.5) * CELL,
  y: WELL.y + (row + 0.5) * CELL,
});

/** The height of the line on which launched pieces wait. */
export const clotheslineY = (x: number) => 52 - 22 * ((x - 730) / 240) ** 2;

/** The sender's tray, which the page lays over the wall. */
export const TRAY = { x: 520, y: 132, width: 420, height: 292 };
