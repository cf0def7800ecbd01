// A puppet theater with two quilts to play on, drawn in the game's own stage pixels.
import { BOARD_SIZE } from "../../../src/games/match3/board/match3-board";
import { BOARD_LEFT, BOARD_SIDE, BOARD_TOP, CELL_SIDE } from "../../../src/games/match3/presentation/layout";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { outline, sweep } from "../../felt/outlines";
import { creases, dots, layered, ombre, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { inset } from "../../felt/points";
import { ellipse, frameShape, roundedRect } from "../../felt/shapes";
import { backing, felt, INK, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { floorboards, rug, wall } from "../../world/kit/interior";
import { fairyLights } from "../../world/kit/lamps";
import { sleepingCat, teddy } from "../../world/kit/toys";
import { curtain, scalloped } from "../../world/kit/windows";

const WARM = "#d9574f";
const COOL = "#3f939b";
/**
 * How far the felt frame reaches beyond the board. Its inner edge lies 2 units outside the board,
 * so the band is 15 wide.
 */
const RIM = 17;

/**
 * Builds one board from the bottom up: dark cloth, checkered patches, frame, seam and corner
 * buttons. Each piece lies on those before it, so the frame has to follow the cloth whose edge it
 * covers.
 */
function quilt(stage: Diorama, left: number, rim: string, [dark, light]: readonly [string, string]): void {
  const around = (margin: number, radius: number) =>
    roundedRect(left - margin, BOARD_TOP - margin, BOARD_SIDE + 2 * margin, BOARD_SIDE + 2 * margin, radius);
  // One unit short of the frame's reach, so that the cloth ends under the felt and does not peep
  // out around it.
  stage.piece(around(RIM - 1, 26), backing(dark, shadowed(0.5, 14, 8)));
  for (let row = 0; row < BOARD_SIZE; row++) {
    for (let column = 0; column < BOARD_SIZE; column++) {
      const [x, y] = [left + column * CELL_SIDE, BOARD_TOP + row * CELL_SIDE];
      const cloth = backing((row + column) % 2 ? dark : light, { height: 0.4, sheen: 0.1, ...shadowed(0.25, 2, 1) });
      // Trimming 0.7 from each side leaves 1.4 between neighbors, where the dark cloth shows
      // through as a seam.
      stage.piece(roundedRect(x + 0.7, y + 0.7, CELL_SIDE - 1.4, CELL_SIDE - 1.4, 8), cloth);
    }
  }
  stage.piece(frameShape(around(RIM, 27), around(2, 11)), felt(rim, 8, shadowed(0.55, 5, 2)));
  // Runs along the middle of the band: (17 + 2) / 2 = 9.5.
  stitch(stage, around(9.5, 19), { closed: true, length: 8, gap: 6, width: 2, color: INK.thread });
  for (const x of [left - 6, left + BOARD_SIDE + 6]) {
    for (const y of [BOARD_TOP - 6, BOARD_TOP + BOARD_SIDE + 6]) button(stage, x, y, 9, INK.gold, INK.thread);
  }
}

/** The page writes the clocks and the legend on it. */
function banner(stage: Diorama): void {
  const cloth = outline("486,-10! 614,-10! 614,436! 550,470! 486,436!");
  // The negative inset widens the outline by 5, which leaves a gold edge around the cloth that is
  // laid over it.
  stage.piece(inset(cloth, -5), felt(INK.gold, 5, shadowed(0.4, 10, 7)));
  sewn(stage, cloth, backing("#fff6e6"), "#d9b48a", 5);
  stage.piece(ellipse(550, 482, 10), felt(WARM, 10, { material: "sherpa" }));
}

/**
 * The loose end starts at (10, 14), about 17 from the middle and so within the ball's radius of
 * 18. Drawn first, it seems to come out from under the ball.
 */
const yarnBall = prop((stage, color: string) => {
  yarn(stage, sweep("10,14 30,19 46,12 64,18"), color, 2.4);
  const turns = [-12, -6, 0, 6, 12].map((offset) => sweep(`-18,${offset + 8} 0,${offset - 3} 18,${offset - 6}`));
  stage.piece(ellipse(0, 0, 18), felt(color, 16, { material: "hair", bump: creases(turns, 2.4), bumpDepth: 3 }));
});

/** A bolt of printed cloth is too narrow for this wall, so it is hung twice. */
const wallpaper: Brush = (context) => {
  // The second copy starts 34 * 25 = 850 units along. That is a whole number of the dots' steps of
  // 34, so their rows run on across the join.
  const paper = layered(ombre(["#f0c4a8", "#fbe2bf", "#f0c6a4"], 0, 520), dots("#fff1dc", 34, 2.6));
  paper(context);
  context.translate(34 * 25, 0);
  paper(context);
};

/**
 * Paints from back to front, so the order of the calls decides what covers what. The sides mirror
 * each other about x = 550: the x values of the two light strings, for instance, add up to 1100
 * point by point.
 */
export function arena(stage: Diorama): void {
  wall(stage, "#f3cfae", wallpaper);
  floorboards(stage, 506, INK.pine);
  rug(stage, [550, 574], 300, 46, ["#c98ab4", INK.cream, "#e0a8c0"]);
  curtain(stage, [-14, -10, 1.35], WARM, stripes("#e06a5e", 16));
  curtain(stage, [1114, -10, -1.35], COOL, stripes("#50a3a8", 16));
  banner(stage);
  scalloped(stage, [-10, -20, 550, 17], 14, WARM);
  scalloped(stage, [550, -20, 1110, 17], 14, COOL);
  fairyLights(stage, "-4,250 22,330 40,420 30,500");
  fairyLights(stage, "1104,250 1078,330 1060,420 1070,500");
  quilt(stage, BOARD_LEFT.p1, WARM, ["#4a3044", "#573a50"]);
  quilt(stage, BOARD_LEFT.p2, COOL, ["#2c3c58", "#364866"]);
  teddy(stage, [30, 596, 0.72]);
  yarnBall(stage, [100, 578, 0.9], INK.lilac);
  sleepingCat(stage, [1040, 594, 0.9]);
  // The negative size mirrors the ball, so that its loose end points towards the middle, as the
  // left one's does.
  yarnBall(stage, [966, 578, -0.8], INK.coral);
}
