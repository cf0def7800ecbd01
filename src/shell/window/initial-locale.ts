import { type DesktopLocale, normalizeDesktopLocale } from "../locale";

export const LOCALE_STORAGE_KEY = "velmora-companion.locale.v1";

function storedChoice(): string | null {
  try {
    return localStorage.getItem(LOCALE_STORAGE_KEY);
  } catch {
    return null;
  }
}

/** The address's wish, then the user's stored choice, then the system's languages, then English. */
export function resolveInitialLocale(): DesktopLocale {
  const tags = [
    new URLSearchParams(location.search).get("locale"),
    storedChoice(),
    ...navigator.languages,
    navigator.language,
  ];
  return tags.map(normalizeDesktopLocale).find((locale) => locale !== null) ?? "en";
}
