import { gamePicture, gameSheet } from "../kit/art/game-art";
import { BOMBER_COLUMNS, BOMBER_ROWS } from "./bomber-state";

export const BOMBER_CELL_PX = 48;
export const BOMBER_STAGE = { width: BOMBER_COLUMNS * BOMBER_CELL_PX, height: BOMBER_ROWS * BOMBER_CELL_PX };

/** The frames of the sheet, in order. The last four are the power-ups. */
export const BOMBER_THINGS = [
  "crate0",
  "crate1",
  "crate2",
  "lit-bomb",
  "blaze",
  "bot1",
  "bot2",
  "bomb",
  "flame",
  "speed",
  "shield",
] as const;

export type BomberThing = (typeof BOMBER_THINGS)[number];

export const BOMBER_ART = {
  /** The floor with the walls on it. */
  playroom: gamePicture("bomber/bomber-playroom-v1", BOMBER_STAGE.width * 2.5, BOMBER_STAGE.height * 2.5),
  things: gameSheet("bomber/bomber-things-v1", 160, BOMBER_THINGS.length),
};
