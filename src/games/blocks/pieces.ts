// The seven pieces and how they turn. x runs to the right and y downward.

/** In the order of a bag before its shuffle. */
export const TETROMINO_TYPES = ["I", "J", "L", "O", "S", "T", "Z"] as const;

export type TetrominoType = (typeof TETROMINO_TYPES)[number];

export interface Cell {
  x: number;
  y: number;
}

/** `x` and `y` are the well's column and row of the top-left corner of the piece's 4 × 4 box. */
export interface FallingPiece extends Cell {
  type: TetrominoType;
  /** Quarter turns clockwise, 0..3. */
  rotation: number;
}

/** Takes for each rotation the four cells in the box, each as the digits of its x and y. */
const shape = (...rotations: string[]) =>
  rotations.map((cells) => cells.split(" ").map(([x, y]) => ({ x: Number(x), y: Number(y) })));

const SHAPES: Record<TetrominoType, readonly (readonly Cell[])[]> = {
  I: shape("01 11 21 31", "20 21 22 23", "02 12 22 32", "10 11 12 13"),
  J: shape("00 01 11 21", "10 20 11 12", "01 11 21 22", "10 11 02 12"),
  L: shape("20 01 11 21", "10 11 12 22", "01 11 21 02", "00 10 11 12"),
  O: shape("10 20 11 21", "10 20 11 21", "10 20 11 21", "10 20 11 21"),
  S: shape("10 20 01 11", "10 11 21 22", "11 21 02 12", "00 01 11 12"),
  T: shape("10 01 11 21", "10 11 21 12", "01 11 21 12", "10 01 11 12"),
  Z: shape("00 10 11 21", "20 11 21 12", "01 11 12 22", "10 01 11 02"),
};

const quarterTurns = (rotation: number) => rotation & 3;

export const pieceCells = (type: TetrominoType, rotation = 0) => SHAPES[type][quarterTurns(rotation)] ?? [];

export const placedCells = (piece: FallingPiece): Cell[] =>
  pieceCells(piece.type, piece.rotation).map(({ x, y }) => ({ x: piece.x + x, y: piece.y + y }));

/** Where the middles of the cells lie when the piece is shown by itself, around the origin. */
export function centeredCells(type: TetrominoType): Cell[] {
  const cells = pieceCells(type);
  const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2;
  const [left, top] = [middle(cells.map(({ x }) => x)), middle(cells.map(({ y }) => y))];
  return cells.map(({ x, y }) => ({ x: x - left, y: y - top }));
}

type KickTable = Record<string, readonly (readonly [dx: number, dy: number])[]>;

// biome-ignore format: one turn a row
const KICKS: KickTable = {
  "0>1": [[0, 0], [-1, 0], [-1, -1], [0, 2], [-1, 2]],
  "1>0": [[0, 0], [1, 0], [1, 1], [0, -2], [1, -2]],
  "1>2": [[0, 0], [1, 0], [1, 1], [0, -2], [1, -2]],
  "2>1": [[0, 0], [-1, 0], [-1, -1], [0, 2], [-1, 2]],
  "2>3": [[0, 0], [1, 0], [1, -1], [0, 2], [1, 2]],
  "3>2": [[0, 0], [-1, 0], [-1, 1], [0, -2], [-1, -2]],
  "3>0": [[0, 0], [-1, 0], [-1, 1], [0, -2], [-1, -2]],
  "0>3": [[0, 0], [1, 0], [1, -1], [0, 2], [1, 2]],
};

// biome-ignore format: one turn a row
const BAR_KICKS: KickTable = {
  "0>1": [[0, 0], [-2, 0], [1, 0], [-2, 1], [1, -2]],
  "1>0": [[0, 0], [2, 0], [-1, 0], [2, -1], [-1, 2]],
  "1>2": [[0, 0], [-1, 0], [2, 0], [-1, -2], [2, 1]],
  "2>1": [[0, 0], [1, 0], [-2, 0], [1, 2], [-2, -1]],
  "2>3": [[0, 0], [2, 0], [-1, 0], [2, -1], [-1, 2]],
  "3>2": [[0, 0], [-2, 0], [1, 0], [-2, 1], [1, -2]],
  "3>0": [[0, 0], [1, 0], [-2, 0], [1, 2], [-2, -1]],
  "0>3": [[0, 0], [-1, 0], [2, 0], [-1, -2], [2, 1]],
};

/** Returns the places that a turned piece may take, best first. The square never turns. */
export function turnCandidates(piece: FallingPiece, direction: 1 | -1): FallingPiece[] {
  if (piece.type === "O") return [];
  const rotation = quarterTurns(piece.rotation + direction);
  const kicks = (piece.type === "I" ? BAR_KICKS : KICKS)[`${piece.rotation}>${rotation}`] ?? [];
  return kicks.map(([dx, dy]) => ({ type: piece.type, rotation, x: piece.x + dx, y: piece.y + dy }));
}
