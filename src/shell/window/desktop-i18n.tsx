/*
 * Keeps the window's language in React state and hands it to components through a context. A
 * choice changes this window first and is then stored, and the storage event carries it to the
 * other windows. Effects pass each new locale on to the document and over the bridge.
 */
import { createContext, type ReactNode, use, useEffect, useLayoutEffect, useMemo, useState } from "react";
import { shellChannels } from "../channels";
import { type DesktopLocale, normalizeDesktopLocale } from "../locale";
import { messagesIn, type TextTable } from "../texts";
import { bridgeFor } from "./bridge-access";
import { LOCALE_STORAGE_KEY, resolveInitialLocale } from "./initial-locale";

interface DesktopI18n {
  locale: DesktopLocale;
  /** For all windows, and for the next start. */
  setLocale(locale: DesktopLocale): void;
}

const I18nContext = createContext<DesktopI18n | null>(null);

export function DesktopI18nProvider({ children }: { children: ReactNode }) {
  const [locale, showLocale] = useState(resolveInitialLocale);

  // Before the children's effects run, which may draw texts in the page's language.
  useLayoutEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);

  useEffect(() => {
    // Should this fail, only the native menus stay in their old language.
    bridgeFor(shellChannels)
      .setDesktopLocale(locale)
      .catch(() => {});
  }, [locale]);

  useEffect(() => {
    // The browser sends this event to other documents than the one that wrote, so `setLocale` must
    // update its own window itself. Following sets the state without storing again, which keeps
    // windows from echoing each other.
    const followOtherWindows = ({ key, newValue }: StorageEvent) => {
      // Clearing the whole storage gives a null key, which leaves the current language as it is.
      const chosen = key === LOCALE_STORAGE_KEY && normalizeDesktopLocale(newValue);
      if (chosen) showLocale(chosen);
    };
    addEventListener("storage", followOtherWindows);
    return () => removeEventListener("storage", followOtherWindows);
  }, []);

  // Keeps the same object until the locale changes, so that a redraw of the provider alone does
  // not redraw all users of the context.
  const value = useMemo<DesktopI18n>(
    () => ({
      locale,
      setLocale(chosen) {
        showLocale(chosen);
        try {
          localStorage.setItem(LOCALE_STORAGE_KEY, chosen);
        } catch {
          // The choice still holds for this window.
        }
      },
    }),
    [locale],
  );
  return <I18nContext value={value}>{children}</I18nContext>;
}

export function useDesktopI18n(): DesktopI18n {
  const context = use(I18nContext);
  if (!context) throw new Error("useDesktopI18n must be used inside DesktopI18nProvider");
  return context;
}

export function useLocalizedMessages<Key extends string>(table: TextTable<Key>): Record<Key, string> {
  const { locale } = useDesktopI18n();
  // Pass a table that outlives the render; one built inline would be new each time and defeat the
  // memo.
  return useMemo(() => messagesIn(table, locale), [table, locale]);
}
