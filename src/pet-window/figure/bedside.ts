import type { FaceMood } from "../../character/face/face-mood";
import { isConditionState } from "../../character/overlays/conditions";
import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState, SkeletalKeyframe } from "../../rig/clips/clip";
import { WAKING_CLIP } from "../../rig/clips/human/sleep-clips";
import { isInteractionState } from "../../rig/clips/interaction-states";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { clamp01, smoothstep } from "../../shell/numbers";
import { isSleepState } from "./stance";

const DROWSY: FaceMood = { eyes: "closed" };
const YAWNING: FaceMood = { eyes: "squeezed", brows: "raised", mouth: "mouth-o" };
/** Times 0..1 of the clip. */
const UNCOVERING = [0.02, 0.16] as const;
const YAWN = [0.26, 0.62] as const;
const HOP = [0.65, 0.89] as const;
/** Nobody hurries to bed. */
const LYING_DOWN_MS = 1.3 * WAKING_CLIP.duration;

/** Whoever is picked up, struck or put somewhere else has no time to get up first, and doesn't go to bed from there. */
function standsOnTheFloor(state: AnimationState): boolean {
  if (["drag", "exit", "sit"].includes(state)) return false;
  return !isInteractionState(state) && !isConditionState(state) && !isSustainedActivityState(state);
}

/** One moment between the floor and the sofa or the bed. */
export interface BedsideMoment {
  /** The sleep that begins or has ended, whose furniture is there. */
  state: AnimationState;
  keyframe: SkeletalKeyframe;
  mood: FaceMood | null;
  /** 1 on the furniture, 0 on the floor. */
  seated: number;
  /** 1 under the quilt, 0 out of it. */
  covered: number;
}

/**
 * Lets a sleeper sit up, yawn and hop to the floor before the next state begins, and go the same way back before it
 * sleeps. It can turn round anywhere on the way.
 */
export class Bedside {
  readonly #sampler = new SkeletalSampler(WAKING_CLIP.keyframes);
  #sleep: AnimationState | null = null;
  /** The time of the clip that has been reached: 0 asleep, 1 on the floor. */
  #reached = 1;
  #before: { state: AnimationState; at: number } | null = null;

  /** Call for every frame. Returns null unless the character is on its way. */
  momentAt(state: AnimationState, now: number, hasTime: boolean): BedsideMoment | null {
    const isAsleep = isSleepState(state);
    const before = this.#before;
    this.#before = { state, at: now };
    if (isAsleep) this.#sleep = state;

    const awake = isAsleep ? before?.state : state;
    const isOnItsWay = awake !== undefined && (isSleepState(awake) || standsOnTheFloor(awake));
    if (!hasTime || !isOnItsWay) this.#reached = isAsleep ? 0 : 1;
    // The last frame before a change may be old, and none of the way has been gone since.
    else if (before && isSleepState(before.state) === isAsleep) {
      const elapsed = now - before.at;
      this.#reached = clamp01(this.#reached + (isAsleep ? -elapsed / LYING_DOWN_MS : elapsed / WAKING_CLIP.duration));
    }
    if (!this.#sleep || this.#reached === (isAsleep ? 0 : 1)) return null;

    const time = this.#reached;
    return {
      state: this.#sleep,
      keyframe: this.#sampler.sample(time),
      mood: time < YAWN[0] ? DROWSY : time < YAWN[1] ? YAWNING : null,
      seated: 1 - smoothstep(...HOP, time),
      covered: 1 - smoothstep(...UNCOVERING, time),
    };
  }
}
