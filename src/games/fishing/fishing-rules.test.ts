/*
 * Runs the duel's rules from prepared positions and checks the events, the catch meter and the
 * points that result. Most cases go through one helper, which holds the same keys for a stretch of
 * time and gathers the events of every step. Others step a whole match or compare the record's
 * JSON text. Rates and timings are checked against plain numbers, so a change of balance shows up
 * here.
 */
import { describe, expect, it } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { FISHING_STEP_MS } from "./constants";
import { duelWith } from "./duel.fixture";
import { sineOf } from "./exact-math";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "./fishing-input";
import { createFishingDuelState, stepFishingDuel } from "./fishing-rules";
import type { FishingDuelState } from "./fishing-state";
import { buildFishingSettlement } from "./scoring";

type Doing = { fish?: Partial<FishingInput>; rod?: Partial<FishingInput> };

/** Steps a duel in which p1 is the fish, and collects the types of its events. */
function run(start: FishingDuelState, durationMs: number, { fish, rod }: Doing = {}, stepMs = 10) {
  const inputs = { p1: { ...NEUTRAL_FISHING_INPUT, ...fish }, p2: { ...NEUTRAL_FISHING_INPUT, ...rod } };
  let state = start;
  const happened: string[] = [];
  // The last step is always a full one: a duration of 1 with the default step would still advance
  // 10 ms, so cases that need a single millisecond pass a step of 1 too.
  for (let time = 0; time < durationMs; time += stepMs) {
    state = stepFishingDuel(state, stepMs, inputs);
    // Each step starts with an empty event list, so events not collected here would be lost.
    happened.push(...state.events.map(({ type }) => type));
  }
  return { ...state, happened };
}

/**
 * The default pull is to the left, so moveX 1 braces against it and -1 goes along with it. 500 ms
 * on the hook is long enough for a perfect dash.
 */
const hooked = (tension: number, fish = {}) =>
  duelWith({ fish: { hooked: true, hookedMs: 500, pullSequence: 1, ...fish }, rod: { tension } });
/**
 * The hook is 22 to the right of where a new fish starts, and the net can be cast at once.
 */
const IN_REACH = { hookX: 230, hookY: 282, netCooldownMs: 0 };

it("computes the sine without the engine's", () => {
  // 3.1 and 3.2 lie on either side of pi, and 141.7 is more than 22 full turns.
  for (const angle of [0, 0.2, 3.1, 3.2, 6, 141.7]) expect(sineOf(angle)).toBeCloseTo(Math.sin(angle), 10);
});

it("writes the record as friends' machines hash it, also after a step", () => {
  const state = createFishingDuelState({ mode: "versus", startingFishId: "p2" });
  // The text is compared, not the object, because the order of the keys counts. The 1000 ms are
  // cut to 250, which leaves 1200 of the 1450 ms of readiness. Event 1 was the round's start, so
  // the next id is 2.
  expect(JSON.stringify(stepFishingDuel(state, 1000))).toMatchInlineSnapshot(
    `"{"mode":"versus","controllers":{"p1":"human","p2":"human"},"startingFishId":"p2","roles":{"p1":"rod","p2":"fish"},"phase":"ready","roundIndex":0,"readyMs":1200,"remainingMs":32000,"transitionMs":0,"elapsedMs":250,"fish":{"x":208,"y":282,"energy":100,"dashCooldownMs":0,"hooked":false,"escapeCount":0,"dashFxMs":0,"dashDirectionX":1,"dashDirectionY":0,"moveX":0,"moveY":0,"hookImmunityMs":0,"struggling":false,"hookedMs":0,"pullX":-1,"pullY":0,"pullCommitMs":0,"pullSequence":0,"perfectDashFxMs":0,"perfectDashCount":0,"netSnareMs":0,"netEscapeFxMs":0},"rod":{"hookX":510,"hookY":248,"tension":0,"netCooldownMs":1400,"netWindupMs":0,"netFxMs":0,"netX":510,"netY":248,"linePulseMs":0,"reeling":false,"hookCooldownMs":0,"hookMissFxMs":0,"braceX":0,"braceY":0,"braceQuality":0,"goodBraceMs":0,"braceCount":0,"braceRewardedPullSequence":-1,"aiSeenPullSequence":-1,"aiBraceDelayMs":0,"aiBraceX":0,"aiBraceY":0},"tide":{"phase":"idle","sequenceIndex":0,"laneY":184,"directionX":1,"warningMs":0,"activeMs":0,"nextMs":8000,"affectingFish":false,"netCancelled":false,"flowX":0,"pullMultiplier":1},"scores":{"p1":{"total":0,"round":0,"technique":0,"captures":0,"escapes":0},"p2":{"total":0,"round":0,"technique":0,"captures":0,"escapes":0}},"records":[],"events":[],"nextEventId":2,"winnerId":null,"resultMessage":null}"`,
  );
  // A step without a usable duration changes nothing but still clears the events, so the round's
  // start is not reported twice.
  for (const dtMs of [0, -1, Number.NaN]) expect(stepFishingDuel(state, dtMs)).toEqual({ ...state, events: [] });
});

