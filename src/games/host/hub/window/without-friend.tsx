/*
 * Renders the ways out of a wait for a friend: a button that opens the hub chat with them, and one
 * that plays alone. The chat button asks the hub bridge itself, while playing alone is left to the
 * caller's callback.
 */
import { hubChannels } from "../../../../hub/channels";
import { translate } from "../../../../shell/texts";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { useDesktopI18n } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import type { HubFriend } from "../friend-match";
import { roomTexts } from "../room-texts";

interface WriteButtonProps {
  friend: HubFriend;
  size?: "small";
}

export function WriteButton({ friend, size }: WriteButtonProps) {
  const { locale } = useDesktopI18n();
  // A rejected request is swallowed, so a chat that can't be opened leaves the screen as it was.
  const write = () =>
    void bridgeFor(hubChannels)
      .openHubChat({ targetMembershipId: friend.membershipId })
      .catch(() => {});
  return (
    <Button size={size} onClick={write}>
      {translate(locale, roomTexts.write, { friend: friend.displayName })}
    </Button>
  );
}

/** The ways on when the friend doesn't come. */
export function WithoutFriend({ friend, size, onPlayAlone }: WriteButtonProps & { onPlayAlone(): void }) {
  const { locale } = useDesktopI18n();
  return (
    <>
      <WriteButton friend={friend} size={size} />
      <Button size={size} onClick={onPlayAlone}>
        {roomTexts.playAlone[locale]}
      </Button>
    </>
  );
}
