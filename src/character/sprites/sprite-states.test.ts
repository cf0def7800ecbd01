/*
 * Covers how states map to actions, how a list of allowed states widens, and when sprites may
 * stand in for a skeletal clip.
 */
import { expect, test } from "vitest";
import { spritePack } from "./sprite-pack.fixture";
import { buildSpriteStateIndex, expandAllowedSpriteStates, isSpriteUsableInRenderMode } from "./sprite-states";

test("an action added later takes over only the states that it names", () => {
  const pack = spritePack();
  // Added last, "custom" is indexed last and overwrites "walk", but "skeletalWalk" keeps its old
  // entry.
  pack.actions.custom = { ...pack.actions.walk!, stateAliases: ["walk"] };
  const index = buildSpriteStateIndex(pack);
  expect([index.get("walk")?.actionId, index.get("skeletalWalk")?.actionId]).toEqual(["custom", "walk"]);
});

test("an allowed alias or action id brings all the action's aliases", () => {
  // The given names come first and are not repeated when the aliases are appended.
  expect(expandAllowedSpriteStates(["skeletalWalk"], spritePack())).toEqual(["skeletalWalk", "walk"]);
  expect(expandAllowedSpriteStates(["side"], spritePack())).toEqual(["side", "walkRight"]);
  expect(expandAllowedSpriteStates(null, spritePack())).toBeNull();
});

// A list, even an empty one, settles the matter alone; mode and rig count only without one.
test.each([
  [["walk"], "skeletal", true, true],
  [[], "transform", false, false],
  [null, "skeletal", true, false],
  [null, "skeletal", false, true],
  [null, "transform", true, true],
] as const)("allowed %j in %s mode, rigged: %s, uses the sprite: %s", (allowed, mode, isRigged, isUsable) => {
  expect(isSpriteUsableInRenderMode("walk", allowed, mode, isRigged)).toBe(isUsable);
});
