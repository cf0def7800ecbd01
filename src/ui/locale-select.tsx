/*
 * Lets the user switch the interface language. The current locale comes from the shared i18n hook,
 * and a choice goes back through `normalizeLocale`, since a select only yields a plain string.
 */
import { DESKTOP_LOCALES, type DesktopLocale, normalizeLocale } from "../shell/locale";
import { shellTexts } from "../shell/shell-texts";
import { useDesktopI18n } from "../shell/window/desktop-i18n";
import { classNames } from "./class-names";
import "./locale-select.css";

/**
 * Each language is written in itself, so it can be found whatever locale is active. The `Record`
 * type makes a missing name a compile error.
 */
const LOCALE_NAMES: Readonly<Record<DesktopLocale, string>> = {
  "zh-CN": "简体中文",
  "zh-TW": "繁體中文",
  en: "English",
  es: "Español",
  fr: "Français",
  ja: "日本語",
};

export function DesktopLocaleSelect({ className, compact = false }: { className?: string; compact?: boolean }) {
  const { locale, setLocale } = useDesktopI18n();
  const label = shellTexts.language[locale];
  return (
    <label className={classNames("desktop-locale-select", compact && "desktop-locale-select--compact", className)}>
      <span>{label}</span>
      <select aria-label={label} value={locale} onChange={({ target }) => setLocale(normalizeLocale(target.value))}>
        {DESKTOP_LOCALES.map((option) => (
          <option key={option} value={option} lang={option}>
            {LOCALE_NAMES[option]}
          </option>
        ))}
      </select>
    </label>
  );
}
