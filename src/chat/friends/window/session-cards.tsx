import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import type { HubChat } from "../../hub-chat";
import { friendsTexts } from "../friends-texts";
import { sessionText } from "../friends-wording";
import styles from "./conversation-pane.module.css";

/** The conversation's games and desk visits that have not ended. */
export function SessionCards({ chat, onOpenWeb }: { chat: HubChat; onOpenWeb(): void }) {
  const words = useLocalizedMessages(friendsTexts);
  const { sessions, acceptingId } = useStore(chat);
  const current = sessions.filter(({ state }) => state !== "ended");
  if (current.length === 0) return null;
  return (
    <ul className={styles.sessions} aria-label={words.sessions}>
      {current.map((session) => (
        <li key={session.id} data-cloth={session.state === "active" ? "teal" : "honey"}>
          {sessionText(words, session)}
          {session.state === "pending" && session.role === "host" ? (
            <Button
              tone="primary"
              size="small"
              disabled={acceptingId === session.id}
              onClick={() => void chat.accept(session.id)}
            >
              {acceptingId === session.id ? words.accepting : words.acceptInvite}
            </Button>
          ) : (
            <Button tone="quiet" size="small" onClick={onOpenWeb}>
              {session.state === "pending" ? words.waitingFriend : words.viewWeb}
            </Button>
          )}
        </li>
      ))}
    </ul>
  );
}
