/*
 * Checks which states get a piece of furniture and how far a piece pulls a skeleton's root bone
 * towards its seat over a clip.
 */
import { expect, it } from "vitest";
import { createBone } from "../../rig/skeleton/definition";
import { DEFAULT_HUMAN_SKELETON } from "../../rig/skeleton/presets";
import { ACTION_FURNITURE, furnitureForState, furnitureRootOffset } from "./action-furniture";

const skeleton = { ...DEFAULT_HUMAN_SKELETON, rootId: "root", bones: [createBone("root", null, 0.5, 0.5, 0, 0.1)] };
/**
 * The root, bound at the middle of this box, lies at (100, 200). On a 300 by 350 canvas the anchor
 * (0.5, 0.8) is (150, 280), so the full pull is (50, 80).
 */
const layout = { x: 0, y: 100, width: 200, height: 200 };

it("furnishes humans only", () => {
  const states = ["sit", "sleep", "lieSleep", "sleepInBed"] as const;
  expect(states.map((state) => furnitureForState(state, "human")?.id)).toEqual(["chair", "sofa", "bed", undefined]);
  expect(furnitureForState("sleep", "quadruped")).toBeNull();
});

// The chair's times 0.31 and 0.835 are the midpoints of its ramps, 0.14 to 0.48 and 0.7 to 0.97,
// where smoothstep gives one half.
it.each([
  ["chair", 0.1, 0],
  ["chair", 0.31, 0.5],
  ["chair", 0.6, 1],
  ["chair", 0.835, 0.5],
  ["chair", 1, 0],
  ["bed", 0, 1],
] as const)("the %s at time %f pulls the root %f of the way", (id, time, share) => {
  const piece = { ...ACTION_FURNITURE[id], skeletalRootAnchor: { x: 0.5, y: 0.8 } };
  expect(furnitureRootOffset(piece, skeleton, layout, 300, 350, time)).toEqual({
    x: expect.closeTo(50 * share),
    y: expect.closeTo(80 * share),
    weight: expect.closeTo(share),
  });
});

it("doesn't move a skeleton that has no root", () => {
  expect(furnitureRootOffset(ACTION_FURNITURE.bed, { ...skeleton, bones: [] }, layout, 300, 350, 0.5)).toEqual({
    x: 0,
    y: 0,
    weight: 0,
  });
});
