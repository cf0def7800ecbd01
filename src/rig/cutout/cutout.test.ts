/*
 * Checks how humans and animals are cut into parts, how a cutout follows a changed skeleton and
 * when an animal rig counts as ready. The fixtures come from the preset skeletons: `humanWith`
 * moves single bones sideways, and the animal cases each start from a fresh, complete rabbit rig
 * and change one thing about it.
 */
import { describe, expect, it } from "vitest";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import { BIRD_SKELETON, DEFAULT_HUMAN_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { createAnimalSegmentCutout } from "./animal-cutout";
import { type AnimalRig, checkAnimalRigReadiness } from "./animal-readiness";
import { createEmptyCutout, findPart, HUMAN_LIMB_PART_IDS, isValidCutout } from "./cutout";
import { buildLimbCutout, refitCutoutToSkeleton } from "./limb-cutout";

/**
 * Gives a human whose listed bones have a new `bindX`; the others keep theirs. The bones are
 * copied, so the preset stays as it was for the next test.
 */
const humanWith = (places: Record<string, number>): SkeletonDefinition => ({
  rootId: "root",
  bones: DEFAULT_HUMAN_SKELETON.bones.map((bone) => ({ ...bone, bindX: places[bone.id] ?? bone.bindX })),
});

describe("buildLimbCutout", () => {
  it("cuts a human into twelve parts and anything else into none", () => {
    const cutout = buildLimbCutout(DEFAULT_HUMAN_SKELETON);
    // `toEqual` on the lists pins the order of the parts as well as their ids.
    expect(cutout.parts.map(({ id }) => id)).toEqual(HUMAN_LIMB_PART_IDS);
    expect(isValidCutout(cutout, boneIdsOf(DEFAULT_HUMAN_SKELETON))).toBe(true);
    expect(buildLimbCutout(BIRD_SKELETON)).toEqual(createEmptyCutout());
  });

  it("marks down hands that lie over the torso or were only guessed", () => {
    // Only the spread figure gets hand tips. The folded one has its hands near the middle and no
    // tips, so both causes for a lower score come together there.
    const handTips = { L: { x: 0.1, y: 0.5 }, R: { x: 0.9, y: 0.5 } };
    const spread = buildLimbCutout(humanWith({ forearmL: 0.2, handL: 0.12, forearmR: 0.8, handR: 0.88 }), { handTips });
    const folded = buildLimbCutout(humanWith({ handL: 0.48, handR: 0.52 }));
    // `closeTo` checks two decimals by default, so the score may be off by less than 0.005.
    expect(spread.quality).toMatchObject({ score: expect.closeTo(0.982), limbTorsoOverlap: 0, warnings: [] });
    expect(folded.quality).toMatchObject({ score: expect.closeTo(0.199), warnings: { length: 2 } });
  });
});

it("moves shaped parts along with their bones and then no longer counts as verified", () => {
  const cutout = { ...buildLimbCutout(DEFAULT_HUMAN_SKELETON), automatedArticulationVerified: true };
  // A point moved by hand stands for a shape somebody has edited. The refit must carry it along,
  // from 0.3 to 0.2, and not build the part anew.
  findPart(cutout, "forearm-L")!.path[0]!.x = 0.3;
  const refitted = refitCutoutToSkeleton(cutout, DEFAULT_HUMAN_SKELETON, humanWith({ forearmL: 0.17 }));
  expect(findPart(refitted, "forearm-L")?.path[0]?.x).toBeCloseTo(0.2);
  expect(refitted.automatedArticulationVerified).toBe(false);
  // With an unchanged skeleton nothing may change, and that includes the verified flag, which is
  // still true here.
  expect(refitCutoutToSkeleton(cutout, DEFAULT_HUMAN_SKELETON, DEFAULT_HUMAN_SKELETON)).toEqual(cutout);
});

describe("an animal's cutout", () => {
  it("is empty when a segment has no bone to end at", () => {
    // `earTipFar` is where the far ear ends, so just one of the sixteen segments can't be placed,
    // yet the whole cutout has to come out empty.
    const bones = QUADRUPED_SKELETON.bones.filter(({ id }) => id !== "earTipFar");
    expect(createAnimalSegmentCutout({ rootId: "root", bones }, "quadruped")).toEqual(createEmptyCutout());
  });

  // Each row names the expected code and a change made to the rig in place; what the change
  // returns is ignored. The ready row sits exactly on both quality limits, and the last row lies
  // just below one. The doubled "ear-far" keeps the count at sixteen, so only the test for
  // distinct ids can catch it.
  it.each<[string, (rig: AnimalRig) => unknown]>([
    ["ready", ({ cutout }) => Object.assign(cutout.quality, { score: 0.52, limbTorsoOverlap: 0.5 })],
    ["unsupported-species", (rig) => Object.assign(rig, { species: "bird" })],
    ["skeleton-mismatch", ({ skeleton }) => skeleton.bones.pop()],
    ["invalid-bone-positions", ({ skeleton }) => Object.assign(skeleton.bones[3]!, { bindX: Number.NaN })],
    ["cutout-disabled", ({ cutout }) => Object.assign(cutout, { enabled: false })],
    ["incomplete-parts", ({ cutout }) => Object.assign(cutout.parts[1]!, { id: "ear-far" })],
    ["incomplete-parts", ({ cutout }) => Object.assign(cutout.parts[5]!, { enabled: false })],
    ["invalid-part-binding", ({ cutout }) => Object.assign(cutout.parts[0]!, { parentBoneId: "neck" })],
    ["cutout-quality", ({ cutout }) => Object.assign(cutout.quality, { score: 0.51 })],
  ])("is judged %s", (code, change) => {
    const cutout = createAnimalSegmentCutout(QUADRUPED_SKELETON, "rabbit");
    // The skeleton is cloned because some changes remove or overwrite bones, which would otherwise
    // spoil the shared preset for the rows that follow.
    const rig: AnimalRig = { species: "rabbit", skeleton: structuredClone(QUADRUPED_SKELETON), cutout };
    change(rig);
    expect(checkAnimalRigReadiness(rig)).toMatchObject({ ready: code === "ready", code });
  });
});
