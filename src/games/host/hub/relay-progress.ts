// What two friends who each play a copy of a game report to each other, and how it is read.
import { z } from "zod";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubSessionEvent } from "../../../hub/records/sessions";
import { clamp } from "../../../shell/numbers";
import { membersOf } from "../../../shell/records";
import type { GameOutcome, GameSettlement } from "../../kit/game-props";
import type { HubGameSessionView } from "./game-session-reader";
import { isGameEvent } from "./session-events";

const MAX_ELAPSED_SECONDS = 86_400;
const MAX_SENT_FIGURES = 6;
const MAX_FIGURE = 1_000_000_000;
const FIGURE_NAME = /^[a-zA-Z][a-zA-Z0-9_]{0,31}$/;

export type HubGameProgressInput =
  | { kind: "progress"; phase: "playing"; elapsedSeconds: number }
  | { kind: "progress"; phase: "completed"; outcome: GameOutcome; score?: Record<string, number> };

const wholeSeconds = (seconds: number) => clamp(Math.floor(seconds), 0, MAX_ELAPSED_SECONDS);

function figuresOf(score: unknown): [string, number][] {
  return Object.entries(membersOf(score)).flatMap(([name, value]) =>
    FIGURE_NAME.test(name) && typeof value === "number" && Number.isFinite(value)
      ? [[name, clamp(value, -MAX_FIGURE, MAX_FIGURE)]]
      : [],
  );
}

export function playingProgress(elapsedMs: number): HubGameProgressInput {
  return { kind: "progress", phase: "playing", elapsedSeconds: wholeSeconds(elapsedMs / 1000) };
}

export function completedProgress({ outcomeForLocalPlayer: outcome, score }: GameSettlement): HubGameProgressInput {
  const figures = figuresOf(score).slice(0, MAX_SENT_FIGURES);
  return {
    kind: "progress",
    phase: "completed",
    outcome,
    ...(figures.length > 0 && { score: Object.fromEntries(figures) }),
  };
}

function friendEvents(events: readonly HubSessionEvent[], gameId: DesktopGameId, viewerId: string | null) {
  return events.filter(
    (event) => event.actorMembershipId && event.actorMembershipId !== viewerId && isGameEvent(event, gameId),
  );
}

/** "playing" once the friend's copy runs, and "over" once the match can no longer be begun. */
export type Readiness = "waiting" | "ready" | "playing" | "left" | "over";

const READINESS_AFTER = { "game.accept": "waiting", "game.start": "ready", "game.leave": "left" } as const;

function readinessAfter(events: readonly HubSessionEvent[]): Readiness {
  const last = events.findLast(({ type }) => type in READINESS_AFTER)?.type;
  return READINESS_AFTER[last as keyof typeof READINESS_AFTER] ?? "waiting";
}

/** Only an acceptance brings a friend back, because a copy may send its last report after the friend has left. */
export const hasFriendLeft = (events: readonly HubSessionEvent[], gameId: DesktopGameId, viewerId: string | null) =>
  readinessAfter(friendEvents(events, gameId, viewerId)) === "left";

/** Whether the friend has ever entered the match, which sends an event. An invitation alone sends none. */
export const hasFriendCome = (events: readonly HubSessionEvent[], gameId: DesktopGameId, viewerId: string | null) =>
  friendEvents(events, gameId, viewerId).length > 0;

/** When the friend last did something in the match, in epoch ms. To leave it is no coming. */
export function friendCameAt(events: readonly HubSessionEvent[], gameId: DesktopGameId, viewerId: string | null) {
  const last = friendEvents(events, gameId, viewerId).findLast(({ type }) => type !== "game.leave");
  return last ? Date.parse(last.createdAt) : null;
}

/** Each friend plays one copy of a match, so neither can begin it again once one has finished. */
export const isOver = (events: readonly HubSessionEvent[], gameId: DesktopGameId) =>
  events.some((event) => isGameEvent(event, gameId, "game.end"));

export function roomReadiness(
  { session, events, viewerMembershipId: viewerId }: HubGameSessionView,
  gameId: DesktopGameId,
): { self: Readiness; friend: Readiness; areBothReady: boolean } {
  const isActive = session?.state === "active";
  const own = events.filter((event) => viewerId && event.actorMembershipId === viewerId && isGameEvent(event, gameId));
  const end = events.findIndex((event) => isGameEvent(event, gameId, "game.end"));
  if (end >= 0) {
    // The friend's game may have been so short that it is over at the next look. Whoever was ready has a copy to play.
    const last = own.findLast(({ type }) => type in READINESS_AFTER);
    const wasReady = last?.type === "game.start" && events.indexOf(last) < end;
    const areBothReady = isActive && wasReady && !isOver(own, gameId);
    const readiness = areBothReady ? "ready" : "over";
    return { self: readiness, friend: readiness, areBothReady };
  }
  const self = readinessAfter(own);
  const friend = readinessAfter(friendEvents(events, gameId, viewerId));
  const isPlaying = friend === "ready" && isFriendPlaying(events, gameId, viewerId);
  return {
    self,
    friend: isPlaying ? "playing" : friend,
    areBothReady: isActive && self === "ready" && friend === "ready",
  };
}

/** A friend's progress may come from any version: what can't be read is left out. */
const receivedProgress = z.object({
  phase: z.string().nullable().catch(null),
  outcome: z.enum(["win", "loss", "draw"]).nullable().catch(null),
  elapsedSeconds: z.number().transform(wholeSeconds).nullable().catch(null),
  score: z
    .unknown()
    .optional()
    .transform((score) => Object.fromEntries(figuresOf(score))),
});

export type FriendProgressSummary = z.infer<typeof receivedProgress> & { ended: boolean };

/** The friend's copy since they last entered or began it: its result once it has one, else the latest news of it. */
export function summarizeFriendProgress(
  events: readonly HubSessionEvent[],
  gameId: DesktopGameId,
  viewerId: string | null,
): FriendProgressSummary {
  const all = friendEvents(events, gameId, viewerId);
  const sinceStart = all.slice(
    Math.max(
      0,
      all.findLastIndex(({ type }) => type === "game.start" || type === "game.accept"),
    ),
  );
  const reports = sinceStart
    .filter(({ type }) => type === "game.input" || type === "game.state")
    .map(({ type, payload }) => membersOf(type === "game.input" ? payload.input : payload.state));
  const chosen = reports.findLast(({ phase }) => phase === "completed") ?? reports.at(-1) ?? {};
  return { ...receivedProgress.parse(chosen), ended: sinceStart.some(({ type }) => type === "game.end") };
}

/** Whether the friend is in the middle of a copy, and so waits for nobody. */
export const isFriendPlaying = (...session: Parameters<typeof summarizeFriendProgress>) =>
  summarizeFriendProgress(...session).phase === "playing";
