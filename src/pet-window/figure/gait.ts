import type { Point } from "../../shell/geometry";
import { TAU } from "../../shell/numbers";

const STILL: Point = { x: 0, y: 0 };

/** The ground that one cycle of a gait covers, in logical units. */
export const STRIDES = { spriteRun: 116, upright: 130, fourLegged: 92, hop: 120 };
/** In a shorter cycle the legs would only be a blur. */
const SHORTEST_CYCLE_MS = 280;

/** How long a cycle may take for a planted foot to keep its place while the figure moves at `speed` units a second. */
export const cycleDurationFor = (stride: number, speed: number) => Math.max(SHORTEST_CYCLE_MS, (1000 * stride) / speed);

function bobReach(name: string): Point | null {
  if (name === "animalQuadWalk") return { x: 1.35, y: 1.55 };
  if (name === "walk" || name === "skeletalWalk" || name.startsWith("walk-")) return { x: 2.4, y: 2.4 };
  return name === "run" || name.startsWith("run-") ? { x: 3.6, y: 3.8 } : null;
}

/** The sway and lift of a walking or running figure. `name` is a state or a sprite action, `phase` is 0..1. */
export function locomotionBob(name: string, phase: number, amplitude = 1): Point {
  const reach = bobReach(name);
  if (!reach) return STILL;
  const swing = Math.sin(TAU * phase) * amplitude;
  return { x: reach.x * swing, y: -reach.y * Math.abs(swing) };
}
