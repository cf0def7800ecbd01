/*
 * Describes the jigsaw to the host's list of games. The screen's module is imported only when
 * `loadScreen` is called. `figures` gives the piece count for a difficulty under `pieces`, the
 * name that the notes have in braces.
 */
import type { GameListing } from "../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { JIGSAW_ART } from "../jigsaw-art";
import { JIGSAW_GUIDE } from "../jigsaw-guide-texts";
import { USUAL_JIGSAW_SIZES } from "../jigsaw-rules";

export const JIGSAW_LISTING: GameListing = {
  loadScreen: async () => (await import("./jigsaw-game")).JigsawGame,
  aiRole: "partner",
  figures: (difficulty) => ({ pieces: USUAL_JIGSAW_SIZES[difficulty] }),
  difficultyNotes: {
    easiest: "{pieces} 块拼图，AI 会很快接力。",
    medium: "{pieces} 块拼图，交替协作。",
    hardest: "{pieces} 块拼图，AI 留出更多观察空间。",
  },
  guide: JIGSAW_GUIDE,
  poster: {
    cloth: "teal",
    backdrop: JIGSAW_ART.lakeside,
    playmate: GAME_CHARACTER_ART.combatCool,
    mobile: [JIGSAW_ART.medal],
  },
};
