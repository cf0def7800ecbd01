import type { DesktopGameId } from "../../companions/games/desktop-games";
import type { Size } from "../../shell/geometry";

/** The pet window's size in pixels while it is a game's board. */
export const GAME_BOARD_SIZES: Readonly<Record<DesktopGameId, Size>> = {
  rps: { width: 760, height: 680 },
  gomoku: { width: 800, height: 820 },
  dice: { width: 760, height: 680 },
  claw: { width: 940, height: 780 },
  match3: { width: 1120, height: 780 },
  jigsaw: { width: 1180, height: 820 },
  tetris: { width: 1040, height: 780 },
  whack: { width: 840, height: 720 },
  bomber: { width: 760, height: 620 },
  combat: { width: 980, height: 760 },
  fishing: { width: 920, height: 740 },
  "bark-duel": { width: 980, height: 760 },
  volleyball: { width: 680, height: 520 },
  catch: { width: 680, height: 520 },
  bounce: { width: 680, height: 520 },
};
