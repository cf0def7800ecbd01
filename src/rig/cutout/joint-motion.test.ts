/*
 * Checks on small hand-made matrices how two bone motions mix at a shared joint, and whose motion
 * a limb bone takes over.
 */
import { expect, it } from "vitest";
import { radians } from "../../shell/numbers";
import { applyAffine, rotationTranslationAffine } from "../skeleton/affine";
import { blendAffineAtJoint, lockLimbsToTorso } from "./joint-motion";

it("blends two motions the short way round and keeps the joint between them", () => {
  const [parent, child] = [
    rotationTranslationAffine(0, 0, radians(170)),
    rotationTranslationAffine(6, 0, radians(-170)),
  ];
  // 170° and -170° are 20° apart across the half turn, so the middle is 180° with cosine -1, not
  // 0°.
  const halfway = blendAffineAtJoint(parent, child, 10, 0, 0.5);
  expect(halfway[0]).toBeCloseTo(-1);
  expect(applyAffine(halfway, 10, 0)).toEqual([expect.closeTo(3 + 10 * Math.cos(radians(170))), expect.closeTo(0)]);
});

it("gives limbs the motion that their anchors had, and leaves those without one", () => {
  const boneIds = ["root", "hipL", "footL", "clavicleR", "handR", "armL"];
  const locked = lockLimbsToTorso(new Map(boneIds.map((id, index) => [id, rotationTranslationAffine(index, 0, 0)])));
  // Entry 4 is the x shift, set above to the bone's index, so it names the source: footL has
  // hipL's original motion, not root's.
  expect(boneIds.map((id) => boneIds[locked.get(id)![4]])).toEqual([
    "root",
    "root",
    "hipL",
    "clavicleR",
    "clavicleR",
    "armL",
  ]);
});
