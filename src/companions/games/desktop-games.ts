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

export const DESKTOP_GAME_ICONS: Readonly<Record<DesktopGameId, string>> = {
  rps: "✊",
  gomoku: "⚫",
  dice: "🎲",
  claw: "🕹️",
  match3: "✨",
  jigsaw: "🧩",
  tetris: "🧱",
  whack: "🔨",
  bomber: "💣",
  combat: "🥊",
  fishing: "🎣",
  "bark-duel": "🐶",
  volleyball: "🏐",
  catch: "⭐",
  bounce: "🦘",
};

export function isDesktopGameId(value: unknown): value is DesktopGameId {
  return DESKTOP_GAME_IDS.some((id) => id === value);
}

/** The title of a game; `fallback` for an id that this version does not know. */
export function gameDisplayName(localeTag: string, gameId: string, fallback = gameId): string {
  return isDesktopGameId(gameId) ? translate(localeTag, GAME_DISPLAY_NAMES[gameId]) : fallback;
}
