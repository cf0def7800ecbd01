// The jigsaw relay: one picture, two seats, and a helper that places one piece for each of the player's.
import { clamp } from "../../shell/numbers";
import type { AiDifficultyId } from "../host/session/ai-difficulty";
import { PLAYER_IDS, type PlayerId } from "../host/session/participants";
import { otherPlayer } from "../kit/dual-roles";
import type { GameSettlement } from "../kit/game-props";
import { drawRandom, nextCongruential, normalizeGameSeed } from "../kit/seeded-random";

export const JIGSAW_SIZES = [6, 12, 24, 48, 80, 108] as const;
export type JigsawSize = (typeof JIGSAW_SIZES)[number];

/**
 * The column count must divide its size, as jigsawGrid takes the quotient for the number of rows:
 * 48 pieces in 8 columns give 6 rows. The type asks for an entry for each size but can't check the
 * division.
 */
const COLUMNS: Record<JigsawSize, number> = { 6: 3, 12: 4, 24: 6, 48: 8, 80: 10, 108: 12 };

/** Suggested at each difficulty. */
export const USUAL_JIGSAW_SIZES: Readonly<Record<AiDifficultyId, JigsawSize>> = {
  "artificial-idiot": 12,
  "homo-sapiens": 24,
  "worker-intelligence": 48,
  "artificial-intelligence": 48,
};

/**
 * Odd, so that the selection can stand in the middle of a row. The offset of 3 in
 * visibleTrayPieces belongs to this 7, and the two must change together.
 */
export const JIGSAW_TRAY_ROW = 7;

export const jigsawGrid = (size: JigsawSize) => ({ columns: COLUMNS[size], rows: size / COLUMNS[size] });

export interface JigsawCell {
  row: number;
  column: number;
}

/** Its row and column are those of its home, and its id is that cell's place in reading order. */
export interface JigsawPiece extends JigsawCell {
  id: number;
  status: "available" | "held" | "placed";
  heldBy: PlayerId | null;
  placedBy: PlayerId | null;
}

export interface JigsawPlayer {
  selectedPieceId: number | null;
  heldPieceId: number | null;
  boardCursor: JigsawCell;
}

export interface JigsawState {
  difficulty: JigsawSize;
  columns: number;
  rows: number;
  totalPieces: number;
  seed: number;
  phase: "playing" | "paused" | "complete";
  elapsedMs: number;
  /** In tray order, which never changes. */
  pieces: readonly JigsawPiece[];
  players: Record<PlayerId, JigsawPlayer>;
  /**
   * Raised by withPlacedPiece along with the piece's status. placedCount reads these numbers and
   * not the pieces, so the two must not drift apart.
   */
  contributions: Record<PlayerId, number>;
}

const EMPTY_HAND = { selectedPieceId: null, heldPieceId: null };

function shuffleJigsawPieces(count: number, columns: number, seed: number): JigsawPiece[] {
  const ids = Array.from({ length: count }, (_, id) => id);
  const generator = { rngState: seed };
  // Each slot from the last one down swaps with one at or before it, which takes count - 1 draws.
  // The seed and this sequence of draws fix the order. Stored games keep only the seed, so another
  // loop would give them another tray.
  for (let last = count - 1; last > 0; last--) {
    const other = Math.floor(drawRandom(generator, nextCongruential) * (last + 1));
    [ids[last], ids[other]] = [ids[other]!, ids[last]!];
  }
  // With 4 columns, id 9 has its home in row 2, column 1.
  return ids.map((id) => ({
    id,
    row: Math.floor(id / columns),
    column: id % columns,
    status: "available",
    heldBy: null,
    placedBy: null,
  }));
}

export function createJigsawState(difficulty: JigsawSize, anySeed: number): JigsawState {
  const grid = jigsawGrid(difficulty);
  const seed = normalizeGameSeed(anySeed);
  // Both players start out with this same object. Changes go through withSeat, which copies, so
  // neither seat's moves show up in the other's.
  const seat = { ...EMPTY_HAND, boardCursor: { row: 0, column: 0 } };
  return {
    difficulty,
    ...grid,
    totalPieces: difficulty,
    seed,
    phase: "playing",
    elapsedMs: 0,
    pieces: shuffleJigsawPieces(difficulty, grid.columns, seed),
    players: { p1: seat, p2: seat },
    contributions: { p1: 0, p2: 0 },
  };
}

