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
