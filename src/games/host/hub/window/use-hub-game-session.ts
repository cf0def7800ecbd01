import { useCallback, useEffect, useRef, useState } from "react";
import type { DesktopGameId } from "../../../../companions/games/desktop-games";
import { hubChannels } from "../../../../hub/channels";
import type { HubSessionEvent } from "../../../../hub/records/sessions";
import { pollHub } from "../../../../hub/window/hub-polling";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { GameSessionReader, type HubGameSessionView, UNREAD_SESSION } from "../game-session-reader";

const RELOAD_EVERY_MS = 5000;

export interface HubGameSession {
  /** A new object after every load, even if nothing has changed. */
  view: HubGameSessionView;
  /** Loads once more. Call it after every own send while a match is being set up. It never rejects. */
  refresh(): Promise<void>;
  /** Changes the pace of the loads; null is the usual one. */
  readEvery(ms: number | null): void;
}

/** Keeps a hub game session current while the screen is shown. Call it once in a screen, and hand the result on. */
export function useHubGameSession(sessionId: string, gameId: DesktopGameId): HubGameSession {
  const [view, setView] = useState(UNREAD_SESSION);
  const [everyMs, readEvery] = useState<number | null>(null);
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
    const onEvent = (event: HubSessionEvent) => void current.current?.hear(event);
    pollHub({ everyMs: everyMs ?? RELOAD_EVERY_MS, ask: () => void refresh(), onEvent }, polling.signal);
    return () => polling.abort();
  }, [everyMs, refresh]);

  return { view, refresh, readEvery };
}
