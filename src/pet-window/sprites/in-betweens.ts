import { spriteFrameStart } from "../../character/sprites/sprite-frames";
import type { SpriteAction } from "../../character/sprites/sprite-pack";
import type { Point } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";

/** A held pose is eased into and out of over this long; a drawing that is shown briefly, over half its time. */
const EASING_MS = 150;
/**
 * A fraction of the frame. Cloth stretches no farther, and the drawings mean a head to leap that moves more than twice
 * this.
 */
const MOST_SHIFT = 0.022;

/**
 * Twelve drawings are too few for a smooth movement. Returns how far, in fractions of the frame, the head of the
 * drawing `index` has to be pushed to be on its way from the drawing before or to the one after.
 */
export function headShift(action: SpriteAction, index: number, progress: number): Point {
  const { frames, durationMs } = action;
  // The first and the last drawing stay as they are, to match the figure before and after the action.
  if (index === 0 || index === frames.length - 1) return { x: 0, y: 0 };
  const start = spriteFrameStart(action, index);
  const shownMs = (spriteFrameStart(action, index + 1) - start) * durationMs;
  const sinceMs = (progress - start) * durationMs;
  const isArriving = sinceMs < shownMs / 2;
  const easingMs = Math.min(EASING_MS, shownMs / 2);
  const nearness = 1 - clamp01((isArriving ? sinceMs : shownMs - sinceMs) / easingMs);
  const share = easingMs < EASING_MS ? nearness : nearness ** 2;

  const own = frames[index]!.face;
  const neighbor = frames[index + (isArriving ? -1 : 1)]!.face;
  const shift = (distance: number) => share * clamp(distance / 2, -MOST_SHIFT, MOST_SHIFT);
  return { x: shift(neighbor.centerX - own.centerX), y: shift(neighbor.centerY - own.centerY) };
}
