// Clips that move the picture as a whole. They play where a rig has no skeletal clip for a state.
import type { AnimationState } from "../clip";
import { ANIMATION_EASINGS, type Easing } from "../easings";
import {
  createKeyframeTransform,
  type PartialTransform,
  type TransformClip,
  type TransformKeyframe,
} from "../transform-clip";

/**
 * The easing bends the clip's progress before the keyframes are looked up, so a keyframe's time is
 * not its share of the duration. `easeOut` turns 0.5 into 0.75, for example: the `jump` keyframe
 * at 0.75 is reached after 600 of 1200 ms, not after 900. Changing a clip's easing therefore
 * shifts the moment of its inner keyframes too.
 */
const { linear, easeInOut, easeOut } = ANIMATION_EASINGS;

/** Keyframe times are in eased time. */
function at(time: number, channels: PartialTransform = {}): TransformKeyframe {
  // A channel that is left out is neutral at this keyframe; it does not carry on from the one
  // before. In `jump`, the keyframe at 0.75 names no scale, so both scales return to 1 there from
  // 0.95 and 1.1. To hold a value over several keyframes, repeat it in each of them.
  return { ...createKeyframeTransform(time), ...channels };
}

/**
 * The last keyframe must repeat the first, because playback wraps from one to the other and a
 * difference would show as a jerk on each round. The pose need not be neutral: `walk`, `sleep` and
 * `drag` start and end in a pose of their own. Nothing checks this, so change both ends together.
 */
function repeating(
  name: AnimationState,
  duration: number,
  easing: Easing,
  keyframes: TransformKeyframe[],
): TransformClip {
  // No `next`, since a loop has no end of its own from which another state could follow.
  return { name, duration, loop: true, easing, keyframes };
}

/**
 * For a movement that plays through once and hands over to `idle`. As `idle` starts in the neutral
 * pose, a closing `at(1)` lets the two meet without a jump.
 */
function once(name: AnimationState, duration: number, easing: Easing, keyframes: TransformKeyframe[]): TransformClip {
  return { name, duration, loop: false, easing, next: "idle", keyframes };
}

/**
 * The lean that `sleep` keeps throughout. It is spread first in each keyframe, so a `rotation`
 * written after it wins, while `skewX` stays at 0.03. Spread last, it would undo the slight
 * rocking between 0.14 and 0.15.
 */
const dozing = { rotation: 0.14, skewX: 0.03 };

/**
 * Kept apart from the list because `once` sets `next` to "idle", which the entry in the list has
 * to override. The last keyframe names neither offset nor rotation, so the picture straightens up
 * while it shrinks and fades. After 1500 of 2000 ms the eased time is 0.875, halfway between the
 * last two keyframes, which gives an opacity of 0.2.
 */
const exitClip = once("exit", 2000, easeInOut, [
  at(0),
  at(0.25, { offsetY: 10, rotation: 0.35, scaleX: 1.02, scaleY: 0.92, skewX: 0.04 }),
  at(0.5, { offsetY: 12, rotation: 0.35, scaleY: 0.9, skewX: 0.04, opacity: 0.8 }),
  at(0.75, { offsetY: 8, rotation: 0.2, scaleX: 0.95, scaleY: 0.95, skewX: 0.02, opacity: 0.4 }),
  at(1, { scaleX: 0.85, scaleY: 0.85, opacity: 0 }),
]);

/**
 * Offsets are in canvas pixels with y downwards, so a negative `offsetY` lifts the picture: `jump`
 * peaks at -70. Times must ascend from 0 to 1 within each clip, as the sampler looks for
 * neighbouring keyframes and does not sort. Among the one-shots only `jump` starts away from the
 * neutral pose, already squashed, and only `exit` ends away from it. `walk` runs on linear easing
 * and rises twice per round, at 0.25 and 0.75, which is once every 400 ms; an easing that slows at
 * the ends would make it falter at each wrap.
 */
