/*
 * Describes the duel to the host: its AI role, difficulty notes, guide and poster. The game window
 * comes through a dynamic import, so listing the game doesn't load its screen.
 */
import { frameOf, framesOf } from "../../host/poster-art";
import type { GameListing } from "../../host/window/game-listing";
import { BARK_DUEL_ART } from "../bark-duel-art";
import { BARK_DUEL_GUIDE } from "../bark-duel-guide-texts";

export const BARK_DUEL_LISTING: GameListing = {
  loadScreen: async () => (await import("./bark-duel-game")).BarkDuelGame,
  aiRole: "challenger",
  difficultyNotes: {
    easiest: "AI 出招慢，较少防守和连招。",
    medium: "标准走位、跳跃与攻击。",
    hardest: "更快读弹道，稳定防反和技能。",
  },
  guide: BARK_DUEL_GUIDE,
  poster: {
    cloth: "scarf",
    backdrop: BARK_DUEL_ART.arena,
    playmate: frameOf(BARK_DUEL_ART.portraits, 0),
    mobile: framesOf(BARK_DUEL_ART.tokens, 5, 9, 10),
  },
};
