import type { AppWindows } from "../../../shell/main/app-windows";
import type { PetWindowHost } from "../../../shell/main/pet-window-host";
import { SettingsFiles } from "../../../shell/main/store/settings-files";
import { clamp } from "../../../shell/numbers";
import { plainLines, singleLine } from "../../../shell/plain-text";
import { bindMarks } from "../../../shell/texts";
import { presenceChannels } from "../../channels";
import { messageTimeMs, readingTimeMs, SPEECH_MS } from "../speech-times";

const SPEECH_MAX_LENGTH = 500;
const NEWS_PAUSE_MS = 20_000;
/** As many as somebody will read who comes back. */
const KEPT_MESSAGES = 10;

const UNSAID_WORDS_FILE = "companion-unsaid-words.json";

interface Message {
  text: string;
  /** When the bubble will have scrolled to its end and left time to read it, or `Infinity` while it is not there. */
  saidAt: number;
}

const isInBubble = ({ saidAt }: Message) => saidAt !== Infinity;

/** What the pet says in its speech bubble, and for how long. */
export class SpeechBubble {
  readonly #windows: Pick<AppWindows, "push">;
  readonly #pet: Pick<PetWindowHost, "isCompanionInSight">;
  readonly #files: SettingsFiles;
  #clearTimer: NodeJS.Timeout | undefined;
  #isNewsPause = false;
  /** What friends have said, until the companion has said it to its end. */
  #kept: Message[] = [];
  #shown: string | null = null;

  constructor(
    windows: Pick<AppWindows, "push">,
    pet: Pick<PetWindowHost, "isCompanionInSight">,
    getUserDataRoot: () => string,
  ) {
    this.#windows = windows;
    this.#pet = pet;
    this.#files = new SettingsFiles(getUserDataRoot);
  }

  /** Call once at start-up: the application may have ended before a friend's words did. */
  async load(): Promise<void> {
    const words = (await this.#files.readSettingsFile(UNSAID_WORDS_FILE))?.words;
    const texts = Array.isArray(words) ? words.filter((text) => typeof text === "string") : [];
    this.#kept = texts.map((text) => ({ text, saidAt: Infinity }));
  }

  /** Returns the words in the bubble now, for a page that has not heard them. A friend's get their whole time again. */
  sayAgain(): string | null {
    if (this.#kept.some(isInBubble)) {
      this.#interrupt();
      this.sayKeptMessages();
    }
    return this.#shown;
  }

  /** Replaces what the bubble shows. A text with nothing to read leaves the bubble and its timer alone. */
  showSpeechBubble(text: string, durationMs: number = SPEECH_MS.usual): void {
    const line = singleLine(text).slice(0, SPEECH_MAX_LENGTH);
    this.#say(line, clamp(durationMs, SPEECH_MS.shortest, SPEECH_MS.longest));
  }

  /**
   * A friend's own words, line by line as they were typed, for as long as it takes to read them. If the companion is out
   * of sight or other words come between, it says them afterwards. Returns false when it already has too many to say.
   */
  showMessage(text: string): boolean {
    const unsaid = this.#kept.filter(({ saidAt }) => saidAt > performance.now());
    if (unsaid.length >= KEPT_MESSAGES) return false;
    this.#keep([...unsaid, { text: plainLines(text), saidAt: Infinity }]);
    this.sayKeptMessages();
    return true;
  }

  /** Call when the companion may have come into sight, or gone out of it. */
  sayKeptMessages(): void {
    if (!this.#pet.isCompanionInSight) {
      if (this.#kept.some(isInBubble)) this.clearSpeechBubble();
      return;
    }
    if (this.#kept.every(isInBubble)) return;
    const now = performance.now();
    const linesUpTo = (index: number) =>
      this.#kept
        .slice(0, index + 1)
        .map(({ text }) => text)
        .join("\n");
    // The bubble scrolls from its beginning again, also for what was in it already.
    const messages = this.#kept.map(({ text, saidAt }, index) => {
      const lines = linesUpTo(index);
      return { text, saidAt: clamp(saidAt, now + readingTimeMs(lines), now + messageTimeMs(lines)) };
    });
    const lines = linesUpTo(messages.length);
    this.#say(lines, messageTimeMs(lines), () => this.#keep([]));
    this.#kept = messages;
  }

  /** The friend takes back what can still be read, or has not been said yet. */
  withdrawMessages(): void {
    this.#keep([]);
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
    this.#interrupt();
    this.#shown = null;
    this.#windows.push(presenceChannels.onCompanionSpeechClear);
    this.sayKeptMessages();
  }

  /** Leaves the bubble as it is. */
  cancelTimer(): void {
    clearTimeout(this.#clearTimer);
  }

  #keep(messages: Message[]): void {
    if (messages.length + this.#kept.length === 0) return;
    this.#kept = messages.filter(({ text }) => text);
    void this.#files.writeSettingsFile(UNSAID_WORDS_FILE, { words: this.#kept.map(({ text }) => text) });
  }

  #interrupt(): void {
    this.cancelTimer();
    this.#kept = this.#kept.map(({ text }) => ({ text, saidAt: Infinity }));
  }

  #say(plainText: string, shownMs: number, onSaid = () => {}): void {
    // The text has plain blanks only, and a French mark would leave its word at the end of the bubble's line.
    const text = bindMarks(plainText);
    if (!text) return;
    this.#interrupt();
    this.#shown = text;
    this.#windows.push(presenceChannels.onCompanionSpeech, text);
    this.#clearTimer = setTimeout(() => {
      onSaid();
      this.clearSpeechBubble();
    }, shownMs);
  }
}
