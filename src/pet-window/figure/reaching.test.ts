/*
 * Checks where the palms of a default skeleton end up at three heights of the arms.
 */
import { expect, it } from "vitest";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { jointOf } from "./landmarks";
import { raisedHands } from "./reaching";

const LAYOUT = { x: 50, y: 75, width: 200, height: 260 };
const skeleton = new Skeleton();

it("raises each arm to its own side, from the hip to above the shoulder", () => {
  const [down, level, up] = [0, 0.75, 1].map((raised) => raisedHands(skeleton, LAYOUT, { L: raised, R: raised }));
  const { x, y } = jointOf(skeleton.computeBindWorldTransforms(LAYOUT).get("armL"))!;
  expect(down!.L).toMatchObject({ x: expect.closeTo(x) });
  // At 0.75 the arm has turned by 0.75 * 2/3 * π = π/2 from hanging, so the palm is level with the
  // shoulder.
  expect(level!.L).toMatchObject({ y: expect.closeTo(y) });
  expect(up!.L!.y).toBeLessThan(y);
  expect(level!.L!.x).toBeLessThan(x);
  expect(level!.R!.x).toBeGreaterThan(level!.L!.x);
});
