/*
 * Draws a surgery whose curtain is the main difference between its two pictures: gathered at the
 * right at first, drawn across the couch while busy. Couch, monitor and lamp are painted before
 * the curtain so that it can cover them, and the doctor and the waiting bear come after it. The
 * monitor stands to the left of the closed curtain and stays in view, with a trace on its screen
 * during the visit.
 */
import { star } from "../../felt/notions";
import { cord, cycle, points, slab, sweep, symmetric } from "../../felt/outlines";
import { blossoms, dots } from "../../felt/patterns";
import { ellipse, pillow } from "../../felt/shapes";
import { bedPillow } from "../kit/bedding";
import { CANDY, chrome, enamel, felt, fleece, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { chequeredFloor, legs, rail, shelf, tiles, wall } from "../kit/interior";
import { heart, picture } from "../kit/keepsakes";
import { pendant } from "../kit/lamps";
import { herb } from "../kit/plants";
import { bottle, jar } from "../kit/tableware";
import { teddy } from "../kit/toys";
import { scalloped } from "../kit/windows";
import type { Scene } from "../scene";

/**
 * Height of the rail. The curtain's top edge is measured from it, so both move together.
 */
const CURTAIN_RAIL = 176;

function heartMonitor(stage: Diorama, beating: boolean): void {
  stage.piece(ellipse(176, 486, 40, 9), chrome());
  stage.piece(cord("176,290 176,484", 5), chrome());
  stage.piece(slab(112, 206, 128, 96, 14, 1), enamel(INK.white, 10));
  stage.piece(slab(123, 217, 106, 58, 7), patch("#2c6064"));
  // The trace runs from x 130 to 222 and stays inside the screen, which spans 123 to 229. It
  // starts and ends on the same level, y 248.
  if (beating) yarn(stage, points("130,248 156,248 167,228 179,262 194,248 222,248"), "#9cf8cc", 2.6);
  for (const index of [0, 1, 2]) stage.piece(ellipse(156 + index * 20, 288, 5), enamel(cycle(CANDY, index), 5));
}

function examinationCouch(stage: Diorama): void {
  legs(stage, [290, 500], 400, 480, INK.chrome);
  sewn(stage, slab(266, 366, 260, 48, 18, 1), felt(INK.blue, 18));
  bedPillow(stage, [478, 352, 0.6], 64, 36);
}

/** The doctor, who listens to what is behind the curtain. */
const doctor = prop((stage) => {
  const coat = "#c8c0cc";
  // The bear goes first and is then dressed: shoes, coat, cross and stethoscope lie over it in
  // that order.
  teddy(stage, [0, -14], "awake", coat);
  for (const x of [-12, 12]) stage.piece(pillow(x, 12, 11, 6), felt(INK.navy, 5));
  sewn(stage, symmetric("0,-44! 18,-53! 29,-36 35,-12 33,8! 0,10!"), felt(INK.white, 14), INK.blue, 3);
  // redCross is a constant declared further down, so this callback must not run before the module
  // has finished loading. Drawing the doctor at load time would throw.
  redCross(stage, [-17, -14, 0.34]);
  yarn(stage, sweep("-14,-52 -10,-36 0,-31 10,-36 14,-52"), INK.slate, 2.2);
  // This tube leads from the loop on the chest to the outstretched arm. It ends at 50, -40, under
  // the chrome disc, and the paw drawn after that covers the disc's near edge.
  yarn(stage, sweep("0,-31 8,-14 30,-16 50,-40"), INK.slate, 2.2);
  stage.piece(cord("22,-42 42,-44", 8), felt(INK.white, 8));
  stage.piece(ellipse(55, -46, 7), chrome());
  stage.piece(ellipse(47, -44, 6.5), fleece(coat, 6));
  stage.piece(cord("-28,-91 0,-96 28,-91", 2.4), felt(INK.teal, 3));
  stage.piece(ellipse(0, -98, 9), chrome());
  stage.piece(ellipse(0, -98, 2.2), patch(INK.slate));
});

const redCross = prop((stage) => {
  // The two bars are passed as one list, so they form a single piece of felt instead of two
  // stacked ones.
  stage.piece([slab(-6, -18, 12, 36, 3), slab(-18, -6, 36, 12, 3)], felt(INK.coral, 5));
});

/** A friendly surgery; the curtain is drawn while the bear waits with a plaster on his head. */
export const clinic: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, "#d4f0e4", dots(INK.white, 34, 3));
    tiles(stage, [-24, 316, 600, 460], INK.white, { size: 32, accents: ["#bce4f0"] });
    chequeredFloor(stage, 444, "#f2f8f8", "#b4dcec");
    picture(stage, [68, 132], 76, 124, INK.white, () => {
      heart(stage, [0, -34, 0.7], INK.coral);
      for (const x of [-14, 14]) star(stage, x, 2, 10, INK.gold);
      for (const x of [-18, 0, 18]) stage.piece(ellipse(x, 26, 5), felt(INK.blue, 4));
      for (const x of [-18, -6, 6, 18]) stage.piece(ellipse(x, 44, 2.6), patch(INK.teal));
    });
    sewn(stage, ellipse(186, 96, 44), felt(INK.white, 12), INK.coral);
    redCross(stage, [186, 96, 1.4]);
    shelf(stage, 268, 404, 108, INK.white);
    bottle(stage, [292, 108, 1.15], INK.lilac);
    jar(stage, [328, 108, 1.2], INK.sun, INK.teal);
    herb(stage, [374, 109], INK.pink);
    examinationCouch(stage);
    pendant(stage, [472, 140], INK.sun);
    stage.lamp(472, 167, 170, "#fff0c0", 0.5);
    heartMonitor(stage, busy);
    // Closed, the curtain spans x 252 to 548 and hides the couch, which lies between 266 and 526.
    // Open, it is only 58 wide. The scallops go from 4 to 8 with the width.
    const curtainLeft = busy ? 252 : 490;
    scalloped(
      stage,
      [curtainLeft, CURTAIN_RAIL + 6, 548, 500],
      busy ? 8 : 4,
      "#f8b8bc",
      blossoms(INK.white, INK.sun, 38, 4),
    );
    // The rail is drawn after the curtain so that it lies in front of the curtain's top.
    rail(stage, 246, 552, CURTAIN_RAIL, INK.chrome);
    // The curtain ends at y 500 and these feet are centred on 512, so they peep out below the hem.
    // They must follow the curtain, or it would not matter where it ends.
    if (busy) for (const x of [384, 424]) stage.piece(pillow(x, 512, 19, 13), felt("#84492f", 10));
    // While busy the doctor steps 40 units to the right. At size 2 the disc in his paw then sits
    // near x 386, y 418, on the closed curtain.
    doctor(stage, busy ? [276, 510, 2] : [236, 510, 2]);
    legs(stage, [48, 108], 480, 536, INK.pine);
    stage.piece(slab(32, 466, 92, 20, 9), felt(INK.teal, 10));
    teddy(stage, [78, 472, 1.15]);
    // Two strips are turned 35 degrees either way about one point and make a crossed plaster. They
    // come after the bear, because they lie on it.
    for (const angle of [-35, 35])
      stage.put([92, 378, 1, angle], () => stage.piece(slab(-13, -4, 26, 8, 3), felt(INK.white, 3)));
  },
};
