/*
 * Checks that `adaptDollPose` lowers and shifts raised arms symmetrically, and hands other poses
 * back untouched.
 */
import { expect, test } from "vitest";
import { mirrored, pose } from "../clips/authoring";
import { adaptDollPose } from "./doll-pose";

test("a doll's raised arms come down a little and stretch, alike on both sides", () => {
  const cheering = pose(mirrored({ arm: 1.5, forearm: 0.4 }));
  const { armL, armR, forearmL, forearmR } = adaptDollPose(cheering);
  expect(armL!.rotation).toBeLessThan(1.3);
  expect(forearmL!.offsetX).toBeLessThan(0);
  expect([armR!.rotation, forearmR!.offsetX]).toEqual([-armL!.rotation, -forearmL!.offsetX]);
  // Compared with a freshly built pose, because adapting must not write into its argument.
  expect(cheering).toEqual(pose(mirrored({ arm: 1.5, forearm: 0.4 })));
});

test.each([0.03, -1])("an arm that hangs or goes across the chest (%d) is left as it is", (arm) => {
  const written = pose(mirrored({ arm, forearm: -2 }));
  // `toBe` demands the very same object, not an equal copy, even with the forearm at -2.
  expect(adaptDollPose(written)).toBe(written);
});
