import type { FriendGameListing } from "../../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../../kit/art/character-art";
import { TABLETOP_POSTERS } from "../../tabletop-art";
import { GOMOKU_GUIDE } from "../gomoku-guide-texts";

export const GOMOKU_LISTING: FriendGameListing = {
  loadScreen: async () => (await import("./gomoku-game")).GomokuGame,
  loadFriendScreen: async () => (await import("../../../hub-games/gomoku/window/hub-gomoku-game")).HubGomokuGame,
  aiRole: "opponent",
  difficultyNotes: {
    easiest: "在附近随手落子，常漏防守。",
    medium: "优先连线与基础防守。",
    hardest: "只从最佳候选落子，优先成五和堵杀。",
  },
  guide: GOMOKU_GUIDE,
  poster: {
    cloth: "scarf",
    backdrop: TABLETOP_POSTERS.gomoku,
    playmate: GAME_CHARACTER_ART.combatWarm,
  },
};
