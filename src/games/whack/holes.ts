// The garden's nine holes, numbered row by row from the top left.

export const HOLES = [0, 1, 2, 3, 4, 5, 6, 7, 8] as const;

export type WhackStrikeKind = "quick" | "heavy";

export const rowOf = (hole: number) => Math.floor(hole / 3);
export const columnOf = (hole: number) => hole % 3;

export const isHole = (value: number | null): value is number => HOLES.some((hole) => hole === value);

export const holeDistance = (a: number, b: number) =>
  Math.abs(rowOf(a) - rowOf(b)) + Math.abs(columnOf(a) - columnOf(b));

const onGrid = (line: number) => Math.min(2, Math.max(0, line));

/** Sideways wins over up and down. At the garden's edge the hole stays the same. */
export function stepHoleIndex(hole: number, moveX: number, moveY: number): number {
  if (moveX !== 0) return rowOf(hole) * 3 + onGrid(columnOf(hole) + Math.sign(moveX));
  return onGrid(rowOf(hole) + Math.sign(moveY)) * 3 + columnOf(hole);
}

const signOf = (value: number) => Math.sign(value) as -1 | 0 | 1;

export function directionToward(from: number, to: number) {
  const moveX = signOf(columnOf(to) - columnOf(from));
  return { moveX, moveY: signOf(moveX === 0 ? rowOf(to) - rowOf(from) : 0) };
}

/** A heavy strike also covers the holes beside, above and below the aim. */
export const strikeArea = (aim: number, kind: WhackStrikeKind): number[] =>
  HOLES.filter((hole) => holeDistance(aim, hole) <= (kind === "heavy" ? 1 : 0));
