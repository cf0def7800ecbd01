/*
 * Gives each role its picture address, ready for an img element.
 */
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { FishingRole } from "../fishing-state";

export const ROLE_DOLLS: Record<FishingRole, string> = {
  fish: GAME_CHARACTER_ART.fishingFish.src,
  rod: GAME_CHARACTER_ART.fishingAngler.src,
};
