import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import type { FriendLobbyView } from "../friend-lobby";
import type { GameInvitation } from "../invitations";
import { lobbyTexts, type RoomKindWords } from "../lobby-texts";
import styles from "./lobby.module.css";

interface InvitationCardProps {
  view: FriendLobbyView;
  roomWords: RoomKindWords;
  onAccept(invitation: GameInvitation): void;
}

/** The invitations that wait for an answer. It lies on the poster, so its arrival moves no button under the mouse. */
export function InvitationCard({ view: { invitations, busyWith }, roomWords, onAccept }: InvitationCardProps) {
  const words = useLocalizedMessages(lobbyTexts);
  const acceptingId = typeof busyWith === "object" && busyWith?.session.id;
  return (
    <Card role="status" aria-label={roomWords.pendingTitle} className={styles.invitations}>
      {invitations.length > 1 && <h2>{formatMessage(words.pendingCount, { count: invitations.length })}</h2>}
      <ul>
        {invitations.map((invitation) => {
          const { session, contact } = invitation;
          const isUnderWay = session.state === "active";
          const wayIn = isUnderWay ? words.enter : roomWords.accept;
          return (
            <li key={session.id}>
              <strong>
                <span aria-hidden>💌</span> {contact.displayName}
              </strong>
              {isUnderWay ? words.waitsInside : roomWords.inviteLabel}
              <Button
                tone="primary"
                size="small"
                title={roomWords.acceptCopy}
                disabled={busyWith !== null}
                onClick={() => onAccept(invitation)}
              >
                {session.id === acceptingId ? words.accepting : wayIn}
              </Button>
            </li>
          );
        })}
      </ul>
    </Card>
  );
}
