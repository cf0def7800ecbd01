// The gomoku match, whose rules the hub runs.

import { z } from "zod";
import { parserOf } from "../../shell/value-schemas";
import { count, filledString, hubId, listOf, presentBoundedString } from "../values";
import { seatId } from "./sessions";

/**
 * Bounds cells, rows and `moves` alike, so the three change together.
 */
export const GOMOKU_BOARD_SIZE = 15;
const MAX_ACTION_EVENTS = 16;

/**
 * Rows and columns count from 0, so 14 is the last and 15 is refused.
 */
const line = count.max(GOMOKU_BOARD_SIZE - 1);
export const boardCell = z.object({ row: line, column: line });
export type BoardCell = z.infer<typeof boardCell>;

/**
 * With min and max alike, a list passes only at exactly 15 elements. Applied to itself it makes
 * the board of 15 rows of 15 cells, and one short row refuses the snapshot.
 */
const boardLine = <Cell extends z.ZodType>(cell: Cell) =>
  listOf(cell, { min: GOMOKU_BOARD_SIZE, max: GOMOKU_BOARD_SIZE });
/**
 * May be empty, but a sixth cell refuses the record.
 */
const winningLine = listOf(boardCell, { max: 5 });

/** What an action has made of the match: its revision is 0 before the first. */
const action = { revision: z.int().min(1), actionId: hubId };

const gomokuOutcome = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("win"), winnerSeatId: seatId, reason: z.enum(["five-in-a-row", "resigned"]) }),
  z.object({ kind: z.literal("draw"), reason: z.literal("board-full") }),
]);
export type HubGomokuOutcome = z.infer<typeof gomokuOutcome>;

/**
 * `revision` may be 0, while the entries of `moves` start at 1. That list stops at 225, one for
 * each cell.
 */
const gomokuSnapshot = z.object({
  gameId: z.literal("gomoku"),
  sessionId: hubId,
  rulesVersion: z.int().min(1),
  /** Goes back to the hub as the `expectedRevision` of the next input. */
  revision: count,
  stateHash: filledString(256),
  phase: z.enum(["active", "finished"]),
  turnSeatId: seatId.nullable(),
  /** board[row][column] */
  board: boardLine(boardLine(seatId.nullable())),
  moves: listOf(z.object({ ...action, seatId, ...boardCell.shape }), { max: GOMOKU_BOARD_SIZE ** 2 }),
  outcome: gomokuOutcome.nullable(),
  winningLine,
});
export type HubGomokuSnapshot = z.infer<typeof gomokuSnapshot>;
export const parseGomokuSnapshot = parserOf(gomokuSnapshot);

/**
 * The finished event must carry an `actionId`, yet the transform drops it, unlike in the other
 * two. An event that fits none of the three refuses the whole result.
 */
const gomokuEvent = z.union([
  z.object({ type: z.literal("gomoku.stone.placed"), ...action, seatId, move: boardCell }),
  z.object({ type: z.literal("gomoku.player.resigned"), ...action, seatId }),
  z
    .object({
      type: z.literal("gomoku.match.finished"),
      ...action,
      outcome: gomokuOutcome,
      winningLine,
    })
    .transform(({ type, revision, outcome, winningLine }) => ({ type, revision, outcome, winningLine })),
]);
const gomokuRefusal = z.enum([
  "invalid-action",
  "action-id-conflict",
  "stale-revision",
  "match-not-active",
  "not-your-turn",
  "outside-board",
  "occupied-cell",
  "resync-required",
]);
export type HubGomokuRefusal = z.infer<typeof gomokuRefusal>;

/**
 * The revision stands in the answer and again in its snapshot, and the two must agree: 2 beside a
 * snapshot at 1 is refused. A rejected action's `actionId` must be present but reads as null when
 * it is unusable; an applied one needs a real id.
 */
const gomokuResult = z.union([
  z
    .object({
      type: z.literal("action.applied"),
      actionId: hubId,
      duplicate: z.boolean(),
      revision: count,
      events: listOf(gomokuEvent, { max: MAX_ACTION_EVENTS }),
      snapshot: gomokuSnapshot,
    })
    .refine(({ revision, snapshot }) => revision === snapshot.revision),
  z
    .object({
      type: z.literal("action.rejected"),
      actionId: presentBoundedString(128),
      code: gomokuRefusal,
      currentRevision: count,
      resyncRequired: z.boolean(),
      snapshot: gomokuSnapshot,
    })
    .refine(({ currentRevision, snapshot }) => currentRevision === snapshot.revision),
]);
export type HubGomokuResult = z.infer<typeof gomokuResult>;
export const parseGomokuResult = parserOf(gomokuResult);
