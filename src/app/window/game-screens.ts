/*
 * Maps each game's id to a function that loads its screen component. The import runs inside the
 * function, so building this table loads no game, and each loader resolves to the named component
 * instead of the whole module.
 */
import type { GameScreens } from "../../games/host/window/screen-loaders";

// One row a game, in the order of the menu. A game's code is loaded when it is first played.
export const GAME_SCREENS: GameScreens = {
  // The keys are the ids that sessions carry, and they need not match the folder or component
  // name.
  rps: async () => (await import("../../games/tabletop/rps/window/rps-game")).RockPaperScissorsGame,
  gomoku: async () => (await import("../../games/tabletop/gomoku/window/gomoku-game")).GomokuGame,
  dice: async () => (await import("../../games/tabletop/dice/window/dice-game")).DiceDuelGame,
  claw: async () => (await import("../../games/claw/window/claw-game")).ClawGame,
  match3: async () => (await import("../../games/match3/window/match3-game")).Match3Game,
  // The id "tetris" belongs to the game in the blocks folder, as it does in the listings.
  tetris: async () => (await import("../../games/blocks/window/blocks-game")).SmashTetrisGame,
  whack: async () => (await import("../../games/whack/window/whack-game")).WhackGame,
  combat: async () => (await import("../../games/combat/window/combat-game")).CombatGame,
  jigsaw: async () => (await import("../../games/jigsaw/window/jigsaw-game")).JigsawGame,
  bomber: async () => (await import("../../games/bomber/window/bomber-game")).BomberGame,
  "bark-duel": async () => (await import("../../games/bark-duel/window/bark-duel-game")).BarkDuelGame,
  fishing: async () => (await import("../../games/fishing/window/fishing-game")).FishingGame,
  volleyball: async () => (await import("../../games/arcade/volleyball/window/volleyball-game")).VolleyballGame,
  catch: async () => (await import("../../games/arcade/catch/window/catch-game")).CatchGame,
  bounce: async () => (await import("../../games/arcade/bounce/window/bounce-game")).BounceGame,
};
