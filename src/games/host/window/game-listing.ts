import { createContext, use } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { TextValues } from "../../../shell/texts";
import type { DesktopGameProps } from "../../kit/game-props";
import type { GameGuideEntry } from "../guide/guide-entry";
import type { OwnProtocolGameId } from "../hub/friend-match";
import type { GamePosterArt } from "../poster-art";
import type { AiDifficultyId } from "../session/ai-difficulty";
import type { GameAiRole } from "../session/ai-role";
import type { DifficultyNotes } from "../session/difficulty-notes";
import type { HubFriendGameProps, ScreenLoader } from "./screen-loaders";

/** All that the host knows of a game. The game's code is loaded when it is first played. */
export interface GameListing {
  loadScreen: ScreenLoader<DesktopGameProps>;
  /** The screen of a game that two friends play on one board. In any other, each friend plays a copy. */
  loadFriendScreen?: ScreenLoader<HubFriendGameProps>;
  aiRole: GameAiRole;
  /** What the rules demand at a difficulty. The guide and the notes name these figures as `{name}`. */
  figures?(difficulty: AiDifficultyId): TextValues;
  difficultyNotes: DifficultyNotes;
  guide: GameGuideEntry;
  poster: GamePosterArt;
}

export type FriendGameListing = GameListing & Required<Pick<GameListing, "loadFriendScreen">>;

export type GameListings = Readonly<
  Record<Exclude<DesktopGameId, OwnProtocolGameId>, GameListing> & Record<OwnProtocolGameId, FriendGameListing>
>;

/** The host provides the listing of its game. */
export const GameListingContext = createContext<GameListing | null>(null);

export function useGameListing(): GameListing {
  const listing = use(GameListingContext);
  if (!listing) throw new Error("This component stands outside the game host.");
  return listing;
}
