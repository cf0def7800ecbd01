/*
 * Registers the fishing game with its host: loaders for the two screens, the AI's role, difficulty
 * notes, the guide and the poster art.
 */
import type { FriendGameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { FISHING_COVE, FISHING_TACKLE } from "../fishing-art";
import { FISHING_GUIDE } from "../fishing-guide-texts";

export const FISHING_LISTING: FriendGameListing = {
  // The import runs inside the function, so reading this listing does not by itself load the
  // game's code.
  loadScreen: async () => (await import("./fishing-game")).FishingGame,
  loadFriendScreen: async () =>
    (await import("../../hub-games/fishing-duel/window/hub-fishing-duel-game")).HubFishingDuelGame,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "AI 提竿和挣脱时机常失误。",
    medium: "标准感知潮汐和拉力。",
    hardest: "更快读拉力、精准起竿与冲刺。",
  },
  guide: FISHING_GUIDE,
  poster: {
    cloth: "teal",
    backdrop: FISHING_COVE,
    focus: 1,
    playmate: GAME_CHARACTER_ART.fishingFish,
    mobile: [FISHING_TACKLE.hook],
  },
};
