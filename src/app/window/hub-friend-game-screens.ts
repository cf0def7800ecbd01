import type { HubFriendGameScreens } from "../../games/host/window/screen-loaders";

/** The games that two friends play on one board. A game without a row has no friend room in its lobby. */
export const HUB_FRIEND_GAME_SCREENS: HubFriendGameScreens = {};
