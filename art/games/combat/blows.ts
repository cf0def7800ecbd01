// The arena's effects, for a fighter who faces right.
import { lerp, TAU } from "../../../src/shell/numbers";
import { cycle, steps } from "../../felt/outlines";
import type { SpinePoint } from "../../felt/points";
import { ellipse, starShape, tube } from "../../felt/shapes";
import { type Effect, easeOut, life, many } from "../kit/effect-painter";
import { fromMiddle } from "../kit/effects";

/** Three crescents that sweep downwards through the middle, and tufts of stuffing that fly on. */
export const slash: Effect = ({ put, age, tones, random }) => {
  const [head, tail] = [lerp(0.2, 1.05, easeOut(age * 1.3)), lerp(-1.05, 0.7, age ** 1.5)];
  for (const [radius, width, tone] of [
    [236, 12, 2],
    [200, 30, 0],
    [196, 14, 1],
  ] as const) {
    const spine = steps(0, 1, 1 / 8).map((along): SpinePoint => {
      const angle = lerp(tail, head, along);
      return [
        70 + Math.cos(angle) * radius,
        256 + Math.sin(angle) * radius,
        1 + width * life(age) * Math.sin(Math.PI * along ** 1.4),
      ];
    });
    put(tube(spine, { steps: 4 }), tones[tone], width * life(age));
  }
  many(7, () => {
    const radius = (14 + random() * 14) * life(age);
    put(
      ellipse(...fromMiddle((random() - 0.6) * 1.8, (90 + random() * 130) * easeOut(age)), radius * 1.15, radius),
      "#fffaf0",
      radius,
      "sherpa",
    );
  });
};

/** A bow of running stitch that creeps along; the last frame leads into the first. */
export const barrier: Effect = ({ put, age, tones }) => {
  for (const [radius, width, way, tone] of [
    [226, 9, 1, 0],
    [200, 6, -1, 1],
  ] as const) {
    for (const place of steps(-6, 6, 1)) {
      const angle = (place + way * age) * 0.2;
      const size = width * Math.min(1, Math.max(0, 1.2 - Math.abs(angle)) * 3);
      put(
        tube(
          [-0.05, 0, 0.05].map((end): SpinePoint => [...fromMiddle(angle + end, radius), size]),
          { steps: 4 },
        ),
        tones[tone],
        size,
      );
    }
  }
};

/** A wheel of sparkles that snaps open. */
export const sigil: Effect = ({ put, age, tones }) => {
  const reach = lerp(110, 206, easeOut(age));
  many(12, (index, count) => {
    const angle = (index / count) * TAU + age * 0.9;
    const size = life(age) * (index % 2 ? 9 : 36);
    const dash = [-0.1, 0, 0.1].map((end): SpinePoint => [...fromMiddle(angle + end, reach), size]);
    put(
      index % 2 ? tube(dash, { steps: 4 }) : starShape(...fromMiddle(angle, reach), size, 4, 0.42, angle),
      tones[index % 2 ? 0 : 1],
      size,
    );
  });
};

/** Ribbons of wind and puffs of wool, where a fighter stood who has slipped to the left. */
export const slipstream: Effect = ({ put, age, tones, random }) => {
  many(5, (index) => {
    const y = 96 + index * 76;
    const [left, right] = [lerp(150, 40, easeOut(age)) + random() * 50, lerp(470, 230, age) - random() * 70];
    const width = (8 + random() * 6) * life(age);
    put(
      tube(
        [
          [left, y, width],
          [(left + right) / 2, y - 8, width * 0.7],
          [right, y, 1],
        ],
        { steps: 6 },
      ),
      cycle(tones.slice(0, 2), index),
      width,
    );
  });
  many(4, (index) => {
    const radius = (34 - index * 5) * life(age);
    put(
      ellipse(270 + index * 52 * easeOut(age), 468 - index * 14 * age, radius * 1.2, radius),
      "#fffaf0",
      radius,
      "sherpa",
    );
  });
};
