import { type ComponentType, lazy, type ReactNode } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { DesktopGameProps } from "../../kit/game-props";
import type { OwnProtocolGameId } from "../hub/friend-match";
import type { HubGameSession } from "../hub/window/use-hub-game-session";
import type { GamePosterArt } from "../poster-art";
import type { GameSession } from "../session/game-session";
import type { GameParticipants } from "../session/participants";

/** What the host gives a game that two friends play on one board. */
export interface HubFriendGameProps {
  /** The hub's session, for commands. */
  sessionId: string;
  /** The same as read back from the hub. The game sets the pace of the reading. */
  hub: HubGameSession;
  friendName: string;
  /** The host says so, and the game need not complain of the silence. */
  hasFriendLeft: boolean;
  /** Call when the game begins or ceases to wait for the friend. The host says so if it takes long, with the ways on. */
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

type ScreenLoader<Props> = () => Promise<ComponentType<Props>>;

/** For each game, what loads its screen. */
export type GameScreens = Record<DesktopGameId, ScreenLoader<DesktopGameProps>>;

/** The same for the games that two friends play on one board. */
export type HubFriendGameScreens = Record<OwnProtocolGameId, ScreenLoader<HubFriendGameProps>>;

/** All that the host knows of the games, which stand on a floor above it. */
export interface GameCatalog {
  screens: GameScreens;
  friendScreens: HubFriendGameScreens;
  posters: Readonly<Record<DesktopGameId, GamePosterArt>>;
}

/** Starts the load at once, so that it is over by the time the user has left the lobby. */
export function lazyGameScreen<Props>(load: ScreenLoader<Props>): ComponentType<Props> {
  // A failure shows when the screen is rendered, which loads again.
  load().catch(() => {});
  return lazy(async () => ({ default: await load() }));
}
