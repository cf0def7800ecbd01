/*
 * Checks which bone lists count as a skeleton, how poses become matrices, and how constraints
 * change a pose before it is turned into matrices. The constraint tests feed the pose they get
 * back into the shared `skeleton` and measure where the joints end up, so they test the angles by
 * their effect. That works only while `skeleton` and `constrain` use the same definition and the
 * same layout. Expected numbers are worked out by hand from the human preset, so moving an arm
 * joint there changes them.
 */
import { describe, expect, it } from "vitest";
import { createBonePose, type SkeletalPose } from "../clips/clip";
import { applyAffine, multiplyAffine, rotationTranslationAffine } from "./affine";
import { applyRigConstraints, solveTwoBoneIk } from "./apply-constraints";
import type { RigConstraint, TwoBoneIkConstraint } from "./constraints";
import { createBone, isValidSkeleton, type RigBone } from "./definition";
import { DEFAULT_HUMAN_SKELETON, DEFAULT_SKELETON_BY_SPECIES } from "./presets";
import { Skeleton } from "./skeleton";

/**
 * With 100 pixels a side and the corner at zero, a preset's 0.3, 0.24 for `armL` reads directly as
 * pixel 30, 24.
 */
const LAYOUT = { x: 0, y: 0, width: 100, height: 100 };
/**
 * One instance can serve all tests because each compute call solves its own pose again before it
 * reads the stored motions.
 */
const skeleton = new Skeleton();
/**
 * Sines and cosines leave rounding errors, so numbers match when they differ by less than 0.00005.
 */
const near = (values: readonly number[]) => values.map((value) => expect.closeTo(value, 4));
/**
 * A matrix has six entries, and cutting off the first four leaves the joint's x and y.
 */
const jointOf = (id: string, pose: SkeletalPose) =>
  skeleton.computeCurrentWorldTransforms(pose, LAYOUT).get(id)!.slice(4);

describe("isValidSkeleton", () => {
  // Fixes y, rotation and length at acceptable values, so that a refusal can come only from the
  // ids, the parents or x.
  const bone = (id: string, parentId: string | null, x = 0.5) => createBone(id, parentId, x, 0.5, 0, 0.1);

  it.each(Object.entries(DEFAULT_SKELETON_BY_SPECIES))("accepts the %s preset", (_, preset) => {
    expect(isValidSkeleton(preset)).toBe(true);
  });

  // Each row breaks one rule. In the loop, `a` and `b` both have a parent that exists, yet neither
  // can be reached from the root.
  it.each<[string, RigBone[]]>([
    ["a second root", [bone("root", null), bone("a", null)]],
    ["a loop", [bone("root", null), bone("a", "b"), bone("b", "a")]],
    ["a root with a parent", [bone("root", "a"), bone("a", "root")]],
    ["a missing parent", [bone("root", null), bone("a", "gone")]],
    ["a repeated id", [bone("root", null), bone("a", "root"), bone("a", "root")]],
    ["a joint outside the picture", [bone("root", null, 1.01)]],
  ])("refuses %s", (_, bones) => {
    expect(isValidSkeleton({ rootId: "root", bones })).toBe(false);
  });
});

describe("Skeleton", () => {
  // The spine adds 0, `clavicleL` 0.2 and `armL` 0.1, which gives 0.3. The place is the arm's own
  // bind position, as rest rotations do not move joints.
  it("sums rest rotations along the chain", () => {
    expect(skeleton.computeBindWorldTransforms(LAYOUT).get("armL")).toEqual(
      near(rotationTranslationAffine(30, 24, 0.3)),
    );
  });

  // At rest the hand lies at 26, 46, which is −4, 22 from the shoulder. A quarter turn takes (x,
  // y) to (−y, x), so it ends −22, −4 from the shoulder, while the shoulder itself stays put.
  it("swings a bone's children about its joint", () => {
    const pose = { armL: createBonePose(Math.PI / 2) };
    expect(jointOf("armL", pose)).toEqual(near([30, 24]));
    expect(jointOf("handL", pose)).toEqual(near([30 - 22, 24 - 4]));
  });

  // The arm's rest angle in the world is 0.3 and the clavicle's pose adds 0.5, so the 10 pixels
  // run along 0.8. The arm's own turn of 1 must not bend that direction. The first call leaves the
  // arm unposed to find where the shift starts.
  it("shifts a joint along its own axes, as its ancestors have turned them", () => {
    const pose = { clavicleL: createBonePose(0.5), armL: createBonePose(1, 10, 0) };
    const [x, y] = jointOf("armL", { clavicleL: pose.clavicleL });
    expect(jointOf("armL", pose)).toEqual(near([x! + 10 * Math.cos(0.8), y! + 10 * Math.sin(0.8)]));
  });

  // The map is first filled from another pose, so any entry left over from it would break the
  // equation skin · bind = current. The uneven, shifted layout would expose a mix-up of width and
  // height or a forgotten corner.
  it("gives skin matrices that lead from the rest frames to the posed ones, also into a reused map", () => {
    const layout = { x: 20, y: -5, width: 200, height: 120 };
    const pose = { root: createBonePose(0.2, 3, 4), armR: createBonePose(-1), handR: createBonePose(0.4, 1, 2) };
    const reused = skeleton.computeWorldTransforms({ head: createBonePose(1) }, layout);
    const bindWorld = skeleton.computeBindWorldTransforms(layout);
    const currentWorld = skeleton.computeCurrentWorldTransforms(pose, layout);
    expect(skeleton.computeWorldTransforms(pose, layout, reused)).toBe(reused);
    for (const [id, skin] of reused) {
      expect(multiplyAffine(skin, bindWorld.get(id)!)).toEqual(near(currentWorld.get(id)!));
    }
    // The root rests at 20 + 0.5 · 200 = 120 and −5 + 0.5 · 120 = 55. Its turn leaves its own
    // joint in place, so only the shift of 3, 4 shows.
    expect(applyAffine(reused.get("root")!, 120, 55)).toEqual(near([123, 59]));
  });

  it("refuses a layout without size", () => {
    expect(() => skeleton.computeWorldTransforms({}, { ...LAYOUT, width: 0 })).toThrow("ImageLayout requires");
  });
});

