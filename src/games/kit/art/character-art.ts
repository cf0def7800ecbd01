import { gamePicture, gameStrip } from "./game-art";

/** The dolls of the roles. The warm and the cool doll also stand in for players without a picture. */
export const GAME_CHARACTER_ART = {
  fishingFish: { ...gamePicture("characters/fishing-fish-doll-v1", 947, 825), anchor: "center" },
  fishingAngler: { ...gamePicture("characters/fishing-angler-doll-v1", 805, 1050), anchor: "bottom-center" },

  whackMole: gamePicture("characters/whack-mole-doll-v1", 512),
  whackHammer: gamePicture("characters/whack-hammer-doll-v1", 512),

  combatWarm: gamePicture("characters/combat-warm-doll-v1", 512),
  combatCool: gamePicture("characters/combat-cool-doll-v1", 512),
} as const;

export const GAME_CHARACTER_ACTIONS = {
  fishingFish: {
    ...gameStrip("characters/fishing-fish-action-v2", [120, 90, 120, 90]),
    anchor: "center",
    displayScale: 0.44,
  },
  fishingAngler: {
    ...gameStrip("characters/fishing-angler-reel-v2", [80, 70, 85, 95]),
    anchor: "bottom-center",
    displayScale: 0.54,
  },
} as const;
