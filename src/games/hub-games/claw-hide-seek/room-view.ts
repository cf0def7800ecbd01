import type { LocaleRow } from "../../../shell/texts";
import type { ClawState } from "../../claw/claw-state";
import type { HubGameSessionView } from "../../host/hub/game-session-reader";
import { HIDE_SEEK_TEXTS } from "./hide-seek-texts";
import type { ClawHideSecret, HideRole, HideRound } from "./messages";
import type { ClawHideResult } from "./verdicts";

export interface HideSeekView {
  round: HideRound | null;
  /** The hider's. */
  secret: ClawHideSecret | null;
  /** The seeker's claw runs on this screen. */
  localStart: boolean;
  seekerStarted: boolean;
  /** What the hider has verified of the search. */
  seekerState: ClawState | null;
  seekerPaused: boolean;
  /** The seeker's time has run out, and the reveal is awaited. */
  timeIsUp: boolean;
  pauseRequest: { id: number; paused: boolean } | undefined;
  restartRequested: boolean;
  /** The friend hasn't been heard for too long in the middle of a search. */
  frozen: boolean;
  /** Unlike an error it stays until the round is given up. */
  falseReveal: boolean;
  result: ClawHideResult | null;
  /** The friends have gone on since the round: its result still counts, but is no news. */
  isPast: boolean;
  /** An offer or a start is on its way. */
  busy: boolean;
  error: LocaleRow | null;
}

export const NO_ROUND = {
  round: null,
  secret: null,
  localStart: false,
  seekerStarted: false,
  seekerState: null,
  seekerPaused: false,
  timeIsUp: false,
  pauseRequest: undefined,
  restartRequested: false,
  frozen: false,
  falseReveal: false,
  result: null,
  isPast: false,
};

export const EMPTY_ROOM: HideSeekView = { ...NO_ROUND, busy: false, error: null };

export function roundPhase({ result, localStart, seekerStarted, round }: HideSeekView) {
  if (result) return "result";
  if (localStart || seekerStarted) return "playing";
  return round ? "ready" : "hiding";
}

/** Whether the game can go on only with a sign of the friend. */
export function awaitsFriend(
  role: HideRole,
  { round, result, seekerStarted, timeIsUp, frozen }: HideSeekView,
): boolean {
  if (result) return false;
  const isFriendsMove = role === "seeker" ? !round || timeIsUp : round !== null && !seekerStarted;
  return isFriendsMove || frozen;
}

/** Why the game has to stand still; null while it need not. A request that has failed is no reason. */
export function roomHold({ session }: HubGameSessionView, view: HideSeekView): LocaleRow | null {
  if (view.falseReveal) return HIDE_SEEK_TEXTS.falseReveal;
  if (session?.state === "pending") return HIDE_SEEK_TEXTS.pending;
  if (session?.state !== "active") return HIDE_SEEK_TEXTS.notConnected;
  return view.frozen ? HIDE_SEEK_TEXTS.silence : null;
}

/** What the players have to know. */
export function roomAlert(hub: HubGameSessionView, view: HideSeekView): LocaleRow | null {
  const failure = view.falseReveal ? null : (hub.error ?? view.error);
  return failure ?? roomHold(hub, view);
}
