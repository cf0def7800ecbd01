import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import type { PhraseTranslator } from "../phrase-matcher";
import { SubtreeLocalizer } from "./subtree-localizer";

/**
 * Shows the simplified Chinese of its children in the current locale, before they are painted. An element with
 * `data-runtime-i18n-ignore="true"` is left alone.
 */
export function RuntimeTextLocalizer({ translate, children }: { translate: PhraseTranslator; children: ReactNode }) {
  const { locale } = useDesktopI18n();
  const wrapper = useRef<HTMLDivElement>(null);
  const [localizer] = useState(() => new SubtreeLocalizer(translate));

  useLayoutEffect(() => localizer.watch(wrapper.current!, locale), [localizer, locale]);

  return (
    <div ref={wrapper} lang={locale} style={{ display: "contents" }}>
      {children}
    </div>
  );
}
