/*
 * Describes the game to the host: how to load its screen, and which guide, notes and poster go
 * with it.
 */
import { framesOf } from "../../../host/poster-art";
import type { GameListing } from "../../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../../kit/art/character-art";
import { VOLLEYBALL_ART } from "../volleyball-art";
import { VOLLEYBALL_GUIDE } from "../volleyball-guide-texts";

export const VOLLEYBALL_LISTING: GameListing = {
  // The import runs only when this is called, so listing the game does not load its screen.
  loadScreen: async () => (await import("./volleyball-game")).VolleyballGame,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "追球范围小，起跳晚。",
    medium: "稳定追球与普通起跳。",
    hardest: "预测落点更准，拦网和救球更快。",
  },
  guide: VOLLEYBALL_GUIDE,
  poster: {
    cloth: "scarf",
    backdrop: VOLLEYBALL_ART.beach,
    focus: 0.15,
    playmate: GAME_CHARACTER_ART.combatCool,
    mobile: framesOf(VOLLEYBALL_ART.ball, 0),
  },
};
