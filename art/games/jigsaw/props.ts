/*
 * Holds the small outdoor things that the pictures place in their scenes. Those made with prop are
 * drawn around their own 0,0 and take their place, scale and turn from the caller. The flowers and
 * the pond instead read a string of places in the coordinates of the stage and draw there
 * directly.
 */
import { stitch } from "../../felt/needlework";
import { cord, cycle, outline, points, sweep, symmetric } from "../../felt/outlines";
import { bands, dots } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import type { Polygon } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { felt, INK, sewn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { daisy, leaf } from "../../world/kit/plants";

/** Daisies of all colors at "x,y x,y …", each with its leaves. */
export function meadowFlowers(stage: Diorama, places: string, size = 1): void {
  // The index varies the flowers without chance, so a picture comes out the same each time. The
  // flower at index 4, for example, gets leaves with 4 % 3 = 1, a turn of 80 degrees and the fifth
  // color.
  points(places).forEach(([x, y], index) => {
    for (const degrees of [-125, 120]) leaf(stage, [x, y + 2, 0.55 * size, degrees], index % 3, 8);
    daisy(stage, [x, y, size, index * 20], cycle([INK.white, INK.coral, INK.lilac, INK.pink, INK.blue], index));
  });
}

export const sailboat = prop((stage, sail: string, hull: string) => {
  stage.piece(cord("0,-4 0,-62", 1.4), felt(INK.wood, 2));
  stage.piece(outline("3,-60! 30,-12! 3,-12!"), felt(INK.white, 8, { paint: bands(sail, [-46, -28], 8) }));
  stage.piece(outline("-3,-50! -3,-12! -24,-12!"), felt(sail, 7));
  // The hull comes last to cover the mast's foot, which ends at -4, below the hull's top edge at
  // -8. The course gives its right half, and symmetric adds the left.
  sewn(stage, symmetric("0,-8! 32,-8! 22,7 0,8"), felt(hull, 6), INK.thread, 3.5);
});

export const bird = prop((stage, color: string) => {
  stage.piece([cord("0,0,2.6 -8,-7,2.4 -17,-4,1"), cord("0,0,2.6 8,-7,2.4 17,-4,1")], felt(color, 3));
});

export const butterfly = prop((stage, color: string) => {
  for (const side of [-1, 1]) {
    stage.piece(
      [ellipse(side * 7, -4, 7, 8), ellipse(side * 6, 5, 5)],
      felt(color, 4, { paint: dots(INK.white, 7, 1.3) }),
    );
  }
  // The upper wings touch at x 0, and the body hides that seam.
  stage.piece(cord("0,-7 0,7", 1.6), felt(INK.dark, 2));
});

export const toadstool = prop((stage, cap: string) => {
  stage.piece(cord("0,-2,5 0,-16,4"), felt(INK.cream, 5));
  // The cap's lower edge is at -12 in the middle and the stalk's top at -16, so the cap must
  // follow the stalk to cover its end.
  stage.piece(symmetric("0,-30 13,-25 18,-14! 0,-12"), felt(cap, 9, { paint: dots(INK.white, 10, 2.2) }));
});

/** Water of any outline, with stitched ripples at "x,y x,y …". */
export function pond(stage: Diorama, shape: Polygon, paint: Brush, ripples: string): void {
  stage.piece(shape, felt(INK.blue, 6, { paint, shadow: false }));
  for (const [x, y] of points(ripples)) {
    // A ripple is a flat wave 28 units wide and 3 up and down: 230,160 gives a line from 216,160
    // over 223,157 and under 237,163 to 244,160. Places are not checked against the outline, so
    // they need 14 units of water on both sides.
    stitch(stage, sweep(`${x - 14},${y} ${x - 7},${y - 3} ${x},${y} ${x + 7},${y + 3} ${x + 14},${y}`), {
      length: 4,
      gap: 2.4,
      width: 1.5,
    });
  }
}
