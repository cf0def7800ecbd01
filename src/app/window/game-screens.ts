import type { GameScreens } from "../../games/host/window/screen-loaders";

// One row a game, in the order of the menu. A game's code is loaded when it is first played.
export const GAME_SCREENS: GameScreens = {
  // rps
  // gomoku
  // dice
  // claw
  match3: async () => (await import("../../games/match3/window/match3-game")).Match3Game,
  // jigsaw
  // tetris
  // whack
  // bomber
  // combat
  // fishing
  // bark-duel
  // volleyball
  // catch
  // bounce
};
