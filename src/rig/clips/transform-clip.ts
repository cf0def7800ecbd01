import type { ClipTiming } from "./clip";

/** A pose of the whole picture: moved, turned, scaled and then sheared, in this order. */
export interface TransformKeyframe {
  /** Position in the clip, 0..1. */
  time: number;
  /** Logical pixels of the pet canvas, y downwards. */
  offsetX: number;
  offsetY: number;
  /** Radians, clockwise on screen. */
  rotation: number;
  scaleX: number;
  scaleY: number;
  /** Shear coefficients: x' = x + skewX·y and y' = skewY·x + y. */
  skewX: number;
  skewY: number;
  /** 0..1. */
  opacity: number;
}

/** The channels that differ from the neutral pose. */
export type PartialTransform = Partial<Omit<TransformKeyframe, "time">>;

export interface TransformClip extends ClipTiming {
  /** In ascending time, the first at 0 and the last at 1. */
  readonly keyframes: readonly TransformKeyframe[];
}

/** The neutral pose at a time. */
export function createKeyframeTransform(time = 0): TransformKeyframe {
  return { time, offsetX: 0, offsetY: 0, rotation: 0, scaleX: 1, scaleY: 1, skewX: 0, skewY: 0, opacity: 1 };
}

/** The same movement, for a picture that is drawn mirrored. */
export function mirrorTransform(keyframe: TransformKeyframe): TransformKeyframe {
  const { offsetX, rotation, skewX, skewY } = keyframe;
  return { ...keyframe, offsetX: -offsetX, rotation: -rotation, skewX: -skewX, skewY: -skewY };
}
