/*
 * Paints two shops on either side of a glazed arcade. `shop` draws the shared front and calls back
 * for the goods in its window, which are placed in the shop's own coordinates. The signs' bow and
 * stars are added afterwards in the coordinates of the whole scene, so moving a shop means moving
 * them too. `busy` only adds things at the end: balloons, a parcel and a bag.
 */
import { mixHex } from "../../../src/shell/color";
import { bow, star } from "../../felt/notions";
import { cord, cycle, points, slab, symmetric } from "../../felt/outlines";
import { bands, dots, stripes } from "../../felt/patterns";
import { felt, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { chequeredFloor, panel, rail, wall } from "../kit/interior";
import { heart, parcel } from "../kit/keepsakes";
import { bunting, garment } from "../kit/linen";
import { cloud, tree } from "../kit/outdoors";
import { rubberPlant } from "../kit/plants";
import { balloon, duck, teddy } from "../kit/toys";
import { glass } from "../kit/water";
import { scalloped, view } from "../kit/windows";
import type { Scene } from "../scene";

const FLOOR = 392;

/** A shop 184 wide on the floor at its origin; `display` fills its window. */
const shop = prop((stage, color: string, awning: string, display: () => void) => {
  stage.piece(slab(-92, -286, 184, 288, 12), felt(color, 10));
  // The pane fixes where goods may stand: 76 to either side, and from -196 down to -56. Goods
  // placed at -56 rest on its lower edge, and anything beyond is clipped.
  const pane = slab(-76, -196, 152, 140, 8);
  stage.piece(pane, patch("#fff2d4"));
  stage.within(pane, display);
  glass(stage, pane);
  panel(stage, [-76, -46, 76, -8], mixHex(color, "#ffffff", 0.3));
  // The awning comes after the glass and covers the top of the window down to -170. The clothes
  // rail at -156 hangs just clear of it.
  scalloped(stage, [-100, -216, 100, -170], 8, INK.white, stripes(awning, 50));
  sewn(stage, slab(-52, -270, 104, 46, 20), felt(INK.cream, 9), awning);
});

/**
 * The handle's ends at -54 disappear behind the bag, which starts at -58. Two points are enough
 * for the bag, as the outline is mirrored: 48 wide at the top, 58 at the bottom.
 */
const shoppingBag = prop((stage, color: string) => {
  stage.piece(cord("-13,-54 -10,-74 10,-74 13,-54", 2.4), felt(INK.white, 3));
  stage.piece(symmetric("24,-58! 29,0!"), felt(color, 9));
  heart(stage, [0, -28, 0.55], INK.white, color);
});

function arcade(stage: Diorama): void {
  // A corner of 82 is half the width of 164, which turns the top into a half circle. Arch and
  // frame both run far below the floor line, so the arcade must be drawn before the floor that
  // hides their ends.
  const arch = slab(206, 110, 164, 400, 82);
  stage.piece(slab(194, 98, 188, 400, 94), felt(INK.white, 9));
  view(stage, arch, () => {
    cloud(stage, [262, 190, 0.9]);
    for (const x of [226, 290, 352]) tree(stage, [x, 402, 2]);
    for (const bar of ["288,110 288,400", "206,206 370,206", "288,206 232,132", "288,206 344,132"]) {
      stage.piece(cord(bar, 2.6), felt(INK.white, 3));
    }
  });
}

/** An arcade with a dress shop and a toy shop; bags and balloons pile up. */
export const mallShopping: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#fde4c0", stripes("#fff0d8", 40));
    arcade(stage);
    chequeredFloor(stage, FLOOR, "#fff4e8", "#f6c0b8");
    // Shops 184 wide at 104 and 472 cover 12 to 196 and 380 to 564. They overlap the arcade's
    // frame, 194 to 382, by 2 on each side, so no wall shows between.
    shop(stage, [104, FLOOR + 6], "#f6a4b4", "#e8607c", () => {
      rail(stage, -70, 70, -156, INK.gold);
      garment(stage, [-36, -156, 1.45], "dress", INK.teal, dots(INK.white, 10, 1.8));
      garment(stage, [34, -156, 1.2], "shirt", INK.lilac, bands(INK.white, [18, 28, 38], 4));
    });
    bow(stage, 104, 148, 20, "#e8607c", { tails: false });
    shop(stage, [472, FLOOR + 6], "#84ccc0", "#3f9aa4", () => {
      teddy(stage, [-26, -56, 1.05]);
      parcel(stage, [44, -56, 0.85], INK.coral, INK.sun);
      duck(stage, [46, -116, 0.9]);
    });
    for (const x of [444, 472, 500]) star(stage, x, 151, x === 472 ? 15 : 10, INK.gold);
    bunting(stage, "-10,24 140,56 288,36 436,56 586,24");
    rubberPlant(stage, [52, 520, 1.5], INK.blue);
    // Everything below belongs to the busy scene; anything meant for both states has to go above
    // this line.
    if (!busy) return;
    points("470,400 526,384 506,436").forEach(([x, y], index) => {
      // All strings end at 496,520. Each balloon is tilted by its distance from there: 470 gives
      // about -8.7 and 526 gives 10, so they fan out. The string goes first so that the balloon
      // covers its upper end.
      yarn(stage, points(`${x},${y} 496,520`), INK.white, 1.5);
      balloon(stage, [x, y, 0.85, (x - 496) / 3], cycle([INK.sun, INK.coral, INK.blue], index));
    });
    parcel(stage, [490, 540, 1.05], INK.lilac, INK.white);
    shoppingBag(stage, [132, 520, 0.8, -8], INK.gold);
  },
};
