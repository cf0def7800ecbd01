import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { type HubSession, latestFirst } from "../../../hub/records/sessions";
import type { HubFriend } from "../hub/friend-match";

/** What there is to know of a match before entering it. Only the hub's own matches have turns. */
export type MatchStanding = "invited" | "friend-waits" | "friend-plays" | "unfinished" | "own-turn" | "friends-turn";

export interface GameInvitation {
  session: HubSession;
  contact: HubFriend;
  standing: MatchStanding;
}

/** Keeps the first of several entries for one member. */
export function dedupeContacts(contacts: readonly HubFriend[]): HubFriend[] {
  return contacts.filter(
    (contact) => contacts.find(({ membershipId }) => membershipId === contact.membershipId) === contact,
  );
}

export interface FriendSessions {
  contact: HubFriend;
  /** The latest first. */
  sessions: HubSession[];
}

/**
 * The invitations to this game that wait for the viewer's answer, and the matches under way, which the viewer may have
 * accepted elsewhere or left, by friend. An inviter need not be among the contacts.
 */
export function findFriendSessions(
  sessions: readonly HubSession[],
  contacts: readonly HubFriend[],
  gameId: DesktopGameId,
  viewerId: string | undefined,
): FriendSessions[] {
  const found = new Map<string, FriendSessions>();
  for (const session of sessions) {
    const { kind, game, state, role, participants } = session;
    const isOpen = state === "active" || (state === "pending" && role === "host");
    if (kind !== "game" || game?.id !== gameId || !isOpen) continue;
    const others = participants.filter(({ membershipId }) => membershipId !== viewerId);
    const known = contacts.find((contact) => others.some(({ membershipId }) => membershipId === contact.membershipId));
    const contact = known ?? others.at(-1);
    if (!contact) continue;
    const earlier = found.get(contact.membershipId)?.sessions ?? [];
    found.set(contact.membershipId, { contact, sessions: [...earlier, session].sort(latestFirst) });
  }
  return [...found.values()];
}
