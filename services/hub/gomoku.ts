/*
 * Referees one match in memory. `submit` is the way in: it looks for a repeat, then for a reason
 * to refuse, and only then applies the action, so a refused action leaves board and revision as
 * they were. Applied actions are kept by id, and their number is the revision that the next action
 * must name. Once an outcome is set, nobody has the turn and new actions are refused, while
 * repeats are still answered.
 */
import { createHash } from "node:crypto";
import { isDeepStrictEqual } from "node:util";
import {
  type BoardCell,
  GOMOKU_BOARD_SIZE,
  type HubGomokuOutcome,
  type HubGomokuRefusal,
  type HubGomokuSnapshot,
} from "../../src/hub/records/gomoku";
import type { SeatId } from "../../src/hub/records/sessions";
import type { HubGomokuInput } from "../../src/hub/requests";

const WINNING_LENGTH = 5;
/**
 * Half of the eight directions is enough, since #place walks each one both ways.
 */
const DIRECTIONS = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
] as const;

const opponentOf = (seat: SeatId): SeatId => (seat === "host" ? "guest" : "host");

/** The host moves first; five or more in a row win. */
export class GomokuMatch {
  readonly #sessionId: string;
  readonly #board = Array.from({ length: GOMOKU_BOARD_SIZE }, () => Array<SeatId | null>(GOMOKU_BOARD_SIZE).fill(null));
  readonly #moves: HubGomokuSnapshot["moves"] = [];
  /** By action id. */
  readonly #applied = new Map<string, { seatId: SeatId; input: HubGomokuInput }>();
  #outcome: HubGomokuOutcome | null = null;
  #winningLine: BoardCell[] = [];

  constructor(sessionId: string) {
    this.#sessionId = sessionId;
  }

  get revision(): number {
    return this.#applied.size;
  }

  get #turn(): SeatId | null {
    if (this.#outcome) return null;
    // Counts stones and not the revision. An even number, zero included, means the host.
    return this.#moves.length % 2 === 0 ? "host" : "guest";
  }

  snapshot(): HubGomokuSnapshot {
    // The hash depends on the order of these keys, so moving one changes it. The snapshot gets a
    // clone, because later moves change the board and the list of moves in place.
    const state = { board: this.#board, moves: this.#moves, outcome: this.#outcome, winningLine: this.#winningLine };
    return {
      gameId: "gomoku",
      sessionId: this.#sessionId,
      rulesVersion: 1,
      revision: this.revision,
      stateHash: createHash("sha256").update(JSON.stringify(state)).digest("hex"),
      phase: this.#outcome ? "finished" : "active",
      turnSeatId: this.#turn,
      ...structuredClone(state),
    };
  }

  /** An input that is sent again changes nothing, and is answered as applied. */
  submit(seatId: SeatId, input: HubGomokuInput) {
    const { actionId } = input;
    // The seat and the whole input must match, `expectedRevision` included. The same id with other
    // contents is no repeat and ends as "action-id-conflict".
    const duplicate = isDeepStrictEqual(this.#applied.get(actionId), { seatId, input });
    const code = duplicate ? null : this.#refusalOf(seatId, input);
    if (code) {
      const state = { currentRevision: this.revision, snapshot: this.snapshot() };
      return { type: "action.rejected", actionId, code, resyncRequired: code === "stale-revision", ...state };
    }
    const events = duplicate ? [] : this.#apply(seatId, input);
    return { type: "action.applied", actionId, duplicate, revision: this.revision, events, snapshot: this.snapshot() };
  }

  #refusalOf(seatId: SeatId, input: HubGomokuInput): HubGomokuRefusal | null {
    if (this.#applied.has(input.actionId)) return "action-id-conflict";
    if (this.#outcome) return "match-not-active";
    // If two new actions both name revision 4, the first makes it 5 and the second is refused as
    // stale, with a snapshot to catch up from.
    if (input.expectedRevision !== this.revision) return "stale-revision";
    // Stands before the turn check, so either seat can resign at any point of a running match.
    if (input.kind === "resign") return null;
    if (seatId !== this.#turn) return "not-your-turn";
    const stone = this.#stoneAt(input);
    // undefined is off the board, null is an empty cell.
    if (stone === undefined) return "outside-board";
    return stone ? "occupied-cell" : null;
  }

  #apply(seatId: SeatId, input: HubGomokuInput): object[] {
    // Has to come first: the revision is the size of this map, so the events below carry the new
    // number, 1 for the first action.
    this.#applied.set(input.actionId, { seatId, input });
    const action = { revision: this.revision, actionId: input.actionId };
    const events: object[] = [];
    if (input.kind === "resign") {
      events.push({ type: "gomoku.player.resigned", ...action, seatId });
      this.#outcome = { kind: "win", winnerSeatId: opponentOf(seatId), reason: "resigned" };
    } else {
      const move = { row: input.row, column: input.column };
      events.push({ type: "gomoku.stone.placed", ...action, seatId, move });
      this.#moves.push({ ...action, seatId, ...move });
      this.#place(seatId, move);
    }
    const end = { outcome: this.#outcome, winningLine: this.#winningLine };
    return end.outcome ? [...events, { type: "gomoku.match.finished", ...action, ...end }] : events;
  }

  #place(seatId: SeatId, cell: BoardCell): void {
    this.#board[cell.row]![cell.column] = seatId;
    for (const [down, right] of DIRECTIONS) {
      // The backward run is reversed so that the line reads from end to end. For a stone at column
      // 2 between 0, 1 and 3, 4 it finds 1, 0, turns them to 0, 1, then adds 2, 3, 4.
      const line = [...this.#run(cell, -down, -right).reverse(), cell, ...this.#run(cell, down, right)];
      if (line.length < WINNING_LENGTH) continue;
      this.#winningLine = line.slice(0, WINNING_LENGTH);
      this.#outcome = { kind: "win", winnerSeatId: seatId, reason: "five-in-a-row" };
      // Leaves before the draw check, so a last stone that makes five wins on a full board.
      return;
    }
    if (this.#moves.length === GOMOKU_BOARD_SIZE ** 2) this.#outcome = { kind: "draw", reason: "board-full" };
  }

  /** The stones of the same color that follow a cell in one direction. */
  #run(from: BoardCell, down: number, right: number): BoardCell[] {
    // `from` must hold a stone already, or empty cells would match each other. Beyond the edge
    // #stoneAt gives undefined, which ends the run.
    const next = { row: from.row + down, column: from.column + right };
    return this.#stoneAt(next) === this.#stoneAt(from) ? [next, ...this.#run(next, down, right)] : [];
  }

  #stoneAt({ row, column }: BoardCell): SeatId | null | undefined {
    return this.#board[row]?.[column];
  }
}
