import { lerp } from "../../../src/shell/numbers";
import { chain, type Matrix, rotation, scaling, translation } from "../../felt/matrix";
import type { Side } from "../../felt/points";
import type { View } from "./view";

/** A joint in the picture. `size` is 1 in the middle of the body and grows as the joint comes nearer. */
export type Joint = readonly [x: number, y: number, size: number];

/** Places along a limb count 0 at the shoulder or hip, 1 at the elbow or knee and 2 at the wrist or ankle. */
export interface Limb {
  /** The side of the picture that the limb starts on. */
  side: Side;
  joints: readonly [Joint, Joint, Joint];
  /** Above 0 the limb is nearer than the middle of the body. */
  depth: number;
  /** The limb points at the viewer, who sees the palm or the sole. */
  endOn: boolean;
  /** The limb is held before the trunk's clothes instead of coming out from under them. */
  heldInFront: boolean;
}

export type Arm = Limb;

export interface Leg extends Limb {
  view: View;
  /** Degrees. */
  footRoll: number;
}

/** Continues straight on before the first joint and after the last. */
export function along({ joints }: Limb, place: number): Joint {
  const [from, to, amount] = place < 1 ? [joints[0], joints[1], place] : [joints[1], joints[2], place - 1];
  return [lerp(from[0], to[0], amount), lerp(from[1], to[1], amount), lerp(from[2], to[2], amount)];
}

/** Degrees clockwise from hanging down. */
function angleAt({ joints }: Limb, place: number): number {
  const [from, to] = place <= 1 ? [joints[0], joints[1]] : [joints[1], joints[2]];
  return (Math.atan2(to[1] - from[1], to[0] - from[0]) * 180) / Math.PI - 90;
}

/** A space for things sewn onto a limb: the origin on its middle line, y down the limb, x away from the body. */
export function frameAt(limb: Limb, place: number): Matrix {
  const [x, y, size] = along(limb, place);
  return chain(translation(x, y), rotation(angleAt(limb, place)), scaling(limb.side * size, size));
}

/** The lower half as a limb of its own. */
export function lowerHalf(limb: Limb): Limb {
  return { ...limb, joints: [limb.joints[1], along(limb, 1.5), limb.joints[2]] };
}
