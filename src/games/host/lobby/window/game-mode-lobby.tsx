/*
 * Lays out the lobby page and joins its cards to one friend lobby. The view from useFriendLobby
 * feeds both the invitations and the friend card, so the two agree on what is busy. A match that
 * the lobby finds goes out through onStartHubFriendMatch, whereas a solo game starts from the
 * card's own form through onPlayAi.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { gameHostTexts } from "../../host-texts";
import { type HubFriendMatch, hubRoomKind } from "../../hub/friend-match";
import type { AiDifficultyId } from "../../session/ai-difficulty";
import type { GameSession } from "../../session/game-session";
import { BoardPage } from "../../window/board-page";
import { lobbyTexts, ROOM_KIND_TEXTS } from "../lobby-texts";
import { FriendCard } from "./friend-card";
import { InvitationCard } from "./invitation-card";
import { SoloCard } from "./solo-card";
import { useFriendLobby } from "./use-friend-lobby";

interface GameModeLobbyProps {
  session: GameSession;
  onPlayAi(difficulty: AiDifficultyId): void;
  onStartHubFriendMatch(match: HubFriendMatch): void;
  onExit(): void;
}

/** The first screen of every game: alone at one of four difficulties, or with a friend. */
export function GameModeLobby({ session, onPlayAi, onStartHubFriendMatch, onExit }: GameModeLobbyProps) {
  // The kind of room follows from the game's type and picks the words for both friend cards and
  // the footer.
  const roomKind = hubRoomKind(session.type);
  const words = useLocalizedMessages(lobbyTexts);
  const roomWords = useLocalizedMessages(ROOM_KIND_TEXTS[roomKind]);
  const { back } = useLocalizedMessages(gameHostTexts);
  const { view, lobby } = useFriendLobby(session.type, onStartHubFriendMatch, session.hubSessionId);
  // Decides two things together: whether the invitations lie on the poster, and whether the solo
  // button gives up its primary tone, so that one answer leads the page.
  const isFriendWaiting = view.invitations.length > 0;

  return (
    <BoardPage
      session={session}
      eyebrow={words.caption}
      title={words.title}
      data-testid="game-mode-lobby"
      data-room-kind={roomKind}
      onPoster={
        isFriendWaiting && (
          <InvitationCard view={view} roomWords={roomWords} onAccept={(invitation) => void lobby?.accept(invitation)} />
        )
      }
      footer={
        <>
          <Button size="small" data-testid="game-mode-lobby-back" onClick={onExit}>
            {back}
          </Button>
          <p>{roomWords.footer}</p>
        </>
      }
    >
      <SoloCard gameType={session.type} isFriendWaiting={isFriendWaiting} onPlay={onPlayAi} />
      <FriendCard view={view} lobby={lobby} roomWords={roomWords} />
    </BoardPage>
  );
}
