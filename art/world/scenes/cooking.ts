/*
 * Draws a kitchen from the wall forwards: window, hood and shelf, then the counter with its oven,
 * then the things on top. Being busy lights the hob, passes the flag on to the pot and adds sliced
 * food to the board. No pan is drawn on the hob, which leaves its place free.
 */
import { cord, cycle, points, slab, steps, symmetric } from "../../felt/outlines";
import { blossoms, gingham, ombre } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { backing, brass, CANDY, enamel, felt, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { across, molding, panel, rail, shelf, sunPatch, tiles, wall } from "../kit/interior";
import { clock, heart } from "../kit/keepsakes";
import { towel } from "../kit/linen";
import { herb } from "../kit/plants";
import { bowl, fruit, jar, loaf, mug, pot } from "../kit/tableware";
import { glass } from "../kit/water";
import { casement, scalloped } from "../kit/windows";
import type { Scene } from "../scene";

/**
 * Top of the worktop. The counter front and both mouldings are measured from it, but the hob, pot,
 * bowl and board have their own y values and need moving by hand.
 */
const COUNTER_EDGE = 322;
const SAGE = "#98c496";
const OAK = "#dca468";

const hood = prop((stage) => {
  stage.piece(slab(-32, -170, 64, 110, 4), felt(SAGE, 14));
  stage.piece(symmetric("40,-70! 52,-44 80,-12! 0,-8"), felt(SAGE, 24));
  stage.piece(slab(-43, -78, 86, 12, 5), brass(6));
  heart(stage, [0, -40, 0.6], INK.cream, INK.red);
  sewn(stage, slab(-88, -18, 176, 20, 7), felt(INK.cream), INK.red, 5);
});

function counter(stage: Diorama): void {
  stage.piece(across(stage, COUNTER_EDGE + 40), backing(SAGE));
  for (const left of [26, 442]) {
    const right = left === 26 ? 240 : 550;
    panel(stage, [left, 392, right, 432], "#aed4a8", [(left + right) / 2, 412]);
    // The knob sits on the side nearest the oven: at x 216 on the left door and x 466 on the right
    // one.
    panel(stage, [left, 442, right, 552], "#aed4a8", [left === 26 ? right - 24 : left + 24, 468]);
  }
  stage.piece(slab(254, 372, 174, 184, 12), enamel(INK.cream, 10));
  // The knobs start at x 281 and are 30 apart; the one at 341, in line with the oven's middle, is
  // red.
  for (const x of steps(281, 401, 30)) stage.piece(ellipse(x, 398, 8), enamel(x === 341 ? INK.red : SAGE));
  // The same shape serves for the glowing inside and for the glass. The loaf is drawn between the
  // two, so it appears behind the pane.
  const oven = slab(274, 444, 134, 90, 14);
  stage.piece(oven, patch("#8c5444", { paint: ombre(["#7a4a48", "#f4a050"], 444, 540) }));
  loaf(stage, [352, 522, 1.05]);
  glass(stage, oven);
  rail(stage, 274, 408, 426, INK.chrome);
  towel(stage, [298, 426, 0.9], INK.white, INK.red);
  // The worktop comes after the cupboards and oven. Its front strip starts at y 358 and is 19
  // deep, so it overlaps the oven's top edge at 372.
  molding(stage, COUNTER_EDGE, 40, "#f4d09c");
  molding(stage, COUNTER_EDGE + 36, 19, OAK);
}

function hob(stage: Diorama, lit: boolean): void {
  stage.piece(slab(290, 320, 110, 20, 9), enamel(INK.slate));
  // Unlit, the list is empty and no flame is drawn. Lit, flames start at x 313 and follow at 16
  // units, each standing on y 324 with its tip 24 higher.
  for (const x of lit ? steps(313, 377, 16) : []) {
    stage.put([x, 324], () =>
      stage.piece(symmetric("0,-24! 7,-7 0,0"), felt("#ff9c3c", 5, { paint: ombre(["#ff7a3c", "#ffe070"], -24, 0) })),
    );
  }
  for (const x of [300, 390]) stage.piece(cord(`${x},324 ${x},310`, 3), enamel(INK.slate, 3));
}

/** Morning in the kitchen: butter yellow, sage green, one red pot. The pan is the cook's own. */
export const cooking: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#fbdc94", blossoms("#fffaea", "#ee9a62", 46));
    tiles(stage, [-24, 212, 600, 344], "#fdf6e6", { size: 33, accents: ["#c4e0c4", "#fad4b0"] });
    casement(stage, [44, 66, 160, 176], { panes: [2, 1] });
    herb(stage, [72, 184, 0.85]);
    scalloped(stage, [24, 48, 180, 92], 6, INK.white, gingham(INK.red, 7));
    rail(stage, 22, 182, 48);
    clock(stage, [226, 66, 1.15], INK.red);
    hood(stage, [345, 142]);
    shelf(stage, 444, 560, 104, OAK);
    for (const [index, color] of ["#eaa94e", "#d9604a", "#9abc66"].entries()) {
      // Jars hang at x 466, 501 and 536 under the shelf's line, each with a mug below it; odd and
      // even positions alternate the lid colour and the mug's tilt.
      jar(stage, [466 + index * 35, 104, 1.2], color, index % 2 ? INK.cream : SAGE);
      yarn(stage, points(`${466 + index * 35},115 ${466 + index * 35},126`), INK.gold, 2.4);
      mug(stage, [464 + index * 35, 150, 1.1, index % 2 ? 7 : -6], cycle(CANDY, index * 3));
    }
    sunPatch(stage, [120, 220, 230, 310], 40);
    counter(stage);
    hob(stage, busy);
    pot(stage, [490, 342, 1.1], INK.red, busy);
    // The fruit at 69 rests 14 units higher on the two beside it. The bowl is drawn afterwards and
    // hides their lower parts.
    for (const x of [54, 84, 69]) fruit(stage, [x, x === 69 ? 308 : 322, 1.1], x === 69 ? "#f8a040" : INK.red);
    bowl(stage, [69, 346, 1.15], INK.teal);
    stage.piece(slab(150, 334, 120, 19, 8), felt(OAK, 6));
    // The slices lie 18 apart and the uncut piece starts at 224, just right of the last one, so
    // together they read as one vegetable being cut.
    for (const x of busy ? [172, 190, 208] : []) stage.piece(ellipse(x, 340, 7, 6), felt("#f8903a", 4));
    if (busy) stage.piece(cord("224,340,6 258,338,2"), felt("#f8903a", 6));
  },
};
