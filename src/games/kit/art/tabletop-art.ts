/*
 * Gathers the hands, reveals, wins and other effects of the tabletop games in one table. Each
 * strip carries its own list of times in milliseconds.
 */
import { gameSheet, gameStrip } from "./game-art";

/**
 * The three reveals have equal times, 420 ms in all, so none gives its hand away by its pace; keep
 * them equal. The wins may differ: rock and scissors take 800 ms, paper 865 ms.
 */
export const TABLETOP_FX = {
  /** Rock, scissors, paper. */
  rpsHands: gameSheet("tabletop/rps-soft-hands-v2", 256, 3),
  rpsRockReveal: gameStrip("tabletop/rps-rock-reveal-v2", [35, 40, 42, 45, 48, 55, 65, 90]),
  rpsScissorsReveal: gameStrip("tabletop/rps-scissors-reveal-v2", [35, 40, 42, 45, 48, 55, 65, 90]),
  rpsPaperReveal: gameStrip("tabletop/rps-paper-reveal-v2", [35, 40, 42, 45, 48, 55, 65, 90]),
  rpsRockWin: gameStrip("tabletop/rps-rock-win-v3", [55, 55, 65, 75, 85, 105, 140, 220]),
  rpsScissorsWin: gameStrip("tabletop/rps-scissors-win-v3", [50, 55, 60, 70, 85, 110, 150, 220]),
  rpsPaperWin: gameStrip("tabletop/rps-paper-win-v3", [55, 60, 70, 80, 95, 120, 155, 230]),
  celebrationBurst: gameStrip("tabletop/celebration-burst-v2", [35, 45, 55, 70, 90, 115, 145, 190]),
  gomokuButtonDrop: gameStrip("tabletop/gomoku-button-drop-v2", [30, 40, 50, 55, 65, 70]),
  diceBlankTumble: gameStrip("tabletop/dice-blank-tumble-v2", [55, 65, 70, 75, 80, 90, 100, 115]),
  diceSoftImpact: gameStrip("tabletop/dice-soft-impact-v2", [30, 40, 45, 50, 55, 45, 50, 45]),
};
