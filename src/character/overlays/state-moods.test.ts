import { describe, expect, it } from "vitest";
import { ACTION_FACES } from "./action-faces";
import { activityCueType, expressionTypeForState } from "./expression-types";
import { cueForState, faceMoodForState } from "./state-moods";

describe("what a state does to the face", () => {
  it.each([
    ["exprHeartEyes", "heartEyes", null, "heart"],
    ["exprhearteyes", null, null, undefined],
    ["sleepInBed", null, "sleep", "closed"],
    ["lieSleep", null, null, "closed"],
    ["animalQuadRest", null, null, "closed"],
    ["spinKick", null, "impact", "stern"],
    ["skeletalKnockAway", null, null, "squeezed"],
    ["dead", null, null, "crossed"],
    ["idle", null, null, undefined],
    ["constructor", null, null, undefined],
  ])("%s", (state, expression, cue, eyes) => {
    expect([expressionTypeForState(state), activityCueType(state), faceMoodForState(state)?.eyes]).toEqual([
      expression,
      cue,
      eyes,
    ]);
  });
});

it.each([...ACTION_FACES])("the beats of %s begin with it, are in order, and change the face", (_state, play) => {
  const starts = play.map(([from]) => from);
  expect(starts).toEqual([...new Set([0, ...starts])].toSorted((a, b) => a - b));
  expect(new Set(play.map(([, mood]) => mood)).size).toBeGreaterThan(1);
});

it("shows a cue only for its beats, on a clock that starts with the first of them", () => {
  const cueAt = (progress: number) => cueForState("blowKiss", progress, 1000, 77_000);
  expect(cueAt(0.3)).toBeNull();
  expect(cueAt(0.46)!.strength).toBeLessThan(0.2);
  expect(cueAt(0.76)).toEqual({ type: "blowKiss", time: expect.closeTo(310), strength: 1 });
  expect(cueAt(1)!.strength).toBe(0);
});
