/*
 * Decides which group leaves a special behind and where, and what specials clear when they fire.
 * Firing is a chain: the cells to clear go in as a set, each special in it adds its area, and
 * specials reached that way fire in turn. A swap of specials only supplies the first cells of such
 * a chain. The board is read throughout and never changed, so every special in a chain sees the
 * same pieces.
 */
import { lengthsOfRuns, type Match3Group, orientationsOfGroup } from "./groups";
import {
  ALL_INDICES,
  BOARD_SIZE,
  type Cell,
  cellDistance,
  cellOfIndex,
  countColors,
  MATCH3_COLORS,
  type Match3Board,
  type Match3Color,
  type Match3Piece,
  type Match3Special,
} from "./match3-board";

export type SpecialKind = Exclude<Match3Special, "none">;

export interface SpecialCreation {
  pieceId: number;
  at: Cell;
  special: SpecialKind;
  color: Match3Color | null;
}

export interface SpecialActivation {
  pieceId: number;
  at: Cell;
  special: SpecialKind;
  /** The color that a nova cleared. */
  targetColor: Match3Color | null;
}

/** What a swap of specials clears without any run. */
export interface ForcedClear {
  indices: readonly number[];
  targetColor: Match3Color | null;
}

/**
 * Lies between the four central cells at (3.5, 3.5), which are therefore equally near.
 */
const BOARD_MIDDLE = { x: (BOARD_SIZE - 1) / 2, y: (BOARD_SIZE - 1) / 2 };

export function specialForGroup(group: Match3Group): SpecialKind | null {
  const longest = lengthsOfRuns(group.runs)[0]!;
  const orientations = orientationsOfGroup(group);
  // Length goes before shape: a bent group with a line of five makes a nova, while one with a line
  // of four makes a bomb.
  if (longest >= 5) return "nova";
  if (orientations.length > 1) return "bomb";
  return longest === 4 ? orientations[0]! : null;
}

/** Returns the plain cell of the group that becomes its special: a swapped one, else the one nearest the middle. */
export function chooseSpecialCell(board: Match3Board, group: Match3Group, focus: readonly number[]) {
  // Specials in the group are no candidates, so a new special does not take the place of one that
  // is about to fire. Without a plain cell the result is undefined.
  const candidates = [...group.indices].filter((index) => board.cells[index]!.special === "none");
  const distance = (index: number) => cellDistance(cellOfIndex(index), BOARD_MIDDLE);
  // `focus` is searched in its own order, so the destination goes before the origin. Otherwise
  // equal distances fall to the lower index: in row 0, columns 2 to 5, both 3 and 4 are 4 away,
  // and column 3 is taken.
  return (
    focus.find((index) => candidates.includes(index)) ??
    candidates.sort((a, b) => distance(a) - distance(b) || a - b).at(0)
  );
}

function dominantBoardColor(board: Match3Board): Match3Color {
  const counts = countColors(board.cells);
  // Only a strictly higher count replaces the best, so a tie goes to the earlier color.
  return MATCH3_COLORS.reduce((best, color) => (counts[color] > counts[best] ? color : best));
}

const indicesOfColor = (board: Match3Board, color: Match3Color | null) =>
  ALL_INDICES.filter((index) => board.cells[index]!.color === color);

/** Whether a special reaches the cell that lies so many columns and rows away from it. */
const REACHES: Record<Exclude<SpecialKind, "nova">, (dx: number, dy: number) => boolean> = {
  row: (_dx, dy) => dy === 0,
  column: (dx) => dx === 0,
  bomb: (dx, dy) => Math.abs(dx) <= 1 && Math.abs(dy) <= 1,
};

function activateSpecial(
  board: Match3Board,
  index: number,
  special: SpecialKind,
  clear: Set<number>,
  novaColor: Match3Color | null,
): SpecialActivation {
  const at = cellOfIndex(index);
  // A color given by the swap holds for every nova of the chain; without one, the most common
  // color on the board is taken.
  const targetColor = special === "nova" ? (novaColor ?? dominantBoardColor(board)) : null;
  const area =
    special === "nova"
      ? indicesOfColor(board, targetColor)
      : ALL_INDICES.filter((other) => {
          const { x, y } = cellOfIndex(other);
          return REACHES[special](x - at.x, y - at.y);
        });
  for (const reached of area) clear.add(reached);
  return { pieceId: board.cells[index]!.id, at, special, targetColor };
}

/** Fires every special in `clear` but the protected ones, and those that they reach. `clear` grows by their areas. */
export function expandActivations(
  board: Match3Board,
  clear: Set<number>,
  protectedCells: readonly number[],
  novaColor: Match3Color | null,
): SpecialActivation[] {
  const activations: SpecialActivation[] = [];
  const spent = new Set(protectedCells);
  // Repeats until a pass adds no cell. Each pass walks a sorted copy, so cells added meanwhile
  // wait for the next one. With a row piece in a run of three and a bomb farther along that row,
  // the set grows from 3 to 8 to 14, and the third pass ends it.
  for (let size = 0; size < clear.size; ) {
    size = clear.size;
    for (const index of [...clear].sort((a, b) => a - b)) {
      const { special } = board.cells[index]!;
      if (special === "none" || spent.has(index)) continue;
      // Marked before firing because a special's own area contains its cell; it would otherwise
      // fire again in the next pass.
      spent.add(index);
      activations.push(activateSpecial(board, index, special, clear, novaColor));
    }
  }
  return activations;
}

export const isSpecialSwap = (a: Match3Piece, b: Match3Piece) =>
  a.special === "nova" || b.special === "nova" || (a.special !== "none" && b.special !== "none");

/** @param board With the two pieces already exchanged. */
export function specialComboClear(board: Match3Board, origin: number, destination: number): ForcedClear {
  const [nova, secondNova] = [origin, destination].filter((index) => board.cells[index]!.special === "nova");
  // Two cells are enough here: both hold specials, and their areas are added when the chain is
  // expanded.
  if (nova === undefined) return { indices: [origin, destination], targetColor: null };
  if (secondNova !== undefined) return { indices: ALL_INDICES, targetColor: null };
  const targetColor = board.cells[nova === origin ? destination : origin]!.color;
  // The nova is listed by itself since it has no color to be found by. Its partner is among the
  // cells of the target color.
  return { indices: [nova, ...indicesOfColor(board, targetColor)], targetColor };
}
