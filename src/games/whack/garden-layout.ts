// Where things are in the garden, in stage units. The garden's picture is drawn to these figures.

import { columnOf, HOLES, rowOf } from "./holes";

export const GARDEN_SIZE = { width: 760, height: 456 };

export const holeCenter = (hole: number) => ({ x: 208 + 172 * columnOf(hole), y: 188 + 104 * rowOf(hole) });

export function nearestHole(x: number, y: number): number {
  const distanceTo = (hole: number) => Math.hypot(holeCenter(hole).x - x, holeCenter(hole).y - y);
  return HOLES.reduce((nearest, hole) => (distanceTo(hole) < distanceTo(nearest) ? hole : nearest));
}
