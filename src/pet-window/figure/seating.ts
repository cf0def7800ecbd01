import type { FaceMood } from "../../actions/faces/face-mood";
import { isConditionState } from "../../character/overlays/conditions";
import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState, SkeletalKeyframe } from "../../rig/clips/clip";
import { WAKING_CLIP } from "../../rig/clips/human/sleep-clips";
import { isInteractionState } from "../../rig/clips/interaction-states";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { lerp, smoothstep } from "../../shell/numbers";
import { isSleepState } from "./stance";
import { type Bearing, type Moment, type Transition, UPRIGHT } from "./transition";

const DROWSY: FaceMood = { eyes: "closed" };
const YAWNING: FaceMood = { eyes: "squeezed", brows: "raised", mouth: "mouth-o" };
/** Times in the waking clip, 0..1. */
const UNCOVERING = [0.02, 0.16] as const;
const YAWN = [0.26, 0.62] as const;
const HOP = [0.65, 0.89] as const;
const PUSHING_OFF = [HOP[0] + 0.01, HOP[0] + 0.13] as const;
/** The height at which the skeleton has to start, to match the sprite that sits in the chair. */
const SEATED_HEIGHT = 0.94;
const [ASLEEP, SEATED, ON_THE_FLOOR] = [0, HOP[0], 1];
/** Lying down takes a little longer than getting up. */
const LYING_DOWN_MS = 1.3 * WAKING_CLIP.duration;

/** The time of the clip at which a state takes over from it. */
function placeOf(state: AnimationState): number {
  if (isSleepState(state)) return ASLEEP;
  return state === "sit" ? SEATED : ON_THE_FLOOR;
}

/**
 * Whether there is time to get up before this state, and to lie down after it. A character that is picked up, struck or
 * put into a scene has none.
 */
function hasTimeToGetUp(state: AnimationState): boolean {
  if (state === "drag" || state === "exit") return false;
  return !isInteractionState(state) && !isConditionState(state) && !isSustainedActivityState(state);
}

/** One moment between the floor and the chair, the sofa or the bed. */
export interface SeatingMoment {
  /** The state whose furniture is shown: the one that begins or the one that has ended. */
  state: AnimationState;
  keyframe: SkeletalKeyframe;
  mood: FaceMood | null;
  /** 1 on the furniture, 0 on the floor. */
  seated: number;
  /** 1 behind the armrests or under the quilt, 0 out of there. */
  covered: number;
}

/**
 * Lets a sleeper sit up, yawn and hop to the floor before the next state begins, and go the same way back before it
 * sleeps. A character that sits in a chair only hops. Both can turn back at any moment.
 */
export class Seating implements Transition {
  readonly #sampler = new SkeletalSampler(WAKING_CLIP.keyframes);
  /** The last state that had furniture. */
  #rest: AnimationState | null = null;
  /** The time of the clip that has been reached. */
  #reached = ON_THE_FLOOR;
  #before: AnimationState | null = null;
  #way: SeatingMoment | null = null;

  /** Null unless the character is getting onto or off its furniture. */
  get way(): SeatingMoment | null {
    return this.#way;
  }

  get isRunning(): boolean {
    return this.#way !== null;
  }

  advance({ state, elapsedMs, hasTime }: Moment): Bearing {
    const before = this.#before;
    this.#before = state;
    this.#way = null;
    const place = placeOf(state);
    const isResting = place !== ON_THE_FLOOR;
    if (isResting) this.#rest = state;

    const other = isResting ? before : state;
    // The clip can't show how somebody changes from the sofa or the bed to the chair.
    const changesSeat = place === SEATED && this.#reached < SEATED;
    if (!hasTime || !other || !hasTimeToGetUp(other) || changesSeat) this.#reached = place;
    // In the first frame of a change nothing moves yet, because the frame before may be long ago.
    else if (before && placeOf(before) === place) {
      this.#reached =
        this.#reached > place
          ? Math.max(place, this.#reached - elapsedMs / LYING_DOWN_MS)
          : Math.min(place, this.#reached + elapsedMs / WAKING_CLIP.duration);
    }
    if (!this.#rest || this.#reached === place) return UPRIGHT;

    const time = this.#reached;
    const seated = 1 - smoothstep(...HOP, time);
    this.#way = {
      state: this.#rest,
      keyframe: this.#sampler.sample(time),
      mood: time < YAWN[0] ? DROWSY : time < YAWN[1] ? YAWNING : null,
      seated,
      covered: this.#rest === "sit" ? seated : 1 - smoothstep(...UNCOVERING, time),
    };
    // The figure straightens up as it pushes itself off the chair.
    const leavesChair = this.#rest === "sit" && !isResting;
    return leavesChair ? { ...UPRIGHT, height: lerp(SEATED_HEIGHT, 1, smoothstep(...PUSHING_OFF, time)) } : UPRIGHT;
  }
}
