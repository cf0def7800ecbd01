import type { LocaleRow } from "../../../shell/texts";

export interface GuideBinding<Text = LocaleRow> {
  /** As printed on the keys; "Space", "mouse" and "voice" are shown as words of the locale. */
  keys: readonly string[];
  /** With it the keys are alternatives; without, each has its own direction or meaning. */
  join?: "or";
  /** Shown at first sight, and not only among all the controls. */
  isQuick?: boolean;
  action: Text;
}

/** One game's play guide. Its goal and steps may name the figures of the game's listing. */
export interface GameGuideEntry<Text = LocaleRow> {
  kicker: Text;
  goal: Text;
  tip: Text;
  steps: readonly { label: Text; detail: Text }[];
  roles: readonly [own: Text, other: Text];
  bindings: readonly GuideBinding<Text>[];
}
