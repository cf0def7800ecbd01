import type { DesktopGameId } from "../companions/games/desktop-games";
import { frameOf, type GamePosterArt } from "../games/host/poster-art";
import { GAME_CHARACTER_ART } from "../games/kit/art/character-art";
import type { GameSheet } from "../games/kit/art/game-art";
import { MATCH3_SPRITES } from "../games/kit/art/match3-art";
import { GAME_STAGE_ART as STAGES } from "../games/kit/art/stage-art";

const { combatCool, fishingFish, whackMole } = GAME_CHARACTER_ART;

const framesOf = (sheet: GameSheet, ...indexes: number[]) => indexes.map((index) => frameOf(sheet, index));

export const GAME_POSTERS: Readonly<Record<DesktopGameId, GamePosterArt>> = {
  rps: { cloth: "teal", backdrop: STAGES.rps, playmate: combatCool },
  gomoku: { cloth: "teal", backdrop: STAGES.gomoku, playmate: combatCool },
  dice: { cloth: "teal", backdrop: STAGES.dice, playmate: combatCool },
  claw: { cloth: "teal", backdrop: STAGES.claw },
  match3: {
    cloth: "plum",
    backdrop: STAGES.match3,
    playmate: combatCool,
    mobile: framesOf(MATCH3_SPRITES.pieces, 0, 1, 24),
  },
  jigsaw: { cloth: "teal", playmate: combatCool },
  tetris: { cloth: "teal" },
  whack: { cloth: "teal", backdrop: STAGES.whack, playmate: whackMole },
  bomber: { cloth: "teal" },
  combat: { cloth: "teal", backdrop: STAGES.combat, playmate: combatCool },
  fishing: { cloth: "teal", backdrop: STAGES.fishing, playmate: fishingFish },
  "bark-duel": { cloth: "teal" },
  volleyball: { cloth: "teal" },
  catch: { cloth: "teal" },
  bounce: { cloth: "teal" },
};
