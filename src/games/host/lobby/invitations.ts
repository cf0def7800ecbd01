import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubSession } from "../../../hub/records/sessions";
import type { HubFriend } from "../hub/friend-match";

/** What there is to know of a match before entering it. Only the hub's own matches have turns. */
export type MatchStanding = "invited" | "friend-waits" | "unfinished" | "own-turn" | "friends-turn";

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

/**
 * The invitations to this game that wait for the viewer's answer, and the matches under way, which the viewer may have
 * accepted elsewhere or left. An inviter need not be among the contacts. Of one friend's sessions only the latest
 * counts: the friend is in that one, and has left the earlier ones.
 */
export function findGameInvitations(
  sessions: readonly HubSession[],
  contacts: readonly HubFriend[],
  gameId: DesktopGameId,
  viewerId: string | undefined,
): Omit<GameInvitation, "standing">[] {
  const open = sessions
    .filter(
      ({ kind, game, state, role }) =>
        kind === "game" && game?.id === gameId && (state === "active" || (state === "pending" && role === "host")),
    )
    .flatMap((session) => {
      const others = session.participants.filter(({ membershipId }) => membershipId !== viewerId);
      const known = contacts.find((contact) =>
        others.some(({ membershipId }) => membershipId === contact.membershipId),
      );
      const contact = known ?? others.at(-1);
      return contact ? [{ session, contact }] : [];
    });
  const sentAt = ({ session }: { session: HubSession }) => Date.parse(session.createdAt);
  return open.filter(
    (invitation) =>
      !open.some(
        (other) => other.contact.membershipId === invitation.contact.membershipId && sentAt(other) > sentAt(invitation),
      ),
  );
}
