export const DESKTOP_LOCALES = ["zh-CN", "zh-TW", "en", "es", "fr", "ja"] as const;
export type DesktopLocale = (typeof DESKTOP_LOCALES)[number];

const plainTag = (tag: string | null | undefined) => (tag ?? "").trim().replaceAll("_", "-").toLowerCase();

/** The locale among en, es, fr and ja whose language the tag names, in any region. */
function localeOfLanguage(tag: string): DesktopLocale | null {
  return (["en", "es", "fr", "ja"] as const).find((locale) => tag.split("-")[0] === locale) ?? null;
}

/** The main process's reading of a tag. It has one tag to go by, so it always answers: English when nothing fits. */
export function normalizeLocale(rawTag: string | null | undefined): DesktopLocale {
  const tag = plainTag(rawTag);
  if (["zh-tw", "zh-hk", "zh-mo"].includes(tag) || tag.includes("hant")) return "zh-TW";
  if (tag === "zh" || tag.startsWith("zh-")) return "zh-CN";
  return localeOfLanguage(tag) ?? "en";
}

/** A page's reading of a tag. Null lets the page go on to the user's next preferred language. */
export function normalizeDesktopLocale(rawTag: string | null | undefined): DesktopLocale | null {
  const tag = plainTag(rawTag);
  if (["zh", "zh-cn", "zh-sg", "zh-hans"].includes(tag)) return "zh-CN";
  if (["zh-tw", "zh-hk", "zh-mo", "zh-hant"].includes(tag)) return "zh-TW";
  return localeOfLanguage(tag);
}
