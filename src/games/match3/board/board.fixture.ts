import { generateBoard } from "./dealing";
import { ALL_INDICES, cellOfIndex, MATCH3_COLORS, type Match3Board, type Match3Piece } from "./match3-board";

const MARKS: Record<string, Omit<Match3Piece, "id">> = {
  c: { color: "coral", special: "none" },
  a: { color: "aqua", special: "none" },
  "-": { color: "coral", special: "row" },
  "|": { color: "aqua", special: "column" },
  o: { color: "aqua", special: "bomb" },
  "*": { color: null, special: "nova" },
};

/**
 * A board whose top left corner is drawn with the marks above, its rows parted by "/". A dot, and all the rest,
 * is a pattern of the other four colors that has no legal swap.
 */
export function boardWith(drawing: string): Match3Board {
  const rows = drawing.split("/");
  const cells = ALL_INDICES.map(cellOfIndex).map(({ x, y }, index): Match3Piece => {
    const filler = { color: MATCH3_COLORS[2 + (x % 2) + 2 * (y % 2)]!, special: "none" } as const;
    return { id: index + 1, ...(MARKS[rows[y]?.[x] ?? "."] ?? filler) };
  });
  return { ...generateBoard(7), cells };
}
