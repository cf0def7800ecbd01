import { ANIMATION_EASINGS } from "../easings";
import {
  INTERACTION_FRAME_DURATIONS_MS,
  INTERACTION_STATES,
  type InteractionState,
  interactionEffectDurationMs,
} from "../interaction-states";
import { createKeyframeTransform, type TransformClip, type TransformKeyframe } from "../transform-clip";
import { INTERACTION_KEYFRAMES } from "./interaction-keyframes";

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
  // Even, like the effect sheet: any easing would make the body flinch before it is touched.
  easing: ANIMATION_EASINGS.linear,
  next: "idle",
  keyframes: buildInteractionKeyframes(state),
}));
