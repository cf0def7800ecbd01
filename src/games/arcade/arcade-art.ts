import { gameSheet } from "../kit/art/game-art";

export const ARCADE_SPRITES = {
  /** Three colors. */
  clouds: gameSheet("arcade/bounce-clouds-v1", { width: 288, height: 120 }, 3),
  finishLine: gameSheet("arcade/bounce-finish-v1", { width: 1260, height: 168 }, 1),
  /** In the order of the kinds. */
  treasures: gameSheet("arcade/catch-treasures-v1", 128, 5),
  boat: gameSheet("arcade/catch-boat-v1", { width: 256, height: 128 }, 1),
  ball: gameSheet("arcade/volleyball-ball-v1", 128, 1),
  net: gameSheet("arcade/volleyball-net-v1", { width: 120, height: 375 }, 1),
  /** The back and the front of the player's swim ring, then of the AI's. */
  swimRings: gameSheet("arcade/volleyball-rings-v1", { width: 192, height: 108 }, 4),
};
