import { describe, expect, it } from "vitest";
import { activityCueType, expressionTypeForState } from "./expression-types";
import { faceMoodForState } from "./state-moods";

describe("what a state does to the face", () => {
  it.each([
    ["exprHeartEyes", "heartEyes", null, "heart"],
    ["exprhearteyes", null, null, undefined],
    ["sleepInBed", null, "sleep", "closed"],
    ["lieSleep", null, null, "closed"],
    ["animalQuadRest", null, null, "closed"],
    ["spinKick", null, "impact", "stern"],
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
