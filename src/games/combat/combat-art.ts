/*
 * Builds the rooftop picture by name for other modules to import.
 */
import { gamePicture } from "../kit/art/game-art";

export const COMBAT_ROOFTOP = gamePicture("combat-plush-rooftop-v2", 1600, 920);
