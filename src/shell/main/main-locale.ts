import { type DesktopLocale, normalizeLocale } from "../locale";
import { type LocaleRow, type TextValues, translate } from "../texts";

/** The locale of the main process's own texts: the one that a page reported last, and until then the system's. */
export class MainLocale {
  readonly #systemLocale: () => string;
  readonly #listeners: (() => void)[] = [];
  #localeOverride: DesktopLocale | null = null;

  constructor(systemLocale: () => string) {
    this.#systemLocale = systemLocale;
  }

  get currentLocale(): DesktopLocale {
    return this.#localeOverride ?? normalizeLocale(this.#systemLocale());
  }

  localize(row: LocaleRow, values?: TextValues): string {
    return translate(this.currentLocale, row, values);
  }

  /** Takes what a page reports; anything but a text counts as no tag. */
  report(tag: unknown): DesktopLocale {
    const before = this.currentLocale;
    this.#localeOverride = normalizeLocale(typeof tag === "string" ? tag : null);
    if (this.#localeOverride !== before) for (const listener of this.#listeners) listener();
    return this.#localeOverride;
  }

  onChange(listener: () => void): void {
    this.#listeners.push(listener);
  }
}
