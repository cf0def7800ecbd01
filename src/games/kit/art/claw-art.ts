/*
 * Describes the claw game's sprites. Twelve toys in 4 columns of 256 pixels make an atlas of 1024
 * × 768.
 */
import { gameSheet, gameStrip } from "./game-art";

export const CLAW_SPRITES = {
  toys: gameSheet("claw/claw-toy-atlas-v1", 256, 12, 4),
  mechanism: gameStrip("claw/claw-mechanism-v1", [90, 70, 90, 80, 100, 120, 100, 160]),
  grabSpark: gameStrip("claw/claw-grab-spark-v1", [35, 45, 60, 75, 90, 115, 140, 180]),
  prizeBurst: gameStrip("claw/claw-prize-burst-v1", [35, 45, 55, 70, 90, 115, 145, 190]),
};
