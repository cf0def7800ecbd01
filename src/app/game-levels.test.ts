import { describe, expect, it } from "vitest";
import { AI_DIFFICULTY_IDS } from "../games/host/session/ai-difficulty";
import type { GameMatch } from "../games/kit/game-match.fixture";
import { IDLERS, winRate } from "../games/kit/game-players.fixture";

const MATCHES = { casual: 12, idle: 3 };
/** So few matches can't tell two neighboring levels apart for certain. */
const SLACK = 0.25;

const fixtures = import.meta.glob<Record<string, GameMatch<unknown, unknown>>>("../games/**/*-match.fixture.ts", {
  eager: true,
});
const games = Object.values(fixtures)
  .flatMap((exported) => Object.entries(exported))
  .filter(([, { play }]) => play);

describe.each(games)("%s", (_, match) => {
  it("is harder at each level for a casual player", () => {
    const rates = AI_DIFFICULTY_IDS.map((id) => winRate(match, "casual", id, MATCHES.casual)!);
    expect(rates[0]).toBeGreaterThan(rates[3]!);
    for (const [level, rate] of rates.slice(1).entries()) expect(rate).toBeLessThanOrEqual(rates[level]! + SLACK);
  });

  it.each(IDLERS)("is not won by a player who %s", (idler) => {
    expect(winRate(match, idler, "homo-sapiens", MATCHES.idle) ?? 0).toBeLessThanOrEqual(1 / 3 + SLACK);
    expect(winRate(match, idler, "artificial-intelligence", MATCHES.idle) ?? 0).toBeLessThanOrEqual(0.1 + SLACK);
  });
});
