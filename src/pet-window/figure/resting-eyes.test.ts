/*
 * Steps a clock by single milliseconds and compares each change of mood with the time foretold for
 * it.
 */
import { expect, it } from "vitest";
import { RestingEyes } from "./resting-eyes";

it("tells when the eyes change next, so that no blink and no glance is missed between two frames", () => {
  const eyes = new RestingEyes(() => 0);
  const changes: number[] = [];
  for (let now = 0, mood = eyes.moodAt(0), due = eyes.changesAt(0); now < 20_000; now++) {
    const next = eyes.moodAt(now);
    if (next !== mood) changes.push(now - due);
    // Renewed only after the comparison above, which needs the time foretold earlier.
    if (now >= due) due = eyes.changesAt(now);
    mood = next;
  }
  expect(changes.length).toBeGreaterThan(10);
  expect(new Set(changes)).toEqual(new Set([0]));
});
