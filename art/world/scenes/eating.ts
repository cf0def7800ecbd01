/*
 * Paints a noodle bar from the wall and its round window forward to the counter, the stools and
 * the food. The counter has to follow the wall and precede the stools and dishes, since each lies
 * over what was drawn before. `busy` chooses the meal at the very end: a steaming bowl's
 * chopsticks when false, a plate of dumplings when true. The bowl itself stays in both cases.
 */
import { cord, outline, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { creases, joints } from "../../felt/patterns";
import { ellipse, flower, pillow } from "../../felt/shapes";
import { backing, enamel, felt, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { across, legs, molding, wainscot, wall } from "../kit/interior";
import { lantern } from "../kit/lamps";
import { stars } from "../kit/outdoors";
import { daisy } from "../kit/plants";
import { bottle, bowl, jar, mug, plate, steam, teapot } from "../kit/tableware";
import { sleepingCat } from "../kit/toys";
import { view } from "../kit/windows";
import type { Scene } from "../scene";

const TABLE_EDGE = 265;
const INDIGO = "#5068ac";

/**
 * The filling is drawn first and the bowl last, so the bowl's front closes over the lower edge of
 * the soup and toppings.
 */
const noodles = prop((stage) => {
  stage.piece(ellipse(0, -30, 34, 12), enamel("#98d0cc", 4));
  stage.piece(ellipse(0, -30, 30, 9), patch("#e8a850"));
  // Three strands share one wave, 3 units apart. For -34 the heights run -34, -37, -33, -37, -34.
  for (const y of [-34, -31, -28])
    yarn(stage, sweep(`-16,${y} -8,${y - 3} 0,${y + 1} 8,${y - 3} 18,${y}`), "#ffe8a0", 2.4);
  stage.piece(ellipse(-17, -32, 9, 6, -15), felt(INK.white, 3));
  stage.piece(ellipse(-17, -32, 4.4, 3, -15), patch("#ffb83c"));
  stage.piece(flower(17, -33, 8, 2.6, 4.6), felt(INK.white, 3));
  stage.piece(ellipse(17, -33, 3), patch(INK.pink));
  for (const [x, y] of points("0,-35 5,-28 -5,-27")) stage.piece(ellipse(x, y, 2, 1.4), patch("#70b050"));
  bowl(stage, [0, 2], INK.teal);
});

const dumpling = prop((stage) => {
  const pleats = creases(
    [-9, -3, 3, 9].map((x) => points(`0,-25 ${x},-12`)),
    3,
  );
  stage.piece(symmetric("0,-26 4,-21 15,-11 12,-1 0,1"), felt("#fdf0dc", 10, { bump: pleats, bumpDepth: 2 }));
});

/**
 * The cushion reaches from 485 to 519 and so covers the tops of the legs, which start at 510.
 */
function stool(stage: Diorama, x: number): void {
  legs(stage, [x - 26, x + 26], 510, 566, INK.pine);
  stage.piece(pillow(x, 502, 46, 17), felt(INK.sun, 14));
}

/** A noodle bar by lantern light. */
export const eating: Scene = {
  hour: "dusk",
  draw(stage, busy) {
    // The print is left undefined so that the joints land in the next argument, which shapes the
    // surface and leaves the colour plain.
    wall(stage, "#fbe0b0", undefined, joints([-24, 0, 600, 300], 48, 60));
    stage.piece(ellipse(288, 200, 124), felt(INK.wood));
    view(stage, ellipse(288, 200, 112), () => {
      stars(stage, "216,150 364,146 236,122 384,186");
      // The third number of each point is the thickness there, so the branch thins from 4 at the
      // window's edge to 1.5 at its tip.
      stage.piece(cord("410,250,4 376,216,3 356,180,1.5"), felt(INK.dark, 3));
      for (const [x, y] of points("358,182 382,206 366,232 196,226 212,246")) daisy(stage, [x, y], INK.pink);
    });
    // Six cloths start at -2, 95, 192, 289, 386 and 483. Each is 94 wide, which leaves gaps of 3
    // and ends the row at 577, just past the right edge. Their tops at -14 stay out of sight.
    for (const left of steps(-2, 490, 97)) {
      sewn(stage, slab(left, -14, 94, 84, 5), felt(INDIGO, 9));
      daisy(stage, [left + 47, 34, 1.3], INK.white);
    }
    for (const x of [84, 492]) lantern(stage, [x, 138]);
    stage.lamp(288, 280, 260, "#ffe0b0", 0.7);
    wainscot(stage, 390, "#b8544c", INK.wood);
    const planks = creases(
      [292, 330].map((y) => points(`0,${y} 576,${y}`)),
      4,
    );
    stage.piece(across(stage, TABLE_EDGE, 382), backing("#dc9c60", { bump: planks, bumpDepth: 1.6 }));
    molding(stage, 374, 24, "#f0bc7c");
    for (const x of [120, 288, 456]) stool(stage, x);
    sleepingCat(stage, [456, 494, 0.9], "#fbf0e4");
    sewn(stage, outline("206,300! 370,300! 382,366! 194,366!"), felt(INK.cream, 4), INK.red, 5);
    teapot(stage, [92, 334, 1.5], INK.red);
    mug(stage, [164, 346, 1.25], INK.mint);
    bottle(stage, [488, 318, 1.2], "#8c4c3c");
    jar(stage, [524, 322, 1.1], INK.coral, INK.cream);
    noodles(stage, [284, 350, 1.7]);
    if (!busy) {
      // Despite its name, `y` shifts the chopsticks sideways: one leans from 352 to 360, the other
      // from 359 to 367, at the same heights.
      for (const y of [0, 7]) stage.piece(cord(`${352 + y},314,1.6 ${360 + y},364,2.4`), enamel(INK.red, 3));
      steam(stage, [284, 286]);
      return;
    }
    plate(stage, [426, 346, 1.35]);
    // The rear dumpling at 340 comes first so that the two at 350 overlap it.
    for (const [x, y] of points("426,340 404,350 446,350")) dumpling(stage, [x, y, 1.1]);
  },
};
