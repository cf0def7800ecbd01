// The angler: a toy cat in oilskins who faces left, on 512 by 512 units.
import { TAU } from "../../../src/shell/numbers";
import { shadowed } from "../../felt/materials";
import { chain, scaling, translation } from "../../felt/matrix";
import { stitch, thread } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { cord, points, sweep, symmetric } from "../../felt/outlines";
import type { Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { tabby } from "../claw/toys/furry-toys";
import { drawToy } from "../claw/toys/toy";
import { drawHook } from "./tackle";

const OILSKIN = { color: "#f7c63f", material: "leather", shine: 0.12 } as const;
const WOOD = { color: "#b9754a", material: "leather", puff: 7, shine: 0.2, ...shadowed(0.45, 6, 4) } as const;
/**
 * These are the toy's own units, before drawAngler mirrors it: x 20 and y 404 end up at 236 and
 * 416 in the picture.
 */
const REEL: Vec = [20, 404];

/**
 * The crown comes first and the brim second, because the brim has to lie over the crown's lower
 * edge.
 */
function souwester(stage: Stage): void {
  stage.piece(symmetric("0,4 64,18 108,62 118,120 60,134 0,138"), {
    ...OILSKIN,
    puff: 60,
    ...shadowed(0.5, 9, 5),
    // Three seams from the tip divide the crown into four panels.
    bump(context) {
      for (const line of ["-10,0 -45,60 -50,140", "0,0 0,140", "10,0 45,60 50,140"])
        seam(context, sweep(line), { width: 2.6, depth: 0.7 });
    },
  });
  stage.piece(symmetric("0,90 70,96 140,116 176,164! 110,146 50,138 0,137"), {
    ...OILSKIN,
    puff: 18,
    ...shadowed(0.55, 9, 7),
  });
  stitch(stage, sweep("-150,142 -90,127 0,121 90,127 150,142"), { length: 8, gap: 6, width: 3, color: "#fff6dc" });
}

/** A `phase` from 0 to 1 is one turn of the reel. The rod ends at the paw: the scene bends the rest of it. */
export function drawAngler(stage: Stage, phase: number): void {
  // The end of the crank circles the reel at 24 units: phase 0 gives 44,404 and phase 0.25 gives
  // 20,428. Phase 1 equals phase 0, so the turn closes without a jump.
  const crank: Vec = [REEL[0] + Math.cos(phase * TAU) * 24, REEL[1] + Math.sin(phase * TAU) * 24];
  // The negative scale mirrors the toy to make it face left. Fields after the tabby spread replace
  // its own, so they must stay below it. The first reach point follows the crank, which keeps the
  // paw with the handle.
  stage.at(chain(translation(256, 12), scaling(-1, 1)), () =>
    drawToy(stage, {
      ...tabby({ fur: "#9fa6bd", tint: "cool", iris: "#7fbf6a" }, "#737b99"),
      back: undefined,
      pad: "#7fb0c8",
      turn: 16,
      tilt: Math.sin(phase * TAU) * 1.6,
      clothes: {
        coat: OILSKIN,
        mittens: { color: "#fff6ee", material: "fleece" },
        trousers: OILSKIN.color,
        boots: "#4a7fa0",
      },
      reach: [
        [crank[0] - 34, crank[1] - 6],
        [140, 350],
      ],
      chest() {
        button(stage, -4, 378, 10, "#4a7fa0", "#fff2dc");
        stage.piece(cord("-96,322,15 -50,340,19 0,346,20 50,340,19 96,322,15"), {
          ...OILSKIN,
          puff: 16,
          ...shadowed(0.5, 7, 4),
        });
      },
      top: souwester,
      // Rod, reel, hub and crank are stacked in this order. The crank uses the same point as the
      // paw.
      held() {
        stage.piece(cord("-40,428,10 170,336,8"), WOOD);
        stage.piece(ellipse(...REEL, 41), { color: "#e2584c", material: "rubber", puff: 12, ...shadowed(0.5, 6, 4) });
        stage.piece(ellipse(...REEL, 25), { color: "#fff2dc", material: "hair", puff: 8, ...shadowed(0.35, 3, 1) });
        stage.piece(
          tube([
            [...REEL, 6],
            [...crank, 6],
          ]),
          { color: "#8a5a2c", material: "brass", puff: 5 },
        );
      },
    }),
  );
  stage.grade([60, 20, 450, 512]);
}

/** With the whole rod, for the places where he sits still. */
export function drawAnglerPortrait(stage: Stage): void {
  // Shrinking and shifting make room for the rod, whose tip at x -84 lands near 37.
  stage.at(chain(translation(106, 84), scaling(0.82)), () => {
    // The line ends at y 250, behind the float, whose top comes to about 243 once the hook is
    // scaled by 0.42 around its middle.
    thread(stage, points("-84,10 -88,140 -84,250"), { width: 4, color: "#fff4e2", ply: false });
    stage.at(chain(translation(-84, 330), scaling(0.42), translation(-256, -256)), drawHook);
    // This part goes under the angler, whose own piece of rod ends near 86,348 and covers the
    // joint.
    stage.piece(cord("96,354,9 36,270,8 -6,120,6 -84,8,4"), WOOD);
    drawAngler(stage, 0);
  });
}
