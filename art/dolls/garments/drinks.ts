import { blob } from "../../felt/curves";
import { chain, scaling, translation } from "../../felt/matrix";
import { fillOval, stripe } from "../../felt/paint";
import type { Spine, Vec } from "../../felt/points";
import { ellipse, pillow, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import { along } from "../figure/limb";
import { PALE_CLOTH } from "./trimmings";

/** Drawn upright about its middle; the hand is at its right. `isServed` until it is lifted to the mouth. */
export type Drink = (stage: Stage, isServed: boolean) => void;

const WHITE = { color: "#fff6ea", ...PALE_CLOTH };

// biome-ignore format: one shape a line
const SHAPES = {
  cup: [[-14, -18], [14, -18], [12, 4], [9, 24], [-9, 24], [-12, 4]],
  ribbon: [[-16, 8, 5], [-5, 2, 6.5], [5, 5, 6.5], [16, -2, 5]],
  straw: [[3, -18, 2.6], [2, -36, 2.6], [-9, -43, 2.6]],
  steam: [
    [[-5, -18, 1.2], [-9, -25, 2.6], [-3, -32, 2.8], [-7, -40, 1]],
    [[6, -18, 1.2], [3, -26, 2.6], [9, -34, 2.8], [5, -43, 1]],
  ],
} satisfies { cup: Vec[]; ribbon: Spine; straw: Spine; steam: Spine[] };

/** A pale cup: a red one would be lost before the red scarf. */
export const COLA: Drink = (stage) => {
  stage.piece(tube(SHAPES.straw), { color: "#f6c445", puff: 3 });
  stage.piece(blob(SHAPES.cup, 8, 0.25), {
    ...WHITE,
    paint: (context) => stripe(context, "#e0443e", SHAPES.ribbon),
  });
  stage.piece(pillow(0, -19, 16, 4.5, 3), { color: "#e0443e", puff: 4 });
};

/** Its steam is wool too, and stays out of the face. */
export const COFFEE: Drink = (stage, isServed) => {
  stage.piece(pillow(0, 1, 18, 16, 3.6), { color: "#58aeb0", puff: 11 });
  stage.piece(ellipse(0, -12, 17, 5.5), {
    ...WHITE,
    puff: 3,
    paint: (context) => fillOval(context, "#7a4a2c", 0, -12, 13.5, 3.6),
  });
  if (isServed) for (const curl of SHAPES.steam) stage.piece(tube(curl), { ...WHITE, puff: 3 });
};

/** In body units: a cup above this height is at the mouth. */
const SIPPING_HEIGHT = -74;

/** The same clothes with a drink in the hand on the picture's right. */
export function holding(costume: Costume, drink: Drink): Costume {
  return {
    ...costume,
    arm(stage, arm) {
      costume.arm(stage, arm);
      const [x, y] = along(arm, 2.3);
      if (arm.side > 0)
        stage.at(chain(translation(x - 15, y - 3), scaling(1.3)), () => drink(stage, y > SIPPING_HEIGHT));
    },
  };
}
