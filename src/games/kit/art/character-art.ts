import { gamePicture, gameSheet } from "./game-art";

/** The dolls of the roles. The warm and the cool doll also stand in for players without a picture. */
export const GAME_CHARACTER_ART = {
  fishingFish: gamePicture("characters/fishing-fish-doll-v1", 512),
  fishingAngler: gamePicture("characters/fishing-angler-doll-v1", 512),

  whackMole: gamePicture("characters/whack-mole-doll-v1", 512),
  whackHammer: gamePicture("characters/whack-hammer-doll-v1", 512),

  combatWarm: gamePicture("characters/combat-warm-doll-v1", 512),
  combatCool: gamePicture("characters/combat-cool-doll-v1", 512),
} as const;

/** One beat of the tail, and one turn of the reel. */
export const GAME_CHARACTER_ACTIONS = {
  fishingFish: gameSheet("characters/fishing-fish-action-v2", 256, 8),
  fishingAngler: gameSheet("characters/fishing-angler-reel-v2", 300, 6),
};
