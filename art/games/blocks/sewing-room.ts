// The block sender's stage: a quilted well in a sewing room.
import {
  CELL,
  clotheslineY,
  RED_ROWS,
  ROOM_SIZE,
  STACKER_SPOT,
  TAPE_X,
  TRAY,
  WELL,
} from "../../../src/games/blocks/room-layout";
import { stitch } from "../../felt/needlework";
import { bow, button } from "../../felt/notions";
import { cord, cycle, piping, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { bands, creases, dots, fillPolygon, joints, layered, lozenges, ombre, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import type { Vec } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { backing, CANDY, chrome, felt, INK, patch, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { heart, picture } from "../../world/kit/keepsakes";
import { herb } from "../../world/kit/plants";
import { sleepingCat } from "../../world/kit/toys";
import { casement, curtain, scalloped } from "../../world/kit/windows";
import { cushion } from "./cushions";

const FLOOR_Y = 520;
const RUG_X = 634;
const WELL_RIGHT = WELL.x + WELL.width;
const WELL_BOTTOM = WELL.y + WELL.height;
/**
 * The red wash in the well's lining ends at this height and the dashed line is stitched along it,
 * so both follow RED_ROWS together.
 */
const RED_LINE_Y = WELL.y + RED_ROWS * CELL;

/** 60 wide and 70 high, standing on its origin. */
const spool = prop((stage, color: string) => {
  const windings = creases(
    steps(-58, -8, 5).map((y) => sweep(`-26,${y} 0,${y + 3} 26,${y - 1}`)),
    3,
  );
  // The bottom disc goes down first and the top disc last. The thread spans -61 to -9 and both
  // discs overlap it by 2 units, so no gap shows between the parts.
  stage.piece(slab(-30, -11, 60, 11, 5), felt(INK.pine, 5));
  stage.piece(slab(-24, -61, 48, 52, 5, 1), felt(color, 16, { bump: windings, bumpDepth: 2 }));
  stage.piece(slab(-30, -70, 60, 11, 5), felt(INK.pine, 5));
});

/**
 * Drawn around its own middle with a radius of 20, unlike the spool, so a caller places the centre
 * and not the foot.
 */
const yarnBall = prop((stage, color: string) => {
  const turns = creases(
    steps(-18, 18, 6).map((y) => sweep(`-24,${y - 8} 0,${y + 2} 24,${y + 2}`)),
    3,
  );
  stage.piece(ellipse(0, 0, 20), felt(color, 18, { bump: turns, bumpDepth: 2.6 }));
});

const pincushion = prop((stage) => {
  // The pins come before the cushion so that it covers their lower ends. They turn about a point
  // at y -14, inside the cushion, and so fan out from there.
  for (const [index, angle] of [-34, -8, 24].entries()) {
    stage.put([0, -14, 1, angle], () => {
      stage.piece(cord("0,0 0,-30", 0.9), chrome(1));
      stage.piece(ellipse(0, -31, 3.6), felt(cycle(CANDY, index + 1), 3));
    });
  }
  const lobes = creases(
    [-9, 9].map((x) => sweep(`0,-30 ${x * 1.2},-16 ${x},0`)),
    4,
  );
  stage.piece(ellipse(0, -15, 22, 15), felt(INK.red, 14, { bump: lobes, bumpDepth: 3 }));
});

const basket = prop((stage) => {
  // The cushions go in first. The basket front and its rim are then laid over their lower parts,
  // which makes them look as if they sit inside.
  cushion(stage, [-30, -62, 0.8, -18], "J");
  cushion(stage, [30, -62, 0.8, 20], "S");
  cushion(stage, [0, -72, 0.85, 6], "Z");
  const weave = joints([-60, -54, 60, 4], 15, 9, true);
  stage.piece(symmetric("54,-52! 48,-8 40,0 0,2"), felt("#dca868", 16, { bump: weave, bumpDepth: 3 }));
  stage.piece(cord("-54,-52 0,-49 54,-52", 6), felt("#c48a50", 6));
  bow(stage, 0, -44, 14, INK.teal);
});

function wallAndFloor(stage: Diorama): void {
  const { width, height } = ROOM_SIZE;
  const paper = layered(stripes("#f8dcc4", 56, 28), lozenges("#eebfa4", 56, 3));
  // The origin is moved to 260 and the slab starts at -280, so the paper still begins at -20 in
  // the room. Change the two numbers together or the wall shifts.
  stage.put([260, 0], () => stage.piece(slab(-280, -20, width + 40, height), backing("#fce8d2", { paint: paper })));
  const panels = joints([-20, 400, width + 20, 600], 40, 400);
  stage.piece(slab(-20, 424, width + 40, 120), backing("#9ccfc0", { bump: panels, bumpDepth: 2 }));
  // This rail spans 416 to 428 and hides the edge at 424 where panelling meets wallpaper. The
  // skirting further down does the same for the floor's edge, so both must follow what they cover.
  stage.piece(slab(-20, 416, width + 40, 12, 4), felt(INK.cream, 5));
  const boards = joints([-20, FLOOR_Y, width + 20, height + 20], 170, 27, true);
  stage.piece(slab(-20, FLOOR_Y, width + 40, 120), backing("#d8a06c", { bump: boards, bumpDepth: 2 }));
  stage.piece(slab(-20, FLOOR_Y - 12, width + 40, 14, 3), felt(INK.cream, 5));
  // The rings shrink from 112 by 24 to 94 by 18 and 76 by 12. The largest goes first, or it would
  // cover the others.
  for (const [index, color] of [INK.coral, INK.cream, INK.sun].entries()) {
    stage.piece(ellipse(RUG_X, 570, 112 - index * 18, 24 - index * 6), felt(color, 4));
  }
}

function well(stage: Diorama): void {
  // The border is 24 wide at the sides, 22 above the well and 26 below it.
  const frame = slab(WELL.x - 24, WELL.y - 22, WELL.width + 48, WELL.height + 48, 20, 0.5);
  sewn(stage, frame, felt("#e8705c", 14), INK.thread, 9);
  // The layers build up in order: the gradient, a translucent red wash that ends exactly at
  // RED_LINE_Y, then a soft dark patch along the left side.
  const lining: Brush = (context) => {
    ombre(["#453c74", "#57508c"], WELL.y, WELL_BOTTOM)(context);
    fillPolygon(context, slab(WELL.x - 9, WELL.y - 9, WELL.width + 18, RED_LINE_Y - WELL.y + 9, 0), "#a8446444");
    softPatch(context, "#281c44", WELL.x - 6, 300, 22, 420, 0, 0.1, 0.5);
  };
  // The seams start at the well's corner and repeat at CELL, so the quilting follows the same grid
  // as the rows counted for the red line.
  const quilting = joints([WELL.x, WELL.y, WELL_RIGHT, WELL_BOTTOM], CELL);
  const inside = slab(WELL.x - 3, WELL.y - 3, WELL.width + 6, WELL.height + 6, 6);
  stage.piece(inside, patch("#4c4480", { paint: lining, bump: quilting, bumpDepth: 0.9, relief: 0.07 }));
  // The first point is repeated at the end to close the cord, which would otherwise stop short of
  // its start.
  stage.piece(piping([...inside, ...inside.slice(0, 1)], 2.4), felt(INK.cream, 3));
  const redLine = points(`${WELL.x + 2},${RED_LINE_Y} ${WELL_RIGHT - 2},${RED_LINE_Y}`);
  stitch(stage, redLine, { length: 9, gap: 5, width: 3, color: "#ff6a6a" });
  // The offsets put a button near the middle of the border at each corner. The bottom one is 15
  // and not 12 because the border is deeper there.
  for (const x of [WELL.x - 14, WELL_RIGHT + 14]) {
    for (const y of [WELL.y - 12, WELL_BOTTOM + 15]) button(stage, x, y, 9, INK.sun, INK.wood);
  }
}

/** Its colors change where the stack's danger does. */
function tapeMeasure(stage: Diorama): void {
  // Turns a height in rows into a y, counted up from the well's floor: 0 rows is WELL_BOTTOM, and
  // more rows give a smaller y. The half rows used for the colors put each change midway between
  // two marks, as 6.5 falls between marks 6 and 7.
  const topOf = (rows: number) => WELL_BOTTOM - rows * CELL;
  const paint = layered(
    bands("#ffe28c", [0], topOf(6.5)),
    bands("#ffb070", [0], topOf(12.5)),
    bands("#ff8078", [0], topOf(16.5)),
  );
  stage.piece(slab(TAPE_X - 10, WELL.y - 14, 20, WELL.height + 26, 4), felt("#bce8c8", 4, { paint }));
  // Both ends count, so there are 21 marks. Rows 0, 5, 10, 15 and 20 start 6 left of the middle
  // and are 14 long; the others are 6 long.
  for (const rows of steps(0, 20, 1)) {
    const from = TAPE_X + (rows % 5 === 0 ? -6 : 2);
    yarn(stage, points(`${from},${topOf(rows)} ${TAPE_X + 8},${topOf(rows)}`), INK.dark, 1.3);
  }
  button(stage, TAPE_X, WELL.y - 14, 8, INK.teal, INK.thread);
}

function shelf(stage: Diorama): void {
  picture(stage, [78, 66, 1, -3], 72, 78, INK.cream, () => heart(stage, [0, 0, 0.9], INK.coral));
  spool(stage, [30, 196, 0.5], INK.lilac);
  spool(stage, [62, 196, 0.4], INK.sun);
  pincushion(stage, [110, 196]);
  // The board's top is at 195 and the things on it stand at 196, so drawing it last tucks their
  // feet in by one unit.
  stage.piece(slab(-10, 195, 154, 10, 4), felt(INK.wood, 5));
}

/** Shows once the sender's tray is put away. */
const curtainedWindow = prop((stage) => {
  casement(stage, [-110, -96, 110, 100], { panes: [3, 2] });
  // The left curtain gets a scale of 1.05 and the right one -1.05, which makes them a mirrored
  // pair. The scalloped strip follows and covers their tops at -108.
  for (const side of [-1, 1]) curtain(stage, [side * 146, -108, -side * 1.05], INK.pink, dots(INK.white));
  scalloped(stage, [-154, -122, 154, -86], 9, INK.coral);
});

/**
 * Paints from back to front, since a later piece covers an earlier one. The wall and floor must
 * come first because they fill the whole room.
 */
export function sewingRoom(stage: Diorama): void {
  wallAndFloor(stage);
  // Samples the shared clotheslineY every 12 units, so the drawn cord follows the curve the layout
  // defines. It begins 10 units inside the well frame's right edge, and the well is drawn later.
  const line = steps(WELL_RIGHT + 14, ROOM_SIZE.width + 20, 12).map((x): Vec => [x, clotheslineY(x)]);
  stage.piece(piping(line, 1.8), felt(INK.wood, 2));
  shelf(stage);
  curtainedWindow(stage, [TRAY.x + TRAY.width / 2, TRAY.y + TRAY.height / 2]);
  tapeMeasure(stage);
  well(stage);
  spool(stage, [STACKER_SPOT.x, STACKER_SPOT.y + 82, 1.2], INK.blue);
  yarnBall(stage, [20, 580, 0.8, 30], INK.pink);
  sleepingCat(stage, [RUG_X, 578, 1.15]);
  herb(stage, [930, 548, 1.3]);
  basket(stage, [838, 584]);
  // The loose strand runs across the basket's front to the ball. The ball is drawn after it and
  // covers the end at 916,584, which lies about 13 units from its middle, within its radius of 19.
  yarn(stage, sweep("916,584 890,594 800,592 770,584"), INK.lilac, 2.2);
  yarnBall(stage, [922, 572, 0.95, -20], INK.lilac);
}
