/*
 * Sews the cloth goods of a room, from towels and cushions to laundry and pennants. A prop is
 * drawn around its own origin with y growing downwards, so hanging things run into positive y and
 * heaped ones into negative. The outlines go to `stage.piece` with a felt style, in which `paint`
 * colors the cloth and `bump` gives it relief. Later pieces lie over earlier ones, so the order of
 * calls decides what is covered.
 */
import { mixHex } from "../../../src/shell/color";
import { knitted, tassels } from "../../felt/knitting";
import { cord, cycle, points, slab, sweep, symmetric } from "../../felt/outlines";
import { bands, gingham } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { walk } from "../../felt/points";
import { fold } from "../../felt/relief";
import { CANDY, felt, INK, yarn } from "./cloth";
import { type Diorama, prop } from "./diorama";

/** Two soft folds that rise from the hem of hanging cloth. */
export function drape(halfGap: number, length: number): Brush {
  // With a half gap of 11 and a length of 74, the right fold runs from 11,79 over 9.9,37 to about
  // 7.7,8.2. It starts 5 below the hem so that no blunt end shows on the cloth, and leans inwards
  // as it rises.
  return (context) => {
    for (const x of [-halfGap, halfGap]) {
      const line = points(`${x},${length + 5} ${x * 0.9},${length / 2} ${x * 0.7},${length / 9}`);
      fold(context, line, { width: halfGap * 0.65, depth: 0.42 });
    }
  };
}

/** Hangs over a rail at its origin. */
export const towel = prop((stage, color: string, stripe: string) => {
  const style = { paint: bands(stripe, [44, 50, 52, 54, 60], 2.6), bump: drape(11, 74), bumpDepth: 3 };
  stage.piece(symmetric("0,-6 22,-4 24,37 25,74! 0,76"), felt(color, 9, style));
});

/** A fringed blanket, 92 by 140, that hangs over an edge at its origin. */
export const plaid = prop((stage, check: string) => {
  const style = { paint: gingham(check, 12), bump: drape(22, 140), bumpDepth: 4.5 };
  stage.piece(symmetric("0,-2 43,2! 49,70 46,140! 0,145"), felt(INK.cream, 13, style));
  tassels(stage, 0, 141, 43, 0, { count: 10, length: 14, color: "#f4e2c8", thickness: 4.5 });
});

/**
 * Shared by the felt cushion and the knitted one, so both take up the same room.
 */
const CUSHION = symmetric("0,-28 36,-32 32,0 36,32 0,28");

export const cushion = prop((stage, color: string, paint?: Brush) => {
  stage.piece(CUSHION, felt(color, 24, { paint }));
});

export const knittedCushion = prop((stage, color: string) => {
  // The box must enclose the whole outline: it leaves 6 to spare around a cushion that reaches 36
  // sideways and 32 up and down.
  knitted(stage, CUSHION, color, { ...felt(color, 24), stitchWidth: 8, row: 6.4, box: [-42, -38, 42, 38] });
});

export const foldedTowels = prop((stage, colors: readonly string[]) => {
  colors.forEach((color, level) => {
    // Towels are 19 high but only 18 apart, so neighbors overlap by 1 and no gap opens. The first
    // spans -18 to 1, the second -36 to -17. Going up, the left edge moves in by 1.5 and the right
    // by 2.5, which keeps the pile a little uneven.
    const top = -(level + 1) * 18;
    stage.piece(slab(-41 + level * 1.5, top, 82 - level * 4, 19, 9, 0.5), felt(color, 10));
    yarn(stage, points(`${-34 + level * 2},${top + 10} 15,${top + 11}`), mixHex(color, "#5a3050", 0.3), 1.6);
  });
});

/** A basket, 138 wide, heaped with soft things of these colors. */
export const basket = prop((stage, heap: readonly string[]) => {
  const places = points("-34,-96 4,-108 40,-96 -6,-88");
  // The heap comes before the weave, which hides its lower part. Past four things the places start
  // over: the fifth lies where the first does, but turned by 200 degrees.
  heap.forEach((color, index) => {
    const bundle = symmetric("0,-18 16,-21 28,0 0,17");
    stage.put([...cycle(places, index), 1, index * 50], () => stage.piece(bundle, felt(color, 16)));
  });
  const straw = "#e8b878";
  const weave = { ...felt(straw, 20), stitchWidth: 11, row: 8.6, bumpDepth: 3.2 };
  knitted(stage, symmetric("0,-94 69,-90 60,-8 0,0"), straw, { ...weave, box: [-78, -102, 78, 8] });
  stage.piece(cord("-68,-89 0,-93 68,-89", 6.5), felt("#f0c890", 7));
});

/**
 * The keys double as the type of the allowed cuts, so a new garment needs just an entry here. Keep
 * it near 55 long, because `garment` gives all cuts the same folds for a length of 52.
 */
const GARMENTS = {
  shirt: symmetric("0,5 10,0! 22,4 32,20! 21,27! 17,20 18,52! 0,54"),
  trousers: symmetric("14,0! 17,30 18,56! 4,57! 0,24"),
  dress: symmetric("0,5 9,0! 11,18 24,52! 0,56"),
  sock: cord("0,5 0,22 2,31 11,35", 7),
};

export type GarmentCut = keyof typeof GARMENTS;

/** Hangs down from its origin. */
export const garment = prop((stage, cut: GarmentCut, color: string, paint?: Brush) => {
  stage.piece(GARMENTS[cut], felt(color, 8, { paint, bump: drape(8, 52), bumpDepth: 2 }));
});

/** A string of pennants through "x,y x,y …". */
export function bunting(stage: Diorama, course: string): void {
  const string = sweep(course);
  walk(string, 38, { start: -0.5 }).forEach(([x, y, alongX, alongY], index) => {
    // `put` takes degrees, so the direction of the string is converted: one going right and down
    // equally gives 45, and the pennant tilts with it.
    const slope = (Math.atan2(alongY, alongX) * 180) / Math.PI;
    stage.put([x, y, 1, slope], () => stage.piece(symmetric("14,0! 0,30!"), felt(cycle(CANDY, index), 6)));
  });
  // Comes last, to cover the upper edges of the pennants.
  yarn(stage, string, INK.white, 2.6);
}
