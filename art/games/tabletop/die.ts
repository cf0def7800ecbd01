// A stuffed die on 512 by 512 units, seen from any side.
import { radians } from "../../../src/shell/numbers";
import { TINTS } from "../../felt/materials";
import type { Matrix } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { Polygon, Vec } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { INK } from "../../world/kit/cloth";

/** x to the right, y down, z towards the viewer. */
type Vec3 = readonly [x: number, y: number, z: number];

/** The lit cells of a 3 × 3 grid, row by row, for one to six. */
const DIE_PIPS = [[4], [0, 8], [0, 4, 8], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 2, 3, 5, 6, 8]];
const PIP_COLORS = ["#e2504f", "#3f93a0", "#e8873c", "#5b86c4", "#9466c8", "#5a9c68"];

const HALF = 132;
const CORNER = 46;

/** Each face by its normal and its own two axes: front, top, right, and then the ones opposite them. */
const FACES: readonly (readonly [normal: Vec3, across: Vec3, down: Vec3])[] = [
  [
    [0, 0, 1],
    [1, 0, 0],
    [0, 1, 0],
  ],
  [
    [0, -1, 0],
    [1, 0, 0],
    [0, 0, 1],
  ],
  [
    [1, 0, 0],
    [0, 0, -1],
    [0, 1, 0],
  ],
  [
    [0, 0, -1],
    [-1, 0, 0],
    [0, 1, 0],
  ],
  [
    [0, 1, 0],
    [1, 0, 0],
    [0, 0, -1],
  ],
  [
    [-1, 0, 0],
    [0, 0, 1],
    [0, 1, 0],
  ],
];

/** Degrees about the upright axis, then the level one, then the line of sight. */
export type Attitude = readonly [yaw: number, pitch: number, roll: number];

function turned([x, y, z]: Vec3, [yaw, pitch, roll]: Attitude): Vec3 {
  const spin = (a: number, b: number, degrees: number): Vec => {
    const [sine, cosine] = [Math.sin(radians(degrees)), Math.cos(radians(degrees))];
    return [a * cosine - b * sine, a * sine + b * cosine];
  };
  const [yawedX, yawedZ] = spin(x, z, yaw);
  const [pitchedZ, pitchedY] = spin(yawedZ, y, pitch);
  return [...spin(yawedX, pitchedY, roll), pitchedZ];
}

/** For every direction in the picture, the farthest corner of the cube's core, pushed out by the rounding. */
function silhouette(attitude: Attitude): Polygon {
  const axes = FACES.slice(0, 3).map(([normal]) => turned(normal, attitude));
  return ellipse(0, 0, 1).map(([outX, outY]): Vec => {
    const reach = (along: 0 | 1) =>
      axes.reduce((sum, axis) => sum + axis[along] * Math.sign(axis[0] * outX + axis[1] * outY), 0);
    return [
      256 + reach(0) * (HALF - CORNER) + outX * CORNER * 1.1,
      256 + reach(1) * (HALF - CORNER) + outY * CORNER * 1.1,
    ];
  });
}

export function die(stage: Stage, front: number, attitude: Attitude): void {
  const [top, right] = [1, 2, 3].filter((value) => value !== front && value !== 7 - front) as [number, number];
  const values = [front, top, right, 7 - front, 7 - top, 7 - right];
  stage.piece(silhouette(attitude), { color: "#fbe6cc", material: "fleece", puff: 44, shadeTint: TINTS.cream });
  for (const [index, axes] of FACES.entries()) {
    const [normal, across, down] = axes.map((axis) => turned(axis, attitude)) as [Vec3, Vec3, Vec3];
    if (normal[2] < 0.12) continue;
    const onFace: Matrix = [
      across[0],
      across[1],
      down[0],
      down[1],
      256 + normal[0] * HALF * 0.94,
      256 + normal[1] * HALF * 0.94,
    ];
    const value = values[index]!;
    stage.at(onFace, () => {
      const gain = 1 - 0.16 * normal[0] - 0.12 * normal[1];
      stage.piece(pillow(0, 0, 114, 114, 5), {
        color: INK.white,
        puff: 30,
        height: 0.5,
        gain,
        shadeTint: TINTS.cream,
        shadow: false,
      });
      stitch(stage, pillow(0, 0, 104, 104, 5), { closed: true, length: 12, gap: 9, width: 3.6, color: "#e8b484" });
      // Seen nearly edge-on, pips would only be mistaken for those of the front.
      if (normal[2] < 0.3) return;
      for (const cell of DIE_PIPS[value - 1]!) {
        const pip = ellipse(((cell % 3) - 1) * 55, (Math.floor(cell / 3) - 1) * 55, value === 1 ? 38 : 23);
        stage.piece(pip, { color: PIP_COLORS[value - 1]!, material: "rubber", puff: 20 });
      }
    });
  }
}
