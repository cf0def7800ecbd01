/**
 * A phrase as the games write it, then its five translations. An empty cell removes the phrase. Blanks at the edge of
 * a cell are meant: the phrase is a piece that a game joins to a number or a name on that side.
 */
export type RuntimeTranslationRow = readonly [
  source: string,
  zhTW: string,
  en: string,
  es: string,
  fr: string,
  ja: string,
];

/** Phrases by the names that their game gives them. */
export type PhraseTable = Readonly<Record<string, RuntimeTranslationRow>>;

/** What a game writes, for the page's localizer to translate: the simplified Chinese of each phrase. */
export function labelsOf<Table extends PhraseTable>(table: Table): Readonly<Record<keyof Table, string>> {
  const labels = Object.entries(table).map(([name, [source]]) => [name, source]);
  return Object.fromEntries(labels);
}
