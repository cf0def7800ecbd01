/*
 * Gathers the screens, friend screens and posters of the games into the one catalog that the game
 * host's types describe.
 */
import type { GameCatalog, HubFriendGameScreens } from "../../games/host/window/screen-loaders";
import { GAME_POSTERS } from "../game-posters";
import { GAME_SCREENS } from "./game-screens";

/**
 * Each import sits inside a function, so a friend game's code is fetched only when its loader is
 * called.
 */
const HUB_FRIEND_GAME_SCREENS: HubFriendGameScreens = {
  gomoku: async () => (await import("../../games/hub-games/gomoku/window/hub-gomoku-game")).HubGomokuGame,
  claw: async () =>
    (await import("../../games/hub-games/claw-hide-seek/window/hub-claw-hide-seek-game")).HubClawHideSeekGame,
  fishing: async () =>
    (await import("../../games/hub-games/fishing-duel/window/hub-fishing-duel-game")).HubFishingDuelGame,
};

export const GAME_CATALOG: GameCatalog = {
  screens: GAME_SCREENS,
  friendScreens: HUB_FRIEND_GAME_SCREENS,
  posters: GAME_POSTERS,
};
