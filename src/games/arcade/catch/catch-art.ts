import { gamePicture, gameSheet } from "../../kit/art/game-art";

export const CATCH_ART = {
  harbor: gamePicture("arcade/catch-harbor-v1", 1260, 840),
  /** In the order of the kinds. */
  treasures: gameSheet("arcade/catch-treasures-v1", 128, 5),
  boat: gameSheet("arcade/catch-boat-v1", { width: 256, height: 128 }, 1),
};
