// A roof terrace at nightfall, 800 by 460 units. The fighters stand at y 408 and reach up to y 200: it is calm there.
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { bend, cord, outline, points, slab, steps, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { creases, joints, ombre } from "../../felt/patterns";
import { hem } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse } from "../../felt/shapes";
import { backing, felt, INK, patch, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { fairyLights, lantern } from "../../world/kit/lamps";
import { cloud, stars } from "../../world/kit/outdoors";
import { herb, rubberPlant } from "../../world/kit/plants";
import { sleepingCat, teddy } from "../../world/kit/toys";

/**
 * The terrace's wall is placed from this height: its coping runs from y 319 to 334 and its bricks
 * from 328 to 368, so each overlaps its neighbor and leaves no slit.
 */
const PARAPET = 322;
const FLOOR = 366;

/**
 * Halo, disc and lamp share the center 400,118, and the craters sit around it, so the moon moves
 * only if these places change together.
 */
function nightSky(stage: Diorama): void {
  // The warm last color lands at y 290, just below the rooflines in the middle of the far skyline,
  // so the glow shows right above them.
  const paint = ombre(["#263670", "#38589c", "#6f9cc4", "#f4c8a4"], 0, 290);
  // Patterns reach only so far from the origin.
  stage.put([200, 0], () => stage.piece(slab(-220, -20, 840, 400), backing("#41569a", { paint })));
  stars(
    stage,
    "150,92 214,128 262,74 318,150 330,24 486,30 500,140 556,96 610,140 664,84 590,22 200,18 770,30 30,26",
    5.5,
  );
  stage.draw((context) => softPatch(context, "#fff0c8", 400, 118, 130, 130, 0, 0.3, 0.3));
  stage.glowing(1, () => {
    sewn(stage, ellipse(400, 118, 54), felt("#fff0be", 30, { height: 0.5, shadeTint: [0.95, 0.8, 0.62] }), "#e8c47a");
    for (const [x, y, radius] of [
      [380, 100, 10],
      [422, 130, 13],
      [390, 142, 6],
    ] as const)
      stage.piece(ellipse(x, y, radius), patch("#f6dea0"));
  });
  stage.lamp(400, 118, 190, "#fff0c8", 0.35);
  for (const spot of [
    [338, 164, 1.5],
    [470, 150, 1.1],
    [128, 150, 1],
    [690, 128, 1.2],
  ] as const)
    cloud(stage, spot, "#a8b0dc");
}

/** Lower towards the middle, so that the fighters' heads stand against the sky. */
function skyline(stage: Diorama, color: string, low: number, high: number, seed: number, lit: number): void {
  // The order of the draws matters: width, height, tint, roof, windows, gap. One more draw
  // anywhere changes the buildings that follow it.
  const random = seededRandom(seed);
  // The loop has no step of its own: the last line of the body moves on by the building's width
  // and a gap below 5. Starting at -16 puts the first wall across the left edge.
  for (let left = -16; left < 800; ) {
    const width = 44 + random() * 30;
    // Larger y is lower. With low 286 and high 196, a building at x 400 starts at 286, one at 200
    // near 256 and one at 0 at 196, each raised by up to 26 more.
    const top = low - (low - high) * (Math.abs(left + width / 2 - 400) / 400) ** 1.6 - random() * 26;
    const wall = mixHex(color, "#b08cb0", random() * 0.12);
    // The gable comes before the wall, which covers the 2 units of its foot that reach below the
    // top.
    if (random() < 0.45)
      stage.piece(
        outline(`${left - 3},${top + 2}! ${left + width / 2},${top - 22}! ${left + width + 3},${top + 2}!`),
        felt(mixHex(wall, "#8a4a6a", 0.3), 5),
      );
    // The wall runs down to FLOOR, so the terrace painted later hides its foot.
    stage.piece(slab(left, top, width, FLOOR - top, 3), backing(wall, { shadow: { alpha: 0.25, blur: 4, dy: 0 } }));
    for (const y of steps(top + 12, PARAPET, 20)) {
      for (const x of steps(left + 9, left + width - 14, 16)) {
        // Lit or dark, a window takes one draw; with lit at 0.2 about one in five shines.
        const isLit = random() < lit;
        stage.glowing(isLit ? 0.9 : 0, () =>
          stage.piece(slab(x, y, 7, 10, 2), patch(isLit ? "#ffd98a" : mixHex(wall, "#2c3468", 0.2))),
        );
      }
    }
    left += width + random() * 5;
  }
}

const waterTank = prop((stage) => {
  // The origin is at the feet, so the spot given to the prop is where the tank stands.
  for (const leg of ["-30,-70 -38,0", "30,-70 38,0", "-30,-62 34,-14", "30,-62 -34,-14"])
    stage.piece(cord(leg, 3.4), felt("#6a5060", 3));
  const staves = creases(
    steps(-30, 30, 12).map((x) => points(`${x},-150 ${x * 1.08},-60`)),
    3,
  );
  stage.piece(slab(-42, -146, 84, 82, 8, 3), felt("#c08a5c", 26, { bump: staves, bumpDepth: 2 }));
  for (const y of [-124, -86]) stage.piece(cord(`-43,${y} 0,${y + 4} 43,${y}`, 2.6), felt(INK.gold, 3));
  sewn(stage, symmetric("0,-184! 52,-144! 0,-138"), felt(INK.teal, 12));
});

/**
 * The cap's top is 124 above the origin. Placed at FLOOR + 6, that is y 248, and the cat at FLOOR
 * - 116 lies at 250, just inside the cap.
 */
const chimney = prop((stage) => {
  stage.piece(
    slab(-36, -112, 72, 114, 3),
    felt("#c4705c", 10, { bump: joints([-36, -112, 36, 2], 24, 13, true), bumpDepth: 2.5 }),
  );
  stage.piece(slab(-44, -124, 88, 16, 5), felt("#ecd2b4", 7));
});

function terrace(stage: Diorama): void {
  stage.piece(
    slab(-20, FLOOR - 4, 840, 130),
    backing("#a87c6c", {
      bump: creases(
        steps(-400, 1200, 80).map((x) => points(`${400 + (x - 400) * 0.7},${FLOOR} ${x},470`)),
        3,
      ),
      bumpDepth: 2,
    }),
  );
  stage.piece(
    slab(-20, PARAPET + 6, 840, FLOOR - PARAPET - 4),
    felt("#b4766c", 6, { bump: joints([-20, PARAPET + 10, 820, FLOOR], 34, 12, true), bumpDepth: 2 }),
  );
  sewn(stage, slab(-20, PARAPET - 3, 840, 15, 4), felt("#dcc0ac", 6), INK.thread, 7);

  const mat = outline("76,378! 724,378! 790,448! 10,448!");
  // This darker strip reaches 7 units below the mat laid over it and reads as its thickness.
  stage.piece(outline("10,444! 790,444! 788,455! 12,455!"), felt("#a83c44", 5));
  stage.piece(mat, felt("#d05650", 8));
  const quilt = outline("86,384! 714,384! 764,440! 36,440!");
  // Seven seams make eight equal panels: the quilt is 628 wide above, 8 times 78.5, and 728 below,
  // 8 times 91.
  const seams = steps(-3, 3, 1).map((index) => points(`${400 + index * 78.5},384 ${400 + index * 91},440`));
  stage.piece(quilt, felt("#fbe6b8", 7, { bump: creases(seams, 7), bumpDepth: 2.5, shadow: false }));
  stitch(stage, hem(quilt, 4), { closed: true, color: "#c4705c" });
  stage.piece(ellipse(400, 411, 74, 19), patch("#6cb0ac"));
  stitch(stage, bend(400, 411, 68, 15.5, 0, 360), { color: INK.thread });
  // The matrix squeezes the height to 0.3, so the star lies flat on the mat like the ellipse
  // beneath it.
  stage.at([1, 0, 0, 0.3, 400, 411], () => star(stage, 0, 0, 42, "#f8cf6a", { shadow: false, puff: 4 }));
  stage.lamp(400, 360, 420, "#ffd9a0", 0.5);
}

export function sewRooftop(stage: Diorama): void {
  nightSky(stage);
  // Painted from back to front. The nearer row sits lower, is darker and has more lit windows than
  // the far one.
  skyline(stage, "#7ca0c0", 286, 196, 3, 0.2);
  skyline(stage, "#47789c", 316, 236, 11, 0.34);
  // The tank comes before the terrace, so that the coping hides its feet at y 326.
  waterTank(stage, [62, PARAPET + 4]);
  terrace(stage);
  chimney(stage, [752, FLOOR + 6]);
  sleepingCat(stage, [752, FLOOR - 116, 0.8]);
  rubberPlant(stage, [22, FLOOR + 16, 0.8]);
  herb(stage, [682, PARAPET, 0.6]);
  teddy(stage, [128, PARAPET + 3, 0.5]);
  yarn(stage, points("146,300 150,268"), INK.wood, 1.8);
  stage.piece(outline("150,266! 176,274! 148,283!"), felt(INK.red, 3));
  // The two strings mirror each other about x 400 and leave the top edge at 380 and 420, clear of
  // the moon.
  fairyLights(stage, "-10,30 110,66 250,48 380,-8");
  fairyLights(stage, "420,-8 550,48 690,66 810,30");
  lantern(stage, [44, 96, 0.46]);
  lantern(stage, [756, 104, 0.52]);
}
