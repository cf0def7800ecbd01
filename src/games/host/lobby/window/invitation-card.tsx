/*
 * Lists the matches that the user can enter, each with a headline, a line on how it stands and a
 * button. The card only reports which invitation was clicked; the lobby accepts it, and its
 * busyWith comes back in the view to mark that one button and disable them all.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { friendStatusTexts } from "../../hub/room-texts";
import type { FriendLobbyView } from "../friend-lobby";
import type { GameInvitation } from "../invitations";
import { lobbyTexts, type RoomKindWords } from "../lobby-texts";
import styles from "./lobby.module.css";

interface InvitationCardProps {
  view: FriendLobbyView;
  roomWords: RoomKindWords;
  onAccept(invitation: GameInvitation): void;
}

/**
 * The word for a friend who plays comes from another table, so it is added to the lobby's by name.
 */
type Words = Record<keyof typeof lobbyTexts | "playing", string> & RoomKindWords;

/** The headline and the line under it. */
function describe({ standing, contact }: GameInvitation, words: Words): [string, string] {
  const friend = contact.displayName;
  if (standing === "invited") return [friend, words.inviteLabel];
  if (standing === "friend-waits") return [friend, words.waitsInside];
  if (standing === "friend-plays") return [formatMessage(words.playing, { friend }), ""];
  // Only three standings are left here, and the compiler refuses the lookup if a new one isn't
  // handled. For own-turn the headline is the unfinished text with the friend's name, and the line
  // is ownTurn; plain unfinished leaves the line empty.
  const turn = { unfinished: "", "own-turn": words.ownTurn, "friends-turn": words.friendsTurn }[standing];
  return [formatMessage(words.unfinished, { friend }), formatMessage(turn, { friend })];
}

/** The invitations that wait for an answer. It lies on the poster, so its arrival moves no button under the mouse. */
export function InvitationCard({ view: { invitations, busyWith }, roomWords, onAccept }: InvitationCardProps) {
  const { playing } = useLocalizedMessages(friendStatusTexts);
  const words = { ...useLocalizedMessages(lobbyTexts), ...roomWords, playing };
  // busyWith can be a word, an invitation or null. The typeof of null is "object" too, hence the
  // question mark; the undefined it gives matches no session id.
  const acceptingId = typeof busyWith === "object" && busyWith?.session.id;
  return (
    <Card role="status" aria-label={roomWords.pendingTitle} className={styles.invitations}>
      {invitations.length > 1 && <h2>{formatMessage(words.pendingCount, { count: invitations.length })}</h2>}
      <ul>
        {invitations.map((invitation, index) => {
          const { session, standing } = invitation;
          // Only an open invitation is accepted; in the other standings the match is already there
          // to be entered.
          const wayIn = standing === "invited" ? words.accept : words.enter;
          const [headline, line] = describe(invitation, words);
          return (
            <li key={session.id}>
              <strong>{headline}</strong>
              {line}
              <Button
                tone={index === 0 ? "primary" : "plain"}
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
