import { BOUNCE_LISTING } from "../../games/arcade/bounce/window/bounce-listing";
import { CATCH_LISTING } from "../../games/arcade/catch/window/catch-listing";
import { VOLLEYBALL_LISTING } from "../../games/arcade/volleyball/window/volleyball-listing";
import { BARK_DUEL_LISTING } from "../../games/bark-duel/window/bark-duel-listing";
import { BLOCKS_LISTING } from "../../games/blocks/window/blocks-listing";
import { BOMBER_LISTING } from "../../games/bomber/window/bomber-listing";
import { CLAW_LISTING } from "../../games/claw/window/claw-listing";
import { COMBAT_LISTING } from "../../games/combat/window/combat-listing";
import { FISHING_LISTING } from "../../games/fishing/window/fishing-listing";
import type { GameListings } from "../../games/host/window/game-listing";
import { JIGSAW_LISTING } from "../../games/jigsaw/window/jigsaw-listing";
import { MATCH3_LISTING } from "../../games/match3/window/match3-listing";
import { DICE_LISTING } from "../../games/tabletop/dice/window/dice-listing";
import { GOMOKU_LISTING } from "../../games/tabletop/gomoku/window/gomoku-listing";
import { RPS_LISTING } from "../../games/tabletop/rps/window/rps-listing";
import { WHACK_LISTING } from "../../games/whack/window/whack-listing";

/** Every game, as the host knows it. */
export const GAME_LISTINGS: GameListings = {
  rps: RPS_LISTING,
  gomoku: GOMOKU_LISTING,
  dice: DICE_LISTING,
  claw: CLAW_LISTING,
  match3: MATCH3_LISTING,
  jigsaw: JIGSAW_LISTING,
  tetris: BLOCKS_LISTING,
  whack: WHACK_LISTING,
  bomber: BOMBER_LISTING,
  combat: COMBAT_LISTING,
  fishing: FISHING_LISTING,
  "bark-duel": BARK_DUEL_LISTING,
  volleyball: VOLLEYBALL_LISTING,
  catch: CATCH_LISTING,
  bounce: BOUNCE_LISTING,
};
