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

/** Keeps a hub game session and its events current while the screen is shown. */
export function useHubGameSession(sessionId: string, gameId: DesktopGameId): HubGameSessionState {
  const [view, setView] = useState(UNREAD_SESSION);
  const current = useRef<GameSessionReader | null>(null);

  useEffect(() => {
    const shown = new AbortController();
    const reader = new GameSessionReader(bridgeFor(hubChannels), sessionId, gameId, (read) => {
      if (!shown.signal.aborted) setView(read);
    });
    const ask = () => void reader.refresh();
    current.current = reader;
    setView(UNREAD_SESSION);
    ask();
    pollHub({ everyMs: RELOAD_EVERY_MS, concerns: (event) => event.sessionId === sessionId, ask }, shown.signal);
    return () => {
      shown.abort();
      current.current = null;
    };
  }, [sessionId, gameId]);

  const refresh = useCallback(async () => current.current?.refresh(), []);
  return { ...view, refresh };
}
