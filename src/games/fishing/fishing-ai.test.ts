/*
 * Tests the AI in both roles through its inputs, and once through whole rounds. As the AI draws no
 * random numbers, each case has one exact answer.
 */
import { expect, it } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { FISHING_STEP_MS } from "./constants";
import { duelWith } from "./duel.fixture";
import { fishAiInput, rodAiBrace, rodAiInput } from "./fishing-ai";
import { createFishingDuelState, stepFishingDuel } from "./fishing-rules";

it("lands a fish that only drifts the sooner, the higher its skill", () => {
  const timesLeft = AI_DIFFICULTY_IDS.map((difficulty) => {
    let state = createFishingDuelState();
    for (const turn = countTurns(10_000, "the end of the round"); !state.records.length; turn())
      state = stepFishingDuel(state, FISHING_STEP_MS, {}, getAiDifficultyProfile(difficulty).skill);
    return state.remainingMs;
  });
  // More time left means an earlier catch. Equal times pass as well.
  expect(timesLeft).toEqual(timesLeft.toSorted((a, b) => a - b));
});

// The first pull needs 180 + 20 = 200 ms, so 190 ms is too soon. By the ninth, familiarity cuts
// 180 ms to 18. The eleventh takes 22 ms and is the one in twelve that is braced the wrong way.
it.each([
  [1, 190, 0],
  [1, 200, 1],
  [2, 180, 0],
  [9, 20, 1],
  [11, 22, -1],
])("answers pull %d after %d ms with a brace of %d", (pullSequence, afterMs, moveX) => {
  const state = duelWith({ fish: { hooked: true, pullSequence } });
  rodAiBrace(state, afterMs);
  expect(rodAiInput(state).moveX).toBe(moveX);
});

it("as a fish fights in the green zone for the pulls that it attends to", () => {
  const onPull = (pullSequence: number) =>
    fishAiInput(duelWith({ fish: { hooked: true, hookedMs: 500, pullSequence }, rod: { tension: 60 } }), 0.54);
  expect([onPull(3), onPull(23)]).toMatchObject([
    { primaryHeld: true, secondaryPressed: true },
    { primaryHeld: false, secondaryPressed: false },
  ]);
});

// The lane is too far off to ride at once, so the fish first swims up to it. A current towards the
// hook is ignored, and the fish flees.
it("as a fish makes for a current that leads away from the hook", () => {
  const inCurrent = (directionX: number) =>
    fishAiInput(duelWith({ tide: { phase: "active", laneY: 184, directionX } }));
  expect([inCurrent(-1), inCurrent(1)]).toMatchObject([
    { moveX: 0, moveY: -1 },
    { moveX: -1, moveY: 1 },
  ]);
});
