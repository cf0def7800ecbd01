/*
 * Plays one run through two games and records each end that advance reports.
 */
import { expect, it } from "vitest";
import { NO_ARCADE_INPUT } from "./arcade-rules";
import { ArcadeRun } from "./arcade-run";
import { CATCH_RULES } from "./catch/catch-rules";

it("shows each game's end once, and plays another game after a restart", () => {
  const run = new ArcadeRun(CATCH_RULES, 7, "homo-sapiens");
  const ends: number[] = [];
  for (const _game of [1, 2]) {
    // The frames go on past the game's end, where advance no longer calls back; a repeated end
    // would add a third entry.
    for (let frame = 0; frame < 1000; frame++)
      run.advance(5000, NO_ARCADE_INPUT, ({ outcome, rngState }) => outcome && ends.push(rngState));
    run.restart();
  }
  expect(ends).toHaveLength(2);
  expect(ends[0]).not.toBe(ends[1]);
});
