/*
 * Describes the game for the list of games, with its guide, poster and notes on difficulty. The
 * screen's module is imported when loadScreen is called, not along with this listing.
 */
import { frameOf, framesOf } from "../../host/poster-art";
import type { GameListing } from "../../host/window/game-listing";
import { BOMBER_ART } from "../bomber-art";
import { BOMBER_GUIDE } from "../bomber-guide-texts";

export const BOMBER_LISTING: GameListing = {
  loadScreen: async () => (await import("./bomber-game")).BomberGame,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "AI 思考慢，较少主动布雷。",
    medium: "标准寻路、逃火和布雷。",
    hardest: "更快决策，主动追击与封路。",
  },
  guide: BOMBER_GUIDE,
  poster: {
    cloth: "scarf",
    backdrop: BOMBER_ART.playroom,
    playmate: frameOf(BOMBER_ART.things, 5),
    mobile: framesOf(BOMBER_ART.things, 0, 3, 10),
  },
};
