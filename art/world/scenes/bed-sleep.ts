/*
 * Draws a bedroom at dusk and again at night, from the wall forwards. The bed's contents are drawn
 * in the callback given to the bedstead, so pillow and quilt are part of it. One number, the
 * quilt's left edge, tells the open bed from the occupied one, and the cat and the sleeping teddy
 * go with the latter.
 */
import { star } from "../../felt/notions";
import { outline, points, slab } from "../../felt/outlines";
import { lozenges } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { bedPillow, bedstead, quilt } from "../kit/bedding";
import { felt, fleece, INK, sewn, wool, yarn } from "../kit/cloth";
import { floorboards, rug, wall } from "../kit/interior";
import { fairyLights } from "../kit/lamps";
import { sleepingCat, teddy } from "../kit/toys";
import { casement } from "../kit/windows";
import type { Scene } from "../scene";

/** Right of this line the quilt hides the sleeper. */
const QUILT_EDGE = 280;

/** A bedroom under the stars: the quilt is turned back, then drawn up to the chin. */
export const bedSleep: Scene = {
  hour: "dusk",
  laterHour: "night",
  draw(stage, busy) {
    wall(stage, "#98a4e0", lozenges("#d8dcfa", 42, 3.4));
    floorboards(stage, 400, "#d0a088");
    rug(stage, [310, 520], 220, 40, [INK.pink, INK.cream, INK.lilac, INK.cream]);
    casement(stage, [400, 62, 524, 176]);
    for (const [x, y] of points("150,92 196,124 244,84")) {
      // Each thread hangs from the top of the picture and ends at the centre of its star, which is
      // drawn over it.
      yarn(stage, points(`${x},0 ${x},${y}`), INK.thread, 1.4);
      stage.glowing(0.8, () => star(stage, x, y, 17, INK.sun));
    }
    fairyLights(stage, "-10,22 140,44 288,26 436,36 586,16");
    bedstead(stage, [56, 500], 468, 262, () => {
      bedPillow(stage, [200, 312, 1, 4], 78, 72);
      // The quilt and its turned-back border both start from this edge. Busy, the border covers x
      // 280 to 322; otherwise the edge moves to 392 and more of the mattress and pillow stays open
      // for the companion to lie down.
      const edge = busy ? QUILT_EDGE : 392;
      quilt(
        stage,
        outline(`${edge},236! ${edge + 70},${busy ? 222 : 232} 494,240 512,330 516,456! 420,464 ${edge},458!`),
      );
      // The border goes on after the quilt and is slightly taller, y 226 to 464, so it covers the
      // quilt's cut edge.
      sewn(stage, slab(edge, 226, 42, 238, 14), felt(INK.white, 18), INK.coral);
    });
    if (busy) sleepingCat(stage, [424, 326, 1.15]);
    teddy(stage, [112, 438, 0.8, -8], busy ? "asleep" : "awake");
    for (const x of [268, 316]) {
      stage.piece(ellipse(x, 524, 21, 12), fleece(INK.white, 10));
      stage.piece(ellipse(x - 8, 516, 7), wool(INK.coral, 7));
    }
    stage.lamp(200, 290, 300, "#ffe0b8", 0.8);
  },
};
