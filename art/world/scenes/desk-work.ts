/*
 * Paints a night scene of a desk from back to front: wall, floor, window and shelves first, then
 * the desk, and last the things standing on it. What is drawn later lies over what came before, so
 * the order of the calls in `draw` is part of the picture. `busy` reaches the monitor alone, where
 * it swaps a waiting envelope for lines of coloured blocks and adds the screen's light.
 */
import { mixHex } from "../../../src/shell/color";
import { cord, cycle, points, slab, steps } from "../../felt/outlines";
import { lozenges } from "../../felt/patterns";
import { seededRandom } from "../../felt/random";
import { ellipse } from "../../felt/shapes";
import { CANDY, enamel, felt, INK, patch, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, panel, shelf, tabletop, wall } from "../kit/interior";
import { books, heart, picture } from "../kit/keepsakes";
import { fairyLights, tableLamp } from "../kit/lamps";
import { swordPlant } from "../kit/plants";
import { mug, steam } from "../kit/tableware";
import { sleepingCat } from "../kit/toys";
import { casement } from "../kit/windows";
import type { Scene } from "../scene";

const DESK_EDGE = 259;
const MAPLE = "#ffd08c";
const MINT = "#a6ecd8";

/**
 * Drawn around its own origin, so the caller's position sets the envelope's middle. Both flap
 * seams end at 0,6 and the coral dot is centred on the top right corner.
 */
const newMail = prop((stage) => {
  stage.piece(slab(-42, -28, 84, 56, 6), patch(INK.white));
  yarn(stage, points("-38,-24 0,6"), INK.lilac, 3);
  yarn(stage, points("38,-24 0,6"), INK.lilac, 3);
  stage.piece(ellipse(40, -28, 13), patch(INK.coral));
});

function monitor(stage: Diorama, working: boolean): void {
  stage.piece(ellipse(252, 314, 42, 8), enamel(INK.cream));
  stage.piece(cord("252,312 252,280", 9), enamel(INK.cream));
  stage.piece(slab(162, 134, 180, 162, 14), enamel(INK.cream, 9));
  stage.glowing(1, () => {
    stage.piece(slab(173, 145, 158, 138, 7), patch("#384488"));
    if (!working) newMail(stage, [252, 216]);
    // The fixed seed repeats the same widths and colours on every draw, so the lines don't
    // flicker. Each block takes two numbers, width then colour; an extra call in between would
    // change all that follow.
    const random = seededRandom(5);
    (working ? [0, 1, 2, 2, 1, 2, 1, 0] : []).forEach((indent, line) => {
      // The loop head has no step because the body moves `x` by the block's width plus 6. The
      // limit tests only where a block starts: one starting just under 290 is less than 34 wide,
      // so it ends before 324, inside the screen's right edge at 331.
      for (let x = 184 + indent * 12; x < 290 - (line % 3) * 16; ) {
        const width = 12 + random() * 22;
        const color = cycle(["#ffd27a", "#7ff0d4", "#ff9fb0", "#b8c4ff"], Math.floor(random() * 4));
        stage.piece(slab(x, 158 + line * 15, width, 7, 3), patch(color));
        x += width + 6;
      }
    });
  });
  if (working) stage.lamp(340, 215, 220, "#a8e0ff", 0.7);
}

function desk(stage: Diorama): void {
  stage.piece(slab(44, 340, 488, 190, 8), felt(MAPLE));
  // Drawers 44 high at a pitch of 52 leave gaps of 8, and the last ends at 476 + 44 = 520, level
  // with the door beside them.
  for (const top of [372, 424, 476]) panel(stage, [56, top, 196, top + 44], MINT, [126, top + 22]);
  panel(stage, [210, 372, 366, 520], MINT);
  heart(stage, [288, 446, 1.4], INK.pink);
  stage.piece(slab(380, 372, 140, 148, 9), patch("#b87a5c"));
  books(stage, 386, 514, 440, 58);
  shelf(stage, 376, 524, 440, MAPLE);
  sleepingCat(stage, [450, 517, 1.1]);
  tabletop(stage, [24, DESK_EDGE, 552, 362], "#f8b878");
}

function pinboard(stage: Diorama): void {
  points("-34,-14 2,-18 36,-10 -18,18 20,20").forEach(([x, y], index) => {
    stage.put([x, y, 1, index % 2 ? 5 : -5], () => {
      stage.piece(slab(-13, -12, 26, 24, 2), felt(mixHex(cycle(CANDY, index), "#ffffff", 0.35), 3));
      stage.piece(ellipse(0, -10, 2.6), felt(INK.red, 3));
    });
  });
}

/** Late at the desk: an indigo night, a warm lamp and a glowing screen. */
export const deskWork: Scene = {
  hour: "night",
  draw(stage, busy) {
    wall(stage, "#a4a2e4", lozenges("#d4d2fa", 34, 3));
    floorboards(stage, 480, "#c094ac");
    casement(stage, [392, 76, 530, 196]);
    picture(stage, [100, 116], 124, 88, "#f0c898", () => pinboard(stage));
    shelf(stage, 196, 346, 112, MAPLE);
    books(stage, 204, 290, 112, 44);
    swordPlant(stage, [318, 113, 0.7], INK.pink);
    fairyLights(stage, "-10,20 140,46 288,28 436,42 586,18");
    desk(stage);
    monitor(stage, busy);
    tableLamp(stage, [92, 320, 1.15], INK.pink);
    stage.piece(slab(340, 284, 128, 40, 7), felt(INK.white, 6));
    for (const [row, y] of [290, 301, 312].entries()) {
      // Nine keys per row run from 347 to 451. Pink falls where key plus row divides by 4: keys 0,
      // 4 and 8 in the first row, 3 and 7 in the second, 2 and 6 in the third.
      for (const [key, x] of steps(347, 452, 13).entries()) {
        stage.piece(slab(x, y, 10, 8, 2), patch((key + row) % 4 ? "#c9b8f0" : INK.pink));
      }
    }
    mug(stage, [504, 328, 1.5], INK.teal);
    steam(stage, [504, 294, 0.6]);
    stage.lamp(420, 300, 220, "#ffd8a8", 0.6);
  },
};
