/*
 * Describes the catch game to the host: its AI role, figures, difficulty notes, guide and poster
 * art.
 */
import { framesOf } from "../../../host/poster-art";
import type { GameListing } from "../../../host/window/game-listing";
import { CATCH_ART } from "../catch-art";
import { CATCH_GUIDE } from "../catch-guide-texts";
import { CATCH_SETTINGS } from "../catch-rules";

export const CATCH_LISTING: GameListing = {
  // Loads the screen only on request, through a dynamic import.
  loadScreen: async () => (await import("./catch-game")).CatchGame,
  aiRole: "pressure",
  // The whole settings record serves as figures, which covers both target and lives.
  figures: (difficulty) => CATCH_SETTINGS[difficulty],
  difficultyNotes: {
    easiest: "掉落更慢、生命更多。",
    medium: "标准掉落和三条生命。",
    hardest: "掉落更快、生成更密、容错更少。",
  },
  guide: CATCH_GUIDE,
  poster: { cloth: "plum", backdrop: CATCH_ART.harbor, focus: 0.95, mobile: framesOf(CATCH_ART.treasures, 1, 0, 3) },
};
