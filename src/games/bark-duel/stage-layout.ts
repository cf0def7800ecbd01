// Where things stand on the duel's stage, as shares of its width and height. The picture is drawn from these too.
import type { Lane } from "./rules/duel-state";

export const DUEL_STAGE = { width: 940, height: 500 };

export const laneX = (lane: Lane) => 0.18 + 0.32 * lane;

/** The height of the cushions that each seat sits on. */
export const ROW_FLOORS = { p1: 0.92, p2: 0.43 };

/** The height at which a seat's shots start, and the other's arrive. */
export const ROW_MOUTHS = { p1: 0.68, p2: 0.28 };
