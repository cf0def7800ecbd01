// Collects from the games' own folders how a script plays each of them.
import { readdir } from "node:fs/promises";
import { DESKTOP_GAME_IDS, type DesktopGameId } from "../src/companions/games/desktop-games";
import type { KeyPlay } from "../src/games/kit/key-play.fixture";

const GAMES = new URL("../src/games/", import.meta.url);

/**
 * The search goes down into subfolders, so a fixture is found by its name's ending alone.
 */
const files = (await readdir(GAMES, { recursive: true })).filter((file) => file.endsWith("-match.fixture.ts"));
const fixtures = await Promise.all(files.map((file) => import(new URL(file, GAMES).href)));
/**
 * Each export with a move counts as a play. None may be a primitive, on which `in` throws.
 */
const plays: readonly KeyPlay[] = fixtures.flatMap(Object.values).filter((exported) => "move" in exported);

function playOf(game: DesktopGameId): KeyPlay {
  const play = plays.find((each) => each.game === game);
  if (!play) throw new Error(`No *-match.fixture.ts tells which keys play ${game}.`);
  return play;
}

/**
 * Runs on import, so a game without keys fails before any test starts.
 */
export const KEY_PLAYS = DESKTOP_GAME_IDS.map(playOf);
