// The moonlit garden: a calm lawn with nine molehills, and all that grows and glows at its edges.
import { GARDEN_SIZE, holeCenter } from "../../../src/games/whack/garden-layout";
import { HOLES } from "../../../src/games/whack/holes";
import { stitch } from "../../felt/needlework";
import { cord, cycle, points, slab, spineOf, steps, sweep, symmetric } from "../../felt/outlines";
import { creases, dots, layered, ombre } from "../../felt/patterns";
import { ellipse, pillow } from "../../felt/shapes";
import { backing, felt, fleece, INK, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { fairyLights } from "../../world/kit/lamps";
import { cloud, cottage, fir, hills, moon, sky, stars, tree } from "../../world/kit/outdoors";
import { daisy, leaf } from "../../world/kit/plants";
import { grass, molehillBack, molehillLip } from "./molehill";

/**
 * Paints the garden in four layers from far to near: night sky with hills, hedge and fence, lawn
 * with molehills, then the plants and lamps of the borders. Later layers cover the feet of earlier
 * ones, so `garden` has to keep that order. The small plants and the lamp are props that stand on
 * their origin, so a listed position is where they touch the ground. The molehills take their
 * positions from the game's layout; tufts, beds and lamps are fixed numbers and don't follow a
 * change there.
 */
const { width, height } = GARDEN_SIZE;

const toadstool = prop((stage, color: string) => {
  stage.piece(symmetric("5,-18! 8,-3 0,1"), felt(INK.cream, 6));
  // The cap alone glows; the stem stays outside this call.
  stage.glowing(0.7, () => {
    stage.piece(symmetric("0,-36 14,-30 21,-17! 0,-14"), felt(color, 10, { paint: dots(INK.white, 12, 2.4) }));
  });
});

const gardenLamp = prop((stage) => {
  // The post ends at -56, just inside the paper shade, which reaches down to -54 and hides the
  // joint.
  stage.piece(cord("0,0 0,-56", 2.6), felt(INK.wood, 3));
  const paper = felt("#ffdc8c", 14, { gain: 1.2, shadeTint: [1, 0.74, 0.46] });
  const ribs = creases(
    [-8, 0, 8].map((x) => sweep(`${x * 0.6},-90 ${x * 1.2},-72 ${x * 0.6},-54`)),
    3,
  );
  stage.glowing(1, () => stage.piece(pillow(0, -72, 17, 18, 2.4), { ...paper, bump: ribs, bumpDepth: 2 }));
  // Two bands over the ends of the shade, which lie at -90 and -54.
  for (const top of [-93, -57]) stage.piece(slab(-9, top, 18, 6, 2), felt(INK.red, 3));
  // The light comes from the middle of the shade, so it has to move with the -72 above.
  stage.lamp(0, -72, 150);
});

const cabbage = prop((stage) => {
  // The flat outer leaves go first, the steeper pair over them, and the head last.
  for (const angle of [-78, 78, -42, 42]) leaf(stage, [0, 0, 1.05, angle], angle > 0 ? 1 : 2, 14);
  const veins = creases([sweep("-3,0 -6,-12 0,-26"), sweep("3,0 9,-10 6,-22")], 3);
  stage.piece(ellipse(0, -12, 15, 14), felt("#b8dc8c", 12, { bump: veins, bumpDepth: 2 }));
});

const carrot = prop((stage) => {
  for (const [index, angle] of [-30, 28, 0].entries()) leaf(stage, [0, -10, 0.8, angle], index, 6);
  stage.piece(ellipse(0, 1, 13, 5), felt("#8a5a3c", 4));
  // Just the shoulder of the root, from 14 above the ground to 3 below. Coming last, it covers the
  // feet of the leaves at -10.
  stage.piece(symmetric("0,-14 7,-11 8,0! 0,3"), felt("#ff9444", 7));
});

const bloom = prop((stage, color: string) => {
  stage.piece(cord("0,0 2,-16 0,-32", 1.3), felt("#a8d888", 2));
  grass(stage, [0, 2, 1.2], "#9cd080");
  stage.glowing(0.5, () => daisy(stage, [0, -34], color));
});

function nightSky(stage: Diorama): void {
  const cloth = backing("#3c4b8c", { paint: sky("night", 0, 110) });
  // Shifted by 100, the slab runs from -20 to `width` + 20 and so overlaps the picture on both
  // sides.
  stage.put([100, 0], () => stage.piece(slab(-120, -20, width + 40, 200), cloth));
  stars(stage, "150,20 196,52 262,18 318,46 372,16 420,40 560,20 604,48 650,16 98,44 76,12 700,18", 5.5);
  moon(stage, [482, 42, 1.5, 14]);
  // The light of the moon painted above, close to its center; move both together.
  stage.lamp(486, 42, 150, "#fff0c0", 0.55);
  cloud(stage, [526, 72, 0.85], "#b4b8e8");
  cloud(stage, [236, 62, -0.65], "#9aa0d8");
  hills(stage, "-20,84 90,66 220,90 330,76 460,96 620,72 780,88", "#5c7fa4");
  cottage(stage, [300, 90, 0.62]);
  for (const [x, y] of points("262,94 342,90 590,84 612,80")) fir(stage, [x, y, 0.5], "#4f8c88");
}

function fence(stage: Diorama): void {
  for (const [index, x] of steps(-10, width + 20, 44).entries()) {
    // The bushes are 72 wide and 44 apart, so neighbors overlap by 28. The half heights run 29,
    // 32, 35 while two colors alternate, so the hedge repeats after six bushes.
    stage.piece(ellipse(x, 126, 36, 29 + (index % 3) * 3), fleece(cycle(["#4f8f6c", "#5a9c70"], index), 14));
  }
  for (const top of [112, 128]) stage.piece(slab(-20, top, width + 40, 5, 2), felt("#d8bc98", 3));
  for (const [index, x] of steps(8, width, 24).entries()) {
    const picket = symmetric("0,-44! 7,-35! 7,4! 0,4");
    // The pickets reach down to y 148; the lawn, whose edge lies near 140, covers their feet
    // afterwards.
    stage.put([x, 144, 1, cycle([-2, 1, 0, 2, -1], index)], () => stage.piece(picket, felt("#f6e4c6", 4)));
  }
}

function lawn(stage: Diorama): void {
  const paint = layered(ombre(["#6aac7c", "#5ea274", "#4f9470"], 140, height), dots("#7cba8655", 22, 1.6));
  // The same shift of 100 as for the sky: -120 and 680 become -20 and 780.
  stage.put([100, 0], () => hills(stage, "-120,144 40,138 280,142 520,137 680,144", "#5ea274", paint));
  for (const y of [240, 344]) {
    const row = sweep(`124,${y + 2} 294,${y - 2} 466,${y + 3} 636,${y - 1}`);
    stitch(stage, row, { length: 7, gap: 6, width: 1.6, color: "#b4e0a8", alpha: 0.55 });
  }
  for (const [x, y] of points("294,172 468,206 296,316 464,282 300,432 470,420 128,270 634,318")) {
    grass(stage, [x, y, 0.75], "#84c47c");
  }
  for (const hole of HOLES) {
    const { x, y } = holeCenter(hole);
    // The back goes before the lip, so that the front edge of the hill lies over its hole.
    molehillBack(stage, [x, y]);
    molehillLip(stage, [x, y]);
  }
}

function borders(stage: Diorama): void {
  // Earth under the two trees, which are painted over it.
  for (const x of [28, 738]) stage.piece(ellipse(x, 180, 24, 7), felt("#8a6444", 5));
  tree(stage, [28, 176, 2.7], "#62a470");
  tree(stage, [738, 172, -2.6], "#6cac68");
  for (const [x, y] of points("8,70 46,84 20,110 722,78 752,100 712,108")) {
    stage.piece(ellipse(x, y, 5.5), felt(INK.coral, 5));
  }
  fairyLights(stage, "44,52 120,88 200,96");
  fairyLights(stage, "560,96 640,88 722,54");
  // Short ties at the inner ends of both strings of lights, from y 94 down to the upper rail of
  // the fence at 112.
  for (const x of [200, 560]) yarn(stage, points(`${x},94 ${x},112`), INK.wood, 3);
  for (const [x, y] of points("34,232 78,250 30,284")) cabbage(stage, [x, y]);
  for (const [x, y] of points("684,222 722,236 690,268 732,284")) carrot(stage, [x, y, 1.1]);
  gardenLamp(stage, [58, 420]);
  gardenLamp(stage, [704, 424]);
  // `spineOf` serves here as a reader of number triples: x, y and radius of a bush.
  for (const [x, y, radius] of spineOf("4,452,46 62,472,36 760,450,46 698,476,34")) {
    stage.piece(ellipse(x, y, radius), fleece("#5aa070", 22));
  }
  // Lean and color both repeat after three, so here a pink bloom leans by -8, a white one by 6,
  // and a lilac one stands upright.
  for (const [index, [x, y]] of points("14,424 36,446 88,462 748,420 726,450 668,466 96,186 662,184").entries()) {
    bloom(stage, [x, y, 1, cycle([-8, 6, 0], index)], cycle([INK.pink, INK.white, INK.lilac], index));
  }
  toadstool(stage, [100, 412, 0.85, 6], INK.red);
  toadstool(stage, [116, 424, 0.55, 14], INK.red);
  toadstool(stage, [662, 392, 0.7, -8], INK.coral);
}

export function garden(stage: Diorama): void {
  nightSky(stage);
  fence(stage);
  lawn(stage);
  borders(stage);
}
