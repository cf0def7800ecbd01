/*
 * Steps springs by hand through frames of fixed length and looks at the pose that `apply` returns.
 * Every spring starts at zero, so a pose that is rotated from the first frame acts as a sudden
 * jump.
 */
import { expect, it } from "vitest";
import { createBonePose } from "../clips/clip";
import { boneIdsOf } from "../skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../skeleton/presets";
import { createDefaultSecondaryMotion } from "./secondary-motion";
import { createSpringBones, SpringBones } from "./spring-bones";

const BONE_IDS = boneIdsOf(DEFAULT_HUMAN_RIG_SKELETON);
const DEFAULTS = createDefaultSecondaryMotion(BONE_IDS);
const NOD = { head: createBonePose(0.3) };

// `fin` has no entry in `SPRING_LINKS`, so it follows itself with the default limit. After one
// step its spring has reached only 2/60 ≈ 0.033, a lag of −0.967 that is cut to −0.42. At strength
// 0.3 the result is 1 − 0.126 = 0.874, and the offsets pass through.
it("holds a bone back from a jump by no more than its limit", () => {
  const springs = new SpringBones();
  const pose = { fin: createBonePose(1, 2, 3) };
  springs.register("fin");
  springs.update(1 / 60, pose);
  expect(springs.apply(pose).fin).toEqual(createBonePose(1 - 0.42 * 0.3, 2, 3));
});

// The pose has no hair bone, so the rotation read here is purely the lag behind `head`. The first
// frame gives about (0.0083 − 0.3) · 0.3 = −0.0875; the 300 frames cover five seconds.
it("lets hair trail the head, swing past it and settle", () => {
  const springs = createSpringBones(BONE_IDS);
  const swings = Array.from({ length: 300 }, () => {
    springs.update(1 / 60, NOD);
    return springs.apply(NOD).hairTipL?.rotation ?? 0;
  });
  expect(swings[0]).toBeLessThan(-0.05);
  expect(Math.max(...swings)).toBeGreaterThan(0.01);
  expect(swings.at(-1)).toBeCloseTo(0, 5);
});

// Each half second is cut to a step of 1/30 s. The head drives itself, so once its spring has
// caught up the pose's 0.3 remains.
it("stays calm with the stiffest settings and long pauses between frames", () => {
  const springs = createSpringBones(BONE_IDS, { ...DEFAULTS, stiffness: 300, damping: 40 });
  for (let frame = 0; frame < 200; frame++) springs.update(0.5, NOD);
  expect(springs.apply(NOD).head?.rotation).toBeCloseTo(0.3, 5);
});

// Disabled settings register no springs, so `apply` returns an equal copy.
it("adds nothing when disabled", () => {
  const springs = createSpringBones(BONE_IDS, { ...DEFAULTS, enabled: false });
  springs.update(1 / 60, NOD);
  expect(springs.apply(NOD)).toEqual(NOD);
});
