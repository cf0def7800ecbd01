import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubSession } from "../../../hub/records/sessions";
import type { HubFriend } from "../hub/friend-match";

export interface PendingGameInvitation {
  sessionId: string;
  contact: HubFriend;
}

/** Of several entries for one member, the first stays. */
export function dedupeContacts(contacts: readonly HubFriend[]): HubFriend[] {
  return contacts.filter(
    (contact) => contacts.find(({ membershipId }) => membershipId === contact.membershipId) === contact,
  );
}

/**
 * The invitations to this game that wait for the viewer's answer. An inviter need not be among the contacts.
 * Of one friend's invitations only the latest counts: the friend waits in that room, and has left the earlier ones.
 */
export function findPendingGameInvitations(
  sessions: readonly HubSession[],
  contacts: readonly HubFriend[],
  gameId: DesktopGameId,
  viewerId: string | undefined,
): PendingGameInvitation[] {
  const waiting = sessions
    .filter(
      ({ kind, game, state, role }) => kind === "game" && game?.id === gameId && state === "pending" && role === "host",
    )
    .flatMap(({ id, participants, createdAt }) => {
      const others = participants.filter(({ membershipId }) => membershipId !== viewerId);
      const known = contacts.find((contact) =>
        others.some(({ membershipId }) => membershipId === contact.membershipId),
      );
      const contact = known ?? others.at(-1);
      return contact ? [{ sessionId: id, contact, sentAt: Date.parse(createdAt) }] : [];
    });
  return waiting
    .filter(
      ({ contact, sentAt }) =>
        !waiting.some((other) => other.contact.membershipId === contact.membershipId && other.sentAt > sentAt),
    )
    .map(({ sessionId, contact }) => ({ sessionId, contact }));
}
