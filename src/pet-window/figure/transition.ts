import type { AnimationState } from "../../rig/clips/clip";
import { GROUND_Y, STAGE_CENTER_X } from "../canvas/stage";

/** How a figure is pressed, pushed and turned while its feet stay where they are. */
export interface Bearing {
  /** In its usual heights. A lower figure is wider by the same share. */
  height: number;
  /** How far its head is off to the right, in heights above the ground. */
  lean: number;
  /** The share of its width that is seen while it turns round. */
  width: number;
}

export const UPRIGHT: Bearing = { height: 1, lean: 0, width: 1 };

/** What a transition needs to know of a frame. */
export interface Moment {
  /** Since the frame before. */
  elapsedMs: number;
  state: AnimationState;
  /** The state has not begun, because its pictures are still loading. */
  isWaiting: boolean;
  /** The character has time to get up before it does anything else. */
  hasTime: boolean;
  /** The character looks the other way than it was drawn. */
  looksBack: boolean;
}

/** Carries a figure from one thing that it does to the next. */
export interface Transition {
  /** Call it for every frame. */
  advance(moment: Moment): Bearing;
  /** Whether every frame is needed. */
  readonly isRunning: boolean;
}

export const combined = (bearings: readonly Bearing[]): Bearing =>
  bearings.reduce((all, { height, lean, width }) => ({
    height: all.height * height,
    lean: all.lean + lean,
    width: all.width * width,
  }));

/** The matrix that gives this bearing to whatever stands in the middle of the stage. */
export function bearingMatrix({ height, lean, width }: Bearing, isMirrored = false) {
  const across = (2 - height) * (isMirrored ? -width : width);
  const [x, y] = [STAGE_CENTER_X * (1 - across) + GROUND_Y * lean, GROUND_Y * (1 - height)];
  return [across, 0, -lean, height, x, y] as const;
}
