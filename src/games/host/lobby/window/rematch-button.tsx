import { useEffect } from "react";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { useDesktopI18n } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { gameChannels } from "../../channels";
import type { HubFriendMatch } from "../../hub/friend-match";
import { lobbyTexts } from "../lobby-texts";
import { useFriendLobby } from "./use-friend-lobby";

interface RematchButtonProps {
  /** The match that is over. */
  match: HubFriendMatch;
  onMatch(match: HubFriendMatch): void;
}

/** Invites the same friend to another match, or accepts if the friend has asked first. */
export function RematchButton({ match: { gameType, contact }, onMatch }: RematchButtonProps) {
  const { locale } = useDesktopI18n();
  const { view, lobby } = useFriendLobby(gameType, onMatch);
  useEffect(() => bridgeFor(gameChannels).offerRematch(), []);
  const isWanted = view.invitations.some(
    ({ standing, contact: { membershipId } }) => standing === "invited" && membershipId === contact.membershipId,
  );
  return (
    <Button tone="primary" disabled={!lobby || view.busyWith !== null} onClick={() => void lobby?.challenge(contact)}>
      {lobbyTexts[isWanted ? "acceptRematch" : "rematch"][locale]}
    </Button>
  );
}
