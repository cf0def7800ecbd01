import { gamePicture, gameSheet } from "../kit/art/game-art";
import { TETROMINO_TYPES } from "./pieces";

export const BLOCK_SCRAPS = ["outline", "fluff", "spark", "peg", "marker"] as const;

export type BlockScrap = (typeof BLOCK_SCRAPS)[number];

export const BLOCKS_ART = {
  room: gamePicture("blocks/blocks-sewing-room-v1", 1920, 1200),
  /** One cell of each piece, in the order of the types. */
  cushions: gameSheet("blocks/blocks-cushions-v1", 72, TETROMINO_TYPES.length),
  scraps: gameSheet("blocks/blocks-scraps-v1", 72, BLOCK_SCRAPS.length),
};
