/*
 * Pins down where the character stands, how visible it is and which step a scene's cue has
 * reached, at chosen moments after the start. Both helpers keep the numbers easy to follow: a
 * one-second entry, and times counted from the start.
 */
import { expect, it } from "vitest";
import { getSustainedActivity } from "./activity-catalog";
import { getSustainedActivityCharacterFrame, getSustainedActivitySceneFrameIndex } from "./scene-timeline";
import type { SustainedActivity, SustainedActivityPresentation } from "./sustained-activity";

/**
 * Still has the state "cook", so the cue runs on that activity's 3200 ms cycle.
 */
const cooking = (presentation: Partial<SustainedActivityPresentation> = {}): SustainedActivity => ({
  ...getSustainedActivity("cook")!,
  entryDurationMs: 1000,
  presentation: { characterScale: 1, offsetX: 5, offsetY: 0, ...presentation },
});
/**
 * The start isn't zero, so code that forgot to subtract it would fail.
 */
const after = (elapsedMs: number, reducedMotion = false) => ({
  startedAt: 500,
  timestamp: 500 + elapsedMs,
  reducedMotion,
});

it("lets the character settle into place, at once under reduced motion", () => {
  const inPlace = { characterScale: 1, offsetX: 5, offsetY: 0 };
  // A time before the start gives the opening pose, not one beyond it.
  expect(getSustainedActivityCharacterFrame(cooking(), after(-20))).toEqual({
    characterScale: 0.965,
    offsetX: 5,
    offsetY: 8,
    alpha: 0,
  });
  // Reduced motion drops the movement, but the character is still transparent at the start.
  expect(getSustainedActivityCharacterFrame(cooking(), after(0, true))).toEqual({ ...inPlace, alpha: 0 });
  expect(getSustainedActivityCharacterFrame(cooking(), after(340))).toEqual({ ...inPlace, alpha: 1 });
});

it.each([
  [{ revealWithHold: true }, [0, 1]],
  [{ fadeBehindScene: true }, [1, 0]],
  [{ revealWithHold: true, fadeBehindScene: true }, [0, 0]],
])("with %o the character's alpha is %j before and after the hold picture comes in", (flags, alphas) => {
  expect([480, 900].map((ms) => getSustainedActivityCharacterFrame(cooking(flags), after(ms)).alpha)).toEqual(alphas);
});

it("takes a photo's placement as a whole", () => {
  const activity = cooking({
    fadeBehindScene: true,
    photoPresentation: { characterScale: 0.4, offsetX: 0, offsetY: 0 },
  });
  // The ordinary fadeBehindScene would make alpha 0 at 900 ms; the photo's placement doesn't
  // inherit it.
  expect(getSustainedActivityCharacterFrame(activity, after(900), "photo")).toMatchObject({
    characterScale: 0.4,
    alpha: 1,
  });
  expect(getSustainedActivityCharacterFrame(cooking(), after(900), "photo").characterScale).toBe(1);
});

it("steps a cue ten times a cycle, and holds it under reduced motion", () => {
  // A step lasts 3200 / 10 = 320 ms, and 6400 ms is two full cycles, back at step 0.
  const steps = [0, 319, 320, 3199, 6400].map((ms) => getSustainedActivitySceneFrameIndex(cooking(), after(ms)));
  expect(steps).toEqual([0, 0, 1, 9, 0]);
  // Without reduced motion this moment would give step 1.
  expect(getSustainedActivitySceneFrameIndex(cooking(), after(320, true))).toBe(5);
});
