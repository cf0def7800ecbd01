/*
 * Lists the art jobs for the blocks game: the sewing room as a stage, and two sheets of small
 * pictures, one for the cushions and one for the scraps. A sheet's painter gets a frame index,
 * looks up the kind in the game's own list, and draws it around the middle of the frame.
 */
import { BLOCK_SCRAPS, BLOCKS_ART, type BlockScrap } from "../../../src/games/blocks/blocks-art";
import { TETROMINO_TYPES } from "../../../src/games/blocks/pieces";
import { ROOM_SIZE } from "../../../src/games/blocks/room-layout";
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { cycle, outline, slab } from "../../felt/outlines";
import { flower } from "../../felt/shapes";
import type { ArtJob } from "../../pipeline/job";
import { chrome, felt, fleece, INK } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { sheetJob, stageJob } from "../kit/picture-jobs";
import { cushion } from "./cushions";
import { sewingRoom } from "./sewing-room";

/**
 * The frames are 46 units wide, so [23, 23] below is their middle. A cushion spans 42.8 units,
 * which leaves 1.6 free on either side.
 */
const SMALL = { designWidth: 46, quality: 94 };

/** Around their middles. The pale ones take a tint in the game. */
const SCRAPS: Record<BlockScrap, (stage: Diorama) => void> = {
  outline(stage) {
    stitch(stage, slab(-18, -18, 36, 36, 7), { closed: true, length: 6.5, gap: 4.5, width: 2.6, color: INK.white });
  },
  fluff: (stage) => stage.piece(flower(0, 0, 5, 9, 9), fleece(INK.white, 12)),
  spark: (stage) => star(stage, 0, 0, 20, INK.white, { points: 4, notch: 0.4 }),
  peg(stage) {
    stage.piece(slab(-6, -20, 12, 40, 4), felt(INK.pine, 5));
    // The chrome band is wider than the peg, 14 against 12, and sewn after it, so it wraps around
    // the wood.
    stage.piece(slab(-7, -4, 14, 4, 2), chrome(2));
  },
  marker(stage) {
    // The marker's tip is at x = 22, so it points right when unturned.
    stage.piece(outline("22,0! 2,13 -14,11 -19,0 -14,-11 2,-13"), felt(INK.red, 10));
    button(stage, -4, 0, 8, INK.cream, INK.red);
  },
};

/**
 * The index wraps around the lists of kinds, whose order therefore fixes which frame shows which
 * picture.
 */
export const jobs: ArtJob[] = [
  stageJob("blocks", BLOCKS_ART.room, sewingRoom, { designWidth: ROOM_SIZE.width, supersample: 2, hour: "day" }),
  sheetJob(
    "blocks",
    BLOCKS_ART.cushions,
    (stage, { index }) => cushion(stage, [23, 23], cycle(TETROMINO_TYPES, index)),
    SMALL,
  ),
  sheetJob(
    "blocks",
    BLOCKS_ART.scraps,
    (stage, { index }) => stage.put([23, 23], () => SCRAPS[cycle(BLOCK_SCRAPS, index)](stage)),
    SMALL,
  ),
];
