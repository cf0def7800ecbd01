/*
 * Turns a game's guide entry, whose texts are rows of all locales, into plain strings of one
 * locale with the figures put in, and adds the keys that the games share. The entry stays as it
 * was, because the result is built from new objects.
 */
import type { DesktopLocale } from "../../../shell/locale";
import { bindRow, type LocaleRow, type TextValues, translate } from "../../../shell/texts";
import { gameHostTexts } from "../host-texts";
import type { GameGuideEntry, GuideBinding } from "./guide-entry";
import { sharedGuideTexts } from "./guide-texts";

const SHARED_BINDINGS: readonly GuideBinding[] = [
  { keys: ["P"], action: sharedGuideTexts.pause },
  { keys: ["R"], action: sharedGuideTexts.restart },
  { keys: ["Esc"], action: gameHostTexts.back },
];

export interface BuiltGuide extends GameGuideEntry<string> {
  /** The keys that the games have in common. */
  utilities: readonly GuideBinding<string>[];
}

export function buildGameGuide(entry: GameGuideEntry, locale: DesktopLocale, figures?: TextValues): BuiltGuide {
  const say = (row: LocaleRow) => translate(locale, bindRow(row), figures);
  // Only the action is worded. The keys, `join` and `isQuick` pass through, as the window still
  // filters and prints by them.
  const inWords = (binding: GuideBinding) => ({ ...binding, action: say(binding.action) });
  return {
    kicker: say(entry.kicker),
    goal: say(entry.goal),
    tip: say(entry.tip),
    steps: entry.steps.map(({ label, detail }) => ({ label: say(label), detail: say(detail) })),
    roles: [say(entry.roles[0]), say(entry.roles[1])],
    bindings: entry.bindings.map(inWords),
    utilities: SHARED_BINDINGS.map(inWords),
  };
}
