/*
 * Checks how ClawControls merges button, keys, pointer and queued click, calling take step after
 * step because priorities and forgotten requests only show across calls.
 */
import { expect, it } from "vitest";
import { NEUTRAL_PLAYER_INPUT as NO_KEYS } from "../kit/player-input";
import { ClawControls } from "./claw-controls";
import { type ClawState, createClawState } from "./claw-state";

const aiming: ClawState = { ...createClawState({ seed: 1 }), phase: "aiming" };

it("lets a held button override the keys, and a key forget the pointer", () => {
  const controls = new ClawControls();
  const move = (moveX: -1 | 0 | 1) => controls.take({ ...NO_KEYS, moveX }, aiming).moveX;
  controls.pointAt(484);
  expect(move(0)).toBe(0);
  // Clamped to the right end of the rail, so the pull stays rightward until the key clears it.
  controls.pointAt(2000);
  expect([move(0), move(-1), move(0)]).toEqual([1, -1, 0]);
  controls.holdButton(1);
  expect(move(-1)).toBe(1);
});

it("hands a click to one step, and none that came while the claw was busy", () => {
  const controls = new ClawControls();
  controls.queueDrop();
  expect([1, 2].map(() => controls.take(NO_KEYS, aiming).dropPressed)).toEqual([true, false]);
  controls.queueDrop();
  controls.holdButton(1);
  // A single busy step wipes both the queued click and the held button.
  controls.take(NO_KEYS, { ...aiming, phase: "lifting" });
  expect(controls.take(NO_KEYS, aiming)).toEqual({ moveX: 0, dropPressed: false });
});
