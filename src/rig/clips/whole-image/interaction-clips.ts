import {
  INTERACTION_FRAME_DURATIONS_MS,
  INTERACTION_STATES,
  type InteractionState,
  interactionEffectDurationMs,
} from "../interaction-states";
import { createKeyframeTransform, type TransformClip, type TransformKeyframe } from "../transform-clip";
import { INTERACTION_KEYFRAMES } from "./interaction-keyframes";

/** Lets the body's reaction run ahead of the effect sheet, which advances evenly. */
const easeOutCubic = (progress: number) => 1 - (1 - progress) ** 3;

/** Each pose sits at the start of its effect frame, but the last one at the very end. */
function buildInteractionKeyframes(state: InteractionState): TransformKeyframe[] {
  const frames = INTERACTION_KEYFRAMES[state];
  const total = interactionEffectDurationMs(state);
  let elapsed = 0;
  return INTERACTION_FRAME_DURATIONS_MS[state].map((duration, index) => {
    const time = index === frames.length - 1 ? 1 : elapsed / total;
    elapsed += duration;
    return { ...createKeyframeTransform(time), ...frames[index] };
  });
}

export const INTERACTION_CLIPS: readonly TransformClip[] = INTERACTION_STATES.map((state) => ({
  name: state,
  duration: interactionEffectDurationMs(state),
  loop: false,
  easing: easeOutCubic,
  next: "idle",
  keyframes: buildInteractionKeyframes(state),
}));
