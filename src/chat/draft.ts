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

/** Whatever was typed while a message was on its way stays in the field. */
export const draftAfterSending = (draft: string, sent: string) => (draft.trim() === sent ? "" : draft);
