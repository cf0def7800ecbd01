import type { Session } from "electron";

/** Chromium would fetch dictionaries from its maker at the start, even with the checker off, while languages are set. */
export function silenceSpellChecker(session: Session): void {
  session.setSpellCheckerEnabled(false);
  session.setSpellCheckerLanguages([]);
}
