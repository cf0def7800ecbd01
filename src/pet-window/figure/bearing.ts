import { GROUND_Y, STAGE_CENTER_X } from "../canvas/stage";

/** How a figure is pressed and pushed while its feet stay where they are. */
export interface Bearing {
  /** In its usual heights; it is as much wider as it is lower. */
  height: number;
  /** How far its head is off to the right, in heights above the ground. */
  lean: number;
}

export const UPRIGHT: Bearing = { height: 1, lean: 0 };

/** The matrix that gives this bearing to whatever stands in the middle of the stage. */
export const bearingMatrix = ({ height, lean }: Bearing) =>
  [2 - height, 0, -lean, height, STAGE_CENTER_X * (height - 1) + GROUND_Y * lean, GROUND_Y * (1 - height)] as const;
