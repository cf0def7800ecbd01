/*
 * Grows potted plants and cut flowers out of two small props, `leaf` and `daisy`, which the larger
 * ones place, scale and turn. Stalks and leaves come first and the pot or vase last, so that its
 * front hides where they begin. The index of a leaf also picks its green, which sets neighbors
 * apart.
 */
import { mixHex } from "../../../src/shell/color";
import { radians } from "../../../src/shell/numbers";
import { cord, cycle, points, steps, symmetric } from "../../felt/outlines";
import { creases } from "../../felt/patterns";
import { seededRandom } from "../../felt/random";
import { ellipse, flower, pillow } from "../../felt/shapes";
import { enamel, felt, INK, patch } from "./cloth";
import { type Diorama, prop } from "./diorama";

/**
 * Taken in turn by `leaf`, so its `shade` is an index that may run past the end of this list.
 */
const GREENS = ["#6f9a58", "#86b066", "#5c9460", "#9bc46e"];

/** 30 long, growing upwards from its stalk. */
export const leaf = prop((stage, shade: number = 0, halfWidth: number = 12) => {
  const rib = creases([points("0,0 0,-25")], 3);
  stage.piece(symmetric(`0,-30! ${halfWidth},-13 0,2`), felt(cycle(GREENS, shade), 5, { bump: rib, bumpDepth: 1.6 }));
});

function flowerpot(stage: Diorama, color: string): void {
  stage.piece(symmetric("16,-20! 13,-3 0,0"), felt(color, 9));
  stage.piece(pillow(0, -19, 18, 5, 3), felt(mixHex(color, "#ffffff", 0.12), 5));
}

export const swordPlant = prop((stage, pot: string = "#d98a5c") => {
  // The outermost leaves come first and the upright one last, in front. Scales grow from 1.2 to
  // 1.76, so the middle leaf stands about 53 tall.
  for (const [index, angle] of [-50, 48, -24, 26, 2].entries())
    leaf(stage, [0, -18, 1.2 + index * 0.14, angle], index, 6);
  flowerpot(stage, pot);
});

export const herb = prop((stage, pot: string = "#d98a5c") => {
  // A fixed seed gives the same plant at each drawing. The order of the draws matters too: another
  // call to `random` would change all the leaves after it.
  const random = seededRandom(31);
  for (const index of steps(0, 17, 1)) {
    const lean = random() * 2 - 1;
    // Gives the plant a round head: a leaf without lean keeps its full rise, one that leans by 1
    // gets about 0.55 of it. Since 26 shrinks by 1.4 a leaf, later ones sit lower and in front.
    const rise = (26 - index * 1.4) * Math.sqrt(1 - lean * lean * 0.7);
    leaf(stage, [lean * 13, -19 - rise, 0.48, lean * 75], index);
  }
  flowerpot(stage, pot);
});

export const rubberPlant = prop((stage, pot: string = "#d98a5c") => {
  [-52, 50, -30, 32, -10, 12, 0].forEach((angle, index) => {
    // Steeper leaves have longer stems: 52 degrees gives 40.8 and 12 gives 64.8. Zero counts as
    // false and gets a short 36, so the last leaf fills the middle in front of the others.
    const length = angle ? 72 - Math.abs(angle) * 0.6 : 36;
    const [x, y] = [Math.sin(radians(angle)) * length, -Math.cos(radians(angle)) * length - 14];
    stage.piece(cord(`0,-14 ${x * 0.5},${y * 0.55 - 8} ${x},${y}`, 1.5), patch("#5c8a58"));
    leaf(stage, [x * 0.9, y + 6, 1, angle * 1.3], index);
  });
  flowerpot(stage, pot);
});

export const daisy = prop((stage, color: string) => {
  stage.piece(flower(0, 0, 5, 5, 6), felt(color, 4));
  stage.piece(ellipse(0, 0, 3.6), felt(INK.gold, 3));
});

export const posy = prop((stage, vase: string) => {
  // The stems start at -24, below the rim of the vase at -32, and vanish behind it.
  points("-15,-52 14,-55 -1,-67").forEach(([x, y], index) => {
    stage.piece(cord(`0,-24 ${x * 0.6},${y + 14} ${x},${y}`, 1.3), patch(INK.green));
    daisy(stage, [x, y], cycle([INK.coral, INK.white, INK.pink], index));
  });
  stage.piece(symmetric("7,-32! 6,-24 13,-12 8,0"), enamel(vase, 10));
});
