import type { DesktopLocale } from "./locale";

/** With one decimal, after the mark that the language uses: "3.5", or "3,5". */
export const withOneDecimal = (value: number, locale: DesktopLocale) =>
  value.toLocaleString(locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });
