import { expect, it } from "vitest";
import { playMatch } from "../kit/game-players.fixture";
import { barkDuelMatch } from "./bark-duel-match.fixture";
import { DUEL_CHARACTER_IDS } from "./rules/characters";
import type { DuelAction } from "./rules/duel-state";

const LEFT: DuelAction = "move-left";
const RIGHT: DuelAction = "move-right";
const barks = Array<DuelAction>(3).fill("attack");

it.each([
  ["hops from lane to lane", 100, [LEFT, ...barks, RIGHT, ...barks]],
  ["hops quickly from lane to lane", 60, [LEFT, LEFT, LEFT, ...barks, RIGHT, RIGHT, RIGHT, ...barks]],
  ["jumps up and down", 60, ["jump", ...barks]],
  ["stays where they are", 300, barks],
] satisfies [string, number, DuelAction[]][])(
  "meets somebody who %s in a rhythm and barks all the time",
  (_, everyMs, keys) => {
    const lost = DUEL_CHARACTER_IDS.filter((__, rival) => {
      const wins = [1, 4, 8].filter((player) => {
        let step = 0;
        const hop = () => {
          const press = (step++ * barkDuelMatch.play!.stepMs) / everyMs;
          return Number.isInteger(press) ? [keys[press % keys.length]!] : [];
        };
        return playMatch(barkDuelMatch, hop, 10 * rival + player, "artificial-intelligence") === "win";
      });
      return wins.length > 1;
    });
    expect(lost).toEqual([]);
  },
);
