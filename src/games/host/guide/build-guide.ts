import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { DesktopLocale } from "../../../shell/locale";
import { bindRow, type LocaleRow, translate } from "../../../shell/texts";
import { gameHostTexts } from "../host-texts";
import { AI_DIFFICULTY_IDS, type AiDifficultyId } from "../session/ai-difficulty";
import type { GameSession } from "../session/game-session";
import { GAME_GUIDES } from "./game-guides";
import { CLAW_HIDE_SEEK_GUIDE } from "./games/claw-hide-seek-texts";
import type { GameGuideEntry, GuideBinding, GuideFriendRole } from "./guide-entry";
import { sharedKeyTexts } from "./guide-texts";

/** The figures that the games play with, from the easiest difficulty to the hardest. */
const FIGURES: Partial<Record<DesktopGameId, Record<string, readonly number[]>>> = {
  dice: { target: [2, 3, 4, 5] },
  claw: { tries: [8, 7, 6, 5], target: [4, 4, 3, 3] },
  catch: { target: [14, 20, 24, 28], lives: [5, 3, 3, 2] },
  bounce: { target: [70, 100, 120, 135] },
};

export function guideFigures(gameType: DesktopGameId, difficulty: AiDifficultyId): Record<string, number> {
  const level = AI_DIFFICULTY_IDS.indexOf(difficulty);
  return Object.fromEntries(Object.entries(FIGURES[gameType] ?? {}).map(([name, figures]) => [name, figures[level]!]));
}

const SHARED_BINDINGS: readonly GuideBinding[] = [
  { keys: ["P"], action: sharedKeyTexts.pause },
  { keys: ["R"], action: sharedKeyTexts.restart },
  { keys: ["Esc"], action: gameHostTexts.back },
];

export interface BuiltGuide extends GameGuideEntry<string> {
  /** The keys that the games have in common. */
  utilities: readonly GuideBinding<string>[];
}

export function buildGameGuide(
  { type, mode, aiDifficulty }: Pick<GameSession, "type" | "mode" | "aiDifficulty">,
  locale: DesktopLocale,
  friendRole: GuideFriendRole = "guest",
): BuiltGuide {
  const entry = type === "claw" && mode === "hub-friend" ? CLAW_HIDE_SEEK_GUIDE[friendRole] : GAME_GUIDES[type];
  const figures = guideFigures(type, aiDifficulty);
  const say = (row: LocaleRow) => translate(locale, bindRow(row), figures);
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
