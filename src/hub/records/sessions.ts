// A session is a desk visit or a game between the user and one friend. The hub keeps a log of its events.

import { z } from "zod";
import { isRecord } from "../../shell/records";
import { parserOf } from "../../shell/value-schemas";
import {
  boundedJsonObject,
  boundedString,
  count,
  desktopGameId,
  hubId,
  listOf,
  optionalBoundedString,
  orNull,
  presentBoundedString,
  timestamp,
} from "../values";
import { displayName, hubAvatar } from "./people";

const MAX_PARTICIPANTS = 16;

/** The one who was invited is the host. */
export const seatId = z.enum(["host", "guest"]);
export type SeatId = z.infer<typeof seatId>;

/** Reads a record after `current` has made up for members that older hubs name otherwise. */
function withOlderNames<Schema extends z.ZodType>(
  current: (source: Record<string, unknown>) => Record<string, unknown>,
  schema: Schema,
) {
  return z.preprocess((source) => (isRecord(source) ? { ...source, ...current(source) } : source), schema);
}

/** One of a table's words, as what it stands for. */
function word<const Table extends Record<string, string>>(table: Table) {
  return z.enum(Object.keys(table)).transform((said) => table[said] as Table[keyof Table]);
}

const hubParticipant = withOlderNames(
  (source) => ({ membershipId: source.membershipId ?? source.id, displayName: source.displayName ?? source.name }),
  z.object({ membershipId: hubId, userId: presentBoundedString(128), displayName, avatar: hubAvatar }),
);
/** Whether the hub runs the rules, or only relays between two copies of the game. */
const gameAuthority = z.enum(["server_authoritative", "session_relay"]);
export type HubGameAuthority = z.infer<typeof gameAuthority>;

const sessionGame = withOlderNames(
  (source) => ({ id: source.id ?? source.gameId, title: source.title ?? source.gameType }),
  z.object({ id: desktopGameId, title: presentBoundedString(160), authority: gameAuthority, revision: orNull(count) }),
);

const hubSession = withOlderNames(
  (source) => ({
    participants: Array.isArray(source.participants)
      ? source.participants
      : [source.host, source.guest].filter((participant) => participant != null),
    state: source.state ?? source.status,
    // A game that only top-level members name has no authority, and so can't be played.
    game: isRecord(source.game) ? source.game : null,
    createdAt: source.createdAt ?? source.requestedAt,
    updatedAt: source.updatedAt ?? source.createdAt ?? source.requestedAt,
  }),
  z
    .object({
      id: hubId,
      conversationId: presentBoundedString(128),
      kind: word({ game: "game", desk_visit: "desk_visit", desktop: "desk_visit" }),
      /** The user's own side. */
      role: seatId,
      participants: listOf(hubParticipant, { max: MAX_PARTICIPANTS }),
      state: word({
        pending: "pending",
        requested: "pending",
        active: "active",
        accepted: "active",
        declined: "ended",
        ended: "ended",
        expired: "ended",
        closed: "ended",
        recent: "ended",
      }),
      game: sessionGame.nullable(),
      createdAt: timestamp,
      updatedAt: timestamp,
    })
    .refine(({ kind, game }) => kind !== "game" || game !== null),
);
export type HubSession = z.infer<typeof hubSession>;
export const parseHubSession = parserOf(hubSession);

/** Orders sessions from the latest to the earliest, and so for both friends alike. */
export const latestFirst = (a: Pick<HubSession, "id" | "createdAt">, b: Pick<HubSession, "id" | "createdAt">): number =>
  Date.parse(b.createdAt) - Date.parse(a.createdAt) || (a.id > b.id ? -1 : 1);

/** The hub itself writes the first five; the others are the companions' commands. */
export const HUB_SESSION_EVENT_TYPES = [
  "session.requested",
  "session.accepted",
  "session.declined",
  "session.ended",
  "session.expired",
  "pet.action",
  "pet.expression",
  "pet.move.preview",
  "pet.move.commit",
  "bubble.show",
  "bubble.clear",
  "game.invite",
  "game.accept",
  "game.start",
  "game.leave",
  "game.input",
  "game.state",
  "game.end",
] as const;

const hubSessionEvent = z.object({
  id: hubId,
  sessionId: hubId,
  type: z.enum(HUB_SESSION_EVENT_TYPES),
  actorMembershipId: optionalBoundedString(128),
  actorUserId: optionalBoundedString(128),
  clientEventId: presentBoundedString(128),
  sequence: orNull(count),
  expiresAt: orNull(timestamp),
  payload: boundedJsonObject,
  createdAt: timestamp,
});
export type HubSessionEvent = z.infer<typeof hubSessionEvent>;
export const parseHubSessionEvent = parserOf(hubSessionEvent);

export interface HubSessionEventPage {
  events: HubSessionEvent[];
  /** A timestamp: the `after` of the next listing. */
  nextCursor: string | null;
}

export const parseEventCursor = parserOf(z.object({ nextCursor: orNull(boundedString(128)) }));
