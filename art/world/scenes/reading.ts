/*
 * Paints a library corner from the wall forward: two bookcases and a window, a chair, the desk
 * with its lamp and books, and the bear on the rug. `busy` takes the open book off the desk and
 * puts the bear to sleep; everything else stays the same.
 */
import { star } from "../../felt/notions";
import { cord, outline, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { blossoms } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { felt, INK, patch, yarn } from "../kit/cloth";
import { couch } from "../kit/couch";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, legs, panel, rug, shelf, tabletop, wall } from "../kit/interior";
import { bookPile, books, clock } from "../kit/keepsakes";
import { tableLamp } from "../kit/lamps";
import { mug, steam } from "../kit/tableware";
import { teddy } from "../kit/toys";
import { casement } from "../kit/windows";
import type { Scene } from "../scene";

const DESK_EDGE = 294;
const OAK = "#b87848";

function bookcase(stage: Diorama, left: number, right: number): void {
  stage.piece(slab(left, 24, right - left, 440, 10), felt(OAK));
  // Boards come at 104, 186, 268, 350 and 432. Each pass draws the dark back, then the books, then
  // the board, which covers the lower edge of both.
  for (const y of steps(104, 440, 82)) {
    stage.piece(slab(left + 12, y - 68, right - left - 24, 70, 4), patch("#7c4c3c"));
    // Only the left bookcase starts below zero, so only it gets the clock, on its second board.
    // With its right side at 176 the books stop at 110 instead of 162, and the clock stands at 136
    // in the gap.
    const ornament = y === 186 && left < 0;
    books(stage, left + 14, right - (ornament ? 66 : 14), y, 58);
    if (ornament) clock(stage, [right - 40, y - 20]);
    shelf(stage, left + 6, right - 6, y, "#d09460");
  }
}

const openBook = prop((stage) => {
  stage.piece(symmetric("0,6! 62,2! 72,50! 0,55!"), felt("#3f7fb4", 5));
  // Both pages use the numbers of the right one, and a side of -1 mirrors them. The star at 31
  // therefore lands at -31 on the left page, while the right page gets the lines of text.
  bothSides((side) =>
    stage.put([0, 0, side], () => {
      stage.piece(outline("0,6! 24,0 57,1! 65,44! 28,43 0,50!"), felt(INK.white, 9));
      if (side < 0) star(stage, 31, 22, 13, INK.gold);
      else for (const y of [12, 20, 28, 36]) yarn(stage, sweep(`10,${y + 2} 28,${y - 2} 52,${y - 1}`), "#b09aa0", 1.8);
    }),
  );
  stage.piece(cord("0,46 3,66", 2.6), felt(INK.gold, 3));
});

/** A library corner in bottle green, by the light of one lamp. */
export const reading: Scene = {
  hour: "dusk",
  draw(stage, busy) {
    wall(stage, "#6cac94", blossoms("#a4d4b8", INK.sun, 40));
    floorboards(stage, 452, "#c8885c");
    rug(stage, [300, 524], 250, 40, ["#c85454", INK.cream, INK.navy, INK.cream]);
    // The cases run from -14 and to 620, past both edges of the picture, so their outer sides are
    // cut off.
    bookcase(stage, -14, 176);
    bookcase(stage, 476, 620);
    casement(stage, [288, 30, 360, 102], { round: true });
    const chair = { color: "#e07058", halfWidth: 82, seats: 1, backHeight: 346, seatHeight: 130, armHeight: 214 };
    // The chair is drawn before the desk, whose front and top then cover its lower part.
    couch(stage, [324, 470], chair);
    legs(stage, [128, 488], 400, 524, OAK);
    stage.piece(slab(112, 350, 392, 70, 10), felt(OAK));
    for (const left of [126, 314]) panel(stage, [left, 372, left + 176, 412], "#d89c68", [left + 88, 392]);
    tabletop(stage, [92, DESK_EDGE, 524, 370], "#c88450");
    bookPile(stage, [156, 340, 1.15], 3);
    tableLamp(stage, [456, 330, 1.25], INK.teal);
    stage.lamp(320, 260, 220, "#ffe0b0", 0.6);
    // The book's origin is its top edge, so it starts at 295. Its ribbon ends 66 lower at 361,
    // still on a desktop that reaches from 294 to 370.
    if (!busy) openBook(stage, [322, DESK_EDGE + 1]);
    mug(stage, [222, 346, 1.3], INK.sun);
    steam(stage, [222, 316, 0.5]);
    teddy(stage, [236, 534, 1], busy ? "asleep" : "awake");
    bookPile(stage, [310, 538], 2);
  },
};
