/*
 * Draws one room in two states over a shared background of furniture, bucket and sweeper. The
 * untidy version adds clutter and ends there, while the busy one goes on to the cat, bubbles,
 * sparkles and cleaning bottle. Smaller differences, such as the floor's colour and the tilt of
 * the picture, are chosen along the way.
 */
import { bead, star } from "../../felt/notions";
import { cord, points, slab, symmetric } from "../../felt/outlines";
import { gingham, stripes } from "../../felt/patterns";
import { ellipse, pillow } from "../../felt/shapes";
import { chrome, enamel, felt, fleece, INK } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, legs, panel, rail, sunPatch, wall } from "../kit/interior";
import { bookPile, books, picture } from "../kit/keepsakes";
import { garment } from "../kit/linen";
import { cottage } from "../kit/outdoors";
import { posy } from "../kit/plants";
import { bottle } from "../kit/tableware";
import { beachBall, sleepingCat } from "../kit/toys";
import { bubbles, foam } from "../kit/water";
import { casement, curtain } from "../kit/windows";
import type { Scene } from "../scene";

const robotSweeper = prop((stage) => {
  stage.piece(pillow(0, 0, 54, 19, 2.6), enamel("#8c98b8", 10));
  stage.piece(ellipse(0, -10, 53, 14), enamel(INK.white, 10));
  stage.piece(ellipse(0, 9, 5), enamel("#70e8a0", 5));
});

function bucket(stage: Diorama, soapy: boolean): void {
  // The foam lies at y 452, just above the bucket's rim at 524 - 70 = 454, and is drawn first, so
  // it seems to well up from inside.
  if (soapy) foam(stage, 36, 104, 452, 13);
  stage.put([68, 524], () => {
    stage.piece(symmetric("42,-70! 33,-4 0,2"), enamel(INK.coral, 22));
    stage.piece(cord("-43,-70 0,-66 43,-70", 4.4), enamel("#fa9c8c", 5));
    stage.piece(cord("-41,-62 -26,-32 0,-24 26,-32 41,-62", 2.2), chrome(3));
  });
}

function clutter(stage: Diorama): void {
  // Each pair of coordinates becomes one dust bunny, with two beads 5 units either side of its
  // middle as eyes.
  for (const [x, y] of points("150,470 330,500 250,540 520,520 360,420")) {
    stage.piece(ellipse(x, y, 17, 13), fleece("#c0b4c0", 10, { fuzz: 7 }));
    for (const side of [-5, 5]) bead(stage, x + side, y - 1, 2.2);
  }
  garment(stage, [410, 490, 1.2, -70], "sock", INK.coral);
  bookPile(stage, [196, 530, 0.9, 8], 1);
  beachBall(stage, [460, 520]);
}

/** A sunny room: dust bunnies at first, then a floor that shines and a cat who rides the sweeper. */
export const cleaning: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#b8e0f4", stripes("#d8f0fa", 44));
    floorboards(stage, 364, busy ? "#eab478" : "#d8ac84");
    casement(stage, [86, 66, 322, 270], { panes: [3, 2] });
    // The sign sets both place and direction: side 1 hangs a curtain at x 54, and side -1 hangs a
    // flipped one at x 354, so the pair frames the window.
    for (const side of [1, -1]) curtain(stage, [204 - side * 150, 44, side * 1.3], INK.white, gingham(INK.gold, 8));
    rail(stage, 46, 362, 44);
    legs(stage, [402, 536], 300, 368, INK.wood);
    stage.piece(slab(388, 186, 162, 128, 10, 1), felt(INK.coral, 9));
    // Each drawer front is 48 high, giving y 198 to 246 and 254 to 302 within the chest.
    for (const top of [198, 254]) panel(stage, [400, top, 538, top + 48], "#fa9c8c", [469, top + 25]);
    posy(stage, [420, 187, 1.1], INK.teal);
    books(stage, 470, 538, 187, 46);
    // The picture hangs 14 degrees askew until the cleaning starts.
    picture(stage, [484, 78, 1, busy ? 0 : 14], 92, 72, "#d4f0e4", () => cottage(stage, [0, 24, 1]));
    sunPatch(stage, [130, 392, 340, 520], 90);
    bucket(stage, busy);
    robotSweeper(stage, [455, 388]);
    // This return ends the untidy version, so whatever is added below appears in the busy picture
    // only.
    if (!busy) return clutter(stage);
    // The cat is placed by hand at nearly the same point as the sweeper at 455, 388. Move them
    // together, or it no longer rides.
    sleepingCat(stage, [457, 382, 0.85]);
    bubbles(stage, "100,410 84,376 122,436");
    for (const [x, y] of points("170,510 330,480 400,526 500,470 270,536")) {
      // The remainder varies the sizes without chance, so each run paints the same picture: x 170
      // gives 9 + 2 = 11 and x 270 gives 13.
      star(stage, x, y, 9 + (x % 7), INK.white, { points: 4, notch: 0.36 });
    }
    bottle(stage, [510, 540, 1.5], INK.mint);
  },
};
