/*
 * Pits `DuelRival` against scripted and random players over whole matches, to keep the pet from
 * being beaten by simple habits. The seeds choose both characters, as `create` of `barkDuelMatch`
 * reads them: the last digit is the player and the tens digit the rival.
 */
import { expect, it } from "vitest";
import { PLAYERS, playMatch } from "../kit/game-players.fixture";
import { drawRandom } from "../kit/seeded-random";
import { barkDuelMatch } from "./bark-duel-match.fixture";
import { DUEL_CHARACTER_IDS } from "./rules/characters";
import type { DuelAction } from "./rules/duel-state";

const LEFT: DuelAction = "move-left";
const RIGHT: DuelAction = "move-right";
const barks = Array<DuelAction>(3).fill("attack");

it.each([
  ["hops from lane to lane", 100, [LEFT, ...barks, RIGHT, ...barks]],
  ["hops quickly from lane to lane", 60, [LEFT, LEFT, LEFT, ...barks, RIGHT, RIGHT, RIGHT, ...barks]],
  ["hops over now and then", 100, [LEFT, ...barks, ...barks, RIGHT, ...barks, ...barks]],
  ["jumps up and down", 60, ["jump", ...barks]],
  ["stays where they are", 300, barks],
] satisfies [string, number, DuelAction[]][])(
  "meets somebody who %s in a rhythm and barks all the time",
  (_, everyMs, keys) => {
    const lost = DUEL_CHARACTER_IDS.filter((__, rival) => {
      const wins = [1, 4, 8].filter((player) => {
        let step = 0;
        const hop = () => {
          // A whole number only when a press is due: with steps of 20 ms and a press every 100 ms,
          // steps 0, 5 and 10 give presses 0, 1 and 2, and the steps between press nothing.
          const press = (step++ * barkDuelMatch.play!.stepMs) / everyMs;
          return Number.isInteger(press) ? [keys[press % keys.length]!] : [];
        };
        // Rival 3 against player 4 gives seed 34.
        return playMatch(barkDuelMatch, hop, 10 * rival + player, "artificial-intelligence") === "win";
      });
      // One win in three is allowed; the second puts the rival on the list.
      return wins.length > 1;
    });
    expect(lost).toEqual([]);
  },
);

it("hardly loses to random keys where it is too wide to hide", () => {
  const wideCat = 10 * DUEL_CHARACTER_IDS.indexOf("orange-cat");
  const wins = Array.from({ length: 60 }, (_, match) => {
    const hands = { rngState: match + 1 };
    const player = PLAYERS["hammers ten keys a second"](barkDuelMatch, barkDuelMatch.play!, () => drawRandom(hands))!;
    // Match 23 gives 2300 + `wideCat` + 3, so the rival stays the same while the players take
    // turns, six matches each.
    return playMatch(barkDuelMatch, player, 100 * match + wideCat + (match % 10), "homo-sapiens") === "win";
  });
  // At most 19 of the 60 matches may be won.
  expect(wins.filter(Boolean).length / wins.length).toBeLessThan(1 / 3);
});
