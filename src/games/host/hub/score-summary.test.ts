/*
 * Checks which figure of a score is chosen for the summary, and that a score without a known name
 * gives an empty one.
 */
import { expect, it } from "vitest";
import { formatScoreSummary } from "./score-summary";

// Halves round up, so 12.5 becomes 13, while 61,400 ms is 61.4 seconds and becomes 61.
it.each<[Record<string, number>, string]>([
  [{ collected: 20, target: 20, livesRemaining: 1 }, "20個キャッチ"],
  [{ playerHp: 12.5, opponentHp: 0 }, "13 : 0"],
  [{ p1: 9, p2: 4200, lines: 6, pieces: 40 }, "6ライン"],
  [{ elapsedMs: 61_400, totalPieces: 9 }, "タイム 61秒"],
  [{ p1: 3, fromALaterVersion: 1 }, ""],
])("sums up %j as '%s'", (score, summary) => expect(formatScoreSummary(score, "ja")).toBe(summary));
