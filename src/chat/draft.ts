/** An unsent text, which outlives its window. */
export interface KeptDraft {
  load(): string;
  keep(draft: string): void;
  /**
   * Calls `show` whenever another window, which may show the same chat, has changed the text. Returns a function that
   * ends it.
   */
  follow(show: (draft: string) => void): () => void;
}

/** The trimmed text, or null when there is nothing to send or too much. */
export function messageOf(draft: string, maxLength: number): string | null {
  const message = draft.trim();
  return message && message.length <= maxLength ? message : null;
}

/**
 * The text in a chat's field. A message leaves the field as it is sent, so that the next one can be typed meanwhile, but
 * is kept until it has arrived. One that did not arrive comes back before whatever has been typed since.
 */
export class Draft {
  /** Call when the chat will never be shown again. */
  readonly close: () => void;
  readonly #kept: KeptDraft;
  readonly #show: (text: string) => void;
  #text: string;
  #leaving = "";

  constructor(kept: KeptDraft, show: (text: string) => void) {
    this.#kept = kept;
    this.#show = show;
    this.#text = kept.load();
    this.close = kept.follow((text) => {
      // The other window shows what is kept, so its text already has the message on its way in it.
      this.#leaving = "";
      this.#put(text);
    });
  }

  write(text: string): void {
    this.#put(text);
    this.#kept.keep(this.#whole);
  }

  leave(): void {
    this.#leaving = this.#text;
    this.#put("");
  }

  settle(hasArrived: boolean): void {
    const text = hasArrived ? this.#text : this.#whole;
    this.#leaving = "";
    this.write(text);
  }

  get #whole(): string {
    return [this.#leaving, this.#text].filter(Boolean).join("\n");
  }

  #put(text: string): void {
    this.#text = text;
    this.#show(text);
  }
}
