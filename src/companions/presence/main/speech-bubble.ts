import type { AppWindows } from "../../../shell/main/app-windows";
import type { PetWindowHost } from "../../../shell/main/pet-window-host";
import { clamp } from "../../../shell/numbers";
import { plainLines, singleLine } from "../../../shell/plain-text";
import { bindMarks } from "../../../shell/texts";
import { presenceChannels } from "../../channels";
import { messageTimeMs, SPEECH_MS } from "../speech-times";

const SPEECH_MAX_LENGTH = 500;
const NEWS_PAUSE_MS = 20_000;
/** As many as somebody will read who comes back. */
const KEPT_MESSAGES = 10;

/** What the pet says in its speech bubble, and for how long. */
export class SpeechBubble {
  readonly #windows: Pick<AppWindows, "push">;
  readonly #pet: Pick<PetWindowHost, "isCompanionInSight">;
  #clearTimer: NodeJS.Timeout | undefined;
  #isNewsPause = false;
  /** What friends have said while the companion was out of sight. */
  #kept: string[] = [];
  #shown: string | null = null;

  constructor(windows: Pick<AppWindows, "push">, pet: Pick<PetWindowHost, "isCompanionInSight">) {
    this.#windows = windows;
    this.#pet = pet;
  }

  /** The words in the bubble now, for a page that has not heard them. */
  get shown(): string | null {
    return this.#shown;
  }

  /** Replaces what the bubble shows. A text with nothing to read leaves the bubble and its timer alone. */
  showSpeechBubble(text: string, durationMs: number = SPEECH_MS.usual): void {
    const line = singleLine(text).slice(0, SPEECH_MAX_LENGTH);
    this.#say(line, clamp(durationMs, SPEECH_MS.shortest, SPEECH_MS.longest));
  }

  /**
   * A friend's own words, line by line as they were typed, for as long as it takes to read them. A companion that nobody
   * sees says them when it is back. Returns false when it already has too many to say.
   */
  showMessage(text: string): boolean {
    if (this.#kept.length === KEPT_MESSAGES) return false;
    this.#kept.push(plainLines(text));
    this.sayKeptMessages();
    return true;
  }

  /** Call when the companion has come into sight. */
  sayKeptMessages(): void {
    if (!this.#pet.isCompanionInSight) return;
    const lines = this.#kept.splice(0).join("\n");
    this.#say(lines, messageTimeMs(lines));
  }

  /** The friend takes back what can still be read, or has not been said yet. */
  withdrawMessages(): void {
    this.#kept = [];
    this.clearSpeechBubble();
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
    this.#shown = null;
    this.#windows.push(presenceChannels.onCompanionSpeechClear);
  }

  /** Leaves the bubble as it is. */
  cancelTimer(): void {
    clearTimeout(this.#clearTimer);
  }

  #say(plainText: string, shownMs: number): void {
    // The text has plain blanks only, and a French mark would leave its word at the end of the bubble's line.
    const text = bindMarks(plainText);
    if (!text) return;
    this.cancelTimer();
    this.#shown = text;
    this.#windows.push(presenceChannels.onCompanionSpeech, text);
    this.#clearTimer = setTimeout(() => this.clearSpeechBubble(), shownMs);
  }
}
