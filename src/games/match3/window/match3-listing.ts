/*
 * Describes the game for the host's list: its guide, its poster, the notes on difficulty and the
 * way to load its screen.
 */
import { framesOf } from "../../host/poster-art";
import type { GameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { MATCH3_SPRITES } from "../match3-art";
import { MATCH3_GUIDE } from "../match3-guide-texts";

export const MATCH3_LISTING: GameListing = {
  // The import is dynamic, so the screen's module is fetched when this is called, not along with
  // the listing.
  loadScreen: async () => (await import("./match3-game")).Match3Game,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "常选次优交换，思考更久。",
    medium: "从前排连锁中选择。",
    hardest: "稳定挑选最佳伤害、状态和特殊宝石组合。",
  },
  guide: MATCH3_GUIDE,
  poster: {
    cloth: "plum",
    backdrop: MATCH3_SPRITES.arena,
    playmate: GAME_CHARACTER_ART.combatCool,
    mobile: framesOf(MATCH3_SPRITES.pieces, 0, 1, 24),
  },
};
