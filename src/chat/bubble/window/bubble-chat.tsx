/*
 * Draws one chat of the bubble: its latest messages, or a note in their place, above the composer.
 * State comes from the HubChat store, and what is typed goes straight back to it. Sending goes
 * through onSend instead, because BubbleModel.send also has the pet say the reply. Whether a
 * friend is given decides the wording and the picture.
 */
import { useMemo } from "react";
import { HUB_MESSAGE_MAX_LENGTH } from "../../../hub/records/conversations";
import type { HubContact } from "../../../hub/records/people";
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { formatMessage } from "../../../shell/texts";
import { timeOfDay } from "../../../shell/times";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { chatTexts } from "../../chat-texts";
import type { HubChat } from "../../hub-chat";
import { Aside } from "../../window/aside";
import { Avatar } from "../../window/avatar";
import { Composer } from "../../window/composer";
import { MessageList } from "../../window/message-list";
import { bubbleTexts } from "../bubble-texts";

/**
 * Fewer than the 80 that BubbleModel sets as messagesKept: of 75 messages in a thread, the oldest
 * 15 are not drawn.
 */
const MESSAGES_SHOWN = 60;

interface BubbleChatProps {
  chat: HubChat;
  /** None in the chat with the user's Echomate. */
  friend: HubContact | undefined;
  onSend(): void;
}

export function BubbleChat({ chat, friend, onSend }: BubbleChatProps) {
  const words = useLocalizedMessages(bubbleTexts);
  const { messageTo, nonText } = useLocalizedMessages(chatTexts);
  const { locale } = useDesktopI18n();
  const { thread, draft, failure, isSending, hasSyncIssue } = useStore(chat);
  // The empty name is never shown, as both texts that use it are formatted only when there is a
  // friend.
  const name = { name: friend?.displayName ?? "" };
  const picture = friend ? <Avatar person={friend} size={64} /> : <DesktopCompanion size={96} />;

  // A recalled message shows the recall text even if it still has a body, and one without a body
  // shows the nonText label. Both count as remarks.
  const messages = useMemo(
    () =>
      (thread?.messages ?? []).slice(-MESSAGES_SHOWN).map((message) => ({
        ...message,
        sender: message.senderName || words.ai,
        time: timeOfDay(message.createdAt, locale),
        body: message.recalledAt ? words.recalled : message.body || nonText,
        isRemark: message.recalledAt !== null || !message.body,
      })),
    [thread, words, nonText, locale],
  );
  // Told only when there is a thread. In the composer a failed send takes precedence over it.
  const syncIssue = thread && hasSyncIssue ? words.syncIssue : null;

  // The three notes exclude one another: no thread yet means loading, no thread after a failure
  // offers a retry, and a thread without messages gets the empty text. Until there is a thread the
  // composer is disabled, but it still shows the draft.
  return (
    <>
      <MessageList messages={messages} revealKey={messages.at(-1)?.id}>
        {!thread && !failure && <Aside text={words.loadingThread} />}
        {!thread && failure && (
          <Aside picture={picture} text={words.loadFailed}>
            <Button onClick={() => void chat.open()}>{words.retry}</Button>
          </Aside>
        )}
        {thread?.messages.length === 0 && <Aside picture={picture} text={friend ? words.friendEmpty : words.aiEmpty} />}
      </MessageList>
      <Composer
        draft={draft}
        placeholder={friend ? formatMessage(messageTo, name) : words.aiPlaceholder}
        hint={friend ? formatMessage(words.friendRecipient, name) : words.aiRecipient}
        rows={2}
        maxLength={HUB_MESSAGE_MAX_LENGTH}
        disabled={!thread}
        isSending={isSending}
        error={failure?.step === "send" ? words.messageFailed : syncIssue}
        onWrite={(text) => chat.write(text)}
        onSend={onSend}
      />
    </>
  );
}
