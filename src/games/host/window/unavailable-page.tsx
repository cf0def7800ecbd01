import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { gameHostTexts } from "../host-texts";
import type { GameSession } from "../session/game-session";
import { BoardPage } from "./board-page";

interface UnavailablePageProps {
  session: GameSession;
  onExit(): void;
}

/** For a match whose rules a newer hub runs itself, in a game that this application plays as two copies. */
export function UnavailablePage({ session, onExit }: UnavailablePageProps) {
  const words = useLocalizedMessages(gameHostTexts);
  return (
    <BoardPage
      session={session}
      title={words.upgradeTitle}
      data-testid="desktop-game-authority-unavailable"
      footer={
        <Button tone="primary" autoFocus onClick={onExit}>
          {words.back}
        </Button>
      }
    >
      <Card cloth="honey" role="alert">
        {words.upgradeCopy}
      </Card>
    </BoardPage>
  );
}
