/*
 * Describes the game to its host as plain data, with AI notes, a guide and poster art. The
 * screen's module is imported inside loadScreen, so reading this listing does not load the scene
 * code.
 */
import { framesOf } from "../../host/poster-art";
import type { GameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { BLOCKS_ART } from "../blocks-art";
import { BLOCKS_GUIDE } from "../blocks-guide-texts";

export const BLOCKS_LISTING: GameListing = {
  loadScreen: async () => (await import("./blocks-game")).SmashTetrisGame,
  aiRole: "opponent",
  difficultyNotes: {
    easiest: "AI 常在不佳列落块，也会迟疑。",
    medium: "标准接块与消行。",
    hardest: "快速选列、旋转并果断硬降。",
  },
  guide: BLOCKS_GUIDE,
  poster: {
    cloth: "teal",
    backdrop: BLOCKS_ART.room,
    focus: 1,
    playmate: GAME_CHARACTER_ART.combatWarm,
    mobile: framesOf(BLOCKS_ART.cushions, 6, 3, 1),
  },
};
