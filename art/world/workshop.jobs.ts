/*
 * Draws two backdrops of a sewing workshop, a wide one for the character creator and a small one
 * for the practice corner. The sewing things are props with their own origins, so that the jobs
 * and the furnishing helpers can place, scale and turn them freely. The wide picture lays the
 * wall, wainscot and floor across its full width, then shifts the origin and furnishes left, right
 * and corners in those shifted units. The small one places its few pieces directly.
 */
import { stitch } from "../felt/needlework";
import { cycle, points, slab } from "../felt/outlines";
import { bands, dots, layered } from "../felt/patterns";
import type { Brush } from "../felt/piece";
import { ellipse } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { CANDY, chrome, enamel, felt, INK, patch, yarn } from "./kit/cloth";
import { Diorama, prop } from "./kit/diorama";
import { floorboards, legs, rail, rug, shelf, wainscot, wall } from "./kit/interior";
import { heart, picture } from "./kit/keepsakes";
import { fairyLights } from "./kit/lamps";
import { basket, bunting, foldedTowels, garment } from "./kit/linen";
import { herb, rubberPlant } from "./kit/plants";
import { jar } from "./kit/tableware";
import { sleepingCat, teddy } from "./kit/toys";
import { casement, curtain } from "./kit/windows";

const PATH = "public/assets/creator/workshop.webp";
const PRACTICE_PATH = "public/assets/creator/practice-corner.webp";

/** Standing on its lower flange. */
const spool = prop((stage, color: string) => {
  // The thread's lines run from -35 to -11, inside the thread's body from -42 to -4. The flanges
  // drawn next cover both of its ends, and the lower one rests on y 0.
  stage.piece(slab(-14, -42, 28, 38, 5), felt(color, 12, { paint: bands(INK.white, [-35, -29, -23, -17, -11], 0.7) }));
  for (const y of [-48, -8]) stage.piece(slab(-19, y, 38, 8, 4), felt(INK.pine, 4));
});

/** Around its middle. */
const yarnBall = prop((stage, color: string) => {
  const ball = ellipse(0, 0, 30);
  stage.piece(ball, felt(color, 28));
  // Strands start and end beyond the ball's radius of 30, so the clip cuts them off at its edge.
  stage.within(ball, () => {
    // Seven strands 9 units apart; the middle one runs through -34,14 and 0,-4 to 34,-8. Three
    // steeper ones are then wound across them.
    for (let turn = -3; turn <= 3; turn++)
      yarn(stage, points(`-34,${turn * 9 + 14} 0,${turn * 9 - 4} 34,${turn * 9 - 8}`), color, 6);
    for (let turn = 0; turn < 3; turn++)
      yarn(stage, points(`${turn * 8 - 22},-32 ${turn * 8 - 2},-4 ${turn * 8 + 4},32`), color, 6);
  });
});

/** Standing on its bottom. */
const pincushion = prop((stage) => {
  points("-20,-62 -3,-70 18,-63").forEach(([x, y], index) => {
    // The pins lean inward, as the x value is halved at the lower end. They stop at y -30, and the
    // cushion drawn afterwards, whose top is at -43, hides their points.
    yarn(stage, points(`${x},${y} ${x * 0.5},-30`), INK.chrome, 2);
    stage.piece(ellipse(x, y, 5), enamel(cycle(CANDY, index + 1), 5));
  });
  stage.piece(ellipse(0, -21, 31, 22), felt(INK.red, 20));
  // The factors bend the outer seams around the cushion: for 15 the line passes x 4.5, 18 and 7.5,
  // while the middle one stays straight.
  for (const x of [-15, 0, 15])
    stitch(stage, points(`${x * 0.3},-41 ${x * 1.2},-21 ${x * 0.5},-2`), { color: INK.thread });
});

/** Hanging from the origin. */
const scissors = prop((stage) => {
  for (const side of [-1, 1]) {
    // Each blade lies on the other side from its handle, so the two cross, and the rivet drawn
    // last covers the crossing.
    stage.piece(ellipse(side * -6, 62, 5, 36, side * 9), chrome(4));
    stage.piece(ellipse(side * 13, 14, 13, 16), enamel(INK.coral, 6));
    // The holes are painted in the wall's color, not cut out, so the scissors look right only in
    // front of plain `WALL`. That constant is declared further down, so it can be read only once
    // the module has loaded, as it is when a job draws.
    stage.piece(ellipse(side * 13, 14, 6, 9), patch(WALL));
  }
  stage.piece(ellipse(0, 42, 3.5), enamel(INK.gold, 3));
});

