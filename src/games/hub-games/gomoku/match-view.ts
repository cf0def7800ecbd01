/*
 * Describes one player's view of a hub gomoku match and derives from it what the screen needs:
 * whose turn it is, how the match ended, the board in the user's perspective and the status line.
 * The functions are pure and keep nothing; HubGomokuMatch produces the views they read. Seats are
 * compared with the user's own, so the same snapshot gives opposite answers to the two players.
 */
import type { HubGomokuSnapshot } from "../../../hub/records/gomoku";
import type { SeatId } from "../../../hub/records/sessions";
import type { LocaleRow } from "../../../shell/texts";
import type { GameOutcome } from "../../kit/game-props";
import type { Board } from "../../tabletop/gomoku/gomoku-board";
import { HUB_GOMOKU_TEXTS } from "./hub-gomoku-texts";

export type HubGomokuMatchStatus = "waiting" | "active" | "ended" | "error";

export interface HubGomokuView {
  status: HubGomokuMatchStatus;
  snapshot: HubGomokuSnapshot | null;
  /** The user's. */
  seat: SeatId | null;
  notice: LocaleRow | null;
  /** A move is on its way. */
  submitting: boolean;
}

/**
 * Shared as the starting value by each match and by the hook, so it must not be changed in place;
 * updates copy it into a new object.
 */
export const UNREAD_MATCH: HubGomokuView = {
  status: "waiting",
  snapshot: null,
  seat: null,
  notice: null,
  submitting: false,
};

export const isGomokuTurnOf = ({ status, snapshot, seat, submitting }: HubGomokuView) =>
  status === "active" && snapshot?.turnSeatId === seat && !submitting;

/**
 * Not the opposite of isGomokuTurnOf: while the user's move is being submitted, both are false.
 */
export const isFriendsTurn = ({ status, snapshot, seat }: HubGomokuView) =>
  status === "active" && snapshot?.turnSeatId !== seat;

export function gomokuOutcomeFor({ snapshot, seat }: HubGomokuView): GameOutcome | null {
  const outcome = snapshot?.outcome;
  if (!outcome) return null;
  if (outcome.kind === "draw") return "draw";
  return outcome.winnerSeatId === seat ? "win" : "loss";
}

/** The board as the tea table shows it: the friend sits in the companion's place. */
export const boardSeenFrom = (seat: SeatId | null, { board }: HubGomokuSnapshot): Board =>
  board.map((row) => row.map((stone) => stone && (stone === seat ? "player" : "pet")));

/** The status line, with `{friend}` unfilled. */
export function describeGomokuStatus(view: HubGomokuView): LocaleRow {
  const { status, snapshot, seat } = view;
  // The first sync that succeeds or finds the invitation pending fills in the seat, so a missing
  // seat means that nothing has been read yet.
  if (!seat && status === "waiting") return HUB_GOMOKU_TEXTS.reading;
  // The outcome is looked at before the status, so a finished match keeps its result line even if
  // later polls fail and set the status to error.
  const outcome = gomokuOutcomeFor(view);
  // Only the winner gets the wording about a resignation; the one who resigned reads the ordinary
  // loss.
  if (outcome === "win" && snapshot?.outcome?.reason === "resigned") return HUB_GOMOKU_TEXTS.friendResigned;
  if (outcome) return HUB_GOMOKU_TEXTS[outcome];
  if (status === "active") return HUB_GOMOKU_TEXTS[snapshot?.turnSeatId === seat ? "yourTurn" : "friendsTurn"];
  // Active has returned above, so the three statuses left are all that the table needs.
  return HUB_GOMOKU_TEXTS[({ waiting: "invited", ended: "ended", error: "cannotSync" } as const)[status]];
}
