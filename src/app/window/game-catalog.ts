import type { GameCatalog, HubFriendGameScreens } from "../../games/host/window/screen-loaders";
import { GAME_POSTERS } from "../game-posters";
import { GAME_SCREENS } from "./game-screens";

/** The games that two friends play on one board. A game without a row has no friend room in its lobby. */
const HUB_FRIEND_GAME_SCREENS: HubFriendGameScreens = {};

export const GAME_CATALOG: GameCatalog = {
  screens: GAME_SCREENS,
  friendScreens: HUB_FRIEND_GAME_SCREENS,
  posters: GAME_POSTERS,
};
