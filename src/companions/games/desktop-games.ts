import type { Size } from "../../shell/geometry";
import { translate } from "../../shell/texts";
import { GAME_DISPLAY_NAMES } from "./game-texts";

/** Every desktop game, in the order in which they are listed. */
export const DESKTOP_GAME_IDS = [
  "rps",
  "gomoku",
  "dice",
  "claw",
  "match3",
  "jigsaw",
  "tetris",
  "whack",
  "bomber",
  "combat",
  "fishing",
  "bark-duel",
  "volleyball",
  "catch",
  "bounce",
] as const;

export type DesktopGameId = (typeof DESKTOP_GAME_IDS)[number];

/** The games that the pet window can host. Only these are offered and launched. */
export const PLAYABLE_GAME_IDS: readonly DesktopGameId[] = [];

/** Each game's icon, and the pet window's size in pixels while it is the game's board. */
export const DESKTOP_GAMES: Readonly<Record<DesktopGameId, { icon: string; windowSize: Size }>> = {
  rps: { icon: "✊", windowSize: { width: 760, height: 680 } },
  gomoku: { icon: "⚫", windowSize: { width: 800, height: 820 } },
  dice: { icon: "🎲", windowSize: { width: 760, height: 680 } },
  claw: { icon: "🕹️", windowSize: { width: 940, height: 780 } },
  match3: { icon: "✨", windowSize: { width: 1120, height: 780 } },
  jigsaw: { icon: "🧩", windowSize: { width: 1180, height: 820 } },
  tetris: { icon: "🧱", windowSize: { width: 1040, height: 780 } },
  whack: { icon: "🔨", windowSize: { width: 840, height: 720 } },
  bomber: { icon: "💣", windowSize: { width: 760, height: 620 } },
  combat: { icon: "🥊", windowSize: { width: 980, height: 760 } },
  fishing: { icon: "🎣", windowSize: { width: 920, height: 740 } },
  "bark-duel": { icon: "🐶", windowSize: { width: 980, height: 760 } },
  volleyball: { icon: "🏐", windowSize: { width: 680, height: 520 } },
  catch: { icon: "⭐", windowSize: { width: 680, height: 520 } },
  bounce: { icon: "🦘", windowSize: { width: 680, height: 520 } },
};

export function isDesktopGameId(value: unknown): value is DesktopGameId {
  return DESKTOP_GAME_IDS.some((id) => id === value);
}

/** The title of a game; `fallback` for an id that this version does not know. */
export function gameDisplayName(localeTag: string, gameId: string, fallback = gameId): string {
  return isDesktopGameId(gameId) ? translate(localeTag, GAME_DISPLAY_NAMES[gameId]) : fallback;
}
