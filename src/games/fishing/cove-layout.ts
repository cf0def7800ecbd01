// Where things are in the picture of the cove. Its art is drawn from these measures, and must be redrawn with them.

export const COVE_SIZE = { width: 760, height: 520 };

/** The rules' stage begins this far down, which leaves the angler room above the water. */
export const WORLD_TOP = 56;
export const WATER_Y = 156;
/** The upper left corner of the boards. */
export const PIER = { x: 626, y: 134 };
