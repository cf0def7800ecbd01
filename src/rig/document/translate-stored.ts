import type { DesktopLocale } from "../../shell/locale";
import { storedRigTexts } from "./stored-texts";

/** A name or warning of a rig document in the user's language. Any other text, such as the user's own, stays as it is. */
export function translateStored(locale: DesktopLocale, stored: string): string {
  // Older documents have a cause in place of the full stop, in whatever language it came.
  const matches = (wording: string) =>
    stored === wording || (wording.endsWith("。") && stored.startsWith(`${wording.slice(0, -1)}：`));
  return Object.values(storedRigTexts).find((row) => matches(row["zh-CN"]))?.[locale] ?? stored;
}

/** Warnings that name figures and points of their own are summed up in one sentence. */
export function translateStoredWarning(locale: DesktopLocale, stored: string): string {
  const translated = translateStored(locale, stored);
  return translated === stored && !locale.startsWith("zh") ? storedRigTexts.unsure[locale] : translated;
}
