import { framesOf } from "../../../host/poster-art";
import type { GameListing } from "../../../host/window/game-listing";
import { GAME_CHARACTER_ART } from "../../../kit/art/character-art";
import { TABLETOP_FX, TABLETOP_STAGES } from "../../tabletop-art";
import { RPS_GUIDE } from "../rps-guide-texts";

export const RPS_LISTING: GameListing = {
  loadScreen: async () => (await import("./rps-game")).RockPaperScissorsGame,
  aiRole: "opponent",
  difficultyNotes: {
    easiest: "多数时候随机出拳，常错过反制。",
    medium: "偶尔记住上一拳并做反制。",
    hardest: "会根据已完成回合判断你的习惯，但不会读取本轮手势。",
  },
  guide: RPS_GUIDE,
  poster: {
    cloth: "teal",
    backdrop: TABLETOP_STAGES.rps,
    playmate: GAME_CHARACTER_ART.combatWarm,
    mobile: framesOf(TABLETOP_FX.rpsHands, 0, 1, 2),
  },
};
