// A jigsaw in play: the record, and what the screen tells of it. All times are on the record's own clock.
import type { TextValues } from "../../shell/texts";
import type { PlayerId } from "../host/session/participants";
import { JIGSAW_NEWS } from "./jigsaw-phrases";
import {
  advanceJigsawClock,
  autoSelectJigsawPieces,
  claimJigsawPiece,
  cycleTraySelection,
  JIGSAW_TRAY_ROW,
  type JigsawCell,
  type JigsawState,
  moveJigsawCursor,
  placedCount,
  placeHeldPiece,
  relayAiTurn,
  returnPieceToTray,
  setJigsawCursor,
  setJigsawPaused,
  visibleTrayPieces,
} from "./jigsaw-rules";
import type { JIGSAW_TEXTS } from "./jigsaw-texts";

const MILESTONES = [75, 50, 25];
const TOAST_MS = 1350;
const MARK_MS = { placed: 920, wrong: 430 };

/** A phrase for the page's translator, or a text with figures in it. */
export type Saying = string | readonly [key: keyof typeof JIGSAW_TEXTS, values?: TextValues];

export interface JigsawRelay {
  state: JigsawState;
  message: Saying;
  /** Placements in a row in which the seats took turns. */
  chain: number;
  bestChain: number;
  lastSeat: PlayerId | null;
  toast: { saying: Saying; untilMs: number } | null;
  /** The cell that has just taken or refused a piece. */
  mark: (JigsawCell & { kind: keyof typeof MARK_MS; seat: PlayerId; untilMs: number }) | null;
  sinceAiTurnMs: number;
}

export function beginRelay(state: JigsawState): JigsawRelay {
  const message = state.phase === "paused" ? JIGSAW_NEWS.restored : JIGSAW_NEWS.begun;
  return { state, message, chain: 0, bestChain: 0, lastSeat: null, toast: null, mark: null, sinceAiTurnMs: 0 };
}

function takeOver(relay: JigsawRelay, state: JigsawState, message = relay.message): JigsawRelay {
  return state === relay.state ? relay : { ...relay, state: autoSelectJigsawPieces(state), message };
}

function markAt(state: JigsawState, seat: PlayerId, kind: keyof typeof MARK_MS): JigsawRelay["mark"] {
  return { ...state.players[seat].boardCursor, kind, seat, untilMs: state.elapsedMs + MARK_MS[kind] };
}

function cheerFor(before: JigsawState, after: JigsawState, chain: number): Saying | null {
  const percentOf = (state: JigsawState) => (placedCount(state) * 100) / state.totalPieces;
  const percent = MILESTONES.find((milestone) => percentOf(before) < milestone && percentOf(after) >= milestone);
  if (percent) return percent === 75 ? JIGSAW_NEWS.nearlyDone : ["milestone", { percent }];
  return chain >= 2 ? ["chain", { chain }] : null;
}

function afterPlacement(relay: JigsawRelay, state: JigsawState, seat: PlayerId): JigsawRelay {
  const chain = relay.lastSeat && relay.lastSeat !== seat ? relay.chain + 1 : 1;
  const cheer = cheerFor(relay.state, state, chain);
  const message: Saying =
    state.phase === "complete" ? JIGSAW_NEWS.lastPiece : [seat === "p1" ? "youPlaced" : "helperPlaced"];
  return {
    ...takeOver(relay, state, message),
    chain,
    bestChain: Math.max(relay.bestChain, chain),
    lastSeat: seat,
    toast: cheer ? { saying: cheer, untilMs: state.elapsedMs + TOAST_MS } : relay.toast,
    mark: markAt(state, seat, "placed"),
  };
}

/** Picks the selected piece up, or puts the one in the hand down. */
export function handleJigsawPrimary(relay: JigsawRelay): JigsawRelay {
  const before = relay.state;
  if (before.players.p1.heldPieceId === null) return takeOver(relay, claimJigsawPiece(before, "p1"), ["pickedUp"]);
  const state = placeHeldPiece(before, "p1");
  if (state === before) return relay;
  if (placedCount(state) > placedCount(before)) return afterPlacement(relay, state, "p1");
  const refused = takeOver(relay, state, JIGSAW_NEWS.wrongPlace);
  return { ...refused, chain: 0, lastSeat: null, mark: markAt(state, "p1", "wrong") };
}

/** Moves the selection along the tray or to its other row, or with a piece in the hand the cursor over the board. */
export function steer(relay: JigsawRelay, moveX: number, moveY: number): JigsawRelay {
  const { state } = relay;
  const isChoosing = state.players.p1.heldPieceId === null;
  const downTheTray = visibleTrayPieces(state, "p1").length > JIGSAW_TRAY_ROW ? JIGSAW_TRAY_ROW : 1;
  return takeOver(
    relay,
    isChoosing
      ? cycleTraySelection(state, "p1", moveX || moveY * downTheTray)
      : moveJigsawCursor(state, "p1", moveY, moveX),
  );
}

export const putBack = (relay: JigsawRelay) =>
  takeOver(relay, returnPieceToTray(relay.state, "p1"), JIGSAW_NEWS.putBack);

/** A piece that is already in the hand goes back to the tray first. */
export function pickUp(relay: JigsawRelay, pieceId: number): JigsawRelay {
  return takeOver(relay, claimJigsawPiece(returnPieceToTray(relay.state, "p1"), "p1", pieceId), ["pickedUp"]);
}

export const pointAt = (relay: JigsawRelay, cell: JigsawCell) =>
  takeOver(relay, setJigsawCursor(relay.state, "p1", cell));

export function putDownAt(relay: JigsawRelay, cell: JigsawCell): JigsawRelay {
  const pointed = pointAt(relay, cell);
  return pointed.state.players.p1.heldPieceId === null ? pointed : handleJigsawPrimary(pointed);
}

export function pauseRelay(relay: JigsawRelay, paused: boolean): JigsawRelay {
  return takeOver(relay, setJigsawPaused(relay.state, paused), paused ? JIGSAW_NEWS.paused : JIGSAW_NEWS.resumed);
}

export interface Helper {
  periodMs: number;
  sessionSeed: number;
}

/** Lets time pass: the clock runs, toast and mark fade, and the helper takes its turn when that is due. */
export function advanceRelay(relay: JigsawRelay, ms: number, helper: Helper): JigsawRelay {
  const state = advanceJigsawClock(relay.state, ms);
  if (state === relay.state) return relay;
  const lasting = <Thing extends { untilMs: number }>(thing: Thing | null) =>
    thing && thing.untilMs > state.elapsedMs ? thing : null;
  const isBehind = state.contributions.p2 < state.contributions.p1;
  // Counted from the player's piece, so that the answer comes in rhythm and not in the same instant.
  const sinceAiTurnMs = isBehind ? relay.sinceAiTurnMs + ms : 0;
  const later = { ...relay, state, sinceAiTurnMs, toast: lasting(relay.toast), mark: lasting(relay.mark) };
  const answered = sinceAiTurnMs < helper.periodMs ? state : relayAiTurn(state, helper.sessionSeed);
  return answered === state ? later : { ...afterPlacement(later, answered, "p2"), sinceAiTurnMs: 0 };
}

/** Minutes, seconds and tenths: "01:05.4". */
export function formatJigsawTime(ms: number): string {
  const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, "0");
  return `${twoDigits(ms / 60_000)}:${twoDigits((ms / 1000) % 60)}.${Math.floor((ms % 1000) / 100)}`;
}
