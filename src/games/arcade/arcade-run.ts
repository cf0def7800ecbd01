import type { AiDifficultyId } from "../host/session/ai-difficulty";
import { FixedStepClock, STEP_MS } from "../kit/fixed-step-clock";
import { matchSeed } from "../kit/match-seed";
import type { ArcadeInput, ArcadeRules, ArcadeState } from "./arcade-rules";

/** The games of one visit to a screen, one after the other. */
export class ArcadeRun<State extends ArcadeState> {
  state: State;
  readonly #clock = new FixedStepClock({ stepMs: STEP_MS, maxStepsPerFrame: 6 });
  readonly #rules: ArcadeRules<State>;
  readonly #create: (gameIndex: number) => State;
  #restarts = 0;

  constructor(rules: ArcadeRules<State>, sessionSeed: number, difficulty: AiDifficultyId) {
    this.#rules = rules;
    this.#create = (gameIndex) => rules.create(matchSeed(sessionSeed, gameIndex), difficulty);
    this.state = this.#create(0);
  }

  /** Plays a frame's ticks and calls `onTick` after each, up to the one that ends the game. */
  advance(elapsedMs: number, input: ArcadeInput, onTick: (state: State) => void): void {
    this.#clock.advance(elapsedMs, () => {
      if (this.state.outcome) return;
      this.state = this.#rules.step(this.state, input);
      onTick(this.state);
    });
  }

  restart(): void {
    this.#clock.reset();
    this.state = this.#create(++this.#restarts);
  }
}
