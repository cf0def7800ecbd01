// `npm run levels` plays every game with the people of the tests and prints how many of their matches they win;
// `npm run levels -- whack combat` plays only those games.
import { readdir } from "node:fs/promises";
import { AI_DIFFICULTY_IDS } from "../src/games/host/session/ai-difficulty";
import type { GameMatch } from "../src/games/kit/game-match.fixture";
import { PLAYERS, type PlayerName, winRate } from "../src/games/kit/game-players.fixture";

/**
 * For each player at each level. One match more or less moves a share by 2.5 points, so small
 * differences mean little.
 */
const MATCHES = 40;
/**
 * The slash at the end matters: without it, resolving a file against this address would replace
 * `games` instead of going into it.
 */
const GAMES = new URL("../src/games/", import.meta.url);
const wanted = process.argv.slice(2);

const matches: { name: string; match: GameMatch<unknown, unknown> }[] = [];
const files = (await readdir(GAMES, { recursive: true })).filter((file) => file.endsWith("-match.fixture.ts"));
// The order in which a folder is read isn't guaranteed; sorting keeps the table the same from run
// to run.
for (const file of files.sort()) {
  const fixture: Record<string, GameMatch<unknown, unknown>> = await import(new URL(file, GAMES).href);
  for (const [exported, match] of Object.entries(fixture)) {
    const name = exported.replace("Match", "");
    // A game can be asked for by its export or by any folder on its path, but only by the whole
    // word. Both kinds of slash are split, as Windows uses the other one.
    const names = [name, ...file.split(/[\\/]/)];
    if (wanted.length === 0 || wanted.some((word) => names.includes(word))) matches.push({ name, match });
  }
}
if (matches.length === 0) {
  console.error(`No game is called ${wanted.join(" or ")}.`);
  process.exit(1);
}

console.log(`${"".padEnd(44)}  Easy  Standard  Challenge  Expert`);
for (const { name, match } of matches) {
  for (const player of Object.keys(PLAYERS) as PlayerName[]) {
    const [easy, ...harder] = AI_DIFFICULTY_IDS.map((id) => winRate(match, player, id, MATCHES));
    if (typeof easy !== "number") continue;
    // The widths are those of the headings with their two leading spaces: a rate of 0.35 becomes
    // "35 %", padded to the six characters of "  Easy".
    const shares = [easy, ...harder].map((rate, level) =>
      `${Math.round(100 * rate!)} %`.padStart([6, 10, 11, 8][level]!),
    );
    console.log(`${`${name}, ${player}`.padEnd(44)}${shares.join("")}`);
  }
}
