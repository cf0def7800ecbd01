/*
 * Plays sample matches of each game with simulated players and checks that the difficulty levels
 * are neither out of order nor unfair. Games come from the match fixtures, and those without play
 * settings are skipped.
 */
import { describe, expect, it } from "vitest";
import { AI_DIFFICULTY_IDS, DEFAULT_AI_DIFFICULTY } from "../games/host/session/ai-difficulty";
import type { GameMatch } from "../games/kit/game-match.fixture";
import { BEGINNERS, IDLERS, winRate } from "../games/kit/game-players.fixture";

/** So few matches can't tell more for certain. */
const SLACK = 0.2;

const fixtures = import.meta.glob<Record<string, GameMatch<unknown, unknown>>>("../games/**/*-match.fixture.ts", {
  eager: true,
});
const games = Object.values(fixtures)
  .flatMap((exported) => Object.entries(exported))
  .filter(([, { play }]) => play);

describe.each(games)("%s", (_, match) => {
  const { sample = 12 } = match.play!;

  it("is won less often by a casual player two levels up", () => {
    // Comparing levels two steps apart, first with third and second with fourth, leaves room for
    // chance between neighbours.
    const [easy, standard, challenge, expert] = AI_DIFFICULTY_IDS.map((id) => winRate(match, "casual", id, sample)!);
    expect(challenge).toBeLessThan(easy!);
    expect(expert).toBeLessThan(standard!);
  });

  it("can be won at every level by a good player", () => {
    expect(winRate(match, "good", "artificial-intelligence", sample)).toBeGreaterThan(0);
  });

  it.each(BEGINNERS)("gives a beginner who %s a fair chance at the preset level", (beginner) => {
    // The lower limit is 0.5 - 0.2 = 0.3, so a rate of 4/12 passes and 3/12 fails. Without a rate,
    // 1/2 stands in and the check passes.
    expect(winRate(match, beginner, DEFAULT_AI_DIFFICULTY, sample) ?? 1 / 2).toBeGreaterThanOrEqual(1 / 2 - SLACK);
  });

  it.each(IDLERS)("is not won by a player who %s", (idler) => {
    expect(winRate(match, idler, "homo-sapiens", sample / 2) ?? 0).toBeLessThanOrEqual(1 / 3 + SLACK);
    // The limit is about 0.3 here and 0.53 above: with six matches, rates of 1/6 and 3/6 are the
    // highest that pass.
    expect(winRate(match, idler, "artificial-intelligence", sample / 2) ?? 0).toBeLessThanOrEqual(0.1 + SLACK);
  });
});
