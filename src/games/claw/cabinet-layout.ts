// Where things are in the picture of the machine. Its art is drawn from these measures, and must be redrawn with them.

export const CABINET_SIZE = { width: 960, height: 710 };

/** The rules' stage begins this far down, under the awning. */
export const WORLD_TOP = 52;
export const RAIL_Y = 88;
export const CHUTE_BOX = { x: 708, y: 436, width: 168, height: 176 };

/** The pompom lamps, in the order in which the light runs through them: up the left side and down the right. */
export const CABINET_LAMPS = Array.from({ length: 18 }, (_, index): [x: number, y: number] =>
  index < 9 ? [21, 580 - index * 60] : [939, 100 + (index - 9) * 60],
);