export const pieceOf = (state: JigsawState, id: number | null) => state.pieces.find((piece) => piece.id === id);
export const placedCount = ({ contributions }: JigsawState) => contributions.p1 + contributions.p2;
export const isSameCell = (a: JigsawCell, b: JigsawCell) => a.row === b.row && a.column === b.column;
const trayOf = ({ pieces }: JigsawState) => pieces.filter(({ status }) => status === "available");

/**
 * This and withPiece make a new record whatever the change. A refused move is told by the same
 * record coming back, so the checks come before either is called.
 */
function withSeat(state: JigsawState, seat: PlayerId, change: Partial<JigsawPlayer>): JigsawState {
  return { ...state, players: { ...state.players, [seat]: { ...state.players[seat], ...change } } };
}

function withPiece(state: JigsawState, id: number, change: Partial<JigsawPiece>): JigsawState {
  return { ...state, pieces: state.pieces.map((piece) => (piece.id === id ? { ...piece, ...change } : piece)) };
}

/** Locks a piece on its home, whoever had it. */
export function withPlacedPiece(state: JigsawState, id: number, seat: PlayerId): JigsawState {
  // The count goes up without a look at the piece's status: locking a piece twice would count it
  // twice and complete the picture too early. The seat's hand isn't emptied here either; both are
  // left to the caller.
  const contributions = { ...state.contributions, [seat]: state.contributions[seat] + 1 };
  const placed = { ...withPiece(state, id, { status: "placed", heldBy: null, placedBy: seat }), contributions };
  return placedCount(placed) === state.totalPieces ? { ...placed, phase: "complete" } : placed;
}

/** Gives each seat whose hand is empty, and whose selection has left the tray, another one. */
export function autoSelectJigsawPieces(state: JigsawState): JigsawState {
  if (state.phase !== "playing") return state;
  const tray = trayOf(state);
  return PLAYER_IDS.reduce((next, seat, index) => {
    const { heldPieceId, selectedPieceId } = state.players[seat];
    // The first seat is offered place 0 of the tray and the second place 1, or 0 again if a single
    // piece is left. With an empty tray the index is NaN, which finds nothing and gives null.
    const id = tray[index % tray.length]?.id ?? null;
    // Comparing the ids covers the empty tray, where both are null; without it, calls would give a
    // new record though nothing had changed.
    const isSettled =
      heldPieceId !== null || id === selectedPieceId || tray.some((piece) => piece.id === selectedPieceId);
    return isSettled ? next : withSeat(next, seat, { selectedPieceId: id });
  }, state);
}

export function newJigsawRound(size: JigsawSize, seed: number): JigsawState {
  const state = createJigsawState(size, seed);
  // The helper's cursor starts in the corner opposite the player's: row 2, column 3 of a 12-piece
  // picture.
  return autoSelectJigsawPieces(setJigsawCursor(state, "p2", { row: state.rows - 1, column: state.columns - 1 }));
}

/** The tray piece so many places from the seat's selection; the tray is a ring. */
function trayPieceAt(state: JigsawState, seat: PlayerId, places: number): JigsawPiece | undefined {
  const tray = trayOf(state);
  const selected = Math.max(
    0,
    tray.findIndex(({ id }) => id === state.players[seat].selectedPieceId),
  );
  // Adding the length once keeps steps back from going negative: from place 0 of 12, three back is
  // (0 - 3 + 12) % 12 = 9. An empty tray gives undefined.
  return tray[(selected + places + tray.length) % tray.length];
}

/** From 48 pieces on there are too many for one row. */
export const trayRowsOf = ({ totalPieces }: JigsawState) => (totalPieces < 48 ? 1 : 2);

/** All of a short tray; of a long one, the selection with three pieces on either side, and the next row. */
export function visibleTrayPieces(state: JigsawState, seat: PlayerId): JigsawPiece[] {
  const tray = trayOf(state);
  const length = trayRowsOf(state) * JIGSAW_TRAY_ROW;
  // The window is taken only from a tray longer than itself, so no piece shows twice in it.
  return tray.length <= length ? tray : Array.from({ length }, (_, place) => trayPieceAt(state, seat, place - 3)!);
}

export function cycleTraySelection(state: JigsawState, seat: PlayerId, step: number): JigsawState {
  const piece = trayPieceAt(state, seat, step);
  // The other seat's selection isn't looked at, so both can have the same piece selected until one
  // claims it.
  if (!piece || state.phase !== "playing" || state.players[seat].heldPieceId !== null) return state;
  return withSeat(state, seat, { selectedPieceId: piece.id });
}

