import { expect, it } from "vitest";
import { playMatch } from "../kit/game-players.fixture";
import { barkDuelMatch } from "./bark-duel-match.fixture";
import type { DuelAction } from "./rules/duel-state";

const barks = Array<DuelAction>(3).fill("attack");

it.each([
  ["from lane to lane", ["move-left", ...barks, "move-right", ...barks]],
  ["up and down", ["jump", ...barks]],
] satisfies [string, DuelAction[]][])("meets somebody who hops %s in a rhythm and barks all the time", (_, keys) => {
  const seeds = Array.from({ length: 12 }, (__, index) => 7 * index);
  const wins = seeds.filter((seed) => {
    let step = 0;
    const hop = () => {
      const press = step++ / 5;
      return Number.isInteger(press) ? [keys[press % keys.length]!] : [];
    };
    return playMatch(barkDuelMatch, hop, seed, "artificial-intelligence") === "win";
  });
  expect(wins.length).toBeLessThanOrEqual(2);
});
