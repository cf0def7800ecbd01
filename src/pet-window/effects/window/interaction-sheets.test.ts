/*
 * Checks which frame of an interaction's sheet is drawn, what comes back before the sheet has
 * loaded, and which reaction a character shows. The tests share the one sheet cache of the module,
 * so the test that needs an absent sheet runs before the one that loads them all.
 */
import { expect, it } from "vitest";
import { INTERACTION_STATES } from "../../../rig/clips/interaction-states";
import { coverage, drawn } from "../../../shell/window/pixels.fixture";
import { createSurface } from "../../../shell/window/surface";
import { INTERACTION_EFFECTS, interactionReactionState } from "../interaction-effects";
import { drawInteractionFrame, loadInteractionSheet } from "./interaction-sheets";

it("draws nothing until the sheet is there, then the frame of the moment", async () => {
  const context = createSurface(300, 350);
  const draw = (progress: number, reducedMotion = false) =>
    drawInteractionFrame(context, "remoteWhip", progress, 300, 350, reducedMotion);
  expect([draw(0.5)?.ready, coverage(context)]).toEqual([false, 0]);
  await loadInteractionSheet("remoteWhip");
  // Progress outside 0..1 is held at the ends, and 1 gives the last frame, 9, not a tenth one past
  // it.
  expect([-1, 0.5, 1].map((progress) => draw(progress)?.frameIndex)).toEqual([0, 6, 9]);
  expect(draw(0.9, true)).toMatchObject({ frameIndex: 4, ready: true });
  expect(drawInteractionFrame(context, "walk", 0, 300, 350)).toBeNull();
});

it.each(INTERACTION_STATES)("%s has a sheet of ten frames that shows something under reduced motion", async (state) => {
  const sheet = await loadInteractionSheet(state);
  expect([sheet?.width, sheet?.height]).toEqual([2560, 256]);
  expect(
    coverage(drawn(300, 350, (context) => drawInteractionFrame(context, state, 0, 300, 350, true))),
  ).toBeGreaterThan(200);
});

it("lets a sprite pack react in its own way", () => {
  // Plain objects inherit a "constructor" key, so this id must fall back just as null does.
  const ids = ["purple-fashion-girl-v1", "constructor", null];
  expect(ids.map((id) => interactionReactionState(INTERACTION_EFFECTS.remoteBurgerCola, id))).toEqual([
    "drinkCola",
    "cheer",
    "cheer",
  ]);
});
