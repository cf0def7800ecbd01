/*
 * Describes the combat game to the game host: its screen, difficulty notes, guide and poster.
 */
import type { GameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { COMBAT_ROOFTOP } from "../combat-art";
import { COMBAT_GUIDE } from "../combat-guide-texts";

export const COMBAT_LISTING: GameListing = {
  // The dynamic import runs only on call, so listing the game doesn't load its screen.
  loadScreen: async () => (await import("./combat-game")).CombatGame,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "防反稀疏，进攻节奏慢。",
    medium: "会看距离和普通攻击窗口。",
    hardest: "更快逼近、格挡、闪避与反击。",
  },
  guide: COMBAT_GUIDE,
  poster: { cloth: "teal", backdrop: COMBAT_ROOFTOP, playmate: GAME_CHARACTER_ART.combatCool },
};