/** Around its middle. */
const button = prop((stage, color: string) => {
  stage.piece(ellipse(0, 0, 13), enamel(color, 5));
  for (const line of ["-4,-4 4,4", "-4,4 4,-4"]) yarn(stage, points(line), INK.white, 2);
});

/** Standing on its bed, with the needle on the left. */
const sewingMachine = prop((stage) => {
  stage.piece(slab(-70, -18, 140, 18, 7), enamel(INK.coral, 8));
  stage.piece(slab(28, -96, 36, 84, 12), enamel(INK.coral, 12));
  stage.piece(slab(-66, -104, 130, 38, 16), enamel(INK.coral, 14));
  stage.piece(slab(-58, -74, 22, 34, 6), enamel(INK.coral, 8));
  // The needle hangs from the middle of its holder, x -47, and ends on the bed's upper edge at
  // -18.
  yarn(stage, points("-47,-42 -47,-18"), INK.chrome, 3);
  stage.piece(ellipse(68, -84, 9, 20), enamel(INK.gold, 8));
  stage.piece(ellipse(8, -85, 11), enamel(INK.cream, 4));
  spool(stage, [36, -102, 0.7], INK.sun);
});

/**
 * Shared by both backdrops and by the holes in the scissors, so they change color together.
 */
const WALL = "#bfe0d4";
const WALL_DOTS = dots("#e4f4ec", 44, 3.4);

/** A print is 24 gaps of its dots wide, and the wall is wider. */
const wallpaper = layered(
  ...[0, 24 * 44, 48 * 44].map(
    (x): Brush =>
      (context) => {
        // Moves the print by 0, 1056 or 2112 units and takes the move back afterwards, because the
        // next layer draws on the same context. The 44 in the offsets is the gap of `WALL_DOTS`;
        // with a different gap the dots would no longer meet evenly at the seams.
        context.translate(x, 0);
        WALL_DOTS(context);
        context.translate(-x, 0);
      },
  ),
);

function furnishLeft(stage: Diorama): void {
  shelf(stage, 150, 452, 610, INK.pine);
  // The spools stand 46 apart and are centered on the shelf, around x 301.
  [186, 232, 278, 324, 370, 416].forEach((x, index) => {
    spool(stage, [x, 610, 1.05], cycle(CANDY, index));
  });
  shelf(stage, 150, 430, 738, INK.pine);
  foldedTowels(stage, [222, 738, 0.95], [INK.lilac, INK.sun, INK.coral]);
  jar(stage, [316, 738, 1.4], INK.pink, INK.blue);
  pincushion(stage, [384, 738]);
  rubberPlant(stage, [130, 980, 1.5]);
  teddy(stage, [300, 968, 1.35]);
  yarnBall(stage, [392, 968, 0.95], INK.coral);
  yarnBall(stage, [352, 1004, 0.8, 70], INK.blue);
}

function furnishRight(stage: Diorama): void {
  // The scissors and clothes below hang from this rail, so their y values of 562 and 566 follow
  // its 560.
  rail(stage, 756, 1060, 560, INK.pine);
  scissors(stage, [790, 562]);
  garment(stage, [872, 566, 1.5], "dress", INK.lilac, dots(INK.white, 10, 1.8));
  garment(stage, [986, 566, 1.5], "shirt", INK.sun, bands(INK.white, [12, 23, 34, 45], 4));
  legs(stage, [820, 1030], 830, 960, INK.pine);
  stage.piece(slab(786, 814, 280, 22, 9), felt(INK.pine));
  // A ball is placed by its middle: at scale 0.9 its radius is 27, so it touches down at y 815, on
  // the table top that begins at 814. The cat and the herb are placed by their feet instead, at
  // 816.
  yarnBall(stage, [832, 788, 0.9, 20], INK.sun);
  sleepingCat(stage, [940, 816, 1.15]);
  herb(stage, [1034, 816, 1.2], INK.coral);
  button(stage, [826, 990], INK.coral);
  button(stage, [862, 1012, 0.8, 30], INK.lilac);
}

