import { useEffect } from "react";
import { latestFirst } from "../../../../hub/records/sessions";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { gameChannels } from "../../channels";
import type { HubFriendMatch } from "../../hub/friend-match";
import { useFriendLobby } from "./use-friend-lobby";

interface FollowFriendProps {
  /** The match in which the friend is awaited. */
  match: HubFriendMatch;
  onMatch(match: HubFriendMatch): void;
}

/**
 * Two friends may invite each other at once, and would each wait in a match of their own. Whoever is in the earlier one
 * goes over to the later.
 */
export function FollowFriend({ match, onMatch }: FollowFriendProps) {
  const { view, lobby } = useFriendLobby(match.gameType, (later) => {
    // The chat that has opened with the user's own invitation may cover the board.
    bridgeFor(gameChannels).raiseGameBoard();
    onMatch(later);
  });
  const present = { id: match.sessionId, createdAt: match.createdAt };
  const later = view.invitations.find(
    ({ session, contact }) => contact.membershipId === match.contact.membershipId && latestFirst(session, present) < 0,
  );
  useEffect(() => {
    if (later) void lobby?.accept(later);
  }, [later, lobby]);
  return null;
}
