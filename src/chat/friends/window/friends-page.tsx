/*
 * Puts the friends page together. The account's phase decides whether the panes are shown at all,
 * the model's selection decides which entry is in use, and the model's chat decides between the
 * conversation and the card that starts one. The route reaches the model through an effect and
 * clicks reach it through the panes, so both end in the same store, from which the page is drawn.
 */
import { type ReactNode, useEffect, useState } from "react";
import { hubChannels } from "../../../hub/channels";
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { formatMessage } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import { Screen, ScreenHeader } from "../../../ui/screen";
import { accountTexts } from "../../account-texts";
import type { ChatRoute } from "../../chat-route";
import type { HubChat } from "../../hub-chat";
import { keptField } from "../../window/kept-draft";
import { useAccountLoading, useContactPolling } from "../../window/use-hub-updates";
import { FriendsModel } from "../friends-model";
import { friendsTexts } from "../friends-texts";
import { AccountCard } from "./account-card";
import { ConversationPane } from "./conversation-pane";
import { FriendPane } from "./friend-pane";
import styles from "./friends-page.module.css";
import { StartCard } from "./start-card";

/**
 * A component of its own because `useStore` is a hook and the page's chat may be null, so the page
 * can't subscribe to it conditionally. The children go as soon as the chat has a conversation id.
 */
const UntilOpen = ({ chat, children }: { chat: HubChat; children: ReactNode }) =>
  !useStore(chat).conversationId && children;

/** The full page of friends and chat. */
export function CompanionConversationWindow({ route }: { route: ChatRoute }) {
  const words = useLocalizedMessages(friendsTexts);
  const { brand } = useLocalizedMessages(accountTexts);
  // The initializer makes one model for as long as the page is mounted. Made in the render body,
  // it would lose selection and chat at each render.
  const [model] = useState(() => new FriendsModel({ hub: bridgeFor(hubChannels), now: Date.now, keptField }));
  // React takes whatever `turnTo` returns for the effect's cleanup, so it has to be a function or
  // nothing, not a promise.
  useEffect(() => model.turnTo(route), [model, route]);
  const { selection, chat } = useStore(model);
  const { phase, profile, contacts } = useStore(model.account);
  useAccountLoading(model.account);
  useContactPolling(model.account);

  // Has to stay below the hooks, whose number must not change between renders. Leaving the ready
  // phase unmounts the panes, and the search text goes with them.
  if (phase !== "ready" || !profile) return <AccountCard account={model.account} />;
  // Undefined when the selection is not among the contacts, as with the Echomate's entry, which
  // selects the profile's id. The cards then show the Echomate.
  const friend = contacts.find(({ membershipId }) => membershipId === selection);
  const entry = { model, profile, friend };
  const refreshButton = (
    <Button size="small" onClick={() => void model.account.load()}>
      {words.refreshData}
    </Button>
  );
  // The key makes React start the conversation pane afresh for another selection, so nothing typed
  // or scrolled in one is carried into the next. A friend gets plum even before a chat exists; a
  // friend's Echomate gets scarf.
  return (
    <Screen className={styles.page}>
      <ScreenHeader eyebrow={brand} title={words.title} intro={words.intro} mark={<DesktopCompanion size={64} />}>
        <DesktopLocaleSelect compact />
        {/* An open conversation has a button of its own for this. */}
        {chat ? <UntilOpen chat={chat}>{refreshButton}</UntilOpen> : refreshButton}
      </ScreenHeader>
      <div className={styles.panes}>
        <FriendPane model={model} profile={profile} contacts={contacts}>
          {formatMessage(words.connectedAs, { name: profile.displayName })}
        </FriendPane>
        <Card className={styles.conversation}>
          <div data-cloth={friend && chat?.partner.mode !== "echomate" ? "plum" : "scarf"}>
            {chat ? <ConversationPane key={selection} chat={chat} {...entry} /> : <StartCard {...entry} />}
          </div>
        </Card>
      </div>
    </Screen>
  );
}
