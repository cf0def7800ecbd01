import { mixHex } from "../../../src/shell/color";
import { clamp01, lerp } from "../../../src/shell/numbers";
import { arc, blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import type { Piece } from "../../felt/piece";
import type { Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { pillow, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Leg } from "../figure/limb";
import { CREAM_THREAD, patch } from "./trimmings";

/** An outline from the front and in profile, with the same points. The ankle is the origin and the toe points to +x. */
type Turnable = readonly [front: readonly Vec[], profile: readonly Vec[]];

/** The form that a shoe is made on. */
export interface Last {
  upper: Turnable;
  sole: Turnable;
  /** The two ends of the toe cap's seam. */
  toeSeam: Turnable;
  /** Left, top, width and height of a block heel. */
  heel?: readonly [number, number, number, number];
  /** Half the width and height of the shoe seen from below. */
  underside: Vec;
}

/** Round and flat, for a child. */
// biome-ignore format: one outline a line
export const ROUND_LAST: Last = {
  upper: [
    [[-15, -16], [0, -18], [15, -16], [16, -2], [20, 6], [21, 17], [8, 21], [-12, 21], [-18, 16], [-17, 0]],
    [[-15, -16], [0, -18], [14, -16], [17, -3], [30, 1], [36, 14], [18, 21], [-12, 21], [-18, 15], [-16, 0]],
  ],
  sole: [
    [[-18.5, 13], [0, 15], [21.5, 13], [22.5, 20], [12, 24], [-12, 24], [-19.5, 20]],
    [[-19, 13], [4, 16], [35, 13], [37, 20], [26, 24], [-14, 24], [-20, 20]],
  ],
  toeSeam: [[[-17, 8], [20, 8]], [[8, 20], [22, 1]]],
  underside: [21, 25],
};

/** An almond toe and a block heel, for a lady. */
// biome-ignore format: one outline a line
export const HEELED_LAST: Last = {
  upper: [
    [[-11, -9], [0, -11], [11, -9], [12, 3], [16, 13], [17, 22], [10, 27], [0, 27], [-8, 22], [-12, 12], [-12, 2]],
    [[-11, -9], [0, -11], [11, -9], [13, 3], [22, 12], [33, 21], [29, 27], [13, 27], [0, 19], [-11, 14], [-12, 2]],
  ],
  sole: [
    [[-10, 14], [3, 17], [15, 17], [18, 24], [13, 30], [1, 30], [-8, 25]],
    [[-10, 12], [4, 19], [20, 21], [34, 23], [31, 30], [14, 30], [2, 23]],
  ],
  toeSeam: [[[-8, 17], [17, 15]], [[5, 22], [21, 11]]],
  heel: [-11.5, 9, 10, 20],
  underside: [16, 23],
};

export interface Shoe {
  last: Last;
  upper: Piece;
  soleColor: string;
  /** Laces, straps and tops, drawn about the ankle. `turn` runs from 0 (front) to 1 (profile). */
  trim?: (turn: number) => void;
}

function drawUnderside(stage: Stage, { last, upper, soleColor }: Shoe): void {
  const [halfWidth, halfHeight] = last.underside;
  stage.piece(pillow(0, 4, halfWidth, halfHeight, 2.6), { material: "leather", puff: 14, ...upper });
  const sole = pillow(0, 6, halfWidth - 4.5, halfHeight - 5, 2.5);
  patch(stage, sole, { color: mixHex(soleColor, "#d9a878", 0.55) }, CREAM_THREAD);
}

export function drawShoe(stage: Stage, leg: Leg, shoe: Shoe): void {
  const [x, y, size] = leg.joints[2];
  const { view, side } = leg;
  const atAnkle = chain(translation(x, y), rotation(view.cos < -0.8 ? 0 : leg.footRoll), scaling(size));
  if (leg.endOn) {
    stage.at(atAnkle, () => drawUnderside(stage, shoe));
    return;
  }

  const { last, upper, soleColor, trim } = shoe;
  const turn = clamp01(view.sin * 1.15);
  const turned = ([front, profile]: Turnable) =>
    front.map(([x, y], index): Vec => [lerp(x, profile[index]![0], turn), lerp(y, profile[index]![1], turn)]);
  const [seamStart, seamEnd] = turned(last.toeSeam);
  const sole: Piece = { color: soleColor, material: "leather", puff: 5, shadow: false };
  const toeSide = turn > 0.2 ? 1 : side * Math.sign(view.cos);

  stage.at(chain(atAnkle, scaling(toeSide, 1)), () => {
    if (last.heel) stage.piece(roundedRect(...last.heel, 3), sole);
    stage.piece(blob(turned(last.sole)), sole);
    stage.piece(blob(turned(last.upper)), {
      material: "leather",
      puff: 13,
      ...shadowed(0.3, 2, 1, 1),
      bump: (context) => {
        if (view.cos < -0.8) return;
        seam(context, arc(seamStart!, seamEnd!, lerp(6, 3, turn)), { width: 1.3, pucker: 2.4, step: 5 });
      },
      ...upper,
    });
    trim?.(turn);
  });
}
