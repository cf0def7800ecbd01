import { useMemo } from "react";
import { isDesktopGameId } from "../../companions/games/desktop-games";
import { createGameSession } from "../../games/host/session/game-session";
import { DesktopGameHost } from "../../games/host/window/desktop-game-host";
import { RuntimeTextLocalizer } from "../../games/localisation/window/runtime-text-localizer";
import { translateRuntimeText } from "../../games/runtime-phrases";
import { useHash } from "../../shell/window/app-router";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../shell/window-texts";
import { Notices } from "../../ui/notice";
import { Screen } from "../../ui/screen";
import { GAME_LISTINGS } from "./game-listings";

function clearRoute(): void {
  location.hash = "";
}

/** A game in an ordinary window, by "#/game/" and its id: without the companion, and without trophies. */
export function GameRoutePage() {
  const words = useLocalizedMessages(WINDOW_TITLES);
  const gameId = useHash().split(/[/?]/)[2];
  const session = useMemo(
    () => isDesktopGameId(gameId) && createGameSession(gameId, { now: Date.now(), random: Math.random }),
    [gameId],
  );

  if (!session) {
    return (
      <Screen>
        <Notices error={words.gameNotFound} />
      </Screen>
    );
  }
  return (
    <RuntimeTextLocalizer translate={translateRuntimeText}>
      <DesktopGameHost
        key={session.sessionId}
        session={session}
        listing={GAME_LISTINGS[session.type]}
        desktop={false}
        onExit={clearRoute}
      />
    </RuntimeTextLocalizer>
  );
}
