import type { DesktopGameId } from "../../companions/games/desktop-games";
import { GAME_CHARACTER_ART } from "../kit/art/character-art";
import type { GameArtAsset } from "../kit/art/game-art";
import { GAME_STAGE_ART } from "../kit/art/stage-art";

/** How the screens before a game show it. */
export interface GamePosterArt {
  /** The cloth of the game's own frame. */
  cloth: "scarf" | "teal" | "plum";
  backdrop?: GameArtAsset;
  /** The poster is upright and shows a slice of the backdrop: from 0, its left end, to 1. The middle when absent. */
  focus?: number;
  /** Who or what stands beside the companion; the game's icon when absent. */
  playmate?: GameArtAsset;
}

const { combatCool, fishingFish, whackMole } = GAME_CHARACTER_ART;

export const GAME_POSTERS: Readonly<Record<DesktopGameId, GamePosterArt>> = {
  rps: { cloth: "teal", backdrop: GAME_STAGE_ART.rps, playmate: combatCool },
  gomoku: { cloth: "teal", backdrop: GAME_STAGE_ART.gomoku, playmate: combatCool },
  dice: { cloth: "teal", backdrop: GAME_STAGE_ART.dice, playmate: combatCool },
  claw: { cloth: "teal", backdrop: GAME_STAGE_ART.claw },
  match3: { cloth: "teal", backdrop: GAME_STAGE_ART.match3, playmate: combatCool },
  jigsaw: { cloth: "teal", playmate: combatCool },
  tetris: { cloth: "teal" },
  whack: { cloth: "teal", backdrop: GAME_STAGE_ART.whack, playmate: whackMole },
  bomber: { cloth: "teal" },
  combat: { cloth: "teal", backdrop: GAME_STAGE_ART.combat, playmate: combatCool },
  fishing: { cloth: "teal", backdrop: GAME_STAGE_ART.fishing, playmate: fishingFish },
  "bark-duel": { cloth: "teal" },
  volleyball: { cloth: "teal" },
  catch: { cloth: "teal" },
  bounce: { cloth: "teal" },
};
