/*
 * Pins the two lookups that choose a picture: which frame shows at a given progress, and which
 * action draws a gait toward a facing. Packs come fresh from the fixture, with only the fields
 * under test added.
 */
import { expect, test } from "vitest";
import { resolveLocomotionAction, spriteFrameIndex } from "./sprite-frames";
import { LOCOMOTION_DIRECTIONS, spritePack } from "./sprite-pack.fixture";

// With weights 1 and 3, progress 0.25 reaches exactly 1 of 4, and a frame ends where its weight is
// reached, so frame 1 shows. A zero weight or a surplus one makes all weights ignored: 0.3 of 2
// equal frames is frame 0.
test.each([
  [0.2, 2, [1, 3], 0],
  [0.25, 2, [1, 3], 1],
  [1, 2, [1, 3], 1],
  [0.3, 2, [0, 3], 0],
  [0.3, 2, [1, 3, 1], 0],
  [0.5, 10, undefined, 5],
  [7, 10, undefined, 9],
  [-1, 0, undefined, 0],
])("progress %d of %i frames weighted %j shows frame %i", (progress, count, weights, index) => {
  expect(spriteFrameIndex(progress, count, weights)).toBe(index);
});

test("a direction table serves the left-hand facings mirrored", () => {
  const pack = { ...spritePack(), locomotionDirections: LOCOMOTION_DIRECTIONS };
  // "backLeft" is looked up as "backRight", which the table gives to "side"; the changed direction
  // is what sets `mirrored`.
  expect(resolveLocomotionAction(pack, "run", "backLeft")).toEqual({ actionId: "side", mirrored: true });
  expect(resolveLocomotionAction(pack, "walk", "frontRight")).toEqual({ actionId: "walk", mirrored: false });
  expect(resolveLocomotionAction(pack, "jump", "left")).toBeNull();
});

test.each([
  ["left", {}, { actionId: "side", mirrored: false }],
  ["right", {}, { actionId: "side", mirrored: true }],
  ["right", { mirrorForOppositeFacing: false }, null],
  ["left", { actionId: "missing" }, null],
  ["frontLeft", {}, null],
] as const)("facing %s, a left-facing variant with %j gives %j", (facing, changes, expected) => {
  // Only "left" and "right" can use a variant, so "frontLeft" gives null even though the action
  // exists.
  const walk = { actionId: "side", sourceFacing: "left", mirrorForOppositeFacing: true, ...changes } as const;
  expect(resolveLocomotionAction({ ...spritePack(), locomotionVariants: { walk } }, "walk", facing)).toEqual(expected);
});