/**
 * Uses x values below 0 and above 1200, which are inside the picture because the job has shifted
 * the origin by 400.
 */
function furnishCorners(stage: Diorama): void {
  casement(stage, [-302, 530, -118, 704]);
  // Places the curtains at x -346 and -74, both 136 from the window's middle at -210. The negative
  // scale mirrors the second one.
  for (const side of [1, -1]) curtain(stage, [-210 - side * 136, 504, side * 1.16], INK.sun, dots(INK.white, 16, 2.4));
  basket(stage, [-250, 1000, 1.1], CANDY.slice(0, 4));
  shelf(stage, 1290, 1510, 630, INK.pine);
  [INK.mint, INK.sun, INK.blue].forEach((color, index) => {
    // Jars at 1330, 1400 and 1470 are centered on the shelf, above the sewing machine at 1400.
    jar(stage, [1330 + 70 * index, 630, 1.3], color, INK.coral);
  });
  legs(stage, [1290, 1510], 830, 960, INK.pine);
  stage.piece(slab(1256, 814, 288, 22, 9), felt(INK.pine));
  sewingMachine(stage, [1400, 816, 1.1]);
}

/**
 * The backdrop of the character creator's preview, in twice the units of the pet canvas, which covers x 700 to 1300 and
 * y 380 to 1080. The middle stays plain behind the doll, and so does the strip under the name tag, down to y 440; the
 * corners are seen only in a large window, or in a low one.
 */
export const jobs: ArtJob[] = [
  {
    name: "world/workshop",
    outputs: [PATH],
    draw(write) {
      const stage = new Diorama(2000, 1120, { hour: "day" });
      wall(stage, WALL, wallpaper);
      wainscot(stage, 800, "#f6e6cf");
      floorboards(stage, 920, "#e3b783");
      // Puts x 600 at the middle of the 2000 wide picture, so visible x runs from -400 to 1600.
      // Lights and bunting go 10 units further at both ends, which keeps their ends out of sight.
      stage.put([400, 0], () => {
        fairyLights(stage, "-410,130 -200,190 0,120 300,190 600,130 900,190 1200,120 1400,190 1610,130");
        picture(stage, [230, 292, 1.2, -4], 90, 100, INK.cream, () => heart(stage, [0, 0, 1.2], INK.coral));
        bunting(stage, "-410,440 -200,474 0,436 300,482 600,498 900,482 1200,436 1400,474 1610,440");
        furnishLeft(stage);
        furnishRight(stage);
        furnishCorners(stage);
        rug(stage, [600, 1040], 210, 50, [INK.coral, INK.white, INK.sun, INK.white, INK.pink]);
      });
      write.webp(PATH, stage.finishLit(), 88);
    },
  },
  {
    // In twice the units of the training canvas, where feet stand from y 200 down, and in the evening, so that the light
    // of a blow shows.
    name: "world/practice-corner",
    outputs: [PRACTICE_PATH],
    draw(write) {
      // With a unit of 1.5 the drawing space is 720 by 380, so the rug at x 360 is in the middle.
      const stage = new Diorama(1080, 570, { hour: "dusk", unit: 1.5 });
      wall(stage, WALL, dots("#e4f4ec", 30, 2.4));
      wainscot(stage, 96, "#f6e6cf");
      floorboards(stage, 156, "#e3b783");
      fairyLights(stage, "-10,12 180,42 360,20 540,42 730,12");
      rubberPlant(stage, [44, 196, 0.9]);
      teddy(stage, [96, 262, 0.9]);
      yarnBall(stage, [36, 300, 0.6], INK.blue);
      basket(stage, [662, 206, 0.7], CANDY.slice(0, 4));
      sleepingCat(stage, [632, 262, 0.8]);
      rug(stage, [360, 278], 236, 78, [INK.mint, INK.white, INK.mint]);
      write.webp(PRACTICE_PATH, stage.finishLit(), 86);
    },
  },
];
