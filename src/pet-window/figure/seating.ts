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
/** Times 0..1 of the clip. */
const UNCOVERING = [0.02, 0.16] as const;
const YAWN = [0.26, 0.62] as const;
const HOP = [0.65, 0.89] as const;
const PUSHING_OFF = [HOP[0] + 0.01, HOP[0] + 0.13] as const;
/** Sitting in the chair, where its sprite is replaced by its skeleton. */
const SEATED_HEIGHT = 0.87;
const [ASLEEP, SEATED, ON_THE_FLOOR] = [0, HOP[0], 1];
/** Nobody hurries to bed. */
const LYING_DOWN_MS = 1.3 * WAKING_CLIP.duration;

/** The time of the clip at which a state takes over from it. */
function placeOf(state: AnimationState): number {
  if (isSleepState(state)) return ASLEEP;
  return state === "sit" ? SEATED : ON_THE_FLOOR;
}

/** Whoever is picked up, struck or put somewhere else has no time to get up first, and doesn't go to bed from there. */
function hasFurnitureOrFloor(state: AnimationState): boolean {
  if (state === "drag" || state === "exit") return false;
  return !isInteractionState(state) && !isConditionState(state) && !isSustainedActivityState(state);
}

/** One moment between the floor and the chair, the sofa or the bed. */
export interface SeatingMoment {
  /** The state that begins or has ended, whose furniture is there. */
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
 * sleeps. Whoever sits only hops. It can turn round anywhere on the way.
 */
export class Seating implements Transition {
  readonly #sampler = new SkeletalSampler(WAKING_CLIP.keyframes);
  /** The last state that had furniture. */
  #rest: AnimationState | null = null;
  /** The time of the clip that has been reached. */
  #reached = ON_THE_FLOOR;
  #before: AnimationState | null = null;
  #way: SeatingMoment | null = null;

  /** Null unless the character is on its way. */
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
    // From the sofa to the chair there is no way that the clip could show.
    const changesSeat = place === SEATED && this.#reached < SEATED;
    if (!hasTime || !other || !hasFurnitureOrFloor(other) || changesSeat) this.#reached = place;
    // The last frame before a change may be old, and none of the way has been gone since.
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
    // It pushes itself off from a low seat.
    const leavesChair = this.#rest === "sit" && !isResting;
    return leavesChair ? { ...UPRIGHT, height: lerp(SEATED_HEIGHT, 1, smoothstep(...PUSHING_OFF, time)) } : UPRIGHT;
  }
}
