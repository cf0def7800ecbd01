import type { FriendGame } from "../../../hub/records/friend-games";
import type { HubSession } from "../../../hub/records/sessions";
import type { HubFriend } from "../hub/friend-match";

/** What there is to know of a match before entering it. Only the hub's own matches have turns. */
export type MatchStanding = "invited" | "friend-waits" | "friend-plays" | "unfinished" | "own-turn" | "friends-turn";

export interface GameInvitation {
  session: HubSession;
  /** All that the two have of the game: other windows may still show another session of it. */
  game: FriendGame;
  contact: HubFriend;
  standing: MatchStanding;
  /** When the friend last came to the match, in epoch ms. It is known where one of the two has sent an invitation since. */
  cameAt: number | null;
}

/** Keeps the first of several entries for one member. */
export function dedupeContacts(contacts: readonly HubFriend[]): HubFriend[] {
  return contacts.filter(
    (contact) => contacts.find(({ membershipId }) => membershipId === contact.membershipId) === contact,
  );
}
