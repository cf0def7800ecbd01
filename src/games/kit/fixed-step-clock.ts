/** The step of nearly all games' rules. */
export const STEP_MS = 1000 / 60;

export interface FixedStepOptions {
  stepMs: number;
  /** The most time that one frame may bring; 100 by default. */
  maxFrameMs?: number;
  maxStepsPerFrame?: number;
}

const isPositive = (value: number) => Number.isFinite(value) && value > 0;

/** Turns the frames' uneven times into whole steps. The time that is lost in a stall is dropped, not caught up. */
export class FixedStepClock {
  readonly stepMs: number;
  readonly maxFrameMs: number;
  readonly maxStepsPerFrame: number;
  #accumulatorMs = 0;

  constructor({ stepMs, maxFrameMs = 0, maxStepsPerFrame = 0 }: FixedStepOptions) {
    if (!isPositive(stepMs)) throw new Error("FixedStepClock stepMs must be a positive finite number");
    this.stepMs = stepMs;
    this.maxFrameMs = isPositive(maxFrameMs) ? maxFrameMs : 100;
    this.maxStepsPerFrame =
      Number.isInteger(maxStepsPerFrame) && maxStepsPerFrame > 0
        ? maxStepsPerFrame
        : Math.max(1, Math.ceil(this.maxFrameMs / stepMs));
  }

  /** A step may call `reset`, which ends the frame's steps. */
  advance(frameMs: number, step: (stepMs: number, index: number) => void): void {
    const { stepMs } = this;
    if (isPositive(frameMs)) this.#accumulatorMs += Math.min(frameMs, this.maxFrameMs);

    for (let index = 0; this.#accumulatorMs + Number.EPSILON >= stepMs && index < this.maxStepsPerFrame; index++) {
      step(stepMs, index);
      this.#accumulatorMs = Math.max(0, this.#accumulatorMs - stepMs);
    }
    if (this.#accumulatorMs >= stepMs) this.#accumulatorMs %= stepMs;
  }

  /** Call on restart, pause and resume, so that no stale time is played. */
  reset(): void {
    this.#accumulatorMs = 0;
  }
}
