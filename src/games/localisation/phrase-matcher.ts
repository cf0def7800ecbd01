import { bindMarks } from "../../shell/texts";
import type { RuntimeTranslationRow } from "./phrase-row";

const RUNTIME_LOCALE_COLUMNS = new Map([
  ["zh-TW", 1],
  ["en", 2],
  ["es", 3],
  ["fr", 4],
  ["ja", 5],
]);

/** Puts a text that a game wrote in simplified Chinese into a locale. Numbers and unknown words stay in place. */
export type PhraseTranslator = (text: string, locale: string) => string;

const literally = (source: string) => source.replace(/[.*+?^${}()|[\]\\]/g, "\\$&");

/**
 * Returns a translator that goes through a text from the left and replaces, wherever sources begin, the longest of
 * them. What no row knows stays in place. Of two rows with the same source the later one counts.
 */
export function createPhraseTranslator(rows: readonly RuntimeTranslationRow[]): PhraseTranslator {
  const index = new Map(
    rows.map(([source, zhTW, en, es, fr, ja]) => [source, [source, zhTW, en, bindMarks(es), bindMarks(fr), ja]]),
  );
  const longestFirst = [...index.keys()].sort((a, b) => b.length - a.length);
  const pattern = new RegExp(longestFirst.map(literally).join("|"), "gu");

  return (text, locale) => {
    const column = RUNTIME_LOCALE_COLUMNS.get(locale);
    if (!text || column === undefined) return text;
    return text.replace(pattern, (source) => index.get(source)?.[column] ?? source);
  };
}
