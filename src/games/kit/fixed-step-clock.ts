import { clamp01 } from "../../shell/numbers";

/** The step of nearly all games' rules. */
export const STEP_MS = 1000 / 60;

export interface FixedStepOptions {
  stepMs: number;
  /** The most time that one frame may bring; 100 by default. */
  maxFrameMs?: number;
  maxStepsPerFrame?: number;
}

export interface FixedStepResult {
  steps: number;
  /** The pending time as a share of one step, for drawing between two states. */
  interpolation: number;
  droppedMs: number;
}

const isPositive = (value: number) => Number.isFinite(value) && value > 0;

/** Turns the frames' uneven times into whole steps, and drops what a stall would have to catch up. */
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

  get pendingMs(): number {
    return this.#accumulatorMs;
  }

  /** A step may call `reset`, which ends the frame's steps. */
  advance(frameMs: number, step: (stepMs: number, index: number) => void): FixedStepResult {
    const { stepMs } = this;
    const elapsedMs = isPositive(frameMs) ? frameMs : 0;
    const acceptedMs = Math.min(elapsedMs, this.maxFrameMs);
    let droppedMs = elapsedMs - acceptedMs;
    this.#accumulatorMs += acceptedMs;

    let steps = 0;
    for (; this.#accumulatorMs + Number.EPSILON >= stepMs && steps < this.maxStepsPerFrame; steps++) {
      step(stepMs, steps);
      this.#accumulatorMs = Math.max(0, this.#accumulatorMs - stepMs);
    }
    if (this.#accumulatorMs >= stepMs) {
      const remainderMs = this.#accumulatorMs % stepMs;
      droppedMs += this.#accumulatorMs - remainderMs;
      this.#accumulatorMs = remainderMs;
    }
    return { steps, interpolation: clamp01(this.#accumulatorMs / stepMs), droppedMs };
  }

  /** Call on restart, pause and resume, so that no stale time is played. */
  reset(): void {
    this.#accumulatorMs = 0;
  }
}
