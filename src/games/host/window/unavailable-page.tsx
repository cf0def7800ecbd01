import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { gameHostTexts } from "../host-texts";
import type { GameSession } from "../session/game-session";
import { BoardPage } from "./board-page";

interface UnavailablePageProps {
  session: GameSession;
  /** A friend game is missing when the hub runs rules that this version has no screen for. */
  missing: "game" | "friend-game";
  onExit(): void;
}

export function UnavailablePage({ session, missing, onExit }: UnavailablePageProps) {
  const words = useLocalizedMessages(gameHostTexts);
  const { games, gameNotFound } = useLocalizedMessages(WINDOW_TITLES);
  const isFriendGame = missing === "friend-game";
  return (
    <BoardPage
      session={session}
      title={isFriendGame ? words.upgradeTitle : games}
      data-testid={isFriendGame ? "desktop-game-authority-unavailable" : "desktop-game-missing"}
      footer={
        <Button tone="primary" autoFocus onClick={onExit}>
          {words.back}
        </Button>
      }
    >
      <Card cloth="honey" role="alert">
        {isFriendGame ? words.upgradeCopy : gameNotFound}
      </Card>
    </BoardPage>
  );
}
