/*
 * Paints a parlour from the wall forward: window and pictures, a chair, the bureau in front of it,
 * and on that the telephone. The telephone takes the opposite of `busy`: while nobody is busy it
 * rings, with its receiver, cord and sound arcs, and once busy only the base is left. The notepad
 * changes as well, from a pen to a heart.
 */
import { bend, cord, slab, steps, symmetric } from "../../felt/outlines";
import { dots, layered, lozenges, stripes } from "../../felt/patterns";
import type { Vec } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { enamel, felt, INK, patch, yarn } from "../kit/cloth";
import { couch } from "../kit/couch";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, legs, panel, rail, rug, tabletop, wainscot, wall } from "../kit/interior";
import { clock, heart, picture } from "../kit/keepsakes";
import { posy, rubberPlant } from "../kit/plants";
import { sleepingCat, teddy } from "../kit/toys";
import { casement, curtain } from "../kit/windows";
import type { Scene } from "../scene";

const DESK_EDGE = 282;
const WALNUT = "#b8744c";

const telephone = prop((stage, ringing: boolean) => {
  stage.piece(symmetric("0,-48 22,-46 32,-22 42,-4 0,2"), enamel(INK.red, 20));
  stage.piece(ellipse(0, -21, 17), enamel(INK.white, 6));
  // The curve's points around the dial are thinned to every third one, starting with the second,
  // to give evenly spaced holes.
  for (const [x, y] of bend(0, -21, 11, 11, 0, 360).filter((_, index) => index % 3 === 1)) {
    stage.piece(ellipse(x, y, 2.6), patch(INK.dark));
  }
  for (const x of [-15, 15]) stage.piece(cord(`${x},-46 ${x},-55`, 3.4), enamel(INK.gold, 3));
  // The receiver is drawn below this line, so an answered telephone shows its empty cradle.
  if (!ringing) return;
  // A sine added to a slanting line makes the coil. It starts at 40,-56; at turn 10 the line has
  // reached 45 and the sine adds about 4.6, giving roughly 49.6,-34. Half steps keep the curls
  // smooth, as each takes only about three turns.
  const coil = steps(0, 26, 0.5).map((turn): Vec => [40 + turn * 0.5 + Math.sin(turn * 2) * 5, -56 + turn * 2.2]);
  yarn(stage, coil, "#b8403c", 2.2);
  for (const radius of [62, 74, 86]) {
    // The spans 196 to 236 and 304 to 344 mirror each other about 270, so the arcs stand evenly on
    // both sides of the telephone.
    for (const from of [196, 304]) yarn(stage, bend(0, -52, radius, radius, from, from + 40), INK.white, 3.4);
  }
  // The receiver comes last, tilted by -10, so it lies over the cradle and the start of the cord.
  stage.put([0, -64, 1, -10], () => {
    const receiver = [cord("-34,2 0,-6 34,2", 7), pillow(-36, 9, 13, 9), pillow(36, 9, 13, 9)];
    stage.piece(receiver, enamel("#ea6450", 10));
  });
});

function bureau(stage: Diorama): void {
  legs(stage, [84, 440], 410, 520, WALNUT);
  stage.piece(slab(66, 322, 392, 104, 12), felt(WALNUT, 10));
  // Drawers 116 wide at a pitch of 124 leave gaps of 8. The last argument is each drawer's middle:
  // left + 58, and 380 between 348 and 412.
  for (const left of [80, 204, 328]) panel(stage, [left, 348, left + 116, 412], "#dc9c68", [left + 58, 380]);
  tabletop(stage, [48, DESK_EDGE, 476, 344], "#dca068");
}

/** A parlour in plum and mustard, with a red telephone that rings until it is answered. */
export const phoneCall: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#c8a4d8", layered(stripes("#d6b8e4", 56), lozenges("#fff0d8", 56, 4)));
    wainscot(stage, 318, "#9470b4");
    floorboards(stage, 452, "#d8a070");
    rug(stage, [270, 520], 236, 40, [INK.sun, INK.cream, INK.teal, INK.cream, INK.coral]);
    casement(stage, [372, 70, 504, 200]);
    // The curtains stand 92 to either side of 438, the window's middle. The negative scale mirrors
    // the right one, so both open toward the centre.
    for (const side of [1, -1]) curtain(stage, [438 - side * 92, 50, side * 0.86], INK.sun, dots(INK.white, 16, 2.4));
    rail(stage, 340, 536, 50);
    picture(stage, [84, 72], 64, 68, "#cdeee0", () => teddy(stage, [0, 38, 0.62]));
    picture(stage, [172, 56], 62, 50, INK.cream, () => heart(stage, [0, 0, 0.6], INK.coral));
    clock(stage, [262, 68, 1.3], INK.teal);
    const chair = { color: "#58b0a8", halfWidth: 84, seats: 1, backHeight: 356, seatHeight: 130, armHeight: 226 };
    // The chair precedes the bureau, which then hides its lower part and places it behind the
    // desk.
    couch(stage, [192, 470], chair);
    bureau(stage);
    posy(stage, [92, 316, 1.15], INK.white);
    stage.put([204, 308, 1, -4], () => {
      stage.piece(slab(-36, -14, 72, 28, 3), felt(INK.white, 3));
      if (busy) heart(stage, [-16, 0, 0.34], INK.coral);
      else stage.piece(cord("14,8,1 22,4,3 58,-10,3"), felt(INK.gold, 3));
    });
    telephone(stage, [382, 322, 1.15], !busy);
    rubberPlant(stage, [520, 500, 1.6], INK.sun);
    sleepingCat(stage, [262, 528, 1.15]);
  },
};