export const TRANSFORM_CLIPS: readonly TransformClip[] = [
  repeating("idle", 3000, easeInOut, [
    at(0),
    at(0.25, { offsetY: -6, rotation: 0.02, scaleX: 1.01, scaleY: 0.99 }),
    at(0.5, { offsetY: -10, scaleY: 1.02 }),
    at(0.75, { offsetY: -6, rotation: -0.02, scaleX: 1.01, scaleY: 0.99 }),
    at(1),
  ]),
  repeating("walk", 800, linear, [
    at(0, { offsetX: -6, rotation: -0.05, skewX: 0.02 }),
    at(0.25, { offsetY: -8, scaleX: 0.98, scaleY: 1.03 }),
    at(0.5, { offsetX: 6, rotation: 0.05, scaleY: 0.97, skewX: -0.02 }),
    at(0.75, { offsetY: -8, scaleX: 0.98, scaleY: 1.03 }),
    at(1, { offsetX: -6, rotation: -0.05, skewX: 0.02 }),
  ]),
  once("jump", 1200, easeOut, [
    at(0, { scaleX: 1.1, scaleY: 0.85 }),
    at(0.15, { offsetY: 10, scaleX: 1.15, scaleY: 0.8 }),
    at(0.4, { offsetY: -60, rotation: 0.05, scaleX: 0.9, scaleY: 1.15 }),
    at(0.55, { offsetY: -70, scaleX: 0.95, scaleY: 1.1 }),
    at(0.75, { offsetY: -10, rotation: -0.03 }),
    at(0.85, { offsetY: 5, scaleX: 1.12, scaleY: 0.85 }),
    at(0.92, { offsetY: -8, scaleX: 0.97, scaleY: 1.05 }),
    at(1),
  ]),
  repeating("sleep", 4000, easeInOut, [
    at(0, { ...dozing, offsetY: 10, scaleX: 1.05, scaleY: 0.92, opacity: 0.9 }),
    at(0.3, { ...dozing, rotation: 0.146, offsetY: 11.3, scaleX: 1.063, scaleY: 0.907, opacity: 0.87 }),
    at(0.5, { ...dozing, rotation: 0.15, offsetY: 12, scaleX: 1.07, scaleY: 0.9, opacity: 0.85 }),
    at(0.8, { ...dozing, rotation: 0.144, offsetY: 10.8, scaleX: 1.058, scaleY: 0.912, opacity: 0.88 }),
    at(1, { ...dozing, offsetY: 10, scaleX: 1.05, scaleY: 0.92, opacity: 0.9 }),
  ]),
  repeating("drag", 600, easeInOut, [
    at(0, { offsetY: -9, rotation: 0.05, scaleX: 0.95, scaleY: 1.08, skewX: 0.03 }),
    at(0.25, { offsetX: 3, offsetY: -6, rotation: -0.08, scaleX: 0.92, scaleY: 1.12, skewX: -0.04 }),
    at(0.5, { offsetY: -9, rotation: -0.05, scaleX: 0.95, scaleY: 1.08, skewX: -0.03 }),
    at(0.75, { offsetX: -3, offsetY: -6, rotation: 0.08, scaleX: 0.92, scaleY: 1.12, skewX: 0.04 }),
    at(1, { offsetY: -9, rotation: 0.05, scaleX: 0.95, scaleY: 1.08, skewX: 0.03 }),
  ]),
  // The companion has left: nothing follows, and it stays invisible.
  { ...exitClip, next: undefined },
  once("sneeze", 1000, easeOut, [
    at(0),
    at(0.2, { offsetY: -3, rotation: -0.05, scaleX: 1.02, scaleY: 1.04 }),
    at(0.35, { offsetY: -5, rotation: -0.08, scaleX: 1.05, scaleY: 1.08 }),
    at(0.5, { offsetX: 5, offsetY: 7, rotation: 0.2, scaleX: 0.92, scaleY: 0.88, skewX: 0.07 }),
    at(0.6, { offsetX: 8, offsetY: 10, rotation: 0.3, scaleX: 0.88, scaleY: 0.82, skewX: 0.1 }),
    at(0.75, { offsetX: 3, offsetY: 4, rotation: 0.1, scaleX: 0.98, scaleY: 0.95, skewX: 0.03 }),
    at(1),
  ]),
  once("drinkCola", 2500, easeInOut, [
    at(0),
    at(0.15, { offsetY: -3, rotation: -0.2, scaleY: 1.02 }),
    at(0.3, { offsetX: -1, offsetY: -5, rotation: -0.25, scaleX: 1.01, scaleY: 1.04 }),
    at(0.45, { offsetX: 1, offsetY: -4, rotation: -0.22, scaleX: 1.02, scaleY: 1.02 }),
    at(0.6, { offsetX: -1, offsetY: -5, rotation: -0.25, scaleX: 1.03, scaleY: 1.05 }),
    at(0.75, { offsetY: -3, rotation: -0.2, scaleX: 1.03, scaleY: 1.03 }),
    at(0.9, { offsetY: 2, scaleX: 1.05, scaleY: 0.98 }),
    at(1),
  ]),
  once("drinkCoffee", 3000, easeInOut, [
    at(0),
    at(0.2, { offsetY: 5, rotation: 0.15, scaleX: 1.01, scaleY: 0.97 }),
    at(0.4, { offsetX: 1, offsetY: 8, rotation: 0.18, scaleX: 1.02, scaleY: 0.95 }),
    at(0.55, { offsetX: -1, offsetY: 6, rotation: 0.16, scaleX: 1.01, scaleY: 0.97 }),
    at(0.7, { offsetX: 1, offsetY: 8, rotation: 0.18, scaleX: 1.02, scaleY: 0.95 }),
    at(0.85, { offsetY: 5, rotation: 0.15, scaleX: 1.01, scaleY: 0.97 }),
    at(1),
  ]),
  once("talk", 2000, easeInOut, [
    at(0),
    at(0.15, { offsetX: 1, offsetY: -3, rotation: 0.04, scaleX: 1.01, scaleY: 1.02 }),
    at(0.3, { offsetX: -1, offsetY: -1, rotation: -0.03 }),
    at(0.45, { offsetX: 1, offsetY: -4, rotation: 0.05, scaleX: 1.01, scaleY: 1.03 }),
    at(0.6, { offsetX: -1, offsetY: -1, rotation: -0.04 }),
    at(0.75, { offsetX: 1, offsetY: -3, rotation: 0.03, scaleX: 1.01, scaleY: 1.02 }),
    at(0.9, { offsetX: -1, offsetY: -1, rotation: -0.02 }),
    at(1),
  ]),
  once("smile", 2000, easeInOut, [
    at(0),
    at(0.2, { offsetY: -2, rotation: 0.03, scaleX: 1.03, scaleY: 1.03 }),
    at(0.4, { offsetY: -4, rotation: -0.03, scaleX: 1.06, scaleY: 1.06 }),
    at(0.6, { offsetY: -3, rotation: 0.03, scaleX: 1.05, scaleY: 1.05 }),
    at(0.8, { offsetY: -2, rotation: -0.02, scaleX: 1.02, scaleY: 1.02 }),
    at(1),
  ]),
  repeating("fight", 1500, easeInOut, [
    at(0),
    at(0.12, { offsetX: 8, rotation: 0.15, scaleX: 1.05, scaleY: 0.95, skewX: 0.08 }),
    at(0.25, { offsetX: -8, rotation: -0.15, scaleX: 1.05, scaleY: 0.95, skewX: -0.08 }),
    at(0.37, { offsetX: 10, rotation: 0.2, scaleX: 1.08, scaleY: 0.92, skewX: 0.1 }),
    at(0.5, { offsetX: -10, rotation: -0.2, scaleX: 1.08, scaleY: 0.92, skewX: -0.1 }),
    at(0.62, { offsetX: 6, rotation: 0.12, scaleX: 1.04, scaleY: 0.96, skewX: 0.06 }),
    at(0.75, { offsetX: -6, rotation: -0.12, scaleX: 1.04, scaleY: 0.96, skewX: -0.06 }),
    at(0.87, { offsetX: 4, rotation: 0.08, scaleX: 1.02, scaleY: 0.98, skewX: 0.03 }),
    at(1),
  ]),
  once("getHit", 800, easeOut, [
    at(0),
    at(0.1, { offsetX: -9, rotation: -0.2, scaleX: 0.92, scaleY: 1.07, skewX: -0.08 }),
    at(0.25, { offsetX: -15, rotation: -0.35, scaleX: 0.88, scaleY: 1.12, skewX: -0.12 }),
    at(0.4, { offsetX: -12, rotation: -0.26, scaleX: 0.93, scaleY: 1.07, skewX: -0.08 }),
    at(0.55, { offsetX: -8, rotation: -0.16, scaleX: 0.97, scaleY: 1.03, skewX: -0.04 }),
    at(0.7, { offsetX: -4, rotation: -0.07, skewX: -0.02 }),
    at(1),
  ]),
  once("getBeaten", 1200, easeOut, [
    at(0),
    at(0.1, { offsetX: -10, rotation: -0.25, scaleX: 0.88, scaleY: 1.08 }),
    at(0.2, { offsetX: 10, rotation: 0.25, scaleX: 0.88, scaleY: 1.08 }),
    at(0.3, { offsetX: -8, rotation: -0.2, scaleX: 0.9, scaleY: 1.06 }),
    at(0.4, { offsetX: 8, rotation: 0.2, scaleX: 0.92, scaleY: 1.05 }),
    at(0.55, { offsetX: -5, rotation: -0.13, scaleX: 0.95, scaleY: 1.03 }),
    at(0.7, { offsetX: 4, rotation: 0.09, scaleX: 0.97, scaleY: 1.02 }),
    at(0.85, { offsetX: -2, rotation: -0.05, scaleX: 0.99, scaleY: 1.01 }),
    at(1),
  ]),
  once("fallDown", 1200, easeOut, [
    at(0),
    at(0.15, { offsetX: 2, offsetY: 2, rotation: 0.15, scaleY: 0.97 }),
    at(0.35, { offsetX: 6, offsetY: 9, rotation: 0.5, scaleX: 1.08, scaleY: 0.82 }),
    at(0.5, { offsetX: 10, offsetY: 15, rotation: 0.8, scaleX: 1.2, scaleY: 0.6 }),
    at(0.6, { offsetX: 10, offsetY: 11, rotation: 0.7, scaleX: 1.1, scaleY: 0.72 }),
    at(0.75, { offsetX: 10, offsetY: 14, rotation: 0.75, scaleX: 1.15, scaleY: 0.66 }),
    at(0.9, { offsetX: 4, offsetY: 6, rotation: 0.3, scaleX: 1.05, scaleY: 0.88 }),
    at(1),
  ]),
];
