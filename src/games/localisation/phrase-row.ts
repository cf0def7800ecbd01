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
export interface PhraseTable {
  readonly [name: string]: RuntimeTranslationRow | PhraseTable;
}

type Labels<Table> = {
  readonly [Name in keyof Table]: Table[Name] extends RuntimeTranslationRow ? string : Labels<Table[Name]>;
};

const isRow = (entry: RuntimeTranslationRow | PhraseTable): entry is RuntimeTranslationRow => Array.isArray(entry);

/** What a game writes, for the page's localizer to translate: the simplified Chinese of each phrase. */
export function labelsOf<Table extends PhraseTable>(table: Table): Labels<Table> {
  const labels = Object.entries(table).map(([name, entry]) => [name, isRow(entry) ? entry[0] : labelsOf(entry)]);
  return Object.fromEntries(labels);
}

/** What the localizer translates them by. */
export function rowsOf(table: PhraseTable): RuntimeTranslationRow[] {
  return Object.values(table).flatMap((entry) => (isRow(entry) ? [entry] : rowsOf(entry)));
}
