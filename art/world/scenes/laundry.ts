/*
 * Paints a laundry room from the wall forward: the washing line, the machine, a bench with towels,
 * and a basket in front. `busy` sets the machine running and changes the rest to match: the basket
 * is emptied, the bear sits in it, the second pile of towels grows from one to four, and bubbles
 * drift through the room.
 */
import { stitch } from "../../felt/needlework";
import { cycle, points, slab } from "../../felt/outlines";
import { bands, dots } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse } from "../../felt/shapes";
import { CANDY, enamel, felt, INK, patch, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { chequeredFloor, legs, rug, shelf, tiles, wall } from "../kit/interior";
import { basket, foldedTowels, type GarmentCut, garment } from "../kit/linen";
import { herb } from "../kit/plants";
import { bottle, jar } from "../kit/tableware";
import { duck, teddy } from "../kit/toys";
import { bubbles, foam, glass } from "../kit/water";
import type { Scene } from "../scene";

/** Around the middle of its drum. */
const washingMachine = prop((stage, running: boolean) => {
  stage.piece(slab(-80, -126, 160, 224, 20, 1.5), enamel("#fefcf9", 18));
  stitch(stage, points("-70,-82 70,-82"), { color: INK.blue });
  stage.piece(slab(-66, -114, 52, 20, 7), felt("#d4ecf8", 5));
  stage.piece(ellipse(2, -104, 5), enamel(INK.coral, 5));
  stage.piece(ellipse(23, -104, 5), enamel(running ? "#70e8a0" : "#b8c4c4", 5));
  stage.piece(ellipse(54, -104, 12), enamel(INK.blue, 12));
  stage.piece(ellipse(0, 0, 68), enamel(INK.blue, 13, { shine: 0.6 }));
  // The one outline is filled, then clips the washing, then carries the glass. The glass must come
  // last so that it lies over whatever turns inside.
  const drum = ellipse(0, 0, 53);
  stage.piece(drum, patch("#5484b4"));
  if (running) {
    stage.within(drum, () => {
      // `x` is also used as the turn of each piece: the one at -28 leans one way, the one at 34
      // the other, and the one at 0 lies flat. Some reach past the drum's edge, so the clip is
      // needed.
      points("-28,22 26,28 0,42 -8,10 34,6").forEach(([x, y], index) => {
        stage.piece(ellipse(x, y, 27, 19, x), felt(cycle(CANDY, index), 16));
      });
      foam(stage, -56, 56, -4, 9);
      bubbles(stage, "-14,-22 8,-34 28,-22");
    });
  }
  glass(stage, drum);
});

function washingLine(stage: Diorama): void {
  yarn(stage, points("-10,36 160,58 288,62 416,58 586,36"), INK.white, 2.6);
  const pegged = (x: number, cut: GarmentCut, color: string, print?: Brush) => {
    // A parabola that follows the yarn, lowest at 62 in the middle. At x = 160 it gives 62 - (128
    // / 58)² ≈ 57, next to the yarn's 58. If the line's points change, this has to change as well,
    // or the clothes hang beside it.
    const y = 62 - ((x - 288) / 58) ** 2;
    // The turn is zero at the middle and grows outward with opposite signs: about 3.6 at x = 70
    // and -3.5 at x = 496.
    garment(stage, [x, y, 1.3, (288 - x) / 60], cut, color, print);
    // The peg follows the garment so that it grips from the front, reaching from 8 above the line
    // to 9 below.
    stage.piece(slab(x - 3, y - 8, 6, 17, 2), felt(INK.pine, 3));
  };
  pegged(70, "shirt", INK.coral, bands(INK.white, [12, 23, 34, 45], 4));
  for (const x of [140, 174]) pegged(x, "sock", INK.sun);
  pegged(248, "dress", INK.blue, dots(INK.white, 10, 1.8));
  pegged(324, "trousers", "#6a8cc0");
  pegged(378, "sock", INK.mint);
  pegged(412, "sock", INK.coral);
  pegged(496, "shirt", INK.cream);
}

/** Washing day in lavender; once the basket is empty, the bear moves in. */
export const laundry: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#cfbdf0", dots("#f0e8fc", 32, 2.8));
    tiles(stage, [-24, 268, 600, 410], INK.white, { size: 26, bond: true });
    chequeredFloor(stage, 396, "#eef7f2", "#aadcc8");
    washingLine(stage);
    shelf(stage, 366, 544, 232, INK.pine);
    bottle(stage, [392, 232, 1.4], INK.blue);
    bottle(stage, [430, 232, 1.15], INK.coral);
    jar(stage, [468, 232, 1.3], INK.white, INK.mint);
    herb(stage, [516, 233], INK.sun);
    // The position is the drum's middle, so the machine's top is at 323 - 126 = 197. That is why
    // the duck stands at 198.
    washingMachine(stage, [248, 323], busy);
    duck(stage, [286, 198]);
    legs(stage, [376, 528], 350, 430, INK.pine);
    stage.piece(slab(356, 338, 192, 18, 8), felt(INK.pine));
    foldedTowels(stage, [406, 340, 0.95], [INK.blue, INK.white, INK.coral]);
    foldedTowels(stage, [494, 340, 0.95], busy ? [INK.sun, INK.mint, INK.pink, INK.white] : [INK.sun]);
    rug(stage, [150, 470], 124, 34, [INK.pink, INK.white, INK.pink, INK.white]);
    // The bear has to come before the basket, whose front then hides its lower half.
    if (busy) teddy(stage, [430, 474, 1.1]);
    basket(stage, [430, 540], busy ? [] : CANDY.slice(0, 4));
    if (busy) bubbles(stage, "338,190 350,260 214,172 344,420 310,470");
  },
};
