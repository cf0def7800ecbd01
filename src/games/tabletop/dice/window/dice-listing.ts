/*
 * Describes the dice duel to its host as data: how its screen is loaded, what each difficulty
 * changes, its guide and its poster.
 */
import { framesOf } from "../../../host/poster-art";
import type { GameListing } from "../../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../../kit/art/character-art";
import { TABLETOP_FX, TABLETOP_STAGES } from "../../tabletop-art";
import { DICE_GUIDE } from "../dice-guide-texts";
import { STAR_TARGETS } from "../dice-rules";

export const DICE_LISTING: GameListing = {
  loadScreen: async () => (await import("./dice-game")).DiceDuelGame,
  aiRole: "pressure",
  // The notes below spell the same targets out in words, so a change to STAR_TARGETS has to be
  // repeated there.
  figures: (difficulty) => ({ target: STAR_TARGETS[difficulty] }),
  difficultyNotes: {
    easiest: "双方使用公平骰子，先拿到两颗星。",
    medium: "双方使用公平骰子，先拿到三颗星。",
    harder: "双方使用公平骰子，先拿到四颗星。",
    hardest: "双方使用公平骰子，先拿到五颗星。",
  },
  guide: DICE_GUIDE,
  poster: {
    cloth: "plum",
    backdrop: TABLETOP_STAGES.dice,
    playmate: GAME_CHARACTER_ART.combatWarm,
    mobile: framesOf(TABLETOP_FX.diceFaces, 5, 2, 4),
  },
};
