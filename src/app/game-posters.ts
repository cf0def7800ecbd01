/*
 * Picks the artwork for each desktop game's poster out of the art that the games themselves draw
 * with. A game id leads to one entry with a cloth colour and a backdrop and, where the game has
 * them, a playmate, a few mobile pieces and a focus. Single pictures go in as they are, while a
 * picture on a sheet is first cut out by frameOf. The table is built once, when the module loads,
 * and holds no state after that.
 */
import type { DesktopGameId } from "../companions/games/desktop-games";
import { ARCADE_SPRITES } from "../games/arcade/arcade-art";
import { BARK_DUEL_ART } from "../games/bark-duel/bark-duel-art";
import { BLOCKS_ART } from "../games/blocks/blocks-art";
import { BOMBER_ART } from "../games/bomber/bomber-art";
import { FISHING_TACKLE } from "../games/fishing/fishing-art";
import { frameOf, type GamePosterArt } from "../games/host/poster-art";
import { JIGSAW_ART } from "../games/jigsaw/jigsaw-art";
import { GAME_CHARACTER_ART } from "../games/kit/art/character-art";
import { CLAW_SPRITES } from "../games/kit/art/claw-art";
import type { GameSheet } from "../games/kit/art/game-art";
import { MATCH3_SPRITES } from "../games/kit/art/match3-art";
import { GAME_STAGE_ART as STAGES } from "../games/kit/art/stage-art";
import { TABLETOP_FX } from "../games/kit/art/tabletop-art";
import { WHACK_ART } from "../games/whack/whack-art";

/**
 * These are handed over whole, without an index, unlike the sheets below.
 */
const { combatCool, combatWarm, fishingFish, whackHammer, whackMole } = GAME_CHARACTER_ART;

/**
 * Keeps the order of the indexes and any repeats: 0, 1, 0 on the gomoku stones gives three
 * entries, the first and last of the same frame. A single index still gives an array, which is
 * what mobile takes.
 */
const framesOf = (sheet: GameSheet, ...indexes: number[]) => indexes.map((index) => frameOf(sheet, index));

/**
 * The Record type demands an entry for each DesktopGameId, so a new game does not compile until it
 * has a poster. Optional parts really are left out: combat has no mobile, catch and bounce have no
 * playmate, and several entries have no focus, so code that reads an entry has to cope with that.
 */
export const GAME_POSTERS: Readonly<Record<DesktopGameId, GamePosterArt>> = {
  rps: { cloth: "teal", backdrop: STAGES.rps, playmate: combatWarm, mobile: framesOf(TABLETOP_FX.rpsHands, 0, 1, 2) },
  gomoku: {
    cloth: "scarf",
    backdrop: STAGES.gomoku,
    focus: 1,
    playmate: combatWarm,
    mobile: framesOf(TABLETOP_FX.gomokuStones, 0, 1, 0),
  },
  dice: {
    cloth: "plum",
    backdrop: STAGES.dice,
    playmate: combatWarm,
    mobile: framesOf(TABLETOP_FX.diceFaces, 5, 2, 4),
  },
  claw: {
    cloth: "teal",
    backdrop: STAGES.claw,
    playmate: frameOf(CLAW_SPRITES.toys, 0),
    mobile: [frameOf(CLAW_SPRITES.toys, 8), frameOf(CLAW_SPRITES.mechanism, 0), frameOf(CLAW_SPRITES.toys, 10)],
  },
  match3: {
    cloth: "plum",
    backdrop: STAGES.match3,
    playmate: combatCool,
    mobile: framesOf(MATCH3_SPRITES.pieces, 0, 1, 24),
  },
  jigsaw: { cloth: "teal", backdrop: JIGSAW_ART.lakeside, playmate: combatCool, mobile: [JIGSAW_ART.medal] },
  tetris: {
    cloth: "teal",
    backdrop: STAGES.tetris,
    focus: 1,
    playmate: combatWarm,
    mobile: framesOf(BLOCKS_ART.cushions, 6, 3, 1),
  },
  whack: {
    cloth: "plum",
    backdrop: STAGES.whack,
    playmate: whackMole,
    mobile: [frameOf(WHACK_ART.scraps, 0), whackHammer],
  },
  bomber: {
    cloth: "scarf",
    backdrop: BOMBER_ART.playroom,
    playmate: frameOf(BOMBER_ART.things, 5),
    mobile: framesOf(BOMBER_ART.things, 0, 3, 10),
  },
  combat: { cloth: "teal", backdrop: STAGES.combat, playmate: combatCool },
  fishing: { cloth: "teal", backdrop: STAGES.fishing, focus: 1, playmate: fishingFish, mobile: [FISHING_TACKLE.hook] },
  "bark-duel": {
    cloth: "scarf",
    backdrop: STAGES["bark-duel"],
    playmate: frameOf(BARK_DUEL_ART.portraits, 0),
    mobile: framesOf(BARK_DUEL_ART.tokens, 5, 9, 10),
  },
  volleyball: {
    cloth: "scarf",
    backdrop: STAGES.volleyball,
    focus: 0.15,
    playmate: combatCool,
    mobile: framesOf(ARCADE_SPRITES.ball, 0),
  },
  catch: { cloth: "plum", backdrop: STAGES.catch, focus: 0.95, mobile: framesOf(ARCADE_SPRITES.treasures, 1, 0, 3) },
  bounce: { cloth: "teal", backdrop: STAGES.bounce, focus: 0.8, mobile: framesOf(ARCADE_SPRITES.clouds, 0, 1, 2) },
};
