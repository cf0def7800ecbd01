import { gamePicture, gameSheet, gameStrip } from "../kit/art/game-art";

export const CLAW_SPRITES = {
  cabinet: gamePicture("claw/claw-plush-arcade-v1", 1728, 1278),
  toys: gameSheet("claw/claw-toy-atlas-v1", 256, 24, 6),
  mechanism: gameSheet("claw/claw-mechanism-v1", 360, 12, 4),
  chute: gamePicture("claw/claw-chute-v1", 368, 384),
  grabSpark: gameStrip("claw/claw-grab-spark-v1", [35, 45, 60, 75, 90, 115, 140, 180]),
  prizeBurst: gameStrip("claw/claw-prize-burst-v1", [35, 45, 55, 70, 90, 115, 145, 190]),
};

/** The frames of the mechanism. Those from 0 to `closed` show the claw closing. */
export const CLAW_FRAMES = { closed: 9, rearFinger: 10, trolley: 11 };
