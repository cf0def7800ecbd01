import { DESKTOP_LOCALES, type DesktopLocale, normalizeLocale } from "./locale";

/** One text in all six locales. It may hold placeholders such as `{name}`, and "\u200b" where a long name may break. */
export type LocaleRow = Readonly<Record<DesktopLocale, string>>;
export type TextTable<Key extends string = string> = Readonly<Record<Key, LocaleRow>>;
export type TextValues = Readonly<Record<string, string | number | boolean>>;

export const PLACEHOLDER = /\{([A-Za-z][A-Za-z0-9]*)\}/g;

/** Binds the blanks that French, and Spanish before "%", set next to a mark, so that no line begins or ends with it. */
export function bindMarks(text: string): string {
  return text.replace(/ (?=[;!?%])/g, "\u202f").replace(/ (?=[:»])|(?<=«) /g, "\u00a0");
}

/**
 * Declares a table of texts; a row that lacks a locale does not compile.
 * Export it from a file named `*-texts.ts`, where the test of all tables finds it.
 */
export function texts<Key extends string>(table: TextTable<Key>): TextTable<Key> {
  const rows = Object.entries<LocaleRow>(table).map(([key, row]) => [key, bindRow(row)]);
  return Object.fromEntries(rows);
}

/** A row as a table holds it, for the few that stand outside one. */
export function bindRow(row: LocaleRow): LocaleRow {
  return { ...row, es: bindMarks(row.es), fr: bindMarks(row.fr) };
}

/** The same rows, each under its key with `prefix` before it. */
export function withPrefix<Prefix extends string, Key extends string>(
  prefix: Prefix,
  table: TextTable<Key>,
): TextTable<`${Prefix}${Key}`> {
  const rows = Object.entries<LocaleRow>(table).map(([key, row]) => [prefix + key, row]);
  return Object.fromEntries(rows);
}

/** Fills the placeholders that `values` names and leaves every other one as written. */
export function formatMessage(text: string, values: TextValues = {}): string {
  return text.replace(PLACEHOLDER, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  );
}

/** Puts a row into words for any locale tag. */
export function translate(localeTag: string, row: LocaleRow, values?: TextValues): string {
  return formatMessage(row[normalizeLocale(localeTag)], values);
}

/** A row that is put together at run time, for a message that is kept while the language may change. */
export function rowOf(textIn: (locale: DesktopLocale) => string): LocaleRow {
  return Object.fromEntries(DESKTOP_LOCALES.map((locale) => [locale, textIn(locale)])) as LocaleRow;
}

/** One locale's column of a table. */
export function messagesIn<Key extends string>(table: TextTable<Key>, locale: DesktopLocale): Record<Key, string> {
  const entries = Object.entries<LocaleRow>(table).map(([key, row]) => [key, row[locale]]);
  return Object.fromEntries(entries);
}
