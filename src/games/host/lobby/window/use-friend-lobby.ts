import { useEffect, useEffectEvent, useState } from "react";
import type { DesktopGameId } from "../../../../companions/games/desktop-games";
import { hubChannels } from "../../../../hub/channels";
import { pollHub } from "../../../../hub/window/hub-polling";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { gameChannels } from "../../channels";
import type { HubFriendMatch } from "../../hub/friend-match";
import { FriendLobby, type FriendLobbyView, UNREAD_LOBBY } from "../friend-lobby";

export const REFRESH_EVERY_MS = 8000;

/**
 * Keeps the hub's side of the lobby current. The friend's match in the hub's session `chosenId` is entered as soon as it
 * is listed.
 */
export function useFriendLobby(gameType: DesktopGameId, onMatch: (match: HubFriendMatch) => void, chosenId?: string) {
  const [view, setView] = useState(UNREAD_LOBBY);
  const [lobby, setLobby] = useState<FriendLobby | null>(null);
  const startMatch = useEffectEvent(onMatch);

  useEffect(() => {
    const hub = bridgeFor(hubChannels);
    const shown = new AbortController();
    const { signal } = shown;
    const listener = {
      onChange: (changed: FriendLobbyView) => signal.aborted || setView(changed),
      // The user may have started a solo game while the invitation was on its way.
      onMatch: (match: HubFriendMatch) => signal.aborted || startMatch(match),
    };
    const opened = new FriendLobby(hub, gameType, listener);
    const ask = () => void opened.refresh();
    setLobby(opened);
    ask();
    pollHub({ everyMs: REFRESH_EVERY_MS, ask, onEvent: ask }, signal);
    signal.addEventListener(
      "abort",
      hub.onHubCompanionAuthorizationStatus((status) => void opened.followSignIn(status)),
    );
    return () => shown.abort();
  }, [gameType]);

  // Where it was chosen, the match before an invitation may still have been shown, or the friend may have gone back to
  // that match since. A later invitation isn't meant.
  const [meantId, setMeantId] = useState<string>();
  if (chosenId && !meantId && view.load === "ready")
    setMeantId(
      view.invitations.find(({ game }) => [game.latest.id, game.match?.id].includes(chosenId))?.session.id ?? chosenId,
    );
  const chosen = view.invitations.find(({ session }) => session.id === meantId);
  const enterChosen = useEffectEvent(() => chosen && void lobby?.accept(chosen));
  const listedId = chosen?.session.id;
  useEffect(() => {
    if (listedId) enterChosen();
  }, [listedId]);
  // The hub may have refused it before. Another match has a lobby of its own.
  useEffect(() => {
    if (chosenId) return bridgeFor(gameChannels).onJoinFriend((id) => id === chosenId && enterChosen());
  }, [chosenId]);

  return { view, lobby };
}
