/*
 * Plays the games' match fixtures with random input and checks that no state holds a NaN, that a
 * match reaches an outcome, and that the same seed gives the same end. All randomness comes from
 * seeds, so a seed named in a failure brings the same match back.
 */
import { describe, expect, it } from "vitest";
import { AI_DIFFICULTY_IDS, type AiDifficultyId } from "../games/host/session/ai-difficulty";
import type { GameMatch } from "../games/kit/game-match.fixture";
import { matchSeed } from "../games/kit/match-seed";
import { drawRandom } from "../games/kit/seeded-random";

const MATCHES_A_DIFFICULTY = 3;
/** A NaN spreads through a record, so not every step's needs to be searched. */
const STEPS_BETWEEN_SEARCHES = 20;

const fixtures = import.meta.glob<Record<string, GameMatch<unknown, unknown>>>("../games/**/*-match.fixture.ts", {
  eager: true,
});
/**
 * The label takes the folder below games, the third part of the path, and the name of the export.
 * Exports without maxSteps are helpers, not matches.
 */
const games = Object.entries(fixtures)
  .filter(([file]) => !file.includes("/kit/"))
  .flatMap(([file, exported]) =>
    Object.entries(exported)
      .filter(([, match]) => "maxSteps" in match)
      .map(([name, match]) => [`${file.split("/")[2]} (${name})`, match] as const),
  );

/**
 * Follows nested objects and arrays to their ends, so a state must not refer back to itself.
 */
function holdsNaN(value: unknown): boolean {
  return typeof value === "object" && value !== null ? Object.values(value).some(holdsNaN) : Number.isNaN(value);
}

function play(match: GameMatch<unknown, unknown>, seed: number, difficulty: AiDifficultyId): unknown {
  // The input draws from a random state of its own, apart from the seed given to the match.
  const hands = { rngState: matchSeed(seed, 1) };
  let state = match.create(seed, difficulty);
  for (let step = 0; step < match.maxSteps && !match.outcome(state); step++) {
    state = match.step(
      state,
      match.randomInput(() => drawRandom(hands), state),
    );
    if (step % STEPS_BETWEEN_SEARCHES === 0 && holdsNaN(state)) expect.fail(`NaN at step ${step} of seed ${seed}`);
  }
  return state;
}

describe.each(games)("the rules of %s under random input", (_, match) => {
  it.each(AI_DIFFICULTY_IDS)("stay sound and come to an end against %s", (difficulty) => {
    for (let index = 0; index < MATCHES_A_DIFFICULTY; index++) {
      // Gives each difficulty seeds of its own: the second one, at index 1, uses 3, 4 and 5.
      const seed = matchSeed(20_240, index + MATCHES_A_DIFFICULTY * AI_DIFFICULTY_IDS.indexOf(difficulty));
      const end = play(match, seed, difficulty);
      expect(holdsNaN(end), `NaN at the end of seed ${seed}`).toBe(false);
      if (!match.endless) expect(match.outcome(end), `seed ${seed} ends`).not.toBeNull();
    }
  });

  it("replay from the seed and the inputs", () => {
    expect(play(match, 77, "homo-sapiens")).toEqual(play(match, 77, "homo-sapiens"));
  });
});
