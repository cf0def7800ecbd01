import { gamePicture, gameSheet, gameStrip } from "../kit/art/game-art";

/** The hands fill a third of the stage, so their frames are larger than an effect's. */
const HAND = 480;
const DIE = 384;
const REVEAL_MS = [35, 40, 42, 45, 48, 55, 65, 90];
const TUMBLE_MS = [55, 65, 70, 75, 80, 90, 100, 115];

export const TABLETOP_STAGES = {
  rps: gamePicture("tabletop/rps-plush-studio-v2", 1440, 1120),
  gomoku: gamePicture("tabletop/gomoku-felt-salon-v1", 1520, 1400),
  dice: gamePicture("tabletop/dice-star-arena-v1", 1440, 1120),
};

export const TABLETOP_POSTERS = {
  gomoku: gamePicture("tabletop/gomoku-poster-v1", 600, 1480),
};

export const TABLETOP_FX = {
  /** Rock, scissors, paper. */
  rpsHands: gameSheet("tabletop/rps-soft-hands-v2", HAND, 3),
  rpsRockReveal: gameStrip("tabletop/rps-rock-reveal-v2", REVEAL_MS, HAND),
  rpsScissorsReveal: gameStrip("tabletop/rps-scissors-reveal-v2", REVEAL_MS, HAND),
  rpsPaperReveal: gameStrip("tabletop/rps-paper-reveal-v2", REVEAL_MS, HAND),
  rpsRockWin: gameStrip("tabletop/rps-rock-win-v3", [55, 55, 65, 75, 85, 105, 140, 220], HAND),
  rpsScissorsWin: gameStrip("tabletop/rps-scissors-win-v3", [50, 55, 60, 70, 85, 110, 150, 220], HAND),
  rpsPaperWin: gameStrip("tabletop/rps-paper-win-v3", [55, 60, 70, 80, 95, 120, 155, 230], HAND),
  celebrationBurst: gameStrip("tabletop/celebration-burst-v2", [35, 45, 55, 70, 90, 115, 145, 190], 384),
  gomokuButtonDrop: gameStrip("tabletop/gomoku-button-drop-v2", [30, 40, 50, 55, 65, 70]),
  /** The user's button, then the opponent's. */
  gomokuStones: gameSheet("tabletop/gomoku-stones-v1", 128, 2),
  /** One to six. */
  diceFaces: gameSheet("tabletop/dice-faces-v1", DIE, 6),
  diceTumbleRight: gameStrip("tabletop/dice-tumble-right-v1", TUMBLE_MS, DIE),
  diceTumbleLeft: gameStrip("tabletop/dice-tumble-left-v1", TUMBLE_MS, DIE),
  diceSoftImpact: gameStrip("tabletop/dice-soft-impact-v2", [30, 40, 45, 50, 55, 45, 50, 45], 384),
  /** The place of a star that is still to be won, then the star. */
  scoreStars: gameSheet("tabletop/score-stars-v1", 128, 2),
};
