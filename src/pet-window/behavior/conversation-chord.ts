/*
 * Recognises two keys pressed in order within a time limit. The settings are normalised once, and
 * each press is then judged against the time of the last first key.
 */
import {
  type ConversationShortcut,
  DEFAULT_CONVERSATION_SHORTCUT,
} from "../../companions/relationship/conversation-shortcut";
import { clamp } from "../../shell/numbers";

export function normalizeConversationShortcut(settings?: Partial<ConversationShortcut> | null): ConversationShortcut {
  const { firstCode, secondCode, chordWindowMs } = DEFAULT_CONVERSATION_SHORTCUT;
  // A missing time becomes NaN and so takes the default, while 50 is raised to 100.
  const wanted = settings?.chordWindowMs ?? Number.NaN;
  return {
    firstCode: settings?.firstCode || firstCode,
    secondCode: settings?.secondCode || secondCode,
    chordWindowMs: Number.isFinite(wanted) ? clamp(Math.round(wanted), 100, 5000) : chordWindowMs,
  };
}

/** Listens for the shortcut's second key right after its first. */
export class ConversationChord {
  readonly #shortcut: ConversationShortcut;
  #firstKeyAt = Number.NEGATIVE_INFINITY;

  constructor(settings?: Partial<ConversationShortcut> | null) {
    this.#shortcut = normalizeConversationShortcut(settings);
  }

  /** Returns whether this key completes the chord. */
  press(code: string, now: number): boolean {
    const { firstCode, secondCode, chordWindowMs } = this.#shortcut;
    const completes = code === secondCode && now - this.#firstKeyAt <= chordWindowMs;
    // Any key ends the wait, so the second key must follow directly. The result is worked out
    // before this, as it needs the old time.
    this.forget();
    if (code === firstCode && !completes) this.#firstKeyAt = now;
    return completes;
  }

  forget(): void {
    this.#firstKeyAt = Number.NEGATIVE_INFINITY;
  }
}
