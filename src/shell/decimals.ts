import type { DesktopLocale } from "./locale";

/** With one decimal, after the mark that the language uses: "3.5", or "3,5". */
export const withOneDecimal = (value: number, locale: DesktopLocale) =>
  value.toLocaleString(locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });

/** The price of a picture, which may be a fraction of a cent. */
export const inDollars = (amount: number, locale: DesktopLocale) =>
  amount.toLocaleString(locale, { style: "currency", currency: "USD", minimumFractionDigits: 3 });
