/*
 * Drives a match from turn to turn: it stores a finished action, resolves the pair when it is
 * complete, and then either ends the match or passes play on. Played, timed-out and frozen turns
 * all finish in `endMatch3Turn`. A frozen player's turn is passed at once during the handover, so
 * one call can finish several turns. Events take their turn number from `turnsPlayed`, which is
 * why what belongs to a turn is announced before that counter rises.
 */
import type { PlayerId } from "../../host/session/participants";
import { otherPlayer } from "../../kit/dual-roles";
import { emptyMatch3Action } from "./actions";
import {
  eventEmitter,
  type Match3EndReason,
  type Match3EventBody,
  type Match3State,
  type PendingAction,
} from "./match3-state";
import { resolvePairedTurn } from "./paired-turn";

const FREEZE_RESISTANCE_ACTIONS = 2;
/** The first of these in which the players differ decides. */
const TIE_BREAKS = ["hp", "shield", "score", "damageDealt"] as const;

/**
 * With one turn finished the second is due, with two a new pair begins.
 */
export const isSecondTurnOfPair = ({ turnsPlayed }: Match3State) => turnsPlayed % 2 === 1;

export function decideMatch3Winner({ players: { p1, p2 } }: Match3State): PlayerId | null {
  const figure = TIE_BREAKS.find((each) => p1[each] !== p2[each]);
  if (!figure) return null;
  return p1[figure] > p2[figure] ? "p1" : "p2";
}

function endMatch3(draft: Match3State, reason: Match3EndReason): void {
  // Also used for a knockout: when both players are at 0 hp, shield, score and damage dealt are
  // compared in turn.
  const result = { winner: decideMatch3Winner(draft), reason };
  draft.status = "round-over";
  draft.result = result;
  eventEmitter(draft, draft.turnsPlayed)(draft.currentPlayer, { type: "match-over", result });
}

/** A match only ends between pairs, so both players always have had the same number of turns. */
function reasonToEnd({ players, ...match }: Match3State): Match3EndReason | null {
  if (players.p1.hp === 0 || players.p2.hp === 0) return "knockout";
  if (match.turnsPlayed >= match.maxTurns) return "turn-limit";
  // A new pair needs at least one full turn's time on the match clock. With turns of 15000 ms,
  // 16000 left allows another pair and 14000 does not.
  return match.totalTimeRemainingMs < match.turnTimeMs ? "time-limit" : null;
}

function handOver(draft: Match3State): void {
  const finished = draft.currentPlayer;
  const nextPlayer = otherPlayer(finished);
  draft.currentPlayer = nextPlayer;
  draft.turnTimeRemainingMs = draft.turnTimeMs;
  // The two events need different emitters, as the first belongs to the turn just counted and the
  // second to the one that follows.
  eventEmitter(draft, draft.turnsPlayed)(finished, { type: "turn-ended", nextPlayer });
  eventEmitter(draft)(nextPlayer, { type: "turn-start", remainingMs: draft.turnTimeMs });
  // Comes last because the skip acts on the new current player and leads back into
  // `endMatch3Turn`.
  if (draft.players[nextPlayer].frozen > 0) skipFrozenTurn(draft);
}

/** Finishes the current player's turn with its action: resolves a complete pair, then ends the match or hands over. */
export function endMatch3Turn(draft: Match3State, action: PendingAction): void {
  // Must precede the handover, which changes the current player and may finish the next turn too.
  draft.pendingActions[draft.currentPlayer] = action;
  draft.turnsPlayed++;
  if (isSecondTurnOfPair(draft)) {
    handOver(draft);
    return;
  }
  resolvePairedTurn(draft);
  const reason = reasonToEnd(draft);
  if (reason === "time-limit") {
    // The unused rest is booked as elapsed, so that the clock ends at zero and no time is lost
    // from the sum.
    draft.elapsedMs += draft.totalTimeRemainingMs;
    draft.totalTimeRemainingMs = 0;
    draft.turnTimeRemainingMs = 0;
  }
  if (reason) endMatch3(draft, reason);
  else handOver(draft);
}

function announce(draft: Match3State, ...events: Match3EventBody[]): void {
  const emit = eventEmitter(draft);
  for (const event of events) emit(draft.currentPlayer, event);
}

function skipFrozenTurn(draft: Match3State): void {
  // Taken before the fields below change, so its snapshot lacks the new resistance and this pair
  // does not count it down. The resistance therefore covers the player's next two actions, and
  // already blocks a freeze queued in this pair.
  const action = emptyMatch3Action(draft, draft.currentPlayer);
  const player = draft.players[draft.currentPlayer];
  player.frozen = 0;
  player.freezeResistance = FREEZE_RESISTANCE_ACTIONS;
  player.frozenSkips++;
  announce(
    draft,
    { type: "frozen-turn-skipped", resistanceActions: FREEZE_RESISTANCE_ACTIONS },
    { type: "status-expired", status: "freeze" },
  );
  endMatch3Turn(draft, action);
}

export function timeOutTurn(draft: Match3State): void {
  // The empty action still fills this player's half of the pair, so the other player's action can
  // be resolved.
  const action = emptyMatch3Action(draft, draft.currentPlayer);
  draft.players[draft.currentPlayer].timeouts++;
  announce(draft, { type: "turn-timeout" });
  endMatch3Turn(draft, action);
}
