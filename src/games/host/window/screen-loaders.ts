import { type ComponentType, createElement, lazy, type ReactNode, useState } from "react";
import type { HubGameSession } from "../hub/window/use-hub-game-session";
import type { GameSession } from "../session/game-session";
import type { GameParticipants } from "../session/participants";

/** What the host gives a game that two friends play on one board. */
export interface HubFriendGameProps {
  /** The hub's session, for commands. */
  sessionId: string;
  /** The session as last read from the hub. The game decides how often it is read. */
  hub: HubGameSession;
  friendName: string;
  /** The host tells the user that the friend has left, so the game need not. */
  hasFriendLeft: boolean;
  /** Call when the game begins or ceases to wait for the friend. The host then offers ways on if it takes long. */
  onAwaitFriend(isAwaited: boolean): void;
  /** The first is local, the second remote. */
  participants: GameParticipants;
  /** For `GameGuide`, which the host does not show before a match with a friend. */
  guideSession: GameSession;
  /** A button for the result card of a game that can't begin another round in the same session. */
  rematch: ReactNode;
  /** Asks first, except in gomoku, whose match stays on the hub. */
  onExit(): void;
}

export type ScreenLoader<Props> = () => Promise<ComponentType<Props>>;

/** Starts the load at once, so that it is over by the time the user has left the lobby. */
export function lazyGameScreen<Props extends object>(load: ScreenLoader<Props>): ComponentType<Props> {
  let loaded: ComponentType<Props> | undefined;
  // A failed load is repeated when the screen is rendered, and only then reported.
  load().then(
    (screen) => (loaded = screen),
    () => {},
  );
  const Late = lazy(async () => ({ default: await load() }));
  return function GameScreen(props) {
    // React shows the fallback of a lazy component for 300 ms, even if it is there after the first of them.
    const [Screen] = useState(() => loaded ?? Late);
    return createElement(Screen, props);
  };
}
