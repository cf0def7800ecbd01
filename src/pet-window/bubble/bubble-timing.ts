/*
 * Merges two sources, a timed state and an open-ended speech, into one BubbleContent. Each change
 * goes through #tell, which works out the visibility anew and hands the whole content to the
 * callback.
 */
import type { AnimationState } from "../../rig/clips/clip";
import { type Clock, Timer } from "../../shell/frame-clock";

const STATE_SHOWN_MS = 3000;

export interface BubbleContent {
  state: AnimationState;
  speech: string | null;
  visible: boolean;
}

export const NO_BUBBLE: BubbleContent = { state: "idle", speech: null, visible: false };

/** Shows the status bubble for a moment after each change of state, and until the main process ends the speech. */
export class BubbleTiming {
  readonly #stateTimer: Timer;
  readonly #onChange: (content: BubbleContent) => void;
  #state = NO_BUBBLE.state;
  #speech = NO_BUBBLE.speech;

  constructor(clock: Clock, onChange: (content: BubbleContent) => void) {
    this.#stateTimer = new Timer(clock);
    this.#onChange = onChange;
  }

  showState(state: AnimationState): void {
    this.#state = state;
    // Started before #tell, which would otherwise report the new state as hidden.
    this.#stateTimer.start(STATE_SHOWN_MS, () => this.#tell());
    this.#tell();
  }

  showSpeech(text: string): void {
    this.#speech = text;
    this.#tell();
  }

  clearSpeech(): void {
    this.#speech = null;
    this.#tell();
  }

  stop(): void {
    this.#stateTimer.stop();
  }

  #tell(): void {
    // The timer's own callback ends up here too, so isRunning has to be false by then, or the
    // bubble would never hide.
    const visible = this.#stateTimer.isRunning || this.#speech !== null;
    this.#onChange({ state: this.#state, speech: this.#speech, visible });
  }
}
