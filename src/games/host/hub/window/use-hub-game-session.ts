import { useCallback, useEffect, useRef, useState } from "react";
import type { DesktopGameId } from "../../../../companions/games/desktop-games";
import { hubChannels } from "../../../../hub/channels";
import { pollHub } from "../../../../hub/window/hub-polling";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { GameSessionReader, type HubGameSessionView, UNREAD_SESSION } from "../game-session-reader";

const RELOAD_EVERY_MS = 5000;

export interface HubGameSessionState extends HubGameSessionView {
  /** Loads once more. Call it after every own send while a match is being set up. It never rejects. */
  refresh(): Promise<void>;
}

/** Keeps a hub game session and its events current while the screen is shown. `everyMs` may change at any time. */
export function useHubGameSession(
  sessionId: string,
  gameId: DesktopGameId,
  everyMs = RELOAD_EVERY_MS,
): HubGameSessionState {
  const [view, setView] = useState(UNREAD_SESSION);
  const current = useRef<GameSessionReader | null>(null);

  useEffect(() => {
    const shown = new AbortController();
    const reader = new GameSessionReader(bridgeFor(hubChannels), sessionId, gameId, (read) => {
      if (!shown.signal.aborted) setView(read);
    });
    current.current = reader;
    setView(UNREAD_SESSION);
    void reader.refresh();
    return () => {
      shown.abort();
      current.current = null;
    };
  }, [sessionId, gameId]);

  const refresh = useCallback(async () => current.current?.refresh(), []);
  useEffect(() => {
    const polling = new AbortController();
    pollHub({ everyMs, concerns: (event) => event.sessionId === sessionId, ask: () => void refresh() }, polling.signal);
    return () => polling.abort();
  }, [sessionId, everyMs, refresh]);

  return { ...view, refresh };
}
