import { gamePicture } from "./game-art";

/** The backdrop of each game that has one; the play guide shows it too. */
export const GAME_STAGE_ART = {
  bounce: gamePicture("arcade/bounce-sky-v1", 1260, 1680),
  catch: gamePicture("arcade/catch-harbor-v1", 1260, 840),
  volleyball: gamePicture("arcade/volleyball-beach-v1", 1260, 840),
  fishing: gamePicture("fishing-toy-cove-v2", 1710, 1170),
  whack: gamePicture("whack-plush-garden-v3", 1520, 912),
  tetris: gamePicture("blocks/blocks-sewing-room-v1", 1920, 1200),
  combat: gamePicture("combat-plush-rooftop-v2", 1600, 920),
  "bark-duel": gamePicture("bark-duel/bark-duel-three-lane-arena-v1", 1880, 1000),
  rps: gamePicture("tabletop/rps-plush-studio-v2", 1440, 1120),
  gomoku: gamePicture("tabletop/gomoku-felt-salon-v1", 1520, 1400),
  dice: gamePicture("tabletop/dice-star-arena-v1", 1440, 1120),
  claw: gamePicture("claw/claw-plush-arcade-v1", 1728, 1278),
  match3: gamePicture("match3/match3-plush-arena-v1", 1980, 1080),
};
