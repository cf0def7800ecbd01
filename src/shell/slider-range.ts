import type { DesktopLocale } from "./locale";

/** A slider moves between these two. */
export interface SliderRange {
  min: number;
  max: number;
  format(value: number, locale: DesktopLocale): string;
}

/** As each language writes it: "45%", or "45 %". */
export const asPercent = (value: number, locale: DesktopLocale) => value.toLocaleString(locale, { style: "percent" });
