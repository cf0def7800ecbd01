import { useCallback } from "react";
import { normalizeDesktopLocale } from "../../shell/locale";
import { useDesktopI18n } from "../../shell/window/desktop-i18n";
import { translateRuntimeText } from "../runtime-phrases";

/** For texts drawn on a canvas, which the page's localizer cannot see. */
export function translateForDocumentLocale(text: string): string {
  return translateRuntimeText(text, normalizeDesktopLocale(globalThis.document?.documentElement.lang) ?? "en");
}

/** Returns a translator into the current locale; it is the same function until the locale changes. */
export function useRuntimeTranslator(): (text: string) => string {
  const { locale } = useDesktopI18n();
  return useCallback((text) => translateRuntimeText(text, locale), [locale]);
}
