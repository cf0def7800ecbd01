// The climb from a village at noon to the stars, on 600 by 800 units, and the clouds that carry the climber.
import { TAU } from "../../../src/shell/numbers";
import { stitch } from "../../felt/needlework";
import { cycle, outline, points, slab, steps, sweep } from "../../felt/outlines";
import { dots, ombre, stripes } from "../../felt/patterns";
import { walk } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { backing, CANDY, felt, fleece, INK, sewn, yarn } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { cottage, fir, hills, hotAirBalloon, moon, stars, sun, tree } from "../../world/kit/outdoors";
import { skyBands } from "./sky-bands";

/**
 * Each disc is 13 smaller than the one before and covers its middle, so only a rim of each color
 * stays: 205 wide, then 192, and so on. The last step erases the center, which is done on the
 * veil's sheet because on the stage it would cut through the sky.
 */
function rainbow(stage: Diorama): void {
  stage.veil(0.5, (sheet) => {
    for (const [index, color] of CANDY.entries()) {
      sheet.piece(ellipse(380, 770, 205 - index * 13, 190 - index * 13), felt(color, 6));
    }
    sheet.draw((context) => {
      context.globalCompositeOperation = "destination-out";
      context.ellipse(380, 770, 140, 125, 0, 0, TAU);
      context.fill();
    });
  });
}

/**
 * Runs from the farthest ridge to the nearest, as later pieces lie on top. The ridge lines sink
 * from about y 700 through 750 to 790.
 */
function village(stage: Diorama): void {
  hills(stage, "-20,716 70,690 190,722 320,738 460,704 620,722", "#a9d3a0", dots("#bfe0b0", 16, 2));
  for (const [x, y] of points("46,704 72,699 486,712 560,722")) fir(stage, [x, y, 0.62], "#6fae88");
  hills(stage, "-20,760 110,738 260,764 420,752 520,738 620,748", "#8cc070", stripes("#98c97a", 18));
  // Follows the ridge above it, 9 to 10 units lower at each point, so the two lists of points must
  // change together.
  stitch(stage, sweep("-10,770 110,747 260,773 420,761 520,747 620,757"), { color: "#e8f5cc" });
  cottage(stage, [104, 756, 0.95]);
  cottage(stage, [158, 762, 0.7], "#6c8fc8");
  cottage(stage, [492, 756, 0.85], "#b07ad0");
  for (const [x, y] of points("56,766 440,768 540,760")) tree(stage, [x, y, 0.8], x > 500 ? "#f0a8b4" : "#6fa858");
  hills(stage, "-20,786 150,792 330,780 480,790 620,780", "#6faa5c");
  // The remainders shift the flowers by 0, 6 or 12 sideways and 0 or 2 down, which breaks up the
  // even row.
  steps(20, 580, 40).forEach((x, index) => {
    stage.piece(
      ellipse(x + (index % 3) * 6, 793 + (index % 2) * 2, 2.6),
      felt(cycle([INK.white, INK.sun, INK.pink], index), 3),
    );
  });
}

/**
 * Order is depth here: the rainbow's ellipses are centered at y 770, and the village drawn last
 * hides their lower part. The backing reaches 20 units past each side, which keeps its rounded,
 * fuzzy edge out of the picture.
 */
export function climbingSky(stage: Diorama): void {
  stage.piece(slab(-20, -20, 640, 840), backing("#7fc4ea", { paint: ombre(["#37397e", "#4a4796"], 0, 120) }));
  skyBands(stage, 110, 92, ["#5a55a8", "#7468bc", "#7f86d2", "#72a4e0", "#74b8e8", "#8ccbee", "#b4e0f0"]);
  stars(stage, "40,40 130,84 210,30 300,70 380,26 548,150 60,170 250,150 420,176 160,230 350,250 520,268", 6);
  moon(stage, [486, 70, 1.9]);
  rainbow(stage);
  sun(stage, [66, 470, 1]);
  hotAirBalloon(stage, [520, 560, 0.6, 4]);
  hotAirBalloon(stage, [64, 330, 0.42, -5]);
  village(stage);
}

/** On 144 by 60 units; feet land at y 18. */
export function cloudCushion(stage: Diorama, index: number): void {
  // All six outlines go into one `piece` call, so they are inflated as a single cushion. Separate
  // calls would give each puff its own rounded edge and shadow.
  const color = cycle(["#ffffff", "#fff0f2", "#fff7dc"], index);
  const puffs = [
    pillow(72, 37, 54, 14, 3),
    ellipse(22, 33, 17, 15),
    ellipse(44, 27, 20, 17),
    ellipse(73, 26, 24, 19),
    ellipse(101, 27, 20, 17),
    ellipse(122, 33, 17, 15),
  ];
  stage.piece(puffs, fleece(color, 19, { shadeTint: [0.8, 0.76, 0.92] }));
  for (const side of [-1, 1]) {
    // The middle point is 3 lower than the ends, so each eye is a sagging arc: the left one runs
    // from x 54 to 62, the right one from 82 to 90.
    yarn(stage, sweep(`${72 + side * 14 - 4},30 ${72 + side * 14},33 ${72 + side * 14 + 4},30`), INK.dark, 1.9);
    stage.piece(ellipse(72 + side * 25, 37, 4.6, 3), felt(INK.pink, 2, { shadow: false }));
  }
  yarn(stage, sweep("69,37 72,39.5 75,37"), INK.dark, 1.6);
}

/** Bunting on 600 by 80 units. */
export function finishLine(stage: Diorama): void {
  // The string starts and ends 10 units outside the picture, so its ends don't show.
  const string = sweep("-10,6 150,26 300,32 450,26 610,6");
  // Starting half a stride in keeps pennants off the very ends. `walk` adjusts the spacing of 36
  // to fit a whole number of them, and as each is 30 wide, a gap of about 6 remains.
  walk(string, 36, { start: -0.5 }).forEach(([x, y, alongX, alongY], index) => {
    const degrees = (Math.atan2(alongY, alongX) * 180) / Math.PI;
    stage.put([x, y, 1, degrees], () =>
      sewn(stage, outline("-15,0! 15,0! 0,36!"), felt(cycle(CANDY, index), 6), INK.thread, 4),
    );
  });
  // Comes after the pennants so that the yarn covers their top edges, which lie along the string.
  yarn(stage, string, INK.cream, 3);
}
