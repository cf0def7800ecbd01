// A molehill around the middle of its hole, 140 units wide.
import { outline, spineOf, symmetric } from "../../felt/outlines";
import { ombre } from "../../felt/patterns";
import type { Polygon } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { felt, patch } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";

/**
 * Back and lip share this cloth and differ only in color, so a change here alters both halves of
 * the hill.
 */
const earth = (color: string) => felt(color, 12, { material: "sherpa", relief: 0.9, shadeTint: [0.62, 0.44, 0.46] });

export const grass = prop((stage, color: string = "#8cc46c") => {
  for (const [angle, length] of [
    [-34, 11],
    [30, 12],
    [-4, 15],
  ] as const) {
    // Negative y is up and the foot stays near 0,0, so turning the blades about that point fans
    // them out. The longest, of 15, is widest down to y -7.5 and has its tip at -15.
    const blade = outline(`-3,1 -2.6,${-length / 2} 0,${-length}! 2.6,${-length / 2} 3,1`);
    stage.put([0, 0, 1, angle], () => stage.piece(blade, felt(color, 3)));
  }
});

/** Clods at "x,y,radius …", sewn as one with the heap, make its outline lumpy. */
const heap = (core: Polygon, clods: string) => [
  core,
  ...spineOf(clods).map(([x, y, radius]) => ellipse(x, y, radius, radius * 0.8)),
];

function crumbs(stage: Diorama, places: string, color: string): void {
  for (const [x, y, radius] of spineOf(places)) stage.piece(ellipse(x, y, radius, radius * 0.75), felt(color, 3));
}

export const molehillBack = prop((stage) => {
  // These clods sit on the upper rim to break it: the one at -14,-19 with radius 13 is 10.4 tall
  // each way, so it reaches y -29.4, above the core's top at -23.
  const clods = "-52,-6,13 -36,-16,12 -14,-19,13 10,-20,12 32,-16,13 52,-7,12";
  stage.piece(heap(ellipse(0, 2, 62, 25), clods), earth("#a8744e"));
  stage.piece(ellipse(0, 0, 49, 17), patch("#3a2430", { paint: ombre(["#6a4038", "#2a162c"], -17, 4) }));
  crumbs(stage, "-28,-23,2.6 22,-24,3.2 50,-13,2.4", "#c8966a");
});

export const molehillLip = prop((stage) => {
  const clods = "-58,12,14 -44,21,14 -21,25,14 4,26,15 28,24,14 47,19,14 60,10,12";
  // In the middle the top edge lies at y 13 while the hole of the back reaches down to 17, so the
  // lip overlaps the hole's near edge when both are placed alike.
  stage.piece(heap(symmetric("0,13 30,10 51,-2! 62,4 56,20 0,28"), clods), earth("#c08a5c"));
  crumbs(stage, "-36,21,3.4 -28,27,2.2 14,28,2.8 42,16,2.4 -50,36,2.6 36,37,2", "#dcb088");
  crumbs(stage, "-8,24,2.4 26,22,2", "#8c5c40");
  grass(stage, [-64, 22, 1.1, -14]);
  grass(stage, [56, 31, 0.9, 10]);
});
