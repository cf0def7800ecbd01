/*
 * Checks the coach's lines in English against duels built by duelWith, where p1 is the fish and p2
 * the angler. Each case names only the state it changes and the fields it expects, so
 * toMatchObject leaves the rest of the coach's answer unchecked.
 */
import { expect, it } from "vitest";
import { braceArrow, describeFishingCoach, type FishingCoach } from "./coach";
import { duelWith } from "./duel.fixture";

type Case = [name: string, changes: Parameters<typeof duelWith>[0], expected: Partial<FishingCoach>];

/**
 * Hooked for 500 ms is past the grace of 450 ms, and a tension of 60 lies between 50 and 78. The
 * argument is spread last, so a case can replace hookedMs, as the one with 300 ms does.
 */
const inGreenZone = (fish: object) => ({ fish: { hooked: true, hookedMs: 500, ...fish }, rod: { tension: 60 } });
const LOST_AS_FISH = [{ roundNumber: 1, roles: { p1: "fish", p2: "rod" }, winnerId: "p2", capture: true } as const];

it("points the brace against the pull", () => {
  // A pull of -1 to the left asks for a brace to the right. In the second pair both axes count,
  // and the vertical arrow comes first. In the third, 0.3 is too weak on either axis, which leaves
  // the neutral arrow.
  expect([braceArrow(-1, 0), braceArrow(0.7, -0.7), braceArrow(0.3, 0.3)]).toEqual(["→", "↓←", "↔"]);
});

it.each<Case>([
  [
    "in the green zone",
    inGreenZone({ energy: 24 }),
    { headline: "Green zone! Press G to break free.", timingReady: true, skillReady: true },
  ],
  [
    "in the green zone with less energy than a dash asks",
    inGreenZone({ energy: 20 }),
    { headline: "Hooked! Hold F and fight back.", skillLabel: "Recover energy first", timingReady: false },
  ],
  ["just hooked", inGreenZone({ hookedMs: 300 }), { skillLabel: "Preparing…", timingReady: false }],
  [
    "after a dash",
    { fish: { dashCooldownMs: 2440, netSnareMs: 50 } },
    { skillLabel: "Ready in 2.4s", headline: "Keep moving. Make the hook chase you." },
  ],
  [
    "under a falling net",
    { fish: { hooked: true }, rod: { netWindupMs: 100 } },
    { headline: "Net incoming! Leave the gold circle." },
  ],
  ["in a current", { tide: { phase: "active", directionX: -1 } }, { tideNote: "Current flowing ←" }],
  ["that was caught", { phase: "resolving", records: LOST_AS_FISH }, { headline: "Your opponent takes this round." }],
])("coaches a fish %s", (_, changes, expected) => {
  expect(describeFishingCoach(duelWith(changes), "p1", "en")).toMatchObject(expected);
});

it.each<Case>([
  ["in reach", { rod: { hookX: 250, hookY: 282 } }, { headline: "In range! Press F to hook.", skillReady: false }],
  [
    "with a wrong brace",
    { fish: { hooked: true }, rod: { braceQuality: -0.7 } },
    { headline: "Hold F · brace →", detail: "Other way! Brace against the pull." },
  ],
  [
    "before the next round",
    { phase: "ready", records: LOST_AS_FISH },
    { headline: "Move the hook close to the fish.", result: "Caught them! This round is yours." },
  ],
  ["after the match", { phase: "match-over", winnerId: "p2" }, { headline: "You win the duel!" }],
])("coaches an angler %s", (_, changes, expected) => {
  expect(describeFishingCoach(duelWith(changes), "p2", "en")).toMatchObject(expected);
});
