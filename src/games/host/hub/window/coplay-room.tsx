/*
 * Shows the room before a match: both members with their readiness, one status line, and the
 * buttons that fit the moment. useCoplayRoom supplies the state and the actions, and the component
 * only chooses what to show from them. A relayed match and one on a shared board use the same
 * layout with different words. Once the match is over, the offer of a rematch takes the place of
 * following the friend or playing without them.
 */
import { gameDisplayName } from "../../../../companions/games/desktop-games";
import { type LocaleRow, translate } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { ROOM_KIND_TEXTS } from "../../lobby/lobby-texts";
import { FollowFriend } from "../../lobby/window/follow-friend";
import { RematchButton } from "../../lobby/window/rematch-button";
import { type GameSession, primaryAvatarImage } from "../../session/game-session";
import { BoardPage } from "../../window/board-page";
import { type HubFriendMatch, hubRoomKind, isRelayed } from "../friend-match";
import type { Readiness } from "../relay-progress";
import { roomTexts } from "../room-texts";
import styles from "./coplay.module.css";
import { type CoplayRoom, useCoplayRoom } from "./use-coplay-room";
import { WithoutFriend, WriteButton } from "./without-friend";

/**
 * The first case that holds wins, so the order matters. A friend who has left or is missing is
 * named before the user's own readiness, or a ready user would be told to wait for someone who
 * isn't there. With self "waiting" and friend "playing" the line is joinIn, and with friend
 * "ready" it is yourTurn.
 */
function statusOf(room: CoplayRoom, isShared: boolean): LocaleRow {
  const { state, self, friend, areBothReady, isFriendMissing } = room;
  if (state === "pending") return isShared ? roomTexts.boardInvitationSent : roomTexts.invitationSent;
  if (state === "ended") return roomTexts.ended;
  if (friend === "over") return roomTexts.matchOver;
  if (friend === "left") return roomTexts.friendLeft;
  if (isFriendMissing) return roomTexts.friendMissing;
  if (areBothReady) return roomTexts.bothReady;
  if (self === "ready") return roomTexts.waitingForFriend;
  if (friend === "playing") return roomTexts.joinIn;
  return friend === "ready" ? roomTexts.yourTurn : roomTexts.pressReady;
}

interface MemberProps {
  name: string;
  portrait?: string | null;
  readiness: Readiness;
}

/**
 * Without a portrait the name's first character stands in. Spreading the name splits it by code
 * points, so an emoji at its start isn't cut in half. "over" gets no words here, because the
 * status line tells it.
 */
function Member({ name, portrait, readiness }: MemberProps) {
  const words = useLocalizedMessages(roomTexts);
  return (
    <li className={styles.member} data-readiness={readiness}>
      <span className={styles.button} aria-hidden>
        {portrait ? <img src={portrait} alt="" /> : [...name][0]}
      </span>
      <strong>{name}</strong>
      {readiness !== "over" && words[readiness]}
    </li>
  );
}

interface CoplayRoomProps {
  session: GameSession;
  match: HubFriendMatch;
  /** Another match with the friend has begun. */
  onMatch(match: HubFriendMatch): void;
  onOver(isOver: boolean): void;
  onLaunch(): void;
  /**
   * Offered only while the friend has left or is missing, and not once the match is over.
   */
  onPlayAlone(): void;
  onExit(): void;
}

/** Where two friends wait for each other before each plays a copy of the game. Give it the hub session's id as its key. */
export function HubFriendCoplayRoom({
  session,
  match,
  onMatch,
  onOver,
  onLaunch,
  onPlayAlone,
  onExit,
}: CoplayRoomProps) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(roomTexts);
  // This is a hook, so it runs for relayed matches too, although only a shared board shows these
  // words.
  const board = useLocalizedMessages(ROOM_KIND_TEXTS[hubRoomKind(match.gameType)]);
  const room = useCoplayRoom(match, onLaunch);
  const isShared = !isRelayed(match);
  const friend = match.contact.displayName;
  const values = { friend, game: gameDisplayName(locale, match.gameType) };
  // A failed start is shown before a failed load, and either replaces the status line. Only a
  // failed load disables the ready button and offers to reconnect, so after a failed start the
  // user can press it again.
  const error = room.startError ?? room.loadError;
  const isOver = room.friend === "over";

  return (
    <BoardPage
      session={session}
      eyebrow={words.caption}
      title={match.gameType === "jigsaw" ? words.teamRoom : words.room}
      data-testid="hub-friend-coplay-room"
      data-hub-room-state={room.state}
      footer={
        <>
          <Button size="small" onClick={onExit}>
            {words.leave}
          </Button>
          <p>{isShared ? board.footer : words.footer}</p>
        </>
      }
    >
      {!isOver && <FollowFriend match={match} isWaiting onMatch={onMatch} />}
      <Card cloth="plum" className={styles.meeting}>
        <ul className={styles.members} aria-label={words.members}>
          <Member name={words.you} portrait={primaryAvatarImage(session)} readiness={room.self} />
          <Member name={friend} readiness={room.friend} />
        </ul>
        <p role="status" className={styles.status} data-cloth={error ? "scarf" : "plum"}>
          {translate(locale, error ?? statusOf(room, isShared), values)}
        </p>
        <div className={styles.actions}>
          {room.mayStart && (
            <Button
              tone="primary"
              size="large"
              autoFocus
              disabled={room.isStarting || room.loadError !== null}
              onClick={room.start}
            >
              {room.isStarting ? words.telling : words.imReady}
            </Button>
          )}
          {room.loadError && <Button onClick={room.reconnect}>{words.reconnect}</Button>}
          {room.state === "pending" && !error && <WriteButton friend={match.contact} />}
          {isOver ? (
            <RematchButton match={match} onMatch={onMatch} onOver={onOver} />
          ) : (
            (room.friend === "left" || room.isFriendMissing) && (
              <WithoutFriend friend={match.contact} onPlayAlone={onPlayAlone} />
            )
          )}
        </div>
      </Card>
      <p className={styles.explanation}>
        {isShared ? (
          board.status
        ) : (
          <>
            <strong>{words.together}</strong> {translate(locale, roomTexts.explanation, values)}
          </>
        )}
      </p>
    </BoardPage>
  );
}
