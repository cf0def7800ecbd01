/*
 * Paints a spring lake scene from back to front, each layer hiding the unfinished edges of the one
 * behind. drawLakeside sets the order: far shore, lake with its boats and ducks, blossom tree,
 * cottage, garden, and at last the butterflies and the waving cat. The helpers share no state but
 * the stage they draw on, so what covers what depends on the order of the calls.
 */
import { button } from "../../felt/notions";
import { bend, cycle, outline, piping, points, slab, steps } from "../../felt/outlines";
import { blossoms, dots, joints, layered, ombre, stripes } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { felt, INK, patch, sewn, wool } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { wall } from "../../world/kit/interior";
import { heart } from "../../world/kit/keepsakes";
import { bunting } from "../../world/kit/linen";
import { cloud, cottage, hills, hotAirBalloon, sun, tree } from "../../world/kit/outdoors";
import { daisy } from "../../world/kit/plants";
import { duck } from "../../world/kit/toys";
import { scalloped } from "../../world/kit/windows";
import { cat } from "../claw/toys/furry-toys";
import { sitter } from "../claw/toys/sitter";
import { scarf } from "../claw/toys/wear";
import { bird, butterfly, meadowFlowers, pond, sailboat, toadstool } from "./props";

const ROOF = "#4f82cf";

/**
 * The point given is the middle of the window. The shutters sit 27 to either side and are 14 wide,
 * so they begin right at the frame's edge, 20 from the middle.
 */
function sash(stage: Diorama, x: number, y: number): void {
  for (const side of [-1, 1]) sewn(stage, slab(x + side * 27 - 7, y - 22, 14, 44, 3), felt(ROOF, 4), INK.thread, 3);
  stage.piece(slab(x - 20, y - 22, 40, 44, 4), felt(INK.white, 4));
  for (const [left, top] of points("-16,-18 2,-18 -16,2 2,2"))
    stage.piece(slab(x + left, y + top, 14, 16, 2), patch("#9fd4e8"));
  // The flowers come before the box below them, so that it stands in front.
  meadowFlowers(stage, `${x - 15},${y + 19} ${x},${y + 16} ${x + 15},${y + 19}`, 0.65);
  stage.piece(slab(x - 24, y + 23, 48, 11, 3), felt(INK.wood, 5));
}

function blueRoofCottage(stage: Diorama): void {
  // Chimney and smoke come first, because the roof has to cover the chimney's foot at y 150.
  stage.piece(
    slab(528, 84, 30, 66, 3),
    felt("#d9826a", 6, { bump: joints([520, 80, 570, 160], 15, 9, true), bumpDepth: 2 }),
  );
  for (const [x, y, radius] of [
    [546, 68, 9],
    [560, 48, 12],
    [584, 28, 15],
  ] as const)
    stage.piece(ellipse(x, y, radius * 1.2, radius), wool(INK.white));
  stage.piece(slab(372, 190, 232, 150, 6), felt("#fdeccb", 12, { paint: dots("#f3d5a4", 16, 1.6) }));
  // The rows go from the eaves up. Each is 42 high but only 26 above the last, so it laps 16 units
  // over it like shingles. Each also draws in by 17 a side: from 350 to 626 at the eaves, from 384
  // to 592 at the top.
  for (const [row, top] of [168, 142, 116].entries()) {
    const margin = row * 17;
    scalloped(stage, [350 + margin, top, 626 - margin, top + 42], 11 - row, cycle([ROOF, "#6496dc", "#7eaae6"], row));
  }
  // The ridge covers the straight upper edge of the last row at y 116.
  sewn(stage, slab(378, 106, 220, 16, 8), felt(INK.navy, 6), INK.thread, 5);
  sewn(stage, outline("462,340! 462,262 490,238 518,262 518,340!"), felt(INK.red, 7));
  heart(stage, [490, 270, 0.45], INK.sun);
  button(stage, 507, 300, 4, INK.gold);
  sash(stage, 416, 256);
  sash(stage, 564, 256);
  bunting(stage, "366,208 430,222 490,208 550,222 612,208");
}