/** Picks a tray piece up. The same record comes back when that can't be done. */
export function claimJigsawPiece(
  state: JigsawState,
  seat: PlayerId,
  id = state.players[seat].selectedPieceId,
): JigsawState {
  const piece = pieceOf(state, id);
  if (state.phase !== "playing" || state.players[seat].heldPieceId !== null || piece?.status !== "available")
    return state;
  const held = withSeat(withPiece(state, piece.id, { status: "held", heldBy: seat }), seat, {
    selectedPieceId: id,
    heldPieceId: id,
  });
  const other = otherPlayer(seat);
  // If the other seat had selected this piece too, that selection is dropped, and
  // autoSelectJigsawPieces can give it another.
  return state.players[other].selectedPieceId === id ? withSeat(held, other, { selectedPieceId: null }) : held;
}

export function returnPieceToTray(state: JigsawState, seat: PlayerId): JigsawState {
  const { heldPieceId } = state.players[seat];
  if (state.phase !== "playing" || heldPieceId === null) return state;
  return withSeat(withPiece(state, heldPieceId, { status: "available", heldBy: null }), seat, EMPTY_HAND);
}

/** On its home the piece locks; anywhere else it goes back to the tray. */
export function placeHeldPiece(state: JigsawState, seat: PlayerId): JigsawState {
  const { heldPieceId, boardCursor } = state.players[seat];
  const piece = pieceOf(state, heldPieceId);
  if (state.phase !== "playing" || !piece) return state;
  if (!isSameCell(piece, boardCursor)) return returnPieceToTray(state, seat);
  // Locking leaves the hand as it was, so it is emptied here. withSeat doesn't ask for the phase,
  // so this works after the last piece too.
  return withSeat(withPlacedPiece(state, piece.id, seat), seat, EMPTY_HAND);
}

export function setJigsawCursor(state: JigsawState, seat: PlayerId, { row, column }: JigsawCell): JigsawState {
  // Clamped before the comparison, so a push against the edge comes out as the same cell and gives
  // the same record back.
  const boardCursor = { row: clamp(row, 0, state.rows - 1), column: clamp(column, 0, state.columns - 1) };
  if (state.phase !== "playing" || isSameCell(boardCursor, state.players[seat].boardCursor)) return state;
  return withSeat(state, seat, { boardCursor });
}

export function moveJigsawCursor(state: JigsawState, seat: PlayerId, rows: number, columns: number): JigsawState {
  const { row, column } = state.players[seat].boardCursor;
  return setJigsawCursor(state, seat, { row: row + rows, column: column + columns });
}

export function advanceJigsawClock(state: JigsawState, ms: number): JigsawState {
  return state.phase === "playing" && ms > 0 ? { ...state, elapsedMs: state.elapsedMs + ms } : state;
}

export function setJigsawPaused(state: JigsawState, paused: boolean): JigsawState {
  return state.phase === "complete" ? state : { ...state, phase: paused ? "paused" : "playing" };
}

/** The helper places one piece, but only while it is behind: it never finishes the picture for an idle player. */
export function relayAiTurn(state: JigsawState, sessionSeed: number): JigsawState {
  const tray = trayOf(state);
  // With 1 piece placed, a session seed of 3 and 11 pieces left, this takes place 4. An empty tray
  // gives no piece.
  const piece = tray[(placedCount(state) + sessionSeed) % tray.length];
  if (!piece || state.contributions.p1 <= state.contributions.p2) return state;
  // The helper goes through the same steps as the player. The cursor must be on the piece's home
  // before the piece is put down, or it would go back to the tray.
  return placeHeldPiece(setJigsawCursor(claimJigsawPiece(state, "p2", piece.id), "p2", piece), "p2");
}

/**
 * A game left unfinished settles as a draw, not as a loss.
 */
export function jigsawSettlement({ phase, elapsedMs, totalPieces, contributions }: JigsawState): GameSettlement {
  return {
    mode: "solo",
    outcomeForLocalPlayer: phase === "complete" ? "win" : "draw",
    score: { elapsedMs: Math.round(elapsedMs), totalPieces, p1Placed: contributions.p1, p2Placed: contributions.p2 },
  };
}
