import { isExpressionState } from "../../actions/expressions";
import type { AnimationState } from "../../rig/clips/clip";
import type { AnimationEngine } from "../../rig/engine/animation-engine";
import { type FrameClock, Timer } from "../../shell/frame-clock";
import type { PetInteraction } from "../canvas/pointer-gestures";
import { type ArrowKey, ArrowWalk, type WalkListener } from "./arrow-walk";
import {
  BIRD_HOP,
  greetingStateForSpecies,
  isIdleOrWalkState,
  jumpStateForSpecies,
  walkStateForSpecies,
} from "./species-states";

const SLEEP_AFTER_MS = 30_000;
const WANDER_CHECK_MS = 8000;
const WANDER_AFTER_MS = 5000;
const STROLL_MS = { least: 3000, spread: 4000 };
const STROLL_CHANCE = 0.3;
const JUMP_CHANCE = 0.1;
/** How long a click waits for the second half of a double click. */
const CLICK_DELAY_MS = 250;
const FAREWELL_MS = 2000;

export interface BehaviorHost extends WalkListener {
  showContextMenu(): void;
  quitApp(): void;
}

export interface PetBehaviorOptions {
  engine: AnimationEngine;
  clock: FrameClock;
  random: () => number;
  host: BehaviorHost;
}

/** What the companion does by itself and in answer to the user. It runs from its construction until `stop`. */
export class PetBehavior {
  readonly #engine: AnimationEngine;
  readonly #clock: FrameClock;
  readonly #random: () => number;
  readonly #host: BehaviorHost;
  readonly #arrowWalk: ArrowWalk;
  readonly #timers: Record<"sleep" | "wander" | "stroll" | "click" | "quit", Timer>;
  #isAutomatic = false;
  #lastActivity: number;

  constructor({ engine, clock, random, host }: PetBehaviorOptions) {
    this.#engine = engine;
    this.#clock = clock;
    this.#random = random;
    this.#host = host;
    this.#arrowWalk = new ArrowWalk(engine, clock, host);
    const timer = () => new Timer(clock);
    this.#timers = { sleep: timer(), wander: timer(), stroll: timer(), click: timer(), quit: timer() };
    this.#lastActivity = clock.now();
    this.#awaitWander();
  }

  stop(): void {
    this.#arrowWalk.stop();
    for (const timer of Object.values(this.#timers)) timer.stop();
  }

  /** The companion falls asleep by itself only while this is enabled. It wanders in any case. */
  setAutomaticBehavior(enabled: boolean): void {
    this.#isAutomatic = enabled;
    if (enabled) this.#noteActivity();
    else this.#timers.sleep.stop();
  }

  handleInteraction(interaction: PetInteraction): void {
    this.#noteActivity();
    switch (interaction) {
      case "click":
        if (this.#timers.click.isRunning) this.#timers.click.stop();
        else this.#timers.click.start(CLICK_DELAY_MS, () => this.#greet());
        break;
      case "dblclick":
        this.#timers.click.stop();
        this.#engine.play(jumpStateForSpecies(this.#engine.getRigSpecies()));
        break;
      case "dragstart":
        this.#engine.play("drag");
        break;
      case "dragend":
        this.#engine.play("idle");
        break;
      case "contextmenu":
        // The menu takes the keyboard, so the release of an arrow key would never arrive.
        this.#arrowWalk.stop();
        this.#host.showContextMenu();
    }
  }

  triggerAnimation(state: AnimationState): void {
    this.#noteActivity();
    // The timer of an earlier stroll must not end a walk that the user has asked for.
    if (!isExpressionState(state)) this.#timers.stroll.stop();
    this.#engine.play(state);
    if (state === "exit") this.#timers.quit.start(FAREWELL_MS, () => this.#host.quitApp());
  }

  /** Call when words appear over the companion, when it gets a new look or comes into sight. It must not sleep then. */
  wake(): void {
    this.#noteActivity();
    if (this.#engine.getState() === "sleep") this.#engine.play("idle");
  }

  pressArrow(key: ArrowKey): void {
    this.#noteActivity();
    this.#timers.stroll.stop();
    this.#arrowWalk.press(key);
  }

  /** Returns whether the key was held. */
  releaseArrow(key: ArrowKey): boolean {
    return this.#arrowWalk.release(key);
  }

  /** Call when the keys' releases can no longer be heard. */
  stopWalking(): void {
    this.#arrowWalk.stop();
  }

  #noteActivity(): void {
    if (!this.#isAutomatic) return;
    this.#lastActivity = this.#clock.now();
    this.#awaitSleep();
  }

  #awaitSleep(): void {
    this.#timers.sleep.start(SLEEP_AFTER_MS, () => {
      const state = this.#engine.getState();
      if ((state === "idle" || state === "walk") && !this.#arrowWalk.isWalking) this.#engine.play("sleep");
      else this.#awaitSleep();
    });
  }

  #greet(): void {
    const state = this.#engine.getState();
    if (state !== "sleep" && !isIdleOrWalkState(state)) return;
    this.#engine.play(greetingStateForSpecies(this.#engine.getRigSpecies()));
  }

  #awaitWander(): void {
    this.#timers.wander.start(WANDER_CHECK_MS, () => {
      this.#awaitWander();
      const isLeftAlone = this.#clock.now() - this.#lastActivity >= WANDER_AFTER_MS;
      if (isLeftAlone && this.#engine.getState() === "idle") this.#wander();
    });
  }

  #wander(): void {
    const species = this.#engine.getRigSpecies();
    const draw = this.#random();
    if (draw < STROLL_CHANCE) {
      const gait = walkStateForSpecies(species);
      this.#engine.play(gait);
      if (gait !== BIRD_HOP) this.#endStroll(gait, STROLL_MS.least + this.#random() * STROLL_MS.spread);
    } else if (draw < STROLL_CHANCE + JUMP_CHANCE) {
      this.#engine.play(jumpStateForSpecies(species));
    }
  }

  #endStroll(gait: AnimationState, afterMs: number): void {
    this.#timers.stroll.start(afterMs, () => {
      const state = this.#engine.getState();
      // The legs go on walking under an expression, so the stroll has to be ended after it.
      if (isExpressionState(state)) this.#endStroll(gait, STROLL_MS.least);
      else if (state === gait) this.#engine.play("idle");
    });
  }
}
