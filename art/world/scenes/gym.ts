/*
 * Paints a gym from the wall forward: mirror, wall bars and shelf, then the treadmill and the
 * loose equipment on the floor. `busy` is handed to the treadmill, where it lights the screen and
 * puts the bear on the belt, and it also swaps the folded towels for a bottle.
 */
import { button } from "../../felt/notions";
import { cord, cycle, outline, piping, slab, steps, symmetric } from "../../felt/outlines";
import { bands, channels, joints, layered, ombre } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { brass, CANDY, chrome, enamel, felt, INK, patch, sewn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, shelf, wall } from "../kit/interior";
import { heart } from "../kit/keepsakes";
import { bunting, foldedTowels, towel } from "../kit/linen";
import { bottle } from "../kit/tableware";
import { teddy } from "../kit/toys";
import { glass } from "../kit/water";
import type { Scene } from "../scene";

const FRAME = "#6c7cb4";

function treadmill(stage: Diorama, running: boolean): void {
  // The upright goes first because later pieces hide both its ends: the base covers the foot at
  // 462 and the console covers the top at 200.
  stage.piece(cord("92,462 112,200", 9), enamel(FRAME, 9));
  stage.piece(cord("108,268 190,272 206,292", 6), enamel(INK.coral, 7));
  stage.piece(slab(62, 452, 240, 34, 16), enamel(INK.coral, 14));
  // The grooves take the belt's own left and right edges, 76 and 76 + 220 = 296. Resize the belt
  // and these must change too.
  stage.piece(slab(76, 444, 220, 17, 8), felt(INK.slate, 6, { bump: channels(76, 296, 16), bumpDepth: 2 }));
  for (const x of [82, 282]) button(stage, x, 471, 8, INK.sun, INK.dark);
  sewn(stage, slab(78, 130, 102, 92, 16, 1), enamel(FRAME, 12), INK.thread, 5);
  stage.piece(slab(92, 144, 74, 42, 7), patch(running ? "#2c5484" : "#3c4460"));
  if (running) heart(stage, [152, 165, 0.42], INK.coral);
  for (const index of [0, 1, 2]) stage.piece(ellipse(108 + index * 21, 202, 6), enamel(cycle(CANDY, index), 6));
  // Drawn last so that the bear stands in front of the machine. Its feet at 448 sit just below the
  // belt's top edge at 444, which keeps it from floating.
  if (running) teddy(stage, [196, 448, 1.1, -5]);
}

/**
 * The bar ends at 22 on both sides, inside weights that reach from 16 to 32, so its ends never
 * show.
 */
const dumbbell = prop((stage, color: string) => {
  stage.piece(cord("-22,-14 22,-14", 4), chrome(4));
  for (const left of [-32, 16]) stage.piece(slab(left, -28, 16, 28, 7), felt(color, 8));
});

/**
 * A ring wider than the cup is drawn behind it; the cup hides the middle and leaves a handle
 * showing on each side.
 */
const trophy = prop((stage) => {
  stage.piece(piping(ellipse(0, -38, 23, 10), 2.4), brass(3));
  stage.piece(symmetric("17,-52! 14,-30 4,-20 4,-10 13,-5! 13,0!"), brass(12));
});

/** A bright gym with wall bars; the bear takes the treadmill. */
export const gym: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(
      stage,
      "#c0ecd8",
      layered(bands(INK.sun, [288], 22), bands(INK.coral, [316], 10)),
      joints([-24, -24, 600, 400], 72, 36, true),
    );
    floorboards(stage, 384, "#e8b47c", FRAME);
    // The mirror lies 10 units inside its frame on all sides. Its colour runs from 84 to 352, the
    // mirror's own top and bottom, so those numbers belong to the outline.
    const mirror = slab(276, 84, 208, 268, 16);
    stage.piece(slab(266, 74, 228, 288, 24), felt(INK.white));
    stage.piece(mirror, patch("#cfeaf2", { paint: ombre(["#e4f6fc", "#a4d0e8"], 84, 352) }));
    glass(stage, mirror);
    // Eight bars sit 37 apart, from 100 to 359. They run off the picture at 590, and the post
    // drawn next covers their left ends at 516. The towel hangs at 174, the height of the third
    // bar.
    for (const y of steps(100, 360, 37)) stage.piece(cord(`516,${y} 590,${y}`, 4.6), felt(INK.pine, 5));
    stage.piece(slab(508, 66, 15, 328, 6), felt(INK.wood));
    towel(stage, [552, 174, 0.9], INK.white, INK.coral);
    bunting(stage, "-10,18 140,44 288,24 436,40 586,16");
    shelf(stage, 190, 254, 166, FRAME);
    trophy(stage, [222, 166]);
    sewn(stage, outline("304,410! 480,410! 508,470! 296,470!"), felt(INK.lilac, 8));
    treadmill(stage, busy);
    stage.piece(ellipse(520, 494, 46, 44), enamel(INK.blue, 44, { paint: bands("#b4e0f4", [474, 490, 506], 5) }));
    dumbbell(stage, [150, 544, 1.15], INK.teal);
    dumbbell(stage, [238, 536, 0.9], INK.pink);
    if (busy) bottle(stage, [430, 530, 1.4], INK.coral);
    else foldedTowels(stage, [410, 530, 0.8], [INK.white, INK.sun]);
  },
};
