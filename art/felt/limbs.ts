import { radians } from "../../src/shell/numbers";
import type { Line, Pt, Side, Vec } from "./points";

/** Shoulder, elbow and wrist. An angle of 0 degrees hangs down; a positive one swings away from the body. */
export function limbJoints(
  origin: Pt,
  side: Side,
  upperAngle: number,
  upperLength: number,
  lowerAngle: number,
  lowerLength: number,
): [Vec, Vec, Vec] {
  const onward = ([x, y]: Pt, angle: number, length: number): Vec => [
    x + side * Math.sin(radians(angle)) * length,
    y + Math.cos(radians(angle)) * length,
  ];
  const middle = onward(origin, upperAngle, upperLength);
  return [[origin[0], origin[1]], middle, onward(middle, lowerAngle, lowerLength)];
}

/** Degrees clockwise from straight down. */
export const hangingAngle = (from: Pt, to: Pt) => Math.atan2(to[1] - from[1], to[0] - from[0]) / radians(1) - 90;

/** A piece's `anchor` that makes the cloth of a limb turn with its upper bone. */
export function limbAnchor(joints: Line): [x: number, y: number, angle: number] {
  const [root, next] = [joints[0]!, joints[1]!];
  return [root[0], root[1], hangingAngle(root, next)];
}
