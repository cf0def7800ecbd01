/*
 * Describes the whack game for the host's list of games: its screen, its notes on difficulty, its
 * guide and its poster.
 */
import { frameOf } from "../../host/poster-art";
import type { GameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { WHACK_ART } from "../whack-art";
import { WHACK_GUIDE } from "../whack-guide-texts";

export const WHACK_LISTING: GameListing = {
  // The dynamic import leaves the game's screen unloaded until this is called.
  loadScreen: async () => (await import("./whack-game")).WhackGame,
  aiRole: "stranger",
  difficultyNotes: {
    easiest: "反应慢，常判断错洞。",
    medium: "会追踪地鼠和星星。",
    hardest: "反应快、命中和闪避更稳定。",
  },
  guide: WHACK_GUIDE,
  poster: {
    cloth: "plum",
    backdrop: WHACK_ART.garden,
    playmate: GAME_CHARACTER_ART.whackMole,
    mobile: [frameOf(WHACK_ART.scraps, 0), GAME_CHARACTER_ART.whackHammer],
  },
};
