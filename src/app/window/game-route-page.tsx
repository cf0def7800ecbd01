/*
 * Plays the game named in the hash in a window of its own, or shows a "not found" notice when the
 * id is not a desktop game's.
 */
import { useMemo } from "react";
import { isDesktopGameId } from "../../companions/games/desktop-games";
import { createGameSession } from "../../games/host/session/game-session";
import { useHash } from "../../shell/window/app-router";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../shell/window-texts";
import { Notices } from "../../ui/notice";
import { Screen } from "../../ui/screen";
import { ListedGame } from "./listed-game";

function clearRoute(): void {
  location.hash = "";
}

/** A game in an ordinary window, by "#/game/" and its id: without the companion, and without trophies. */
export function GameRoutePage() {
  const words = useLocalizedMessages(WINDOW_TITLES);
  // "#/game/match3?x" splits into "#", "game", "match3" and "x", so the id is at index 2.
  const gameId = useHash().split(/[/?]/)[2];
  // Memoised by id, so that a re-render does not start a new game; an unknown id gives false.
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
  return <ListedGame key={session.sessionId} session={session} desktop={false} onExit={clearRoute} />;
}
