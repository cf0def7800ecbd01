import type { FaceMood } from "../../actions/faces/face-mood";
import type { SpriteFacing } from "../../character/sprites/sprite-frames";
import { mirrorKeyframe, pose } from "../../rig/clips/authoring";
import { createBonePose, createSkeletalKeyframe, type SkeletalKeyframe, type SkeletalPose } from "../../rig/clips/clip";
import { leanOnPlantedFeet } from "../../rig/clips/human/footing";
import { smoothstep } from "../../shell/numbers";
import { LEFT, RIGHT } from "./resting-eyes";

const PAUSE_MS = { least: 6000, spread: 4000 };
const GESTURE_MS = 2200;
/** The share of a gesture's time at which its pose is reached, and the share at which the figure begins to leave it. */
const TAKING_UP = 0.28;
const GIVING_UP = 0.7;
const MOVES = [
  [0, TAKING_UP],
  [GIVING_UP, 1],
] as const;

/** Where a character looks while it walks on the spot. */
interface View {
  mood: FaceMood | null;
  facing: SpriteFacing;
}

const AHEAD: View = { mood: null, facing: "front" };
const VIEWS: readonly View[] = [
  AHEAD,
  { mood: RIGHT, facing: "frontRight" },
  AHEAD,
  { mood: LEFT, facing: "frontLeft" },
];
const VIEW_MS = 1600;

interface Gesture {
  pose: SkeletalPose;
  mood: FaceMood | null;
}

const LOOK_ASIDE: Gesture = {
  pose: pose({ ...leanOnPlantedFeet(0.035, 2), neck: [0.16, 3, 0], armL: 0.2, armR: -0.15 }),
  mood: RIGHT,
};
const SHIFT_OF_WEIGHT: Gesture = {
  pose: pose({ ...leanOnPlantedFeet(0.13, 9, 2), neck: -0.2, armL: 0.12, armR: 0.12 }),
  mood: null,
};

const TOUCH_GLASSES: Gesture = {
  // The cloth arm stretches to reach the glasses.
  pose: pose({ neck: [0.1, -3, 2], armR: -1.1, forearmR: [-2.2, 2, 3], handR: [0, 2, 4] }),
  mood: null,
};

const mirroredGesture = ({ pose: poses, mood }: Gesture): Gesture => ({
  pose: mirrorKeyframe(createSkeletalKeyframe(0, poses)).poses,
  mood: mood && LEFT,
});

/** The sprite action of a doll's resting gestures shows the same ones, in this order. */
const DRAWN = [LOOK_ASIDE, SHIFT_OF_WEIGHT, TOUCH_GLASSES];
const GESTURES = DRAWN.flatMap((gesture) => [gesture, mirroredGesture(gesture)]);

/** What an idle figure does now and then: look to one side, shift its weight, put its glasses straight. */
export class RestingGestures {
  readonly #random: () => number;
  #startsAt: number | null = null;
  #gesture = LOOK_ASIDE;
  /** 0..1 during a gesture. */
  #time = 0;
  #share = 0;

  constructor(random: () => number) {
    this.#random = random;
  }

  /**
   * Call for every frame. Set `isDrawn` for a sprite, which can't be posed. A gesture that is due waits until it
   * `canBegin`.
   */
  advance(isResting: boolean, now: number, isDrawn = false, canBegin = () => true): void {
    if (!isResting) this.#startsAt = null;
    else if (this.#startsAt === null || now >= this.#startsAt + GESTURE_MS) {
      this.#startsAt = now + PAUSE_MS.least + this.#random() * PAUSE_MS.spread;
      const gestures = isDrawn ? DRAWN : GESTURES;
      this.#gesture = gestures[Math.floor(this.#random() * gestures.length)] ?? LOOK_ASIDE;
    }
    const isDue = this.#startsAt !== null && now > this.#startsAt && this.#time <= 0;
    if (isDue && !canBegin()) this.#startsAt = now;
    const time = this.#startsAt === null ? 0 : (now - this.#startsAt) / GESTURE_MS;
    this.#time = time;
    this.#share = smoothstep(0, TAKING_UP, time) * (1 - smoothstep(GIVING_UP, 1, time));
  }

  /** When the figure moves next for a gesture: `now` while it does, infinite while none is to come. */
  movesAt(now: number): number {
    if (this.#startsAt === null) return Number.POSITIVE_INFINITY;
    const next = MOVES.find(([, end]) => this.#time < end);
    return next ? Math.max(now, this.#startsAt + next[0] * GESTURE_MS) : now;
  }

  get isRunning(): boolean {
    return this.#time > 0 && this.#time < 1;
  }

  /** Null while the gesture doesn't move the eyes. */
  get mood(): FaceMood | null {
    return this.#share > 0.4 ? this.#gesture.mood : null;
  }

  /**
   * The progress, 0..1, of the sprite action that shows all drawn gestures one after the other; null between gestures.
   */
  get drawnProgress(): number | null {
    const place = DRAWN.indexOf(this.#gesture);
    return this.isRunning && place >= 0 ? (place + this.#time) / DRAWN.length : null;
  }

  apply(keyframe: SkeletalKeyframe): SkeletalKeyframe {
    if (this.#share === 0) return keyframe;
    const poses = { ...keyframe.poses };
    for (const [boneId, { rotation, offsetX, offsetY }] of Object.entries(this.#gesture.pose)) {
      const from = poses[boneId] ?? createBonePose();
      poses[boneId] = createBonePose(
        from.rotation + this.#share * rotation,
        from.offsetX + this.#share * offsetX,
        from.offsetY + this.#share * offsetY,
      );
    }
    return { ...keyframe, poses };
  }
}

/** A character that walks on the spot looks and turns to one side, ahead and to the other. */
export function lookAbout(now: number): View {
  return VIEWS[Math.floor(now / VIEW_MS) % VIEWS.length] ?? AHEAD;
}
