/*
 * Shows the running game on the pet window, with a loading indicator until its code has arrived,
 * and keeps the document title in step with game and locale.
 */
import { lazy, Suspense, useEffect } from "react";
import { gameLoadingLabel, gameWindowTitle } from "../../games/host/game-titles";
import { gameHostTexts } from "../../games/host/host-texts";
import type { GameSession } from "../../games/host/session/game-session";
import { useDesktopI18n } from "../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../shell/window-texts";
import { RouteLoadingIndicator } from "../../ui/route-loading-indicator";

/**
 * React's lazy expects a default export, so the named component is wrapped as one.
 */
const DesktopGame = lazy(async () => ({ default: (await import("./desktop-game")).DesktopGame }));

/** What the pet window shows during a game. All of it is loaded when the first game starts. */
export function GameBoard({ session, onExit }: { session: GameSession; onExit(): void }) {
  const { locale } = useDesktopI18n();

  // The cleanup puts the app's own title back when the game ends, and also runs before a new title
  // is set.
  useEffect(() => {
    document.title = gameWindowTitle(session.type, WINDOW_TITLES.app)[locale];
    return () => {
      document.title = WINDOW_TITLES.app[locale];
    };
  }, [session.type, locale]);

  const loadingLabel = gameLoadingLabel(session.type, gameHostTexts.openingBoard)[locale];
  // The key joins both session ids, so a change of either one remounts the game with fresh state.
  return (
    <Suspense fallback={<RouteLoadingIndicator label={loadingLabel} />}>
      <DesktopGame key={`${session.sessionId} ${session.hubSessionId}`} session={session} onExit={onExit} />
    </Suspense>
  );
}
