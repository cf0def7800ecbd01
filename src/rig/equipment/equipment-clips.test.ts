/*
 * Checks the figures that the weapon and shield clip builders produce, plus the shield bones and
 * the light envelope that go with them. The clip tests build a whole clip from a state key and
 * read only its impact keyframe, so they cover parsing, the style tables and the pose in one go.
 * Expected values are worked out by hand from those tables, so retuning a table means changing
 * them here too.
 */
import { describe, expect, it } from "vitest";
import type { AnimationState } from "../clips/clip";
import { addShieldBones } from "../skeleton/extra-bones";
import { BIRD_SKELETON, DEFAULT_HUMAN_SKELETON } from "../skeleton/presets";
import { attackEnvelope } from "./attack-envelope";
import { buildShieldActionClip } from "./shield-clip";
import { getWeapon } from "./weapon-catalog";
import { buildWeaponAttackClip } from "./weapon-clip";

/**
 * Both builders list their first impact key fourth; restToRest puts one key ahead of it, hence
 * index 4. Adding or removing a step before the impact breaks this.
 */
const atImpact = (state: AnimationState) =>
  (buildWeaponAttackClip(state) ?? buildShieldActionClip(state))!.keyframes[4]!;

describe("equipment clips", () => {
  it("are built for their own kind of state only", () => {
    const others: AnimationState[] = ["idle", "animalQuadSit"];
    const [shield, weapon] = ["shield:oak-iron-shield:block", "weapon:cloud-spear:up"] as const;
    expect([...others, shield].map(buildWeaponAttackClip)).toEqual([null, null, null]);
    expect([...others, weapon].map(buildShieldActionClip)).toEqual([null, null, null]);
  });

  // The spear's reach of 1.18 gives Math.round(10.62) = 11, negated to the left; the hammer's 0.92
  // gives 8.
  it.each<[AnimationState, number, number]>([
    ["weapon:cloud-spear:up", 0, -3],
    ["weapon:cloud-spear:left", -11, 0],
    ["weapon:meteor-hammer:downRight", 8, 2],
    ["shield:oak-iron-shield:parry", 7, -2],
  ])("move the figure of %s by %d, %d", (state, globalOffsetX, globalOffsetY) => {
    expect(atImpact(state)).toMatchObject({ globalOffsetX, globalOffsetY });
  });

  it("twist the wrist for a lash, against it to the left, and not for a thrust", () => {
    const twist = (state: AnimationState) => atImpact(state).poses.weaponGrip?.rotation;
    // Grip share, impact share of the twist, the lash's gripTwist and its style factor: about
    // 0.0438 radians.
    expect(twist("weapon:serpent-whip:right")).toBeCloseTo(0.16 * 0.14 * 1.45 * 1.35, 6);
    expect(twist("weapon:serpent-whip:left")).toBe(-twist("weapon:serpent-whip:right")!);
    // Asked to the right on purpose: to the left the product is -0, which toBe(0) rejects.
    expect(twist("weapon:cloud-spear:right")).toBe(0);
  });

  // The grip takes 0.42 of the push. The buckler, 46 high against 92, recoils half as far in a
  // block, but a parry ignores height: 0.42 * 7 = 2.94.
  it.each<[AnimationState, number]>([
    ["shield:guardian-tower-shield:block", -1.47],
    ["shield:bronze-round-buckler:block", -0.735],
    ["shield:bronze-round-buckler:parry", 2.94],
  ])("shove the grip of %s by %d", (state, offsetX) => {
    expect(atImpact(state).poses.shieldGrip?.offsetX).toBeCloseTo(offsetX, 6);
  });
});

it("addShieldBones adds the four bones once, and none without a left hand", () => {
  const armed = addShieldBones(DEFAULT_HUMAN_SKELETON);
  expect(armed.bones.length - DEFAULT_HUMAN_SKELETON.bones.length).toBe(4);
  // The same object comes back, not an equal copy, when there is nothing to add.
  expect(addShieldBones(armed)).toBe(armed);
  expect(addShieldBones(BIRD_SKELETON)).toBe(BIRD_SKELETON);
});

it.each([
  [-1, "full", [0, 0, 0, 0, 0]],
  [0.52, "full", [0, 1, 1, 0, 1]],
  [0.52, "reduced", [0, 0.42, 0.42, 0, 0.76]],
  [0.66, "full", [0, 0, 0, 1, 1]],
  [1, "full", [0, 0, 0, 0, 0]],
] as const)("the lights of a slash at %d under %s motion are %j", (progress, motion, expected) => {
  const { charge, release, impact, dissipate, sheen } = attackEnvelope(
    getWeapon("jade-short-blade")!,
    progress,
    motion,
  );
  // closeTo without a precision compares to two decimals.
  expect([charge, release, impact, dissipate, sheen]).toEqual(expected.map((value) => expect.closeTo(value)));
});
