import type { AppWindows } from "../../../shell/main/app-windows";
import { clamp } from "../../../shell/numbers";
import { singleLine } from "../../../shell/plain-text";
import { bindMarks } from "../../../shell/texts";
import { presenceChannels } from "../../channels";

const SPEECH_MAX_LENGTH = 500;
const NEWS_PAUSE_MS = 20_000;
const SPEECH_DURATION_MS = { usual: 12_000, shortest: 2000, longest: 30_000 };

/** What the pet says in its speech bubble, and for how long. */
export class SpeechBubble {
  readonly #windows: Pick<AppWindows, "push">;
  #clearTimer: NodeJS.Timeout | undefined;
  #isNewsPause = false;

  constructor(windows: Pick<AppWindows, "push">) {
    this.#windows = windows;
  }

  /** Replaces what the bubble shows. A text with nothing to read leaves the bubble and its timer alone. */
  showSpeechBubble(text: string, durationMs = SPEECH_DURATION_MS.usual): void {
    // The single line has plain blanks only, and a French mark would leave its word at the end of the bubble's line.
    const line = bindMarks(singleLine(text)).slice(0, SPEECH_MAX_LENGTH);
    if (!line) return;
    this.cancelTimer();
    this.#windows.push(presenceChannels.onCompanionSpeech, line);
    const shownMs = clamp(durationMs, SPEECH_DURATION_MS.shortest, SPEECH_DURATION_MS.longest);
    this.#clearTimer = setTimeout(() => this.clearSpeechBubble(), shownMs);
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
}
