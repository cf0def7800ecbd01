import type { AnimationEngine } from "../../rig/engine/animation-engine";
import type { FrameClock } from "../../shell/frame-clock";
import type { Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { BIRD_HOP, walkStateForSpecies } from "./species-states";

/** Screen pixels a second. */
export const WALKING_SPEED = 300;
/** Limits a step, since a stalled frame would otherwise throw the window across the screen. */
const LONGEST_STEP_SECONDS = 0.05;
const FIRST_STEP_SECONDS = 1 / 60;

const ARROWS = {
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
};

export type ArrowKey = keyof typeof ARROWS;
export type WalkFacing = "left" | "right";

export const isArrowKey = (code: string): code is ArrowKey => Object.hasOwn(ARROWS, code);

/** Returns the direction, of length 1, and null when the keys cancel each other out. */
export function arrowKeysDirection(held: Iterable<ArrowKey>): Point | null {
  const sum = { x: 0, y: 0 };
  for (const key of held) {
    sum.x += ARROWS[key].x;
    sum.y += ARROWS[key].y;
  }
  const length = Math.hypot(sum.x, sum.y);
  return length === 0 ? null : { x: sum.x / length, y: sum.y / length };
}

export function facingForDirection({ x }: Point, current: WalkFacing | null): WalkFacing | null {
  if (x === 0) return current;
  return x < 0 ? "left" : "right";
}

export interface WalkListener {
  walkWindow(deltaX: number, deltaY: number): void;
  onLocomotionFacingChange(facing: WalkFacing): void;
  /** The window has begun to move at `WALKING_SPEED`, or has stopped. */
  onTravelChange(isTravelling: boolean): void;
}

/** Walks the window across the desktop for as long as arrow keys are held. */
export class ArrowWalk {
  readonly #engine: AnimationEngine;
  readonly #clock: FrameClock;
  readonly #listener: WalkListener;
  readonly #held = new Set<ArrowKey>();
  /** Null until the companion is first sent to one side: until then it looks the way it was drawn. */
  #facing: WalkFacing | null = null;
  #cancelStep: (() => void) | null = null;

  constructor(engine: AnimationEngine, clock: FrameClock, listener: WalkListener) {
    this.#engine = engine;
    this.#clock = clock;
    this.#listener = listener;
  }

  get isWalking(): boolean {
    return this.#cancelStep !== null;
  }

  press(key: ArrowKey): void {
    this.#held.add(key);
    if (!this.#faceHeldDirection() || this.isWalking) return;
    this.#listener.onTravelChange(true);
    this.#awaitStep(null);
  }

  /** Returns whether the key was held. */
  release(key: ArrowKey): boolean {
    if (!this.#held.delete(key)) return false;
    if (this.#held.size === 0) this.stop();
    return true;
  }

  stop(): void {
    this.#held.clear();
    if (!this.#cancelStep) return;
    this.#cancelStep();
    this.#cancelStep = null;
    this.#listener.onTravelChange(false);
    if (this.#engine.getState() === this.#walkState) this.#engine.play("idle");
  }

  get #walkState() {
    return walkStateForSpecies(this.#engine.getRigSpecies());
  }

  /**
   * Turns the companion to where the held keys point. When they cancel each other out, it stops the walk and returns
   * null.
   */
  #faceHeldDirection(): Point | null {
    const direction = arrowKeysDirection(this.#held);
    if (!direction) {
      this.stop();
      return null;
    }
    const facing = facingForDirection(direction, this.#facing);
    if (facing && facing !== this.#facing) this.#listener.onLocomotionFacingChange(facing);
    this.#facing = facing;
    if (this.#engine.getState() !== this.#walkState) this.#engine.play(this.#walkState);
    return direction;
  }

  #awaitStep(previous: number | null): void {
    this.#cancelStep = this.#clock.nextFrame((now) => {
      // The engine ends a finished hop here, so that the next one begins in the same frame.
      if (this.#walkState === BIRD_HOP) this.#engine.advance(now);
      const direction = this.#faceHeldDirection();
      if (!direction) return;
      const seconds = previous === null ? FIRST_STEP_SECONDS : clamp((now - previous) / 1000, 0, LONGEST_STEP_SECONDS);
      const deltaX = Math.round(direction.x * WALKING_SPEED * seconds);
      const deltaY = Math.round(direction.y * WALKING_SPEED * seconds);
      if (deltaX !== 0 || deltaY !== 0) this.#listener.walkWindow(deltaX, deltaY);
      this.#awaitStep(now);
    });
  }
}
