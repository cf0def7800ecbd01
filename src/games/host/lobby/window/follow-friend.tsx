import { useEffect, useEffectEvent } from "react";
import { hubChannels } from "../../../../hub/channels";
import { pollHub } from "../../../../hub/window/hub-polling";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { gameChannels } from "../../channels";
import type { HubFriendMatch } from "../../hub/friend-match";
import { FriendLobby } from "../friend-lobby";
import { REFRESH_EVERY_MS } from "./use-friend-lobby";

interface FollowFriendProps {
  match: HubFriendMatch;
  /** Whether the game can go on only with the friend. */
  isWaiting: boolean;
  onMatch(match: HubFriendMatch): void;
}

/** Leads the user over to a later match in which the friend is. Else each would wait in a match of their own. */
export function FollowFriend({ match, isWaiting, onMatch }: FollowFriendProps) {
  const follow = useEffectEvent((lobby: FriendLobby, signal: AbortSignal) => lobby.follow(match, isWaiting, signal));
  const enter = useEffectEvent((later: HubFriendMatch) => {
    // The chat that has opened with the user's own invitation may cover the board.
    bridgeFor(gameChannels).raiseGameBoard();
    onMatch(later);
  });
  const { gameType } = match;
  useEffect(() => {
    const shown = new AbortController();
    const { signal } = shown;
    const lobby = new FriendLobby(bridgeFor(hubChannels), gameType, {
      onChange() {},
      onMatch: (later) => signal.aborted || enter(later),
    });
    const ask = () => void follow(lobby, signal);
    ask();
    pollHub({ everyMs: REFRESH_EVERY_MS, ask }, signal);
    return () => shown.abort();
  }, [gameType]);
  return null;
}
