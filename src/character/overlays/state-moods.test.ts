/*
 * Checks which look and which cue a state gives at a progress of its time, and that the beats
 * written for the actions are well formed.
 */
import { expect, it } from "vitest";
import { ACTIONS } from "../../actions/actions";
import type { BodyAction } from "../../actions/body-action";
import type { AnimationState } from "../../rig/clips/clip";
import { cueForState, faceMoodForState } from "./state-moods";

it.each<[AnimationState, string | undefined]>([
  ["exprHeartEyes", "heart"],
  ["sleepInBed", "closed"],
  ["spinKick", "stern"],
  ["skeletalKnockAway", "squeezed"],
  ["weapon:jade-staff:up", "stern"],
  ["dead", "crossed"],
  ["idle", undefined],
])("in the middle of %s the eyes are %s", (state, eyes) => {
  expect(faceMoodForState(state)?.eyes).toBe(eyes);
});

const PLAYS = Object.entries<BodyAction>(ACTIONS).flatMap(([state, { play }]) =>
  play ? [[state, play] as const] : [],
);

it.each(PLAYS)("the beats of %s begin with it, are in order, and change the face", (_state, play) => {
  const starts = play.map(([from]) => from);
  // Adding 0, dropping repeats and sorting must change nothing. Starts of 0, 0.4, 0.2 would fail,
  // and so would a list that begins at 0.1.
  expect(starts).toEqual([...new Set([0, ...starts])].toSorted((a, b) => a - b));
  expect(new Set(play.map(([, mood]) => mood)).size).toBeGreaterThan(1);
});

it("shows a cue only for its beats, on a clock that starts with the first of them", () => {
  // The large `now` must not reach the result: at 760 ms the cue's time is 310, counted from its
  // first beat at 450 ms.
  const cueAt = (progress: number) => cueForState("blowKiss", progress, 1000, 77_000);
  expect(cueAt(0.3)).toBeNull();
  expect(cueAt(0.46)!.strength).toBeLessThan(0.2);
  expect(cueAt(0.76)).toEqual({ type: "blowKiss", time: expect.closeTo(310), strength: 1 });
  expect(cueAt(1)!.strength).toBe(0);
});
