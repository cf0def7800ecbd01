/*
 * Plays one round of clearing on a board that it changes in place. Runs, or a forced clear handed
 * in, give the set of cells to empty; specials caught in that set widen it, new specials replace
 * the pieces they grow from, and then the columns fall and refill from the color queue. Cleared
 * pieces are reported as they stood before the fall, so they must be gathered before the columns
 * move.
 */
import { describeNaturalGroup, findRuns, type Match3Group, mergeRunsIntoGroups, type NaturalGroup } from "./groups";
import {
  BOARD_SIZE,
  type Cell,
  cellOfIndex,
  createMatch3Piece,
  indexOfCell,
  type Match3Board,
  type Match3Color,
  type Match3Piece,
  type Match3Special,
  takeQueuedColor,
} from "./match3-board";
import {
  chooseSpecialCell,
  expandActivations,
  type ForcedClear,
  type SpecialActivation,
  type SpecialCreation,
  specialForGroup,
} from "./specials";

export interface ReportedPiece {
  pieceId: number;
  color: Match3Color | null;
  special: Match3Special;
}

export interface ClearedPiece extends ReportedPiece {
  at: Cell;
}

export interface PieceMotion extends ReportedPiece {
  /** A new piece comes from above the board: row −1 for the lowest of its column, then −2, … */
  from: Cell;
  to: Cell;
  spawned: boolean;
}

/** One round of clearing, falling and refilling. */
export interface CascadeSummary {
  /** From 1 within its move. */
  cascade: number;
  score: number;
  clearedPieces: ClearedPiece[];
  motions: PieceMotion[];
  specialCreations: SpecialCreation[];
  specialActivations: SpecialActivation[];
  naturalGroups: NaturalGroup[];
}

/**
 * Only the cleared cells scale with the cascade: three cells are worth 30 in the first and 60 in
 * the second, while a new special adds 45 in either.
 */
const cascadeScore = (cleared: number, cascade: number, creations: number, activations: number) =>
  cleared * 10 * cascade + creations * 45 + activations * 60;

/**
 * `source` reads and `y` writes, and `y` is never above `source`, so a cell is overwritten only
 * after it was read. With rows 7 and 5 cleared, row 6 lands on 7, row 4 on 6, and the new pieces
 * from rows −1 and −2 fill rows 1 and 0.
 */
function collapseAndRefill(board: Match3Board, clear: ReadonlySet<number>): PieceMotion[] {
  const motions: PieceMotion[] = [];
  for (let x = 0; x < BOARD_SIZE; x++) {
    // Rows are read from the bottom up and on past the top edge, where the new pieces wait.
    for (let source = BOARD_SIZE - 1, y = source; y >= 0; source--) {
      const spawned = source < 0;
      if (!spawned && clear.has(source * BOARD_SIZE + x)) continue;
      if (source !== y) {
        const piece: Match3Piece = spawned
          ? createMatch3Piece(board, takeQueuedColor(board))
          : board.cells[source * BOARD_SIZE + x]!;
        board.cells[y * BOARD_SIZE + x] = piece;
        const { id: pieceId, color, special } = piece;
        motions.push({ pieceId, color, special, from: { x, y: source }, to: { x, y }, spawned });
      }
      y--;
    }
  }
  return motions;
}

function planCreations(board: Match3Board, groups: readonly Match3Group[], focus: readonly number[]) {
  return groups.flatMap((group): SpecialCreation[] => {
    const special = specialForGroup(group);
    if (!special) return [];
    const index = chooseSpecialCell(board, group, focus);
    // Every plain cell can be missing, when the whole group consists of specials; the group then
    // leaves nothing behind.
    if (index === undefined) return [];
    const color = special === "nova" ? null : group.color;
    // The id is that of the piece already lying there, so the special is a change of that piece
    // and not a new arrival.
    return [{ pieceId: board.cells[index]!.id, at: cellOfIndex(index), special, color }];
  });
}

/**
 * Plays one cascade on `board` itself. Returns null when there is nothing to clear.
 * @param focus The swap's destination and origin, in a move's first cascade.
 */
export function resolveCascadeStep(
  board: Match3Board,
  cascade: number,
  focus: readonly number[] = [],
  forced: ForcedClear | null = null,
): CascadeSummary | null {
  // A forced clear skips the search, so its round has no groups and makes no specials.
  const runs = forced ? [] : findRuns(board);
  if (!forced && runs.length === 0) return null;
  const groups = mergeRunsIntoGroups(runs);
  const specialCreations = planCreations(board, groups, focus);
  const created = specialCreations.map(({ at }) => indexOfCell(at));

  const clear = new Set(forced?.indices ?? runs.flatMap(({ indices }) => indices));
  // A cell that becomes a special leaves the set, so a run of four by itself clears three cells.
  for (const index of created) clear.delete(index);
  const specialActivations = expandActivations(board, clear, created, forced?.targetColor ?? null);
  const clearedPieces = [...clear].map((index) => {
    const { id: pieceId, color, special } = board.cells[index]!;
    return { pieceId, at: cellOfIndex(index), color, special };
  });
  // Written only after the blasts are worked out, so that a nova's color is chosen and matched
  // among the pieces as they were.
  for (const { pieceId: id, at, color, special } of specialCreations) {
    board.cells[indexOfCell(at)] = { id, color, special };
  }

  return {
    cascade,
    score: cascadeScore(clear.size, cascade, specialCreations.length, specialActivations.length),
    clearedPieces,
    motions: collapseAndRefill(board, clear),
    specialCreations,
    specialActivations,
    naturalGroups: groups.map((group, position) => describeNaturalGroup(group, cascade, position, focus[0])),
  };
}
