/*
 * Lists the current sessions of one chat, each with a single button that fits its state and the
 * user's role. Games are entered through the desktop bridge, other invitations are accepted by the
 * chat itself, and what can't be done here leads to the web. The sessions are read from the chat's
 * store, so the list follows each sync and each accepted invitation.
 */
import type { GameLaunch } from "../../../companions/games/desktop-games";
import type { HubSession } from "../../../hub/records/sessions";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { chatChannels } from "../../channels";
import type { HubChat } from "../../hub-chat";
import { friendsTexts } from "../friends-texts";
import { currentSessions, sessionText } from "../friends-wording";
import styles from "./conversation-pane.module.css";

interface SessionCardsProps {
  chat: HubChat;
  onOpenWeb(): void;
  /**
   * Receives what `openFriendGame` has answered; showing the game is up to the caller.
   */
  onOpenGame(launch: GameLaunch): void;
}

/** The conversation's games and desk visits that have not ended. */
export function SessionCards({ chat, onOpenWeb, onOpenGame }: SessionCardsProps) {
  const words = useLocalizedMessages(friendsTexts);
  // One id for the whole chat: it disables only that session's button, but `accept` ignores any
  // further call until it is null again.
  const { sessions, acceptingId } = useStore(chat);
  const { locale } = useDesktopI18n();
  const current = currentSessions(sessions);
  if (current.length === 0) return null;

  // The game's lobby accepts the invitation, so that no friend waits for somebody who can't come yet.
  async function enter({ id, game }: HubSession): Promise<void> {
    // The session's id goes along with the game's, which ties the launch to this invitation.
    // Without a game the chat accepts, and a failure ends up in its state instead of rejecting.
    if (game) onOpenGame(await bridgeFor(chatChannels).openFriendGame(game.id, id));
    else await chat.accept(id);
  }

  // The order of the cases counts: pending as host can be accepted, active with a game can be
  // opened, and the rest goes to the web, labelled `waitingFriend` when pending and `viewWeb`
  // otherwise.
  return (
    <ul className={styles.sessions} aria-label={words.sessions}>
      {current.map((session) => (
        <li key={session.id} data-cloth={session.state === "active" ? "teal" : "honey"}>
          {sessionText(words, session, locale)}
          {session.state === "pending" && session.role === "host" ? (
            <Button
              tone="primary"
              size="small"
              disabled={acceptingId === session.id}
              onClick={() => void enter(session)}
            >
              {acceptingId === session.id ? words.accepting : words.acceptInvite}
            </Button>
          ) : session.state === "active" && session.game ? (
            <Button size="small" onClick={() => void enter(session)}>
              {words.openGame}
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
