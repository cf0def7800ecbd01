import type { FrameClock } from "./frame-clock";
import { ManualClock } from "./manual-clock.fixture";

export const FRAME_MS = 1000 / 60;

/** A display at 60 frames a second whose time moves only when it is told to. */
export class ManualFrameClock extends ManualClock implements FrameClock {
  nextFrame(callback: (now: number) => void): () => void {
    return this.after(1e-6, () => callback(this.now()));
  }

  /** Lets the time pass frame by frame. */
  run(ms: number, onFrame?: (now: number) => void): void {
    for (let frame = 0; frame < Math.round(ms / FRAME_MS); frame++) {
      const now = this.pass(FRAME_MS);
      onFrame?.(now);
    }
  }
}
