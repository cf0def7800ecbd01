/*
 * Turns an ear shape from a shared table into a posable layer in head units. The plan's seat
 * decides where the ear goes, how far it is turned and how big it is, and the same shape serves
 * both sides of the head. The near ear gets a melted root, a lining and a seam. The far ear is
 * shaded and plain, and may bend along a shorter spine of its own. Bone names end in the flank, so
 * the two ears move separately.
 */
import { blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { PieceStyle } from "../../felt/piece";
import { inset, type Spine, type Vec } from "../../felt/points";
import { farSide, plushOf } from "../coat";
import { type Layer, placed } from "../figure";
import type { Quadruped } from "./plan";

/** The origin lies on the outline of the skull. */
export interface EarShape {
  outline: Vec[];
  lining?: Vec[];
  /** The two joints and the tip. */
  joints: Spine;
  /** For a far ear that hangs behind the head: only its tip is clear of it, and only that may move. */
  farJoints?: Spine;
  /** How the near ear grows out of the skull. */
  melt?: PieceStyle["melt"];
  /**
   * Points from root to tip, so its sign follows the shape: negative y for the upright ears,
   * positive for the hanging one.
   */
  comb: Vec;
}

// biome-ignore format: one outline to a line
export const EARS = {
  pointed: {
    outline: [[-44, 46], [-38, -22], [-19, -64], [0, -73], [24, -53], [43, -6], [46, 46], [0, 64]],
    lining: [[-23, 2], [-18, -28], [-3, -51], [14, -32], [25, -2], [2, 12]],
    joints: [[0, -10, 42], [0, -42, 30], [0, -73, 8]],
    melt: [0, 42, 0, -12],
    comb: [0, -0.4],
  },
  leaf: {
    outline: [[-20, 20], [-28, -20], [-17, -56], [2, -75], [19, -54], [27, -18], [20, 20]],
    lining: [[-10, -10], [-14, -28], [-7, -48], [2, -58], [11, -45], [14, -25], [8, -10]],
    joints: [[0, -12, 26], [0, -44, 22], [2, -75, 6]],
    melt: [0, 20, 0, -14],
    comb: [0, -0.4],
  },
  floppy: {
    outline: [[-30, -4], [-10, -26], [22, -22], [42, 14], [54, 64], [44, 106], [12, 118], [-20, 96], [-36, 44]],
    joints: [[4, -6, 32], [10, 54, 44], [16, 118, 20]],
    farJoints: [[2, 86, 34], [2, 102, 26], [2, 118, 12]],
    comb: [0, 0.5],
  },
  round: {
    outline: [[-26, 8], [-28, -18], [-14, -38], [8, -40], [26, -24], [28, 4], [16, 22], [-12, 22]],
    lining: [[-14, 2], [-15, -14], [-6, -25], [7, -25], [16, -13], [15, 4], [0, 10]],
    joints: [[0, -4, 27], [0, -26, 22], [0, -40, 8]],
    melt: [0, 22, 0, -6],
    comb: [0, -0.4],
  },
} satisfies Record<string, EarShape>;

const LINING = {
  color: "#f5a094",
  puff: 8,
  height: 0.5,
  shadeTint: [0.8, 0.5, 0.5],
  ...shadowed(0.4, 4, 1, 1),
} as const;

/** In head units. */
export function ear({ coat, head: { ears } }: Quadruped, flank: "Near" | "Far"): Layer {
  const isFar = flank === "Far";
  // The seat scales first, then turns, then moves. With [40, -82, 10, 0.96] the pointed tip [0,
  // -73] shrinks to [0, -70.1], turns to [12.2, -69] and lands at [52.2, -151].
  const [x, y, angle, size] = isFar ? ears.far : ears.near;
  const { outline, lining, joints, farJoints = joints, melt, comb } = ears.shape;
  const color = ears.color ?? coat.fur;
  return placed(chain(translation(x, y), rotation(angle), scaling(size)), {
    chain: {
      bones: [`ear${flank}`, `earTip${flank}`],
      spine: isFar ? farJoints : joints,
      depth: isFar ? "front-tucked" : "front",
    },
    draw(stage) {
      // Keys after the spread win over the coat's. The far ear comes before the head in the layer
      // list, so the skull covers its root and no melt is needed.
      stage.piece(blob(outline, 12), {
        ...plushOf(coat, comb),
        color: isFar ? farSide(coat, color) : color,
        puff: 18,
        melt: isFar ? undefined : melt,
        ...shadowed(0.42, 6, 3, 1),
      });
      if (isFar || !lining) return;
      stage.piece(blob(lining), LINING);
      stitch(stage, inset(blob(lining), 4), { closed: true, length: 4.6, width: 1.5, color: "#ffe3da" });
    },
  });
}