function farShore(stage: Diorama): void {
  // The wall serves as the sky here. Its gradient ends at y 170, about where the nearer hills
  // begin.
  wall(stage, INK.blue, ombre(["#6cb9ea", "#bfe4f2", "#fdf0d2"], 0, 170));
  // Four half circles around 250,190, each 9 units smaller than the one before. Their feet end at
  // y 190, behind the hills painted later.
  for (const [index, color] of [INK.coral, INK.sun, INK.mint, INK.lilac].entries()) {
    stage.piece(piping(bend(250, 190, 150 - index * 9, 160 - index * 9, 180, 360), 5), patch(color));
  }
  sun(stage, [46, 44, 0.9]);
  hotAirBalloon(stage, [418, 88, 0.72, 6]);
  cloud(stage, [120, 112, 1.3]);
  cloud(stage, [300, 44, 1.1], "#fff0f0");
  cloud(stage, [492, 32, 0.8]);
  cloud(stage, [626, 88, 1]);
  bird(stage, [136, 26, 0.9, -10], INK.navy);
  bird(stage, [190, 16, 0.7, 12], INK.coral);
  bird(stage, [244, 88, 0.8], INK.navy);
  hills(stage, "-30,150 40,112 130,142 230,122 330,150 460,130 680,140", "#a9d3a4", stripes("#b8dcb0", 16));
  hills(stage, "-30,176 80,160 180,172 290,156 400,176 680,170", "#8cc47c", dots("#a8d690", 13, 2));
  // These points follow the ridge of the nearer hills, so cottages and trees must move with it.
  for (const [index, [x, y]] of points("34,176 150,182 240,176 312,178").entries()) {
    cottage(stage, [x, y, 0.8], cycle([INK.red, INK.gold, INK.lilac, INK.teal], index));
  }
  for (const [index, [x, y]] of points("78,174 110,180 196,180 276,168 346,178").entries()) {
    tree(stage, [x, y, 0.8], cycle(["#f7b6c8", "#6fae62"], index));
  }
}

/**
 * Runs after the lake and the cottage: the grass hides the lake's straight lower edge at y 420 and
 * laps over the foot of the walls.
 */
function garden(stage: Diorama): void {
  hills(
    stage,
    "-30,392 60,372 170,382 270,344 340,318 480,322 680,316",
    "#93c86e",
    blossoms("#c4e4a0", "#ffe9a0", 30, 2),
  );
  stage.piece(outline("462,338! 520,338! 500,390 420,440 380,500! 250,500! 340,420 440,380"), felt("#f3d9a8", 6));
  // The stones grow as they come nearer, from 17 by 8 at the door to 29 by 13.6 at the last.
  for (const [index, [x, y]] of points("482,356 456,388 400,412 352,444 322,472").entries()) {
    sewn(
      stage,
      ellipse(x, y, 17 + index * 3, 8 + index * 1.4),
      felt(cycle(["#e0b0a0", "#c8c0d8", "#e8c880"], index), 5),
      INK.thread,
      3.5,
    );
  }
  // The rail lies behind the pickets, eight of them at a spacing of 24.
  stage.piece(slab(4, 404, 190, 7, 2), felt(INK.cream, 3));
  for (const x of steps(14, 184, 24))
    stage.piece(outline(`${x},378! ${x + 7},387! ${x + 7},430! ${x - 7},430! ${x - 7},387!`), felt(INK.white, 5));
  meadowFlowers(stage, "22,440 56,462 86,432 118,466 150,438 186,462 226,440 258,462 16,470 232,398 290,376", 1.25);
  meadowFlowers(stage, "448,458 500,436 486,470 620,452 616,352 380,342", 1.2);
  toadstool(stage, [274, 424], INK.red);
  toadstool(stage, [622, 412, 0.9], INK.gold);
}

/** A cat in a colorful scarf waves in front of a cottage with a blue roof, by a lake in spring. */
export function drawLakeside(stage: Diorama): void {
  farShore(stage);
  // Only the upper shoreline is shaped with care; the other corners at y 420 end up under the
  // garden.
  const lake = outline("-30,192! 120,188 300,190 420,200! 420,420! -30,420!");
  pond(
    stage,
    lake,
    ombre(["#a8e4e8", "#62bcdc", "#4a9ed0"], 190, 390),
    "30,214 190,208 290,226 130,250 26,290 250,286 120,330 320,262 190,352",
  );
  sailboat(stage, [84, 262, 0.95], INK.coral, INK.navy);
  sailboat(stage, [236, 244, 0.65], INK.sun, INK.red);
  for (const [x, y] of points("40,340 96,352 300,306")) {
    stage.piece(ellipse(x, y, 20, 9), felt("#5fa862", 4));
    daisy(stage, [x + 2, y - 4, 0.9], INK.pink);
  }
  for (const [x, y, size] of [
    [176, 322, 0.85],
    [218, 326, 0.5],
    [246, 320, 0.5],
  ] as const)
    duck(stage, [x, y, size]);
  // The tree comes before the cottage, which stands in front of its branches.
  tree(stage, [628, 300, 2.4], "#f7b6c8");
  blueRoofCottage(stage);
  garden(stage);
  butterfly(stage, [338, 226, 1.1, -20], INK.sun);
  butterfly(stage, [206, 414, 0.9, 20], INK.lilac);
  // The first reach point is far higher than the second, which makes that paw the waving one. The
  // pose follows the cat spread, so its values win.
  sitter(stage, [552, 468, 0.38], {
    ...cat(false),
    tilt: 9,
    reach: [
      [-214, 214],
      [91, 406],
    ],
    chest: (knitter) => scarf(knitter, INK.red, layered(stripes(INK.sun, 96, 64), stripes(INK.teal, 96, 32))),
  });
}
