// Shoes seen from the front. They are drawn for a child, about the ankle, and stretched to fit a lady.
import { shadowed } from "../../felt/materials";
import { chain, IDENTITY, type Matrix, scaling, translation } from "../../felt/matrix";
import { thread } from "../../felt/needlework";
import { cord, outline, points } from "../../felt/outlines";
import { channels } from "../../felt/patterns";
import type { Piece } from "../../felt/piece";
import { ellipse, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { along, type Leg } from "../figure/limb";
import { BARE_SKIN, limbTube } from "./limb-wear";
import { drawShoe, HEELED_LAST } from "./shoes";
import { GLOSSY, WHITE_CLOTH } from "./tailoring";

/** A lady's sole lies 30 below her ankle, a child's 24. */
export const LADY_FIT = chain(translation(0, 3.6), scaling(0.88, 1.1));

const UPPER = outline("-14,-13 0,-15 14,-13 16,-2 21,6 21,16! -18,16! -17,0");
const TOE_CAP = outline("-16,17! -12,7 2,3 16,7 20,17!");
const THICK_SOLE = outline("-19,14! 2,15 22,14! 23.5,20 19,24! -16,24! -20,20");

export function onFoot(stage: Stage, leg: Leg, fit: Matrix, draw: () => void): void {
  const [x, y] = leg.joints[2];
  stage.at(chain(translation(x, y), scaling(leg.side, 1), fit), draw);
}

function crossLaces(stage: Stage, x: number, heights: readonly number[], color: string): void {
  for (const y of heights) {
    for (const slope of [-2.4, 2.4]) {
      thread(stage, points(`${x - 6},${y - slope} ${x + 6},${y + slope}`), { width: 2, color, ply: false });
    }
  }
}

export interface LacedShoe {
  upper: Piece;
  toe?: Piece;
  sole?: Piece;
  laces: string;
  fit?: Matrix;
}

/** A sneaker, unless its white toe and sole are replaced. */
export function lacedShoe(stage: Stage, leg: Leg, shoe: LacedShoe): void {
  const { upper, toe = WHITE_CLOTH, sole = WHITE_CLOTH, laces, fit = IDENTITY } = shoe;
  onFoot(stage, leg, fit, () => {
    stage.piece(UPPER, { puff: 13, ...shadowed(0.3, 2, 1), ...upper });
    stage.piece(roundedRect(-7, -17, 17, 26, 7), { puff: 6, ...shadowed(0.3, 1.6, 0.6), ...upper });
    crossLaces(stage, 1.5, [-8, -1.5], laces);
    stage.piece(TOE_CAP, { material: "leather", puff: 9, ...shadowed(0.3, 1.6, -0.6), ...toe });
    stage.piece(THICK_SOLE, { material: "leather", puff: 4, ...shadowed(0.35, 1.4, -0.6), ...sole });
  });
}

export interface Boot {
  leather: Piece;
  sole: Piece;
  /** The place on the leg where the shaft begins, and its radius there and at the ankle. */
  from: number;
  radii: readonly [top: number, ankle: number];
  laces?: string;
  fit?: Matrix;
}

/** A stout boot on a treaded sole. */
export function boot(stage: Stage, leg: Leg, { leather, sole, from, radii, laces, fit = IDENTITY }: Boot): void {
  limbTube(stage, leg, { from, to: 2.06, radii, startCap: 0.15, ...leather });
  onFoot(stage, leg, fit, () => {
    stage.piece(outline("-14,-3 1,-6 15,-3 21,6 21,17! -18,17! -18,6"), {
      puff: 13,
      ...shadowed(0.3, 2, 0),
      ...leather,
    });
    stage.piece(THICK_SOLE, { material: "leather", puff: 4, bump: channels(-21, 24, 7), bumpDepth: 1.6, ...sole });
  });
  if (!laces) return;
  const [ankleX, ankleY] = leg.joints[2];
  for (let y = along(leg, from)[1] + 7; y < ankleY - 1; y += 7.5) crossLaces(stage, ankleX, [y], laces);
}

export function flipFlop(stage: Stage, leg: Leg, strap: Piece, sole: Piece, fit = IDENTITY): void {
  onFoot(stage, leg, fit, () => {
    stage.piece(THICK_SOLE, { puff: 4, ...sole });
    const foot = outline("-10,-8 0,-10 10,-8 13,2 18,10 16,18 0,19 -13,18 -15,10 -12,2");
    stage.piece(foot, { ...BARE_SKIN, puff: 12, melt: [0, -9, 0, 0], shadow: false });
    stage.piece(cord("-14,8 -9,4 -3,9", 2.8), { puff: 4, ...strap });
    stage.piece(cord("17,8 8,3 -3,9", 2.8), { puff: 4, ...strap });
    stage.piece(ellipse(-3, 10, 3.6), { puff: 4, ...strap });
  });
}

/** A lady's low-cut shoe with a strap. `instep` shows between the two; `trim` is drawn on the toe, about the origin. */
export function strapShoe(stage: Stage, leg: Leg, leather: Piece, instep: Piece, trim: () => void): void {
  const upper = { ...GLOSSY, ...leather, bump: undefined };
  drawShoe(stage, leg, { last: HEELED_LAST, upper, soleColor: leather.color });
  onFoot(stage, leg, IDENTITY, () => {
    stage.piece(outline("-10.4,-14! 10.4,-14! 11,2 10,11 2,14 -7,10 -10.6,0"), {
      ...instep,
      puff: 12,
      shadow: false,
      melt: [0, -14, 0, -9],
    });
    stage.piece(cord("-10,-3 0,-1 10,-3", 2.4), { ...upper, puff: 3, ...shadowed(0.35, 1.4, 1) });
    stage.at(translation(3, 16), trim);
  });
}
