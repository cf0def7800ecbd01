/*
 * Offers another match with the friend of the one just over. It runs a friend lobby of its own,
 * whose view tells whether that friend has already invited; this changes only the label, as
 * challenge is called in both cases.
 */
import { useEffect } from "react";
import { useDesktopI18n } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import type { HubFriendMatch } from "../../hub/friend-match";
import { lobbyTexts } from "../lobby-texts";
import { useFriendLobby } from "./use-friend-lobby";

interface RematchButtonProps {
  /** The match that is over. */
  match: HubFriendMatch;
  onMatch(match: HubFriendMatch): void;
  onOver(isOver: boolean): void;
}

/** Invites the same friend to another match, or accepts if the friend has asked first. */
export function RematchButton({ match: { gameType, contact }, onMatch, onOver }: RematchButtonProps) {
  const { locale } = useDesktopI18n();
  const { view, lobby } = useFriendLobby(gameType, onMatch);
  // Reports true while the button is mounted and false when it goes. A new onOver function on each
  // render would report false and true again each time.
  useEffect(() => {
    onOver(true);
    return () => onOver(false);
  }, [onOver]);
  const isWanted = view.invitations.some(
    ({ standing, contact: { membershipId } }) => standing === "invited" && membershipId === contact.membershipId,
  );
  return (
    <Button tone="primary" disabled={!lobby || view.busyWith !== null} onClick={() => void lobby?.challenge(contact)}>
      {lobbyTexts[isWanted ? "acceptRematch" : "rematch"][locale]}
    </Button>
  );
}
