import type { DesktopLocale } from "../../../shell/locale";
import { translate } from "../../../shell/texts";
import { scoreSummaryTexts as texts } from "./score-summary-texts";

/** The names under which the duels report the player's figure and the companion's. */
const DUEL_FIGURES = [
  ["p1", "p2"],
  ["player", "pet"],
  ["player", "ai"],
  ["playerScore", "opponentScore"],
  ["playerHp", "opponentHp"],
] as const;

/** The one figure of a friend's score that tells most, or the standing of their duel. Empty if no name is known. */
export function formatScoreSummary(score: Readonly<Record<string, number>>, locale: DesktopLocale): string {
  const whole = (name: string) => Math.round(score[name]!);
  if ("elapsedMs" in score) return translate(locale, texts.seconds, { count: Math.round(score.elapsedMs! / 1000) });
  const count = (["height", "collected", "lines", "catches"] as const).find((name) => name in score);
  if (count) return translate(locale, texts[count], { count: whole(count) });
  const duel = DUEL_FIGURES.find((names) => names.every((name) => name in score));
  return duel ? duel.map(whole).join(" : ") : "";
}
