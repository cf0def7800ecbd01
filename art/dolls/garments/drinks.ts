import { blob } from "../../felt/curves";
import { chain, scaling, translation } from "../../felt/matrix";
import { fillOval, stripe } from "../../felt/paint";
import type { Spine, Vec } from "../../felt/points";
import { ellipse, pillow, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import { along } from "../figure/limb";
import { PALE_CLOTH } from "./trimmings";

/** Drawn upright about its middle; the hand is at its right. */
export type Drink = (stage: Stage) => void;

const WHITE = { color: "#fff6ea", ...PALE_CLOTH };

// biome-ignore format: one shape a line
const SHAPES = {
  cup: [[-14, -14], [14, -14], [13, 2], [10, 19], [-10, 19], [-13, 2]],
  ribbon: [[-16, 6, 4], [-5, 1, 5.5], [5, 4, 5.5], [16, -2, 4]],
  straw: [[0, -14, 2.2], [-2, -25, 2.2], [-8, -31, 2.2]],
} satisfies { cup: Vec[]; ribbon: Spine; straw: Spine };

/** A pale cup: a red one would be lost before the red scarf. */
export const COLA: Drink = (stage) => {
  stage.piece(tube(SHAPES.straw), { color: "#f6c445", puff: 3 });
  stage.piece(blob(SHAPES.cup, 8, 0.25), {
    ...WHITE,
    paint: (context) => stripe(context, "#e0443e", SHAPES.ribbon),
  });
  stage.piece(pillow(0, -15, 16, 4, 3), { color: "#4a2620", puff: 4 });
};

export const COFFEE: Drink = (stage) => {
  stage.piece(pillow(0, 0, 16, 14, 3.6), { color: "#58aeb0", puff: 11 });
  stage.piece(ellipse(0, -11, 15, 5), {
    ...WHITE,
    puff: 3,
    paint: (context) => fillOval(context, "#7a4a2c", 0, -11, 12, 3.2),
  });
};

/** The same clothes with a drink in the hand on the picture's right. */
export function holding(costume: Costume, drink: Drink): Costume {
  return {
    ...costume,
    arm(stage, arm) {
      costume.arm(stage, arm);
      const [x, y] = along(arm, 2.3);
      if (arm.side > 0) stage.at(chain(translation(x - 15, y - 3), scaling(1.3)), drink);
    },
  };
}
