// Felt doesn't fade: its scraps pop up, fly and shrink. Each burst lives while its age runs from 0 to 1.

import { mixHex } from "../../src/shell/color";
import { clamp01, lerp, TAU } from "../../src/shell/numbers";
import { rotation, transform } from "../felt/matrix";
import { star } from "../felt/notions";
import { cord, cycle, points, slab, steps } from "../felt/outlines";
import { seededRandom } from "../felt/random";
import { ellipse, flower, starShape } from "../felt/shapes";
import { CANDY, enamel, felt, INK, wool } from "../world/kit/cloth";
import { type Diorama, prop, type Spot } from "../world/kit/diorama";
import { heart } from "../world/kit/keepsakes";

const easeOut = (age: number) => 1 - (1 - clamp01(age)) ** 3;

/** The size of a scrap through its life. */
const life = (age: number) => (age <= 0 || age >= 1 ? 0 : Math.min(1, 0.35 + age * 5) * (1 - age ** 3));

/** Sends scraps outwards to about `reach`. `draw` works around a scrap's origin, with "up" pointing away. */
function scatter(stage: Diorama, count: number, reach: number, age: number, draw: (index: number) => void): void {
  const random = seededRandom(count);
  for (let index = 0; index < count; index++) {
    const heading = ((index + random() * 0.5) / count) * 360;
    const distance = reach * (0.72 + random() * 0.28) * lerp(0.45, 1, easeOut(age));
    const size = life(age) * (0.75 + random() * 0.4);
    stage.put([0, 0, 1, heading], () => stage.put([0, -distance, size], () => draw(index)));
  }
}

/** A star pops and its stuffing flies out; radius 110. */
export const impact = prop((stage, age: number, color: string = "#ffc83d") => {
  const tones = [color, mixHex(color, "#fffaf0", 0.7), mixHex(color, "#e8503c", 0.6)];
  scatter(stage, 10, 100, age, (index) => stage.piece(cord("0,26,2 0,0,8"), felt(cycle(tones, index + 1), 7)));
  stage.put([0, 0, life(age * 1.5 + 0.02)], () => {
    stage.piece(starShape(0, 0, 74, 9, 0.62), felt(color, 26));
    stage.piece(starShape(0, 0, 46, 9, 0.66, 0.35), felt(tones[1]!, 18));
  });
  scatter(stage, 5, 78, age - 0.1, (index) => star(stage, 0, 0, 14, cycle(tones, index)));
});

/** Radius 100. */
export const sparkles = prop((stage, age: number) => {
  // They begin well outside the middle, where the prop that they go with would hide them.
  scatter(stage, 7, 92, age > 0 ? lerp(0.2, 1, age) : 0, (index) => {
    star(stage, 0, 0, 15, index % 2 ? "#ffe9a0" : "#ffc83d", { points: 4, notch: 0.42 });
  });
});

/** Hearts that sway upwards by 130 from the origin, within 70 to either side. */
export const risingHearts = prop((stage, age: number) => {
  points("-36,0 38,0.12 0,0.26").forEach(([x, delay], index) => {
    const own = (age - delay) / (1 - delay);
    const spot: Spot = [x * (0.6 + own * 0.7), -own * (110 - index * 22), life(own) * (1 - index * 0.14), x / 2.5];
    heart(stage, spot, cycle(["#f4586c", "#ff9cb0", INK.coral], index));
  });
});

/** Cotton wool that billows out to a radius of 100. */
export const smoke = prop((stage, age: number, color: string = "#fff6ec") => {
  scatter(stage, 8, 70, age, () => stage.piece(flower(0, 0, 5, 17, 13), wool(color, 20)));
});

/** Scraps from the sewing box; radius 100. */
export const confetti = prop((stage, age: number) => {
  const scraps = [slab(-8, -5, 16, 10, 2), ellipse(0, 0, 6), starShape(0, 0, 10), cord("-11,0 -4,-5 4,5 11,0", 2.4)];
  const scrap = (index: number) =>
    stage.put([0, 0, 1, index * 70 + age * 300], () => stage.piece(cycle(scraps, index), felt(cycle(CANDY, index), 4)));
  scatter(stage, 13, 92, age, scrap);
  scatter(stage, 8, 58, age - 0.06, scrap);
});

export const WATER = ["#52b8ec", "#b8e8fc", "#2f8cd0"] as const;

/** A blot of water that bursts into drops, which sink as they fly; radius 130. */
export const splash = prop((stage, age: number) => {
  stage.put([0, 0, life(age * 1.7)], () => {
    const tongues = steps(0, 320, 40).map((angle, index) =>
      transform(rotation(angle), cord(`0,0,30 0,-44,10 0,${index % 2 ? -66 : -84},13`)),
    );
    stage.piece(tongues, enamel(WATER[0], 18));
    stage.piece(flower(0, 0, 7, 13, 20), enamel(WATER[1], 14));
  });
  stage.put([0, age * age * 70], () => {
    scatter(stage, 12, 122, age, (index) => stage.piece(cord("0,20,1 0,9,5 0,0,9"), enamel(cycle(WATER, index), 8)));
  });
});

/** Three streaks that trail to the right of something that rushes to the left. */
export const swoosh = prop((stage) => {
  for (const [y, length] of points("-26,50 0,76 26,44")) {
    stage.piece(cord(`0,${y},5 ${length},${y * 1.15},1.2`), felt(y ? "#fff0c0" : "#ffd060", 4));
  }
});

/** Stars that circle a dizzy head. */
export const dizzyStars = prop((stage, age: number) => {
  for (const index of [0, 1, 2, 3]) {
    const angle = (index / 4 + age * 0.6) * TAU;
    const size = life(age) * (1 + 0.25 * Math.sin(angle));
    stage.put([Math.cos(angle) * 110, Math.sin(angle) * 26, size], () =>
      star(stage, 0, 0, 19, "#ffc83d", { turn: angle }),
    );
  }
});
