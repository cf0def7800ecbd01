import type { MainLocale } from "../../../shell/main/main-locale";
import { wasMovedAside } from "../../../shell/main/store/stored-file";
import type { SpeechBubble } from "../../presence/main/speech-bubble";
import { SPEECH_MS } from "../../presence/speech-times";
import { lossTexts } from "../loss-texts";

type Thing = keyof typeof lossTexts;

/** Lets the companion say that something of the user's was damaged: nobody would know why a page is blank. */
export class Losses {
  readonly #locale: MainLocale;
  readonly #speech: SpeechBubble;

  constructor(locale: MainLocale, speech: SpeechBubble) {
    this.#locale = locale;
    this.#speech = speech;
  }

  tell(thing: Thing): void {
    this.#speech.showSpeechBubble(this.#locale.localize(lossTexts[thing]), SPEECH_MS.explanation);
  }

  /** Call when a thing has been read that is kept in the file at `path`. It never fails. */
  async tellIfLost(thing: Thing, path: string): Promise<void> {
    if (await wasMovedAside(path).catch(() => false)) this.tell(thing);
  }
}
