/*
 * Draws lamps and lights that look different by day and after dark. The stage's hour decides: when
 * its lamps are on, shades get a bright patch, count as glowing and register a light, which the
 * stage applies in `finishLit`. Standing, table and wall lamps share one shade, placed at
 * different scales. The fairy lights don't ask the hour and glow in every picture.
 */
import { cord, cycle, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { creases } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { walk } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { brass, enamel, felt, INK, patch, wool, yarn } from "./cloth";
import { type Diorama, prop } from "./diorama";

/** Draws something that gives light once the lamps are on; `reach` doesn't grow with the prop. */
function luminous(stage: Diorama, y: number, reach: number, draw: () => void): void {
  // By day the strength is 0, but `draw` still runs, since the lamp itself has to be seen.
  stage.glowing(stage.lampsOn ? 1 : 0, draw);
  // The position follows the prop's scale and rotation but `reach` is passed on as it is, so a
  // smaller lamp needs a smaller number from its caller to light less.
  if (stage.lampsOn) stage.lamp(0, y, reach);
}

/** Cloth with a bulb behind it, brightest at the height `y`. */
function backlit(stage: Diorama, color: string, y: number, bump: Brush) {
  const paint: Brush = (context) => softPatch(context, "#fffbe0", 0, y, 46, 46, 0, 0.2, stage.lampsOn ? 0.95 : 0);
  // This shade tint replaces the one the stage would derive from the color, because a piece's own
  // style is spread last.
  return felt(color, 26, { paint, bump, bumpDepth: 3, gain: stage.lampsOn ? 1.25 : 1, shadeTint: [1, 0.74, 0.46] });
}

/** A pleated shade, 92 wide above the middle of its lower rim. */
const shade = prop((stage, reach: number) => {
  const pleats = creases(
    [-0.66, -0.22, 0.22, 0.66].map((share) => points(`${share * 26},-68 ${share * 46},9`)),
    4,
  );
  luminous(stage, -18, reach, () => {
    stage.piece(symmetric("0,-66 26,-62! 46,0! 0,8"), backlit(stage, "#ffd98c", -20, pleats));
    for (const rim of ["-45,0 0,8 45,0", "-25,-62 0,-66 25,-62"]) stage.piece(cord(rim, 3.6), felt("#e06e54", 5));
    // The tufts follow the sagging rim about 6 units below it: y is 14 in the middle and about 6
    // at x 45, where the rim is at 8 and 0.
    for (const x of steps(-45, 45, 9)) stage.piece(ellipse(x, 14 - (x / 16) ** 2, 3.4), wool(INK.cream, 4));
  });
});

export const floorLamp = prop((stage, height: number) => {
  stage.piece(ellipse(0, 0, 28, 8), brass(8));
  stage.piece(cord(`0,-2 0,${-height}`, 3.4), brass());
  shade(stage, [0, -height], 300);
});

export const tableLamp = prop((stage, foot: string) => {
  stage.piece(symmetric("9,-46 10,-38 20,-20 14,-2 0,0"), enamel(foot, 16));
  // The rim at -48 sags to about -42 at this scale and so covers the top of the foot at -46.
  shade(stage, [0, -48, 0.8], 300);
});

export const wallLamp = prop((stage) => {
  stage.piece(ellipse(0, 24, 9), brass(8));
  stage.piece(cord("0,24 0,0", 3), brass());
  shade(stage, [0, 0, 0.56], 220);
});

/** Hangs from the ceiling, its rim at its origin. */
export const pendant = prop((stage, color: string) => {
  stage.piece(cord("0,-300 0,-30", 1.8), felt(INK.dark, 2));
  // Laid before the shade, which hides the upper part and leaves about 10 units of bulb below the
  // rim.
  luminous(stage, 14, 250, () => stage.piece(ellipse(0, 2, 15, 11), felt("#fff3c8", 9, { gain: 1.2 })));
  stage.piece(symmetric("7,-36! 29,-20 44,0! 0,3"), enamel(color, 20));
});

/** A paper lantern around its middle. */
export const lantern = prop((stage) => {
  const ribs = creases(
    steps(-30, 30, 10).map((y) => sweep(`-40,${y} 0,${y * 1.1 + 3} 40,${y}`)),
    4,
  );
  stage.piece(cord("0,-300 0,-30", 1.6), felt(INK.dark, 2));
  stage.piece(cord("0,42,2 0,54,4 0,66,5"), felt(INK.gold, 4, { material: "hair" }));
  luminous(stage, 0, 230, () => stage.piece(pillow(0, 0, 36, 40, 2.3), backlit(stage, "#f4583e", 8, ribs)));
  // The caps cover the ends of the paper, which reach 40 up and down.
  for (const top of [-45, 36]) stage.piece(slab(-16, top, 32, 9, 3), enamel(INK.dark, 4));
});

/** A string of little lights through "x,y x,y …". */
export function fairyLights(stage: Diorama, course: string): void {
  const wire = sweep(course);
  yarn(stage, wire, "#4a3a5c", 1.8);
  walk(wire, 36, { start: -0.5 }).forEach(([x, y], index) => {
    const color = cycle(["#ffd27a", "#ff9f8a", "#9fe0d0", "#ffe9a8"], index);
    stage.piece(slab(x - 2.4, y, 4.8, 5, 1), patch("#4a3a5c"));
    stage.glowing(1, () => stage.piece(ellipse(x, y + 10, 5, 7), felt(color, 6, { gain: 1.2 })));
    // Centered on the bulb and in its color. The reach of 46 is more than the 36 between bulbs, so
    // their lights overlap.
    stage.lamp(x, y + 10, 46, color, 0.5);
  });
}
