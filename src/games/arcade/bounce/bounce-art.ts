/*
 * Gathers the pictures of the bounce game, the sky as a single picture and the rest as sheets.
 */
import { gamePicture, gameSheet } from "../../kit/art/game-art";

export const BOUNCE_ART = {
  sky: gamePicture("arcade/bounce-sky-v1", 1260, 1680),
  /** Three colors. */
  clouds: gameSheet("arcade/bounce-clouds-v1", { width: 288, height: 120 }, 3),
  finishLine: gameSheet("arcade/bounce-finish-v1", { width: 1260, height: 168 }, 1),
};