describe("constraints", () => {
  // Targets are fractions of the layout, so this one is pixel 15, 24, level with the resting
  // shoulder and 15 to its left. The arm's parts are about 12.37 and 10.05 long, so the target is
  // within reach and the elbow has to bend.
  const reach = (changes: Partial<TwoBoneIkConstraint> = {}): TwoBoneIkConstraint => ({
    ...{ id: "ik", type: "two-bone-ik", enabled: true, rootBoneId: "armL", midBoneId: "forearmL", endBoneId: "handL" },
    ...{ targetX: 0.15, targetY: 0.24, bendDirection: 1, weight: 1 },
    ...changes,
  });
  const constrain = (pose: SkeletalPose, ...constraints: RigConstraint[]) =>
    applyRigConstraints(pose, DEFAULT_HUMAN_SKELETON, constraints, LAYOUT);

  // The turned spine moves the shoulder, so the solver has to take the ancestors' pose into
  // account. At full weight the arm's starting rotation of 2 must leave no trace. As y grows
  // downwards, direction 1 means an elbow above the target's height.
  it.each([1, -1] as const)("puts the hand on the target with the elbow to side %i", (bendDirection) => {
    const pose = constrain({ spineHigh: createBonePose(0.05), armL: createBonePose(2) }, reach({ bendDirection }));
    expect(jointOf("handL", pose)).toEqual(near([15, 24]));
    expect(Math.sign(24 - jointOf("forearmL", pose)[1]!)).toBe(bendDirection);
  });

  // The target is 70 pixels away and the arm only about 22.42 long, so the hand stops near x 52.42
  // on the line to the target.
  it("points a straight arm at a target beyond reach", () => {
    const [x, y] = jointOf("handL", constrain({}, reach({ targetX: 1 })));
    expect([x, y]).toEqual(near([30 + Math.hypot(3, 12) + Math.hypot(1, 10), 24]));
  });

  // The start is the solution plus 0.2, less one full turn. The short way is therefore −0.2, and
  // half the weight gives −0.1; blending the raw angles would instead turn the arm by about 3.04.
  it("takes the short way round, by its weight", () => {
    const { rootRotation } = solveTwoBoneIk(DEFAULT_HUMAN_SKELETON, reach(), LAYOUT)!;
    const start = rootRotation - 2 * Math.PI + 0.2;
    expect(constrain({ armL: createBonePose(start) }, reach({ weight: 0.5 })).armL?.rotation).toBeCloseTo(start - 0.1);
  });

  // The arm's limit stands before the reach in the list and still has the last word, at 0.5. The
  // head has no pose, counts as 0 and is raised to 0.2.
  it("lets limits win, skips broken chains and leaves its argument alone", () => {
    const limit = { id: "l", type: "rotation-limit", enabled: true, minRotation: 0.2, maxRotation: 0.5 } as const;
    const pose = { armL: createBonePose(0) };
    const result = constrain(pose, { ...limit, boneId: "armL" }, reach(), { ...limit, boneId: "head" });
    expect([result.armL?.rotation, result.head?.rotation, pose.armL.rotation]).toEqual([0.5, 0.2, 0]);
    // `forearmR` does not hang from `armL`, so that chain is broken. The other constraint is sound
    // but disabled, and neither may change the pose.
    expect(constrain(pose, reach({ midBoneId: "forearmR" }), reach({ enabled: false }))).toEqual(pose);
  });
});
