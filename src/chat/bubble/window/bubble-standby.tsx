import { hubChannels } from "../../../hub/channels";
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Notices } from "../../../ui/notice";
import type { HubAccount } from "../../hub-account";
import { Aside } from "../../window/aside";
import { MessageList } from "../../window/message-list";
import { bubbleTexts } from "../bubble-texts";
import { LocalUseWall } from "./local-use-wall";

interface BubbleStandbyProps {
  account: HubAccount;
  /** Whether the user wants to talk with the Echomate, and not with a friend. */
  isAi: boolean;
  /** Somebody who has never signed in is not told that a sign-in has expired. */
  isLocalUse: boolean;
}

function Reason({ account, isAi, isLocalUse }: BubbleStandbyProps) {
  const words = useLocalizedMessages(bubbleTexts);
  const { locale } = useDesktopI18n();
  const { phase, contacts, message, isStartingSignIn } = useStore(account);
  const picture = <DesktopCompanion size={96} />;
  const manageFriends = () =>
    void bridgeFor(hubChannels)
      .openHubContactsForFriendSearch("")
      .catch(() => {});

  if (phase === "loading") return <Aside text={words.loading} />;
  if (phase === "error") {
    return (
      <Aside picture={picture} text={words.loadFailed}>
        <Button onClick={() => void account.load()}>{words.retry}</Button>
      </Aside>
    );
  }
  if (phase === "needs-authorization") {
    if (isLocalUse) return <LocalUseWall {...{ account, isAi, isStartingSignIn, message }} />;
    return (
      <Aside picture={picture} text={words.loginRequired}>
        <Button tone="primary" disabled={isStartingSignIn} onClick={() => void account.signIn()}>
          {words.login}
        </Button>
        <Notices notice={message?.[locale]} />
      </Aside>
    );
  }
  // The list above says what to do.
  if (contacts.length > 0) return <Aside picture={picture} />;
  return (
    <Aside picture={picture} text={words.noFriends}>
      <Button onClick={manageFriends}>{words.manageFriends}</Button>
    </Aside>
  );
}

/** The bubble while there is nobody to write to: why, and what would help. */
export function BubbleStandby(props: BubbleStandbyProps) {
  return (
    <MessageList messages={[]}>
      <Reason {...props} />
    </MessageList>
  );
}
