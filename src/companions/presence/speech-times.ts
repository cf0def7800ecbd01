/** How long the companion's words stay in its bubble, in milliseconds. */
export const SPEECH_MS = {
  usual: 12_000,
  shortest: 2000,
  longest: 30_000,
  /** The answer to what the user has just written. */
  reply: 16_000,
  /** What the user has to act upon. */
  explanation: 30_000,
  missedVisit: 10_000,
} as const;

/** A friend's message comes when its reader is busy with something else. */
const MESSAGE_NOTICED_MS = 3000;
const MESSAGE_SHORTEST_MS = 10_000;

const LETTER_MS = 70;
/** One of these says as much as several letters. */
const CHINESE_OR_JAPANESE_MS = 200;

/** How long a text takes to read at an easy pace. */
export function readingTimeMs(text: string): number {
  const times = [...text].map((character) => (character < "\u2e80" ? LETTER_MS : CHINESE_OR_JAPANESE_MS));
  return times.reduce((sum, time) => sum + time, 0);
}

export const messageTimeMs = (text: string) => Math.max(MESSAGE_SHORTEST_MS, MESSAGE_NOTICED_MS + readingTimeMs(text));
