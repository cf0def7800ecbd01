/*
 * Gathers the games' play guides into one table by game id. The texts are still rows of all
 * locales here; `buildGameGuide` words an entry for one locale when it is shown.
 */
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { BARK_DUEL_GUIDE } from "./games/bark-duel-texts";
import { BLOCKS_GUIDE } from "./games/blocks-texts";
import { BOMBER_GUIDE } from "./games/bomber-texts";
import { BOUNCE_GUIDE } from "./games/bounce-texts";
import { CATCH_GUIDE } from "./games/catch-texts";
import { CLAW_GUIDE } from "./games/claw-texts";
import { COMBAT_GUIDE } from "./games/combat-texts";
import { DICE_GUIDE } from "./games/dice-texts";
import { FISHING_GUIDE } from "./games/fishing-texts";
import { GOMOKU_GUIDE } from "./games/gomoku-texts";
import { JIGSAW_GUIDE } from "./games/jigsaw-texts";
import { MATCH3_GUIDE } from "./games/match3-texts";
import { RPS_GUIDE } from "./games/rps-texts";
import { VOLLEYBALL_GUIDE } from "./games/volleyball-texts";
import { WHACK_GUIDE } from "./games/whack-texts";
import type { GameGuideEntry } from "./guide-entry";

/**
 * The record type makes the compiler refuse a game id without a guide, so a new id needs its row
 * here. An id may differ from its guide's name: `tetris` takes `BLOCKS_GUIDE`.
 */
export const GAME_GUIDES: Readonly<Record<DesktopGameId, GameGuideEntry>> = {
  rps: RPS_GUIDE,
  gomoku: GOMOKU_GUIDE,
  dice: DICE_GUIDE,
  claw: CLAW_GUIDE,
  match3: MATCH3_GUIDE,
  jigsaw: JIGSAW_GUIDE,
  tetris: BLOCKS_GUIDE,
  whack: WHACK_GUIDE,
  bomber: BOMBER_GUIDE,
  combat: COMBAT_GUIDE,
  fishing: FISHING_GUIDE,
  "bark-duel": BARK_DUEL_GUIDE,
  volleyball: VOLLEYBALL_GUIDE,
  catch: CATCH_GUIDE,
  bounce: BOUNCE_GUIDE,
};
