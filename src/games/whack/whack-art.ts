import { gamePicture, gameSheet } from "../kit/art/game-art";

export const WHACK_ACTORS = ["mole", "stunnedMole", "decoy", "hammer", "strikingHammer"] as const;
export const WHACK_SCRAPS = ["star", "spark", "clod", "fluff", "ring", "lens"] as const;

export type WhackActor = (typeof WHACK_ACTORS)[number];
export type WhackScrap = (typeof WHACK_SCRAPS)[number];

export const WHACK_ART = {
  garden: gamePicture("whack-plush-garden-v3", 1520, 912),
  actors: gameSheet("whack/whack-actors-v1", 320, WHACK_ACTORS.length),
  scraps: gameSheet("whack/whack-scraps-v1", 128, WHACK_SCRAPS.length),
  /** The front of a molehill, laid over whoever stands in it. Its middle is the hole's. */
  lip: gamePicture("whack/whack-molehill-lip-v1", 320, 160),
  /** The stitched ring round the hole that the hammer aims at. */
  aim: gamePicture("whack/whack-aim-ring-v1", 340, 170),
};
