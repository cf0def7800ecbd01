import { expect, it } from "vitest";
import { AI_DIFFICULTY_IDS } from "../host/session/ai-difficulty";
import { type ArcadeRules, type ArcadeState, NO_ARCADE_INPUT } from "./arcade-rules";
import { ArcadeRun } from "./arcade-run";
import { BOUNCE_RULES } from "./bounce/rules";
import { CATCH_RULES } from "./catch/rules";
import { bouncePlayer, catchPlayer, playGames, type SimplePlayer, volleyballPlayer } from "./simple-players.fixture";
import { VOLLEYBALL_RULES } from "./volleyball/rules";

it("shows each game's end once, and plays another game after a restart", () => {
  const run = new ArcadeRun(CATCH_RULES, 7, "homo-sapiens");
  const ends: number[] = [];
  for (const _game of [1, 2]) {
    for (let frame = 0; frame < 1000; frame++)
      run.advance(5000, NO_ARCADE_INPUT, ({ outcome, rngState }) => outcome && ends.push(rngState));
    run.restart();
  }
  expect(ends).toHaveLength(2);
  expect(ends[0]).not.toBe(ends[1]);
});

function winsByDifficulty<State extends ArcadeState>(rules: ArcadeRules<State>, player: SimplePlayer<State>): number[] {
  return AI_DIFFICULTY_IDS.map(
    (difficulty) => playGames(rules, player, difficulty, 120).filter(({ outcome }) => outcome === "win").length,
  );
}

it.each([
  ["catch", () => winsByDifficulty(CATCH_RULES, catchPlayer)],
  ["volleyball", () => winsByDifficulty(VOLLEYBALL_RULES, volleyballPlayer)],
])("makes %s harder with every difficulty", (_, count) => {
  const wins = count();
  expect(wins).toEqual([...new Set(wins)].sort((a, b) => b - a));
});

it("lets the top of bounce be reached at every difficulty, and most often at the easiest", () => {
  const [easiest, ...others] = winsByDifficulty(BOUNCE_RULES, bouncePlayer);
  expect(Math.min(...others)).toBeGreaterThan(40);
  expect(Math.max(...others)).toBeLessThan(easiest!);
});
