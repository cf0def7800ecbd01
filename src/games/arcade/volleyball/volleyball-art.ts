import { gamePicture, gameSheet } from "../../kit/art/game-art";

export const VOLLEYBALL_ART = {
  beach: gamePicture("arcade/volleyball-beach-v1", 1260, 840),
  ball: gameSheet("arcade/volleyball-ball-v1", 128, 1),
  net: gameSheet("arcade/volleyball-net-v1", { width: 120, height: 375 }, 1),
  /** The back and the front of the player's swim ring, then of the AI's. */
  swimRings: gameSheet("arcade/volleyball-rings-v1", { width: 192, height: 108 }, 4),
};