it("plays both rounds with swapped roles, and calls equal play a draw", () => {
  let state = createFishingDuelState({ mode: "versus" });
  const steps: Record<string, number> = {};
  for (const turn = countTurns(10_000, "the end of the match"); state.phase !== "match-over"; turn()) {
    // Only the second round is counted, which also shows that the clocks were set anew after the
    // first.
    if (state.roundIndex === 1) steps[state.phase] = (steps[state.phase] ?? 0) + 1;
    state = stepFishingDuel(state, FISHING_STEP_MS);
  }
  // A step is about 16.67 ms, so 1450 ms of readiness take 87 steps, the round's 32000 ms take
  // 1920 and the 2350 ms after it 141.
  expect(steps).toEqual({ ready: 87, playing: 1920, resolving: 46, "round-over": 141 });
  expect(state.records.map(({ winnerId }) => winnerId)).toEqual(["p1", "p2"]);
  // Each round uses 11 ids: its start, its end, and three events for each of three currents. Two
  // rounds make 22, so the end of the match is 23.
  expect(state.events).toEqual([{ type: "match-over", id: 23 }]);
  expect(buildFishingSettlement(state)).toEqual({
    mode: "versus",
    outcomeForLocalPlayer: "draw",
    score: { p1: 1, p2: 1, p1Technique: 73, p2Technique: 73 },
  });
});

describe("the hook", () => {
  it("takes a fish in reach and reels in the same step", () => {
    const { rod, happened } = run(duelWith({ rod: IN_REACH }), 10, { rod: { primaryPressed: true } });
    expect(happened).toEqual(["hooked"]);
    // A fresh hook sets the meter to 16, and reeling at 38 a second adds 0.38 in the same 10 ms.
    expect(rod.tension).toBeCloseTo(16.38);
  });

  it.each([
    ["out of reach", duelWith()],
    ["that has just escaped", duelWith({ rod: IN_REACH, fish: { hookImmunityMs: 1500 } })],
  ])("misses a fish %s again and again while the button is held", (_, state) => {
    // A held button tries again after each hook cooldown, three times in 800 ms. The immunity of
    // 1500 ms outlasts the whole run.
    expect(run(state, 800, { rod: { primaryHeld: true } }).happened).toEqual(Array(3).fill("hook-missed"));
  });

  // The numbers are changes of the meter per second.
  it.each<[string, Doing, number]>([
    ["slack", {}, -4],
    ["reeling", { rod: { primaryHeld: true } }, 38],
    ["a good brace", { rod: { primaryHeld: true, moveX: 1 } }, 46],
    ["a wrong brace", { rod: { primaryHeld: true, moveX: -1 } }, 22],
    ["a struggle", { fish: { primaryHeld: true } }, -34],
    ["a struggle against a wrong brace", { fish: { primaryHeld: true }, rod: { moveX: -1 } }, -42],
  ])("under %s changes its tension by the right rate", (_, doing, rate) => {
    // One step goes first, so that the measured stretch starts with the keys already in effect.
    // Slack then gives -4 * 0.4, a loss of 1.6 in 400 ms.
    const before = run(hooked(50), 10, doing);
    expect(run(before, 400, doing).rod.tension - before.rod.tension).toBeCloseTo(rate * 0.4);
  });

  it("rewards a good brace once for each pull", () => {
    // The fish gives no direction, so its pull stays the same and cannot earn a second reward.
    const { happened } = run(hooked(20), 2000, { fish: { primaryHeld: true }, rod: { primaryHeld: true, moveX: 1 } });
    expect(happened).toEqual(["brace-perfect"]);
  });
});

