/*
 * Shows one conversation of the friends page, or its start card until the chat has a conversation
 * id. The chat's store supplies the thread, draft, sync state and last failure, and what the user
 * does goes back to it as calls. Opening the hub's page goes through the page model instead, as it
 * depends on the selected entry. Only the note about a taken game board is kept here.
 */
import { useEffect, useMemo, useState } from "react";
import { presenceChannels } from "../../../companions/channels";
import { hubTexts } from "../../../hub/hub-texts";
import { HUB_MESSAGE_MAX_LENGTH } from "../../../hub/records/conversations";
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { failureText } from "../../../shell/failure";
import { formatMessage, type LocaleRow } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { chatTexts } from "../../chat-texts";
import type { ChatStep, HubChat } from "../../hub-chat";
import { Aside } from "../../window/aside";
import { Composer } from "../../window/composer";
import { MessageList } from "../../window/message-list";
import { Sign } from "../../window/sign";
import { useThreadPolling } from "../../window/use-hub-updates";
import { friendsTexts } from "../friends-texts";
import { messageClock, syncText } from "../friends-wording";
import styles from "./conversation-pane.module.css";
import { EntryPicture, type EntryProps } from "./entry-picture";
import { SessionCards } from "./session-cards";
import { StartCard } from "./start-card";

/**
 * Typed as a full record, so a new `ChatStep` does not compile until it has a text here.
 */
const FAILURE_TEXTS: Record<ChatStep, LocaleRow> = {
  open: friendsTexts.openConversationFailed,
  sync: friendsTexts.threadSyncFailed,
  older: friendsTexts.olderFailed,
  send: friendsTexts.sendFailed,
  accept: friendsTexts.acceptFailed,
};

export function ConversationPane({ chat, ...entry }: EntryProps & { chat: HubChat }) {
  const words = useLocalizedMessages(friendsTexts);
  const { messageTo, nonText } = useLocalizedMessages(chatTexts);
  const { locale } = useDesktopI18n();
  const state = useStore(chat);
  const [isBoardTaken, setBoardTaken] = useState(false);
  // The note is out of date as soon as the board changes. A later launch with another outcome
  // clears it too.
  useEffect(() => bridgeFor(presenceChannels).onBoardChanged(() => setBoardTaken(false)), []);
  useThreadPolling(chat);

  const { model, profile, friend } = entry;
  const { thread, draft, failure } = state;
  // The step picks the fallback text for a cause that has none of its own in `hubTexts`. In the
  // composer this error goes before the taken board, and that before the unavailable web page.
  const error = failure ? failureText(failure.cause, hubTexts, FAILURE_TEXTS[failure.step])[locale] : undefined;
  const openWeb = () => void model.openWeb();
  // Kept between renders because typing changes the chat's state with each letter, while setting
  // up the clock is slow. "Today" is therefore the day on which the list was last worked out.
  const messages = useMemo(() => {
    const timeOf = messageClock(new Date(), locale);
    // A recalled message shows the recall text even if it still has a body, and one with an empty
    // body shows `nonText`. Both count as remarks. A missing sender name is filled in by role.
    return (thread?.messages ?? []).map(({ id, isMine, role, senderName, body, createdAt, recalledAt }) => ({
      id,
      isMine,
      sender: senderName || (role === "system" ? words.system : words.velmora),
      time: timeOf(createdAt),
      body: recalledAt ? words.recalled : body || nonText,
      isRemark: recalledAt !== null || !body,
    }));
  }, [thread, words, nonText, locale]);

  // Stands beside the text of an empty thread.
  const listener = friend ? (
    <DesktopCompanion size={96} />
  ) : (
    <EntryPicture friend={friend} profile={profile} size={96} />
  );

  // A failed opening leaves the id empty, so its error has to be handed to the start card; the
  // composer that shows errors otherwise is not there yet. This return must stay below the hooks.
  if (!state.conversationId) return <StartCard {...entry} isOpening={state.isOpening} error={error} />;
  return (
    <>
      <header className={styles.header}>
        <EntryPicture friend={friend} profile={profile} size={48} />
        <div className={styles.title}>
          <h2>{thread?.title ?? friend?.displayName ?? words.myEchomate}</h2>
          <p>{chat.partner.mode === "echomate" ? words.echomateSync : words.dmSync}</p>
        </div>
        <div className={styles.controls}>
          <Button size="small" onClick={openWeb}>
            {words.openWeb}
          </Button>
          <Button
            size="small"
            aria-label={words.refreshChat}
            title={words.refreshChat}
            disabled={state.isSyncing}
            onClick={() => void chat.refresh()}
          >
            <Sign name="refresh" />
          </Button>
          <p aria-live="polite" data-issue={state.hasSyncIssue || undefined}>
            {syncText(words, state, Date.now())}
          </p>
        </div>
      </header>
      <SessionCards chat={chat} onOpenWeb={openWeb} onOpenGame={(launch) => setBoardTaken(launch === "taken")} />
      <MessageList messages={messages} revealKey={state.reveals}>
        {thread?.nextBefore && (
          <Button
            size="small"
            className={styles.older}
            disabled={state.isLoadingOlder}
            onClick={() => void chat.loadOlder()}
          >
            {state.isLoadingOlder ? words.loadingOlder : words.loadOlder}
          </Button>
        )}
        {thread?.messages.length === 0 && <Aside picture={listener} text={words.emptyThread} />}
      </MessageList>
      <Composer
        draft={draft}
        label={words.sendLabel}
        placeholder={friend ? formatMessage(messageTo, { name: friend.displayName }) : words.messageEchomate}
        hint={formatMessage(words.composerHelp, { count: draft.length, max: HUB_MESSAGE_MAX_LENGTH })}
        maxLength={HUB_MESSAGE_MAX_LENGTH}
        isSending={state.isSending}
        error={error ?? (isBoardTaken ? words.boardTaken : model.state.isWebUnavailable ? words.webUnavailable : null)}
        onWrite={(text) => chat.write(text)}
        onSend={() => void chat.send()}
      />
    </>
  );
}
