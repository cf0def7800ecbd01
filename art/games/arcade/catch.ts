// A harbor at night on 600 by 400 units, what falls from its sky, and the boat that catches it.
import { scaling, transform } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { bead, button } from "../../felt/notions";
import { bend, cord, cycle, outline, points, slab, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { bands, fillPolygon } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse, starShape } from "../../felt/shapes";
import { backing, felt, INK, patch, sewn, wool, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { heart } from "../../world/kit/keepsakes";
import { fir, hills, moon } from "../../world/kit/outdoors";
import { wave } from "../../world/kit/water";
import { skyBands } from "./sky-bands";

/**
 * Five walls and three roofs are stepped through by one index, so the pairs keep changing: houses
 * 0 and 5 share a wall color but take the first and the third roof.
 */
const WALLS = ["#b98aa8", "#8f9fd0", "#c9a48c", "#86aab4", "#a890c8"];
const ROOFS = ["#6c4a80", "#8a5068", "#4c5690"];

const townHouse = prop((stage, index: number) => {
  // Spreads the heights over 34 to 55 without chance, so a house keeps its look from run to run:
  // index 0 gives 34, 1 gives 47, 2 gives 38.
  const height = 34 + ((index * 13) % 22);
  stage.piece(slab(-14, -height, 28, height + 6, 2), felt(cycle(WALLS, index), 5));
  // The eaves lie 2 units below the top of the wall, so no gap opens between the two pieces.
  stage.piece(outline(`-18,${2 - height}! 0,${-16 - height}! 18,${2 - height}!`), felt(cycle(ROOFS, index), 5));
  points(`-9,${8 - height} 2,${8 - height} -9,${22 - height} 2,${22 - height}`).forEach(([x, y], pane) => {
    // One pane in three is dark, counted over house and pane together: house 0 has panes 0 and 3
    // dark, house 1 has only pane 2 dark.
    const lit = (index + pane) % 3 > 0;
    stage.glowing(lit ? 1 : 0, () => stage.piece(slab(x, y, 7, 8, 2), patch(lit ? "#ffd774" : "#5a5690")));
  });
  stage.lamp(0, -height / 2, 34, undefined, 0.35);
});

const lighthouse = prop((stage) => {
  stage.piece(
    outline("-17,0! -11,-92! 11,-92! 17,0!"),
    felt(INK.cream, 10, { paint: bands("#d0625c", [-78, -48, -18], 15) }),
  );
  stage.glowing(1, () => stage.piece(slab(-9, -112, 18, 19, 3), felt("#ffe08a", 6)));
  // Sewn after the lamp room to cover its lowest 3 units, from -96 to -93.
  stage.piece(slab(-16, -96, 32, 6, 3), felt(INK.navy, 3));
  stage.piece(symmetric("0,-126! 14,-110! 0,-110"), felt("#d0625c", 6));
  stage.lamp(0, -103, 90);
});

export function harbor(stage: Diorama): void {
  stage.piece(slab(-20, -20, 640, 440), backing("#2f3676"));
  skyBands(stage, 62, 56, ["#394088", "#464a98", "#5a56a6", "#7866b0"]);
  // The halo has to come before the moon, or it would lie over its face.
  stage.draw((context) => softPatch(context, "#fff0b8", 92, 84, 84, 84, 0, 0.1, 0.24));
  moon(stage, [88, 84, 1.9]);
  stage.glowing(0.7, () => {
    // A star is one slanted stitch with a dot on it: the line is about 10 units long, while a
    // stitch and its gap take 15.
    for (const [x, y] of points("30,30 190,44 250,112 330,28 400,86 470,36 566,64 160,150 24,168 350,170 470,140")) {
      stitch(stage, points(`${x - 3},${y - 3} ${x + 4},${y + 4}`), {
        color: "#e8dcb8",
        width: 1.1,
        length: 6,
        gap: 9,
      });
      stage.piece(ellipse(x, y, 1.6), patch("#fff0c8"));
    }
  });
  hills(stage, "-20,262 70,246 200,286 330,300 450,276 620,252", "#4f5a94");
  for (const [x, y] of points("214,298 234,304 418,292 440,286")) fir(stage, [x, y, 0.5], "#4a6c8c");
  // The back row is listed first so that the front row overlaps it. A house's position in the list
  // is also its index, so a place inserted in the middle changes the height, colors and windows of
  // the houses after it.
  points("12,286 44,280 78,286 112,296 26,322 60,324 94,326 128,326 160,328 452,328 484,324").forEach(
    ([x, y], index) => {
      townHouse(stage, [x, y, y < 300 ? 0.85 : 0.95], index);
    },
  );
  lighthouse(stage, [548, 312, 1]);
  // The rocks follow the lighthouse because they hide its foot, which stands at 312 while they
  // span 305 to 345.
  for (const [x, y] of points("520,326 580,322 550,328")) stage.piece(ellipse(x, y, 26, 17), felt("#7a74a0", 12));
  wave(stage, 328, "#3f68a8", 0.2, 6);
  wave(stage, 352, "#4680bc", 0.6, 8);
  wave(stage, 380, "#5498cc", 0.1, 10);
}

function face(stage: Diorama, y: number): void {
  for (const x of [-5.5, 5.5]) bead(stage, x, y, 1.9, 2.3);
  yarn(stage, sweep(`-2.2,${y + 3.6} 0,${y + 5.2} 2.2,${y + 3.6}`), INK.dark, 1);
}

function yarnBall(stage: Diorama): void {
  stage.piece(ellipse(0, 0, 19), felt("#58c4ee", 18));
  stage.within(ellipse(0, 0, 19), () => {
    // The strands circle a point outside the ball, about 33 units from its middle. Radii from 22
    // to 40 therefore cross it as shallow arcs, and the ball's outline trims the rest.
    for (const radius of [22, 28, 34, 40]) yarn(stage, bend(-24, -22, radius, radius, 0, 100), "#a8e6ff", 2.2);
    for (const radius of [14, 20]) yarn(stage, bend(22, -14, radius, radius * 1.3, 70, 220), "#d4f4ff", 2.2);
  });
  // The loose end is sewn outside the trimmed part because it leaves the ball, whose radius is 19.
  yarn(stage, sweep("8,16 15,21 22,18"), "#a8e6ff", 2.2);
}

function apple(stage: Diorama): void {
  stage.piece(cord("0,-10 1,-17 4,-21", 1.8), felt("#8a5a3c", 2));
  stage.piece(symmetric("0,-11! 9,-15 19,-7 18,9 9,20 0,18"), felt("#ff6f4f", 16));
  stage.piece(outline("-1,-15! -7,-23 -17,-21! -10,-13"), felt("#8cd060", 4));
  face(stage, 2);
}

function gem(stage: Diorama): void {
  // The facets are painted up to 3 units beyond the outline, so their color reaches the edge of
  // the felt.
  const facets: Brush = (context) => {
    fillPolygon(context, points("-24,-5 -12,-20 12,-20 24,-5"), "#e2ccff");
    fillPolygon(context, points("7,-5 24,-5 0,24"), "#9a6ce0");
  };
  stage.piece(outline("-21,-5! -11,-17! 11,-17! 21,-5! 0,21!"), felt("#bf94ff", 8, { paint: facets }));
  for (const seam of ["-18,-5 18,-5", "-4,-15 -7,-5 0,17", "4,-15 7,-5 0,17"]) yarn(stage, points(seam), "#f8f0ff", 1);
}

function smilingStar(stage: Diorama): void {
  const shape = starShape(0, 1, 23.5, 5, 0.56);
  stage.piece(shape, felt("#ffd24f", 13));
  stitch(stage, transform(scaling(0.78), shape), { closed: true, length: 2.4, gap: 2, width: 0.9, color: "#fff8dc" });
  face(stage, 0);
}

function smilingHeart(stage: Diorama): void {
  heart(stage, [0, 0, 1], "#ff7fa4");
  face(stage, -2);
}

/** On 50 by 50 units. */
export function treasure(stage: Diorama, index: number): void {
  // The order of this list fixes which treasure an index shows, from 0 for the star to 4 for the
  // gem. Each is drawn around 0,0, which is moved to the middle of the picture here.
  stage.put([25, 25], () => cycle([smilingStar, smilingHeart, yarnBall, apple, gem], index)(stage));
}

/** On 104 by 52 units. */
export function boat(stage: Diorama): void {
  stage.put([52, 0], () => {
    sewn(stage, symmetric("0,22 28,20 48,13! 42,32 28,44 0,46"), felt("#e2574a", 11), INK.thread, 6);
    stage.piece(cord("-47,13 -28,20 0,22 28,20 47,13", 3.4), felt(INK.cream, 4));
    // The middle button sits 1 unit lower, following the sag of the rim.
    for (const x of [-19, 0, 19]) button(stage, x, x ? 32 : 33, 4, INK.gold, INK.white);
    points("-33,44 -24,46 -13,47 -2,47 10,47 22,46 32,44").forEach(([x, y], index) => {
      stage.piece(ellipse(x, y, 7, index % 2 ? 3.2 : 4), wool("#e4f4ff", 4));
    });
  });
}
