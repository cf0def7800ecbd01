import { memo, type ReactNode } from "react";
import { formatMessage } from "../../shell/texts";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { chatTexts } from "../chat-texts";
import styles from "./message-list.module.css";
import { useLineGroups } from "./use-line-groups";
import { useThreadScroll } from "./use-thread-scroll";

export interface ShownMessage {
  id: string;
  isMine: boolean;
  /** Not read for the user's own. */
  sender: string;
  time: string;
  body: string;
  /** The body is the application's own remark in the place of what was written. */
  isRemark?: boolean;
}

interface MessageListProps {
  messages: readonly ShownMessage[];
  /** Whenever it changes, the list goes to its end. */
  revealKey?: unknown;
  /** Stands above the first message. */
  children?: ReactNode;
}

/** Drawn again only when it has changed: a thread may hold thousands, and grows with every page. */
const Message = memo(({ isMine, sender, time, body, isRemark }: Omit<ShownMessage, "id">) => (
  <li data-mine={isMine || undefined}>
    <p className={styles.byline}>
      <b>{sender}</b> <time>{time}</time>
    </p>
    <p dir="auto" className={styles.patch} data-remark={isRemark || undefined}>
      {body}
    </p>
  </li>
));

const Messages = memo(({ messages, you }: { messages: readonly ShownMessage[]; you: string }) => {
  const groups = useLineGroups(messages);
  return (
    <ol>
      {groups.map((group, index) => (
        // Counted from the end, since older groups come above. To a screen reader all are one list.
        <div key={groups.length - index} role="presentation">
          {group.map(({ id, isMine, sender, time, body, isRemark }) => (
            <Message
              key={id}
              isMine={isMine}
              sender={isMine ? you : sender}
              time={time}
              body={body}
              isRemark={isRemark}
            />
          ))}
        </div>
      ))}
    </ol>
  );
});

/** Messages as felt patches: the user's on the right in the cloth around the list, all others on the left. */
export function MessageList({ messages, revealKey, children }: MessageListProps) {
  const words = useLocalizedMessages(chatTexts);
  const { scroller, onScroll, unseen, showLatest } = useThreadScroll(messages, revealKey);
  return (
    <div className={styles.thread}>
      <div ref={scroller} role="log" aria-label={words.chatHistory} className={styles.scroller} onScroll={onScroll}>
        {children}
        <Messages messages={messages} you={words.you} />
      </div>
      {unseen > 0 && (
        <Button tone="primary" size="small" className={styles.latest} onClick={showLatest}>
          {formatMessage(unseen === 1 ? words.newMessage : words.newMessages, { count: unseen })}
        </Button>
      )}
    </div>
  );
}
