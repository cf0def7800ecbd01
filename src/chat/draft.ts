import { z } from "zod";
import { parseJson } from "../shell/records";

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

/** What is kept of a chat's field, each until it is emptied. */
export interface KeptField {
  /** All that has not arrived yet: a message on its way stands before what has been typed since. */
  draft: KeptDraft;
  /** The message on its way, as JSON. */
  leaving: KeptDraft;
}

const leavingMessage = z.object({
  text: z.string(),
  /** When the last message before it was written, as far as the window knew; empty if there was none. */
  after: z.string(),
});
export type LeavingMessage = z.infer<typeof leavingMessage>;

interface ChatMessage {
  body: string;
  isMine: boolean;
  createdAt: string;
}

/** Whether a message is among those of its thread. */
export function hasArrived({ text, after }: LeavingMessage, thread: readonly ChatMessage[]): boolean {
  const isNew = ({ createdAt }: ChatMessage) => !after || Date.parse(createdAt) > Date.parse(after);
  return thread.some((message) => message.isMine && message.body === text.trim() && isNew(message));
}

interface FieldState {
  draft: string;
  isSending: boolean;
}

/**
 * The text in a chat's field. A message leaves the field as it is sent, so that the next one can be typed meanwhile, but
 * is kept until it has arrived. One that did not arrive comes back before whatever has been typed since. All windows
 * that show the chat know of it, also one that is opened when the sender's has been closed.
 */
export class Draft {
  /** Call when the chat will never be shown again. */
  readonly close: () => void;
  readonly #kept: KeptField;
  readonly #show: (field: FieldState) => void;
  #text = "";
  #leaving: LeavingMessage | null = null;

  constructor(kept: KeptField, show: (field: FieldState) => void) {
    this.#kept = kept;
    this.#show = show;
    this.#load();
    const ends = [kept.draft, kept.leaving].map((part) => part.follow(() => this.#load()));
    this.close = () => {
      for (const end of ends) end();
    };
  }

  /** The message on its way, whichever window has sent it. */
  get leaving(): LeavingMessage | null {
    return this.#leaving;
  }

  write(text: string): void {
    this.#put(text);
    this.#kept.draft.keep(this.#whole);
  }

  /** `after` is the time of the last message that is known. */
  leave(after = ""): void {
    this.#leaving = { text: this.#text, after };
    this.#kept.leaving.keep(JSON.stringify(this.#leaving));
    this.#put("");
  }

  settle(hasArrived: boolean): void {
    const text = hasArrived ? this.#text : this.#whole;
    this.#leaving = null;
    this.write(text);
    this.#kept.leaving.keep("");
  }

  get #whole(): string {
    return [this.#leaving?.text, this.#text].filter(Boolean).join("\n");
  }

  #load(): void {
    this.#leaving = leavingMessage.safeParse(parseJson(this.#kept.leaving.load())).data ?? null;
    const whole = this.#kept.draft.load();
    const sent = this.#leaving?.text;
    this.#put(sent && `${whole}\n`.startsWith(`${sent}\n`) ? whole.slice(sent.length + 1) : whole);
  }

  #put(text: string): void {
    this.#text = text;
    this.#show({ draft: text, isSending: this.#leaving !== null });
  }
}
