const LETTER_MS = 70;
/** One of these says as much as several letters. */
const CHINESE_OR_JAPANESE_MS = 200;

/** How long a text takes to read at an easy pace. */
export function readingTimeMs(text: string): number {
  const times = [...text].map((character) => (character < "\u2e80" ? LETTER_MS : CHINESE_OR_JAPANESE_MS));
  return times.reduce((sum, time) => sum + time, 0);
}
