import type { Point } from "../../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../../shell/numbers";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { type Bearing, bearingMatrix, UPRIGHT } from "../../figure/transition";
import { GROUND_Y, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../stage";
import { copyOnto, Dissolve } from "./dissolve";

const HANDOVER_MS = 110;
/** The change begins this much earlier, so that its first frame already shows some of it. */
const HEAD_START_MS = 20;
/** A figure that is bent farther would look like rubber. */
const MOST_SQUASH = 0.14;
const MOST_LEAN = 0.22;

/** What a finished frame shows. */
export interface FrameContent {
  /** A frame continues the one before for as long as these values stay the same. */
  subject: readonly unknown[];
  /** Null when the figure must not be moved to smooth the change. */
  face: Point | null;
  /** Whether the frame shows a room, which fills it. A character that has just entered isn't visible yet. */
  isRoom: boolean;
}

/** The bearing in which a figure has its face at `to` instead of `from`, or as near to it as it can. */
function bearingBetween(from: Point | null, to: Point | null): Bearing {
  if (!from || !to) return UPRIGHT;
  const above = Math.max(1, GROUND_Y - from.y);
  const height = clamp((GROUND_Y - to.y) / above, 1 - MOST_SQUASH, 1 + MOST_SQUASH);
  const across = to.x - STAGE_CENTER_X - (2 - height) * (from.x - STAGE_CENTER_X);
  return { ...UPRIGHT, height, lean: clamp(across / above, -MOST_LEAN, MOST_LEAN) };
}

/**
 * Brings finished frames to the visible canvas. Where a frame does not continue the one before, as when a sprite takes
 * over from the skeleton, the new figure begins with its face where the old one had it, and straightens up. If the two
 * faded into each other, both would be seen at once. Only a room fades in, over the figure that stood there.
 */
export class Handover {
  readonly #roomEntry = new Dissolve();
  /** Counts how often the character has left a room, so that the next room fades in even if it is the same one. */
  #outings = 0;
  #last: FrameContent | null = null;
  #bearing = UPRIGHT;
  #startedAt = Number.NEGATIVE_INFINITY;

  isRunning(now: number): boolean {
    return now - this.#startedAt < HANDOVER_MS || this.#roomEntry.isRunning(now);
  }

  present(visible: Context2D, frame: Picture, content: FrameContent, now: number): void {
    const before = this.#last;
    this.#last = content;
    if (content.isRoom) {
      this.#roomEntry.present(visible, frame, [this.#outings, ...content.subject], now);
      return;
    }
    if (before?.isRoom) this.#outings++;
    const isResized = visible.canvas.width !== frame.width || visible.canvas.height !== frame.height;
    if (!before || before.isRoom || isResized) this.#startedAt = Number.NEGATIVE_INFINITY;
    else if (content.subject.some((item, index) => item !== before.subject[index])) {
      this.#bearing = bearingBetween(content.face, before.face);
      this.#startedAt = now - HEAD_START_MS;
    }
    this.#straightenUp(visible, frame, smoothstep(0, HANDOVER_MS, now - this.#startedAt));
  }

  #straightenUp(visible: Context2D, frame: Picture, share: number): void {
    if (share === 1) {
      copyOnto(visible, frame);
      return;
    }
    const { height, lean } = this.#bearing;
    visible.save();
    visible.clearRect(0, 0, frame.width, frame.height);
    visible.scale(frame.width / STAGE_WIDTH, frame.height / STAGE_HEIGHT);
    visible.transform(...bearingMatrix({ ...UPRIGHT, height: lerp(height, 1, share), lean: lerp(lean, 0, share) }));
    visible.drawImage(frame, 0, 0, STAGE_WIDTH, STAGE_HEIGHT);
    visible.restore();
  }
}
