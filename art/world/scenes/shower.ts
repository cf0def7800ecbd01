/*
 * Paints a shower cabin that stands open and dry, or closed and running when `busy` is set. The
 * fittings go onto the mosaic first, then the glass with the duck and foam in front of it, then
 * the brass bars and the tray that cover the glass's edges. What hangs and stands beside the cabin
 * comes last and is the same in both states.
 */
import { stitch } from "../../felt/needlework";
import { cord, points, slab, steps, symmetric } from "../../felt/outlines";
import { dots } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { brass, enamel, INK } from "../kit/cloth";
import type { Diorama } from "../kit/diorama";
import { chequeredFloor, rail, shelf, tiles, wall } from "../kit/interior";
import { foldedTowels, towel } from "../kit/linen";
import { daisy, herb, swordPlant } from "../kit/plants";
import { bottle } from "../kit/tableware";
import { duck } from "../kit/toys";
import { bubbles, foam, glass } from "../kit/water";
import type { Scene } from "../scene";

/**
 * Has the same edges as the mosaic, x 106 to 470 and y 62 to 524; the brass bars below repeat
 * these numbers, so they must move together.
 */
const CABIN = slab(106, 62, 364, 462, 14);

function fittings(stage: Diorama, running: boolean): void {
  stage.piece(cord("432,400 432,140 428,104 400,90 310,90 290,100 288,112", 4.6), brass());
  for (const [x, color] of [
    [414, INK.coral],
    [450, INK.blue],
  ] as const)
    daisy(stage, [x, 330, 1.3], color);
  for (const spread of running ? steps(-1, 1, 0.25) : []) {
    // The jets fan out from 42 to 104 units either side of x 288, with staggered tops. A spread of
    // 0.5 starts at 309,148, since 42 % 16 is 10, and ends at 340,500. Adding 28 keeps the
    // remainder from going negative at a spread of -1.
    const jet = points(`${288 + spread * 42},${138 + ((spread * 28 + 28) % 16)} ${288 + spread * 104},500`);
    stitch(stage, jet, { length: 15, gap: 13, width: 3, color: "#f4feff" });
  }
  stage.put([288, 128], () => {
    stage.piece(symmetric("0,-21 36,-14 52,0! 0,4"), brass(14));
    stage.piece(ellipse(0, 0, 52, 8), enamel("#fff0c8", 4, { paint: dots("#b8884a", 7, 1.2) }));
  });
  shelf(stage, 124, 200, 236, INK.white);
  bottle(stage, [146, 236, 1.15], INK.coral);
  bottle(stage, [176, 236, 0.9], INK.sun);
}

/** Aqua mosaic behind clear vinyl, which mists over once the water runs. */
export const shower: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#f8c4bc", dots("#fff0ea", 30, 2.8));
    tiles(stage, [-24, 300, 600, 480], "#fdf4ec");
    chequeredFloor(stage, 468, "#fbe9e0", "#96d0cc");
    tiles(stage, [106, 62, 470, 524], "#7cccd0", { size: 26, accents: ["#a8e0dc", "#62b8c4", "#e4f6f0"] });
    fittings(stage, busy);
    if (busy) {
      glass(stage, CABIN, 0.6);
      // The duck goes between two layers of foam, so the second one hides its lower edge.
      foam(stage, 120, 466, 496, 20);
      duck(stage, [404, 494, 1.5]);
      foam(stage, 116, 466, 516, 14);
      bubbles(stage, "150,130 196,166 376,190 140,330 170,420 440,250 420,420 210,460 350,450 396,140 150,290");
    } else {
      glass(stage, slab(106, 62, 90, 462, 8));
      duck(stage, [404, 520, 1.5]);
    }
    // Sits just inside the glass's free edge: 24 units from 470 when closed, 16 from 196 when
    // open.
    const handle = busy ? 446 : 180;
    stage.piece(cord(`${handle},356 ${handle},412`, 5), enamel(INK.white, 6));
    for (const bar of ["106,64 106,524", "470,64 470,524", "98,62 478,62"]) stage.piece(cord(bar, 6.5), brass(7));
    stage.piece(slab(90, 516, 396, 30, 12, 0.6), enamel(INK.white, 12));
    rail(stage, 496, 556, 196, INK.white);
    towel(stage, [526, 196, 1.1], INK.sun, INK.white);
    shelf(stage, 20, 88, 190, INK.white);
    herb(stage, [54, 191, 1.15], INK.teal);
    foldedTowels(stage, [48, 506, 0.8], [INK.coral, INK.white, INK.blue]);
    swordPlant(stage, [528, 512, 1.4], INK.coral);
  },
};
