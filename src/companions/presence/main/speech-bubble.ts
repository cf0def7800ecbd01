import type { AppWindows } from "../../../shell/main/app-windows";
import { clamp } from "../../../shell/numbers";
import { plainLines, singleLine } from "../../../shell/plain-text";
import { bindMarks } from "../../../shell/texts";
import { presenceChannels } from "../../channels";
import { messageTimeMs, SPEECH_MS } from "../speech-times";

const SPEECH_MAX_LENGTH = 500;
const NEWS_PAUSE_MS = 20_000;

/** What the pet says in its speech bubble, and for how long. */
export class SpeechBubble {
  readonly #windows: Pick<AppWindows, "push">;
  #clearTimer: NodeJS.Timeout | undefined;
  #isNewsPause = false;

  constructor(windows: Pick<AppWindows, "push">) {
    this.#windows = windows;
  }

  /** Replaces what the bubble shows. A text with nothing to read leaves the bubble and its timer alone. */
  showSpeechBubble(text: string, durationMs: number = SPEECH_MS.usual): void {
    this.#say(singleLine(text), clamp(durationMs, SPEECH_MS.shortest, SPEECH_MS.longest));
  }

  /** A friend's own words, line by line as they were typed, for as long as it takes to read them. */
  showMessage(text: string): void {
    const lines = plainLines(text);
    this.#say(lines, messageTimeMs(lines));
  }

  /**
   * For what others can cause as often as they like. After each piece of news there is a pause: within it nothing is
   * shown, and false returned.
   */
  tellNews(text: string, durationMs?: number): boolean {
    if (this.#isNewsPause) return false;
    this.#isNewsPause = true;
    setTimeout(() => (this.#isNewsPause = false), NEWS_PAUSE_MS).unref();
    this.showSpeechBubble(text, durationMs);
    return true;
  }

  clearSpeechBubble(): void {
    this.cancelTimer();
    this.#windows.push(presenceChannels.onCompanionSpeechClear);
  }

  /** Leaves the bubble as it is. */
  cancelTimer(): void {
    clearTimeout(this.#clearTimer);
  }

  #say(plainText: string, shownMs: number): void {
    // The text has plain blanks only, and a French mark would leave its word at the end of the bubble's line.
    const text = bindMarks(plainText).slice(0, SPEECH_MAX_LENGTH);
    if (!text) return;
    this.cancelTimer();
    this.#windows.push(presenceChannels.onCompanionSpeech, text);
    this.#clearTimer = setTimeout(() => this.clearSpeechBubble(), shownMs);
  }
}
