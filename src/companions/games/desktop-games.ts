import { translate } from "../../shell/texts";
import { DESKTOP_GAMES, GAME_DISPLAY_NAMES } from "./game-texts";

export type DesktopGameId = keyof typeof DESKTOP_GAMES;

/** In the order in which the games are listed. */
export const DESKTOP_GAME_IDS = Object.keys(DESKTOP_GAMES) as DesktopGameId[];

/**
 * What becomes of the wish for a game: its page is asked for it, it is on the board already, or something else is there
 * that has to be left first.
 */
export type GameLaunch = "asked" | "open" | "taken";

export function isDesktopGameId(value: unknown): value is DesktopGameId {
  return DESKTOP_GAME_IDS.some((id) => id === value);
}

/** The title of a game; `fallback` for an id that this version does not know. */
export function gameDisplayName(localeTag: string, gameId: string, fallback = gameId): string {
  return isDesktopGameId(gameId) ? translate(localeTag, GAME_DISPLAY_NAMES[gameId]) : fallback;
}
