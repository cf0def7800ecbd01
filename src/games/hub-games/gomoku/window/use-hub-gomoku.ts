/*
 * Joins a HubGomokuMatch to React. A timer asks the match to sync, the match reports each new view
 * through setView, and everything else, such as sounds, outcome and settlement, is derived from
 * that view. The match must last as long as the component, because it holds the last board and the
 * count of failures. Polling begins once the hub session is known.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { hubChannels } from "../../../../hub/channels";
import type { BoardCell } from "../../../../hub/records/gomoku";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import type { GameSettlement } from "../../../kit/game-props";
import { useReducedMotion } from "../../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../../kit/window/use-tabletop-audio";
import { HubGomokuMatch } from "../gomoku-match";
import { gomokuOutcomeFor, isFriendsTurn, UNREAD_MATCH } from "../match-view";

/**
 * Sets how soon lasting trouble is reported: seven failed polls in a row take about ten seconds at
 * this pace.
 */
const POLL_EVERY_MS = 1500;
const END_CUES = { win: "match-win", loss: "match-loss", draw: "round-draw" } as const;

/**
 * The time and the random part keep two attempts at the same cell apart; row 7, column 3 gives
 * "gomoku-", the time, "-7-3-" and up to six random characters.
 */
const makeGomokuActionId = ({ row, column }: BoardCell) =>
  `gomoku-${Date.now().toString(36)}-${row}-${column}-${Math.random().toString(36).slice(2, 8)}`;

/** Polls the match and sounds its moves. */
export function useHubGomoku({ sessionId, hub, onAwaitFriend }: HubFriendGameProps) {
  const audio = useTabletopAudio(useReducedMotion());
  const [view, setView] = useState(UNREAD_MATCH);
  // The initialiser runs once, so the match keeps the session id of the first render.
  const [match] = useState(
    () =>
      new HubGomokuMatch({
        hub: bridgeFor(hubChannels),
        sessionId,
        makeActionId: makeGomokuActionId,
        onChange: setView,
      }),
  );
  const { session, error } = hub.view;
  // An effect event sees the latest session at each tick, so a new session record needn't restart
  // the timer.
  const sync = useEffectEvent(() => session && void match.syncGomokuMatch(session));
  const isKnown = session !== null;
  useEffect(() => {
    if (!isKnown) return;
    // Without this call the first board would wait a full interval.
    sync();
    const timer = setInterval(sync, POLL_EVERY_MS);
    return () => clearInterval(timer);
  }, [isKnown]);

  const isAwaited = isFriendsTurn(view);
  useEffect(() => onAwaitFriend(isAwaited), [onAwaitFriend, isAwaited]);

  const moves = view.snapshot?.moves ?? [];
  const soundMove = useEffectEvent(() => audio.play(moves.at(-1)?.seatId === view.seat ? "stone-player" : "stone-pet"));
  // Keyed on the number of moves, so a poll that brings the same board makes no sound. A match
  // opened midway sounds its last move once.
  useEffect(() => {
    if (moves.length > 0) soundMove();
  }, [moves.length]);

  const outcome = gomokuOutcomeFor(view);
  const soundEnd = useEffectEvent(() => outcome && audio.play(END_CUES[outcome]));
  useEffect(() => {
    if (outcome) soundEnd();
  }, [outcome]);

  const settlement: GameSettlement | null = outcome && {
    mode: "hub-friend",
    outcomeForLocalPlayer: outcome,
    score: { moves: moves.length },
  };
  // Syncing does nothing without a session, so the hub is also asked to read again.
  const retry = () => {
    sync();
    void hub.refresh();
  };
  // Before the session is known the match can't sync and has no failures to report, so the hub's
  // own error is shown in its place.
  return {
    view: isKnown || !error ? view : { ...view, status: "error" as const, notice: error },
    match,
    outcome,
    settlement,
    audio,
    retry,
  };
}