// The numbers are the meter after the dash. At 60 it is inside the green zone, so those dashes
// fall short of perfect for other reasons: too little time on the hook, or no struggle. A perfect
// dash takes 50, which leaves almost nothing of 50.2 and frees the fish.
it.each<[string, FishingDuelState, Partial<FishingInput>, number, string[]]>([
  ["without a direction", hooked(60), { moveX: 0 }, 60, []],
  ["without the energy", hooked(60, { energy: 23 }), { primaryHeld: true }, 60, []],
  ["right after the hook", hooked(60, { hookedMs: 100 }), { primaryHeld: true }, 52, ["fish-dash"]],
  ["without a struggle", hooked(60), {}, 38, ["fish-dash"]],
  ["on a loose line", hooked(10), {}, 4, ["fish-dash"]],
  ["in the green zone", hooked(70), { primaryHeld: true }, 20, ["fish-dash", "perfect-dash"]],
  [
    "at the start of the green zone",
    hooked(50.2),
    { primaryHeld: true },
    0,
    ["fish-dash", "perfect-dash", "fish-escaped"],
  ],
])("a dash %s", (_, state, input, tension, happened) => {
  // In 1 ms even a struggle moves the meter by only 0.034, too little to blur the effect of the
  // dash at one decimal.
  const after = run(state, 1, { fish: { moveX: -1, secondaryPressed: true, ...input } }, 1);
  expect(after.happened).toEqual(happened);
  expect(after.rod.tension).toBeCloseTo(tension, 1);
});

describe("the net", () => {
  // The key is down for a single step. The event of the cast belongs to this run, so the lists
  // below begin with the net's opening.
  const cast = (fish = {}) => run(duelWith({ rod: IN_REACH, fish }), 10, { rod: { abilityPressed: true } });

  it("hooks a fish that stays in it", () => {
    expect(run(cast(), 600)).toMatchObject({ happened: ["net-active", "net-snared", "hooked"], rod: { tension: 16 } });
  });

  it("lets go of a fish that dashes out, or that has just escaped", () => {
    expect(run(run(cast(), 400), 10, { fish: { moveX: -1, secondaryPressed: true } }).happened).toEqual([
      "net-broken",
      "fish-dash",
    ]);
    // The immunity outlasts the 1310 ms of both runs, so the snare ends without a hook.
    expect(run(cast({ hookImmunityMs: 1500 }), 1300).happened).toEqual(["net-active", "net-snared", "net-broken"]);
  });
});

it("lets a current push the fish in its lane, unless an open net holds the water back", () => {
  // The round is 7990 ms old, so the first step of 10 ms reaches the first current's warning at
  // 8000. The fish waits in that current's lane, at y 184.
  const inLane = { remainingMs: 24_010, fish: { y: 184 } };
  const drifted = run(duelWith(inLane), 5000);
  expect(drifted.happened).toEqual(["tide-warning", "tide-active", "tide-ended"]);
  expect(drifted.fish.x).toBeCloseTo(208 + 46 * 3.2);
  // The round is now 9000 ms old, and the net stays open for 720 ms, longer than the 200 ms of the
  // run.
  const netted = run(duelWith({ ...inLane, remainingMs: 23_000, rod: { netX: 208, netY: 184, netFxMs: 720 } }), 200);
  expect(netted).toMatchObject({ fish: { x: 208 }, tide: { netCancelled: true, affectingFish: false } });
});

// The points are the technique of the fish, p1, and then of the angler.
it.each([
  ["a capture", 10_001, { energy: 40, escapeCount: 1 }, { tension: 100, braceCount: 2 }, [25, 62], "fish-captured"],
  [
    "a capture as the time runs out",
    1,
    { escapeCount: 9, perfectDashCount: 20 },
    { tension: 100 },
    [90, 100],
    "fish-captured",
  ],
  [
    "a time-out on the hook",
    1,
    { escapeCount: 2, perfectDashCount: 1 },
    { tension: 40, braceCount: 1 },
    [89, 16],
    "round-over",
  ],
])("scores %s", (_, remainingMs, fish, rod, points, event) => {
  // The angler must reel: 1 ms of slack would lower a meter of 100 to 99.996, and there would be
  // no capture. Where 1 ms remains, the same step ends the round, and a full meter goes before the
  // clock.
  const { scores, happened } = run(
    duelWith({ remainingMs, fish: { hooked: true, ...fish }, rod }),
    1,
    { rod: { primaryHeld: true } },
    1,
  );
  expect([scores.p1.technique, scores.p2.technique]).toEqual(points);
  expect(happened).toEqual([event]);
});
