// Two friends may invite each other at once, accept late, or leave a match and come back to another. They find each
// other because each goes to the latest session in which the other is.
import { type HubSession, latestFirst } from "./sessions";

/** The sessions that two friends have of one game, none of them ended. The friends have left all others for these. */
export interface FriendGame {
  /** Whoever has invited. */
  latest: HubSession;
  /** The latest that was accepted. */
  match: HubSession | null;
  /** The friend's latest invitation that waits for the user. One from before the match is left over. */
  invitation: HubSession | null;
}

const later = (a: HubSession, b: HubSession | null | undefined) => (b && latestFirst(b, a) < 0 ? b : a);

/** Looks at each session once, in whatever order they come. */
export function friendGames(sessions: readonly HubSession[]): FriendGame[] {
  const games = new Map<string, FriendGame>();
  for (const session of sessions) {
    const { kind, game, state, role, participants } = session;
    if (kind !== "game" || !game || state === "ended") continue;
    const key = [game.id, ...participants.map(({ membershipId }) => membershipId).sort()].join(" ");
    const known = games.get(key);
    games.set(key, {
      latest: later(session, known?.latest),
      match: state === "active" ? later(session, known?.match) : (known?.match ?? null),
      invitation:
        state === "pending" && role === "host" ? later(session, known?.invitation) : (known?.invitation ?? null),
    });
  }
  return [...games.values()].map((game) => {
    const isLeftOver = game.match && game.invitation && later(game.match, game.invitation) === game.match;
    return isLeftOver ? { ...game, invitation: null } : game;
  });
}

/**
 * Where the user finds the friend, who may have come to the match after sending the invitation: each may have invited
 * the other. `cameAt` is when the friend last came to the match, in epoch ms.
 */
export function meetingPlace({ match, invitation }: FriendGame, cameAt: number | null): HubSession | null {
  const isInMatch = invitation && cameAt !== null && cameAt > Date.parse(invitation.createdAt);
  return isInMatch ? match : (invitation ?? match);
}

/**
 * Whether a user who is in one session has to go over to their meeting place: if it is later, or if the friend has come
 * there since the user's own invitation.
 */
export function isFriendElsewhere(
  own: Pick<HubSession, "id" | "createdAt">,
  place: HubSession,
  cameAt: number | null,
): boolean {
  if (place.id === own.id) return false;
  return latestFirst(place, own) < 0 || (cameAt !== null && cameAt > Date.parse(own.createdAt));
}
