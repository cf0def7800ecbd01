import type { FaceMood } from "../../character/face/face-mood";
import { isConditionState } from "../../character/overlays/conditions";
import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState, SkeletalKeyframe } from "../../rig/clips/clip";
import { WAKING_CLIP } from "../../rig/clips/human/sleep-clips";
import { isInteractionState } from "../../rig/clips/interaction-states";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { smoothstep } from "../../shell/numbers";
import { isSleepState } from "./stance";

const DROWSY: FaceMood = { eyes: "closed" };
const YAWNING: FaceMood = { eyes: "squeezed", brows: "raised", mouth: "mouth-o" };
/** Times 0..1 of the clip. */
const UNCOVERING = [0.02, 0.16] as const;
const YAWN = [0.26, 0.62] as const;
const HOP = [0.65, 0.89] as const;

/** A sleeper who is picked up, struck or put somewhere else has no time to get up. */
function letsGetUp(state: AnimationState): boolean {
  if (["drag", "exit", "sit"].includes(state)) return false;
  return !isInteractionState(state) && !isConditionState(state) && !isSustainedActivityState(state);
}

/** One moment of getting up. */
export interface WakingMoment {
  /** The sleep that has ended, whose furniture is still there. */
  state: AnimationState;
  keyframe: SkeletalKeyframe;
  mood: FaceMood | null;
  /** 1 on the furniture, 0 on the floor. */
  seated: number;
  /** 1 under the quilt, 0 out of it. */
  covered: number;
}

/** Lets a sleeper sit up, yawn and hop to the floor before the next state begins. */
export class Waking {
  readonly #sampler = new SkeletalSampler(WAKING_CLIP.keyframes);
  #sleep: { state: AnimationState; endedAt: number | null } | null = null;

  /** Call for every frame. Returns null unless the character is getting up. */
  momentAt(state: AnimationState, now: number, hasTime: boolean): WakingMoment | null {
    if (isSleepState(state)) this.#sleep = { state, endedAt: null };
    else if (!hasTime || !letsGetUp(state)) this.#sleep = null;
    if (!this.#sleep || isSleepState(state)) return null;

    this.#sleep.endedAt ??= now;
    const time = (now - this.#sleep.endedAt) / WAKING_CLIP.duration;
    if (time >= 1) return null;
    return {
      state: this.#sleep.state,
      keyframe: this.#sampler.sample(time),
      mood: time < YAWN[0] ? DROWSY : time < YAWN[1] ? YAWNING : null,
      seated: 1 - smoothstep(...HOP, time),
      covered: 1 - smoothstep(...UNCOVERING, time),
    };
  }
}
