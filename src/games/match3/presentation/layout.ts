// Where things are on the stage, in its own pixels.
import type { Point } from "../../../shell/geometry";
import type { PlayerId } from "../../host/session/participants";
import { BOARD_SIZE, type Cell, isOnBoard } from "../board/match3-board";

export const MATCH3_STAGE = { width: 1100, height: 600 } as const;
export const CELL_SIDE = 48;
export const BOARD_SIDE = CELL_SIDE * BOARD_SIZE;
export const BOARD_TOP = 142;
export const BOARD_LEFT: Readonly<Record<PlayerId, number>> = { p1: 72, p2: 644 };

/** A point on the upright line through the middle of a player's board; by default the middle itself. */
export const boardPoint = (player: PlayerId, y = BOARD_TOP + BOARD_SIDE / 2): Point => ({
  x: BOARD_LEFT[player] + BOARD_SIDE / 2,
  y,
});

export const match3CellCenter = (player: PlayerId, { x, y }: Cell): Point => ({
  x: BOARD_LEFT[player] + CELL_SIDE * (x + 0.5),
  y: BOARD_TOP + CELL_SIDE * (y + 0.5),
});

export function match3PointToCell(player: PlayerId, { x, y }: Point): Cell | null {
  const cell = { x: Math.floor((x - BOARD_LEFT[player]) / CELL_SIDE), y: Math.floor((y - BOARD_TOP) / CELL_SIDE) };
  return isOnBoard(cell) ? cell : null;
}

export function coordinateCenter(player: PlayerId, cells: readonly Cell[]): Point {
  const mean = (axis: keyof Cell) => cells.reduce((sum, cell) => sum + cell[axis], 0) / cells.length;
  return match3CellCenter(player, { x: mean("x"), y: mean("y") });
}
