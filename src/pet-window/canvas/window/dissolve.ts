import { smoothstep } from "../../../shell/numbers";
import { type Context2D, createSurface, type Picture, resizeSurface } from "../../../shell/window/surface";

const DISSOLVE_MS = 110;
/** The change begins this much earlier, so that its first frame already shows some of it. */
const HEAD_START_MS = 20;

/** Makes the context's canvas a copy of the picture, in its size. */
export function copyOnto(context: Context2D, picture: Picture, opacity = 1): void {
  resizeSurface(context, picture);
  context.save();
  context.globalAlpha = opacity;
  context.globalCompositeOperation = "copy";
  context.drawImage(picture, 0, 0);
  context.restore();
}

/** Brings finished frames to the visible canvas. A frame that does not continue the one before fades in over it. */
export class Dissolve {
  readonly #old = createSurface(1, 1);
  #subject: readonly unknown[] = [];
  #startedAt = Number.NEGATIVE_INFINITY;

  isRunning(now: number): boolean {
    return now - this.#startedAt < DISSOLVE_MS;
  }

  /** A frame continues the one before for as long as `subject` lists the same values. */
  present(visible: Context2D, frame: Picture, subject: readonly unknown[], now: number): void {
    if (visible.canvas.width !== frame.width || visible.canvas.height !== frame.height) {
      this.#startedAt = Number.NEGATIVE_INFINITY;
    } else if (subject.some((item, index) => item !== this.#subject[index])) {
      copyOnto(this.#old, visible.canvas);
      this.#startedAt = now - HEAD_START_MS;
    }
    this.#subject = subject;

    const share = smoothstep(0, DISSOLVE_MS, now - this.#startedAt);
    copyOnto(visible, frame, share);
    if (share === 1) return;
    // The old frame is added to the new one, since the desktop would show through if they were blended half and half.
    visible.save();
    visible.globalAlpha = 1 - share;
    visible.globalCompositeOperation = "lighter";
    visible.drawImage(this.#old.canvas, 0, 0);
    visible.restore();
  }
}
