/*
 * Draws two sewing pictures: a cutting mat with notions in its corners, and a rosette with a star.
 * Both stack felt from the lowest layer up, so the order of the calls decides what covers what.
 * Small lists of places are walked with their index, which picks the color and, on the mat, also
 * the turn or the size.
 */
import { button, star } from "../../felt/notions";
import { cycle, outline, points, slab, steps, sweep } from "../../felt/outlines";
import { creases, dots, gingham, stripes } from "../../felt/patterns";
import { ellipse, flower } from "../../felt/shapes";
import { CANDY, felt, INK, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { wall } from "../../world/kit/interior";
import { heart } from "../../world/kit/keepsakes";

const spool = prop((stage, color: string) => {
  stage.piece(
    slab(-17, -22, 34, 44, 6),
    felt(color, 14, {
      bump: creases(
        steps(-18, 18, 5).map((y) => points(`-20,${y} 20,${y + 2}`)),
        2,
      ),
      bumpDepth: 2,
    }),
  );
  for (const y of [-30, 21]) stage.piece(slab(-23, y, 46, 9, 4), felt(INK.pine, 4));
});

/** A cutting mat seen from above, 768 by 480, with the notions pushed to its edges. */
export function drawWorkshop(stage: Diorama): void {
  wall(stage, "#e6c298", stripes("#e0b98c", 64, 3));
  sewn(stage, slab(10, 8, 748, 464, 22), felt("#b5d6c4", 8, { paint: gingham("#a9cdb9", 24) }), INK.thread, 8);
  for (const [index, [x, y]] of points("46,48 722,44 52,430 716,432").entries()) {
    // The patch is centered on 0,0, so it turns around its own middle. The four turns are -20, 17,
    // 54 and 91 degrees.
    stage.put([x, y, 1, index * 37 - 20], () => {
      sewn(
        stage,
        slab(-36, -30, 72, 60, 4),
        felt(cycle([INK.pink, INK.sun, INK.lilac, INK.blue], index), 4, { paint: dots(INK.white, 12, 2) }),
        INK.thread,
        5,
      );
    });
  }
  // The spools, the heart and the first, larger button lie on the four patches above, one on each,
  // so they share their places within a few units. The loose yarn starts beside the red spool and
  // has its color.
  spool(stage, [48, 48, 0.8, -24], INK.red);
  spool(stage, [716, 430, 0.8, 30], INK.gold);
  heart(stage, [722, 46, 0.9, 14], INK.coral);
  yarn(stage, sweep("62,56 96,70 110,40 84,28"), INK.red, 1.6);
  for (const [index, [x, y]] of points("52,428 96,448 28,380 672,30 738,98 668,452").entries()) {
    button(stage, x, y, index === 0 ? 16 : 9, cycle(CANDY, index));
  }
}

/** A rosette with four patches that make a heart's ground, 512 across. */
export function drawMedal(stage: Diorama): void {
  for (const [side, color] of [
    [-1, INK.teal],
    [1, INK.coral],
  ] as const) {
    stage.put([256, 250, side, side * -17], () =>
      sewn(stage, outline("-48,0! 48,0! 48,244! 0,206! -48,244!"), felt(color, 14), INK.thread, 12),
    );
  }
  stage.piece(flower(256, 210, 16, 40, 150), felt(INK.gold, 26));
  sewn(stage, ellipse(256, 210, 146), felt(INK.cream, 20), INK.gold, 13);
  // The four patches are 82 wide with gaps of 4, since 172 + 82 = 254 and the next starts at 258.
  // Their block is centered on 256,210 like the disc, and its corners are about 119 from there,
  // well inside the disc's radius of 146.
  for (const [index, [x, y]] of points("172,126 258,126 172,212 258,212").entries()) {
    sewn(
      stage,
      slab(x, y, 82, 82, 14),
      felt(cycle([INK.teal, INK.coral, INK.coral, INK.teal], index), 14),
      INK.thread,
      9,
    );
  }
  star(stage, 256, 212, 66, INK.sun);
}
