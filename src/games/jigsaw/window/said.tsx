/*
 * Shows a saying: a string as it stands, a pair of text key and values translated for the current
 * locale.
 */
import { translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { JIGSAW_TEXTS } from "../jigsaw-texts";
import type { Saying } from "../relay";

export function Said({ what }: { what: Saying }) {
  const { locale } = useDesktopI18n();
  return typeof what === "string" ? what : translate(locale, JIGSAW_TEXTS[what[0]], what[1]);
}
