/*
 * Describes the bounce game to the host: its AI role, target figure, difficulty notes, guide and
 * poster art.
 */
import { framesOf } from "../../../host/poster-art";
import type { GameListing } from "../../../host/window/game-listing";
import { BOUNCE_ART } from "../bounce-art";
import { BOUNCE_GUIDE } from "../bounce-guide-texts";
import { BOUNCE_SETTINGS } from "../bounce-rules";

export const BOUNCE_LISTING: GameListing = {
  // The dynamic import keeps the screen and its drawing code out of the initial load until someone
  // calls loadScreen.
  loadScreen: async () => (await import("./bounce-game")).BounceGame,
  aiRole: "pressure",
  figures: (difficulty) => ({ target: BOUNCE_SETTINGS[difficulty].target }),
  difficultyNotes: {
    easiest: "目标更低、平台更宽。",
    medium: "标准高度与平台分布。",
    hardest: "目标更高、平台更分散。",
  },
  guide: BOUNCE_GUIDE,
  poster: { cloth: "teal", backdrop: BOUNCE_ART.sky, focus: 0.8, mobile: framesOf(BOUNCE_ART.clouds, 0, 1, 2) },
};
