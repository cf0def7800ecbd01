/*
 * Lists what is to be painted for the tabletop games, pairing the picture records of the game's
 * sources with the functions that paint them. A stage has one painter for one picture; a sheet's
 * painter gets an `index` that counts frames from 0 and picks the sign, the face or the pose.
 * Stones, score stars and the angles of the tumbling die are worked out here, while the larger
 * painters are imported.
 */
import { GAME_CHARACTER_ART } from "../../../src/games/kit/art/character-art";
import { TABLETOP_FX, TABLETOP_STAGES } from "../../../src/games/tabletop/tabletop-art";
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { hem, type Side } from "../../felt/points";
import { ellipse, starShape } from "../../felt/shapes";
import type { ArtJob } from "../../pipeline/job";
import { felt, INK } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { teddy } from "../../world/kit/toys";
import { effectJob } from "../kit/effect-painter";
import { confetti, ring } from "../kit/effects";
import { sheetJob, stageJob, stillJob } from "../kit/picture-jobs";
import { type Attitude, die } from "./die";
import { throwFrame, winFrame } from "./hand-moves";
import { HAND_FRAME, hand } from "./hands";
import { diceArena, gomokuSalon, rpsStudio } from "./stages";

const GAME = "tabletop";
/**
 * The width of a hand's frame for the sheet jobs. It isn't the HANDS table of ./hands, which holds
 * skins and parts.
 */
const HANDS = { designWidth: HAND_FRAME };

/**
 * The order counts: the `rpsHands` sheet takes its sign from here by index, so 0 is rock, 1
 * scissors and 2 paper, and a fourth frame would find no row.
 */
const SIGNS = [
  ["rock", TABLETOP_FX.rpsRockReveal, TABLETOP_FX.rpsRockWin],
  ["scissors", TABLETOP_FX.rpsScissorsReveal, TABLETOP_FX.rpsScissorsWin],
  ["paper", TABLETOP_FX.rpsPaperReveal, TABLETOP_FX.rpsPaperWin],
] as const;

const AT_REST: Attitude = [9, 13, 0];

/** It ends on a corner, so that no face seems to be the result. */
function tumbling(frame: number, towards: Side): Attitude {
  // Runs to 0 in frame 7, where the attitude is [45, 35, 0] in either direction. Frame 0 towards
  // the right has turns of -7 and so [-172, -329, -119].
  const turns = (frame - 7) * towards;
  return [45 + turns * 31, 35 + turns * 52, turns * 17];
}

function stone(stage: Diorama, color: string): void {
  // Radius 61 in a width of 128 leaves a margin of 3; the seam runs 8 inside the edge.
  stage.piece(ellipse(64, 64, 61), felt(color, 24));
  stitch(stage, ellipse(64, 64, 53), { closed: true, length: 9, gap: 7, width: 3.4, color: INK.thread });
}

function scoreStar(stage: Diorama, won: boolean): void {
  const seam = { closed: true, length: 8, gap: 6, width: 3.6, color: INK.white };
  // A lost star is pale and almost flat, with a puff of 5 in place of 24, and gets no button.
  star(stage, 64, 68, 62, won ? "#ffcf48" : "#d8bcb0", { notch: 0.58, puff: won ? 24 : 5 });
  // Repeats the center, radius and notch of the star above, so that the seam stays 9 inside its
  // edge; change both together.
  stitch(stage, hem(starShape(64, 68, 62, 5, 0.58), 9), seam);
  if (won) button(stage, 64, 68, 15, INK.coral, INK.thread);
}

/**
 * In the sheets with two states, index 0 is the orange stone and the lost star, index 1 the blue
 * stone and the won star. A sign adds two jobs, the throw and then the win.
 */
export const jobs: ArtJob[] = [
  stageJob(GAME, TABLETOP_STAGES.rps, rpsStudio, { designWidth: 720, hour: "day" }),
  stageJob(GAME, TABLETOP_STAGES.dice, diceArena, { designWidth: 720, hour: "night" }),
  stageJob(GAME, TABLETOP_STAGES.gomoku, gomokuSalon, { designWidth: 760, hour: "day" }),

  sheetJob(GAME, TABLETOP_FX.rpsHands, (stage, { index }) => hand(stage, SIGNS[index]![0]), HANDS),
  ...SIGNS.flatMap(([sign, reveal, win]) => [
    sheetJob(GAME, reveal, (stage, { index }) => throwFrame(stage, sign, index), HANDS),
    sheetJob(GAME, win, (stage, { index }) => winFrame(stage, sign, index), HANDS),
  ]),

  sheetJob(GAME, TABLETOP_FX.diceFaces, (stage, { index }) => die(stage, index + 1, AT_REST)),
  sheetJob(GAME, TABLETOP_FX.diceTumbleRight, (stage, { index }) => die(stage, 5, tumbling(index, 1))),
  sheetJob(GAME, TABLETOP_FX.diceTumbleLeft, (stage, { index }) => die(stage, 4, tumbling(index, -1))),
  sheetJob(GAME, TABLETOP_FX.gomokuStones, (stage, { index }) => stone(stage, index ? "#3690c0" : "#ff8f45"), {
    designWidth: 128,
  }),
  sheetJob(GAME, TABLETOP_FX.scoreStars, (stage, { index }) => scoreStar(stage, index === 1), { designWidth: 128 }),

  effectJob(GAME, TABLETOP_FX.celebrationBurst, confetti, { strength: 1.2 }),
  effectJob(GAME, TABLETOP_FX.gomokuButtonDrop, ring, { color: "#f4776a" }),
  effectJob(GAME, TABLETOP_FX.diceSoftImpact, ring, { strength: 1.2 }),

  stillJob(GAME, GAME_CHARACTER_ART.combatWarm, (stage) => teddy(stage, [52, 100], "awake", "#eea45e"), {
    designWidth: 104,
  }),
  stillJob(GAME, GAME_CHARACTER_ART.combatCool, (stage) => teddy(stage, [52, 100], "awake", "#86c0e0"), {
    designWidth: 104,
  }),
];
