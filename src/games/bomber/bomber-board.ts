// Questions about the board, for the rules and the AI alike.
import type { BomberDirection, BomberState, Cell, CellKind } from "./bomber-state";

/** In the order in which every blast and search takes them. */
export const BOMBER_DIRECTIONS: readonly BomberDirection[] = ["up", "right", "down", "left"];

const STEPS = { up: [-1, 0], right: [0, 1], down: [1, 0], left: [0, -1] } as const;

export function neighborOf({ row, column }: Cell, direction: BomberDirection): Cell {
  const [rows, columns] = STEPS[direction];
  return { row: row + rows, column: column + columns };
}

export const bomberCellKey = ({ row, column }: Cell) => `${row}:${column}`;

/** Returns a test for things that are on this cell. */
export const on = (cell: Cell) => (thing: Cell) => thing.row === cell.row && thing.column === cell.column;

/** Beyond the board all is wall. */
export const kindAt = ({ grid }: BomberState, { row, column }: Cell): CellKind => grid[row]?.[column] ?? "wall";

/** Players and power-ups are in nobody's way. */
export const isBomberWalkable = (state: BomberState, cell: Cell) =>
  kindAt(state, cell) === "floor" && !state.bombs.some(on(cell));

/** The center, then four rays that end before a wall or on the first crate. */
export function computeBlastCells(state: BomberState, { row, column }: Cell, range: number): Cell[] {
  const cells: Cell[] = [{ row, column }];
  for (const direction of BOMBER_DIRECTIONS) {
    let cell: Cell = { row, column };
    for (let distance = 1; distance <= range; distance++) {
      cell = neighborOf(cell, direction);
      const kind = kindAt(state, cell);
      if (kind !== "wall") cells.push(cell);
      if (kind !== "floor") break;
    }
  }
  return cells;
}

/** The keys of all cells that burn or that a bomb will reach. */
export function collectDangerCells(state: BomberState): Set<string> {
  const threatened = state.bombs.flatMap((bomb) => computeBlastCells(state, bomb, bomb.range));
  return new Set([...state.flames, ...threatened].map(bomberCellKey));
}

export interface Reached extends Cell {
  /** Null for the start. */
  firstStep: BomberDirection | null;
}

/** The nearest goal, the start included, by a way over cells that `mayEnter` allows. */
export function findNearest(
  start: Cell,
  mayEnter: (cell: Cell) => boolean,
  isGoal: (cell: Reached) => boolean,
): Reached | null {
  const queue: Reached[] = [{ row: start.row, column: start.column, firstStep: null }];
  const visited = new Set([bomberCellKey(start)]);
  for (const reached of queue) {
    if (isGoal(reached)) return reached;
    for (const direction of BOMBER_DIRECTIONS) {
      const cell = neighborOf(reached, direction);
      if (visited.has(bomberCellKey(cell)) || !mayEnter(cell)) continue;
      visited.add(bomberCellKey(cell));
      queue.push({ ...cell, firstStep: reached.firstStep ?? direction });
    }
  }
  return null;
}
