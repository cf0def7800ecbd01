/*
 * Follows a stored clip from its creation, as a starter or custom clip, through copying to the
 * animation that is played. New clips also go through the document's own validator, together with
 * the bone ids that they may pose.
 */
import { describe, expect, it } from "vitest";
import { isValidRigClip } from "../document/rig-clip";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import { BIRD_SKELETON, DEFAULT_HUMAN_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { key, pose } from "./authoring";
import { createStarterClip } from "./starter-clip";
import { storedClip } from "./stored-clip.fixture";
import { cloneRigClips, createCustomClip, rigClipToAnimation } from "./stored-clips";

const humanWithout = (boneId: string): SkeletonDefinition => ({
  ...DEFAULT_HUMAN_SKELETON,
  bones: DEFAULT_HUMAN_SKELETON.bones.filter(({ id }) => id !== boneId),
});

describe("the starter clip", () => {
  // The wave needs `armR`, `forearmR` and `handR`. A missing shoulder therefore keeps it, while a
  // missing hand falls back to the breath. That moves `spineMid`, or the root bone where there is
  // no `spineMid`, as in the bird.
  it.each([
    ["a human", DEFAULT_HUMAN_SKELETON, "starter-wave", "armR"],
    ["a human without a shoulder bone", humanWithout("shoulderR"), "starter-wave", "armR"],
    ["a human without a right hand", humanWithout("handR"), "starter-breathe", "spineMid"],
    ["a quadruped", QUADRUPED_SKELETON, "starter-breathe", "spineMid"],
    ["a bird", BIRD_SKELETON, "starter-breathe", "root"],
  ])("of %s can be stored", (_, skeleton, id, movingBone) => {
    const clip = createStarterClip(skeleton);
    expect(clip.id).toBe(id);
    expect(clip.keyframes[1]?.poses).toHaveProperty(movingBone);
    expect(isValidRigClip(clip, boneIdsOf(skeleton))).toBe(true);
  });

  it("shares nothing with the next one or with its copies", () => {
    const clip = createStarterClip(DEFAULT_HUMAN_SKELETON);
    const [copy] = cloneRigClips([clip]);
    const animation = rigClipToAnimation(clip);
    // Changes the innermost record, which a shallow copy would still share. The newly created clip
    // in the list below would reveal wave keyframes kept between calls.
    clip.keyframes[1]!.poses.armR!.rotation = 3;
    for (const other of [copy!, animation, createStarterClip(DEFAULT_HUMAN_SKELETON)]) {
      expect(other.keyframes[1]?.poses.armR?.rotation).toBe(0.06);
    }
  });
});

it("a stored clip plays sorted, and returns to idle unless it loops", () => {
  const keyframes = [key(1, pose({ head: 1 })), key(0)];
  const once = rigClipToAnimation(storedClip(keyframes));
  expect(once).toMatchObject({ name: "rig:mine", duration: 1000, loop: false, next: "idle" });
  // The stored keyframes also carry ids. `toEqual` would reject these, so the animation has to
  // leave them out.
  expect(once.keyframes).toEqual(keyframes.toReversed());
  expect(rigClipToAnimation(storedClip(keyframes, { loop: true })).next).toBeUndefined();
});

it("a new custom clip can be stored", () => {
  // In base 36 the time 36² is "100", and 0.5 is "0.i" because 18/36 is a half. Cutting off "0."
  // leaves the "i" of the id.
  const clip = createCustomClip("自定义动作 3", 36 ** 2, () => 0.5);
  expect(clip).toMatchObject({
    id: "clip-100-i",
    name: "自定义动作 3",
    keyframes: [{ id: "key-100-0" }, { id: "key-100-1" }],
  });
  expect(isValidRigClip(clip, new Set())).toBe(true);
});
