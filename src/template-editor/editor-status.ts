import type { DesktopLocale } from "../shell/locale";
import { type LocaleRow, translate } from "../shell/texts";
import { TEMPLATE_EDITOR_MESSAGES } from "./editor-texts";

export type EditorTextKey = keyof typeof TEMPLATE_EDITOR_MESSAGES;

/** What the status line says. It is put into words when it is shown. */
export interface EditorStatus {
  key: EditorTextKey;
  /** Several texts for one placeholder are joined by a dot. */
  values?: Record<string, number | string | readonly LocaleRow[]>;
}

export function statusText(locale: DesktopLocale, { key, values = {} }: EditorStatus): string {
  const filled = Object.entries(values).map(([name, value]) => [
    name,
    typeof value === "object" ? value.map((row) => row[locale]).join(" · ") : value,
  ]);
  return translate(locale, TEMPLATE_EDITOR_MESSAGES[key], Object.fromEntries(filled));
}
