import { radians } from "../../src/shell/numbers";
import type { Line, Pt } from "./points";

/** Degrees clockwise from straight down. */
export const hangingAngle = (from: Pt, to: Pt) => Math.atan2(to[1] - from[1], to[0] - from[0]) / radians(1) - 90;

/** A piece's `anchor` that makes the cloth of a limb turn with its upper bone. */
export function limbAnchor(joints: Line): [x: number, y: number, angle: number] {
  const [root, next] = [joints[0]!, joints[1]!];
  return [root[0], root[1], hangingAngle(root, next)];
}
