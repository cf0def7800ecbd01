/*
 * Pins down what a photo's rig must satisfy before it becomes a companion's body. The tests climb
 * from the parts to the whole: skeleton grades, then connected pixels and limb separation, then
 * the full human contract, and last the rebuilding of a sent document. Most cases start from a
 * sound star figure or registration skeleton and change one thing, so that a refusal can be traced
 * to that change.
 */
import { expect, it } from "vitest";
import type { RigDocument } from "../../rig/document/rig-document";
import { buildRegistrationSkeleton } from "../animal/registration-skeleton";
import { measureAlphaComponents } from "./alpha-components";
import { passesHumanContract, rebuildStandardPoseRigDocument } from "./commit-contract";
import { assessHumanLimbPixelSeparation } from "./human-limb-pixels";
import { assessAnimalStandardSkeleton, assessHumanStandardSkeleton } from "./standard-skeleton";
import { moved, type Places, STAR_SKELETON, starPicture, starRig } from "./star-figure.fixture";

type Case = [name: string, places: Places, accepted: boolean, score: number, warning?: string];

/**
 * The list must match in length as well, so a case with a warning breaks exactly one rule, and a
 * case without one breaks none.
 */
const verdict = (accepted: boolean, score: number, warning?: string) => ({
  accepted,
  score: expect.closeTo(score),
  warnings: warning ? [expect.stringContaining(warning)] : [],
});

// With one rule broken, the score shows that rule's cost: 0.78 for a short arm means 0.22 taken
// off.
it.each<Case>([
  ["in a star", {}, true, 1],
  ["with one short arm", { forearmL: [0.33, 0.28], handL: [0.26, 0.31] }, true, 0.78, "长度差异"],
  [
    "leaning a little",
    { shoulderL: [0.5, 0.25], shoulderR: [0.72, 0.25], forearmR: [0.85, 0.31], handR: [0.97, 0.37] },
    true,
    0.84,
    "倾斜",
  ],
  ["with arms down", { handL: [0.2, 0.51], handR: [0.8, 0.51] }, false, 0.62, "双臂"],
  ["with feet together", { footL: [0.46, 0.88], footR: [0.54, 0.88] }, false, 0.68, "双腿"],
  ["at the edge", { handL: [0.005, 0.37] }, false, 0.66, "边缘"],
  ["too small", { headTop: [0.5, 0.4] }, false, 0.62, "比例"],
])("grades a person %s", (_name, places, ...expected) => {
  expect(assessHumanStandardSkeleton(moved(STAR_SKELETON, places))).toEqual(verdict(...expected));
});

/** A person's joints in widths and heights of the usual canvas, which is drawn smaller or wider. */
const onCanvas = (places: Places, size: number, aspect: number) => {
  const { rootId, bones } = moved(STAR_SKELETON, places);
  // The star's x counts widths of a canvas two thirds as wide as it is high, so size 1 and aspect
  // 2/3 leave it unchanged. At aspect 1 a hand at -0.1 lands on 0.5 - 0.6 * 2/3 = 0.1, inside the
  // picture. Heights shrink towards 0.94, which stays put: at size 0.7 a foot at 0.88 moves to
  // 0.898.
  const x = (bindX: number) => 0.5 + (size * (bindX - 0.5) * (2 / 3)) / aspect;
  return {
    rootId,
    bones: bones.map((bone) => ({ ...bone, bindX: x(bone.bindX), bindY: 0.94 - size * (0.94 - bone.bindY) })),
  };
};

it.each<[string, Places, size: number, aspect: number, accepted: boolean]>([
  ["whose wide arms have widened the canvas", { handL: [-0.1, 0.26], handR: [1.1, 0.26] }, 1, 1, true],
  [
    "who is thin, and small for the reach of the arms",
    { shoulderL: [0.43, 0.25], shoulderR: [0.57, 0.25] },
    0.7,
    1,
    true,
  ],
  ["who is turned, so that one leg looks straight", { shinL: [0.437, 0.7], footL: [0.41, 0.88] }, 1, 2 / 3, true],
  [
    "who holds the feet together",
    { shinL: [0.44, 0.7], footL: [0.46, 0.88], shinR: [0.57, 0.7], footR: [0.54, 0.88] },
    0.7,
    1,
    false,
  ],
])("measures a person %s, in bodies", (_name, places, size, aspect, accepted) => {
  expect(assessHumanStandardSkeleton(onCanvas(places, size, aspect), aspect).accepted).toBe(accepted);
});

it("names the bones that a skeleton lacks", () => {
  const bones = STAR_SKELETON.bones.filter(({ id }) => id !== "footR" && id !== "headTop");
  expect(assessHumanStandardSkeleton({ rootId: "root", bones })).toEqual(verdict(false, 0, "缺失：headTop、footR。"));
});

// Two cases score 0.76 and only one is accepted: moving the far paw from 0.22 to 0.205 changes the
// verdict but not the score, so the score alone doesn't decide.
it.each<Case>([
  ["standing side-on", {}, true, 1],
  ["with its head over its rump", { head: [0.7, 0.3] }, false, 0.7, "头部"],
  ["with a paw above its shoulder", { frontPawFar: [0.42, 0.5] }, false, 0.66, "关节顺序"],
  ["with paws close together", { frontPawFar: [0.22, 0.88] }, true, 0.76, "脚掌"],
  ["with one paw behind the other", { frontPawFar: [0.205, 0.88] }, false, 0.76, "脚掌"],
  ["with short ears", { earTipNear: [0.27, 0.13] }, true, 0.88, "兔耳"],
])("grades a rabbit %s, facing either way", (_name, places, ...expected) => {
  const left = moved(buildRegistrationSkeleton("rabbit", "left"), places);
  // The places are given for a rabbit facing left. Mirroring turns x 0.22 into 0.78, and the grade
  // must not change.
  const right = { ...left, bones: left.bones.map((bone) => ({ ...bone, bindX: 1 - bone.bindX })) };
  for (const skeleton of [left, right])
    expect(assessAnimalStandardSkeleton(skeleton, "rabbit")).toEqual(verdict(...expected));
});

it("refuses an animal on its back", () => {
  const { rootId, bones } = buildRegistrationSkeleton("quadruped", "left");
  // Turning only y over puts the paws above the shoulders and leaves every horizontal distance
  // alone.
  const turned = { rootId, bones: bones.map((bone) => ({ ...bone, bindY: 1 - bone.bindY })) };
  expect(assessAnimalStandardSkeleton(turned, "quadruped")).toEqual(verdict(false, 0.66, "关节顺序"));
});

it("joins pixels that touch at a corner, but not across the picture's edge", () => {
  // An alpha of 71 is one short of `OPAQUE_ALPHA`. The fourth and fifth cells are neighbours in
  // the data but lie at opposite edges of the picture; joining them would make one region of 4
  // instead of two of 2. The last cell of the first row does join the third of the second row, by
  // a corner.
  const data = [...("x..x" + "x.x." + "...." + ".xx.")].flatMap((cell) => [0, 0, 0, cell === "x" ? 72 : 71]);
  expect(measureAlphaComponents({ width: 4, height: 4, data })).toEqual({ largest: 2, second: 2, total: 6 });
});

it.each([
  ["a clean star", {}, null],
  ["a missing hand and forearm", { erased: "M0,100h58v90h-58Z" }, "缺少：forearm-L、hand-L。"],
  ["a cape under the arm", { added: "M0,100h110v90h-110Z" }, "只有 1/2 条手臂"],
  ["a long skirt", { added: "M85,200h86v125h-86Z" }, "只保留 1/2 处"],
  ["a shadow apart", { added: "M200,360h30v15h-30Z" }, "第二主体"],
])("tests the pixels of %s", (_name, changes, warning) => {
  // Only the pixels change; the cut-out stays that of the untouched star. Erasing a forearm and
  // hand therefore costs them their pixel support, while the cleared area still counts as a gap
  // beside the torso.
  const { accepted, warnings } = assessHumanLimbPixelSeparation(starPicture(changes).pixels, starRig().rig.cutout);
  expect([accepted, warnings]).toEqual(warning ? [false, [expect.stringContaining(warning)]] : [true, []]);
});

type Spoiler = [name: string, spoil: (document: RigDocument) => unknown];

// The numbers sit at the limits: 0.64 is just under the least confidence of 0.65, and 0.61 just
// under the least quality of 0.62. An overlap of 0.12 equals its limit and is refused, because the
// contract demands less.
it.each<Spoiler>([
  ["guessed keypoints", ({ rig }) => (rig.automation.keypointSource = "heuristic")],
  ["unsure keypoints", ({ rig }) => (rig.automation.keypointConfidence = 0.64)],
  ["unsure hands", ({ rig }) => (rig.cutout.quality.handLandmarkConfidence = 0.64)],
  ["a poor cut", ({ rig }) => (rig.cutout.quality.score = 0.61)],
  ["arms over the torso", ({ rig }) => (rig.cutout.quality.limbTorsoOverlap = 0.12)],
  ["no verification", ({ rig }) => (rig.cutout.automatedArticulationVerified = false)],
  ["a bone too few", ({ rig }) => rig.skeleton.bones.pop()],
  ["the size of another picture", ({ image }) => (image.height += 1)],
])("refuses a person's rig with %s", (_name, spoil) => {
  const document = starRig();
  const { pixels } = starPicture();
  // Without this first check, a star that failed for some other reason would make every case pass.
  expect(passesHumanContract(document, pixels)).toBe(true);
  spoil(document);
  expect(passesHumanContract(document, pixels)).toBe(false);
});

const rebuilt = (value: unknown) => rebuildStandardPoseRigDocument(value, "human", { rigId: "fresh", now: 5 });

it("takes only skeleton, automation record, cut-out and size from the sender", () => {
  const sent = starRig();
  // Bad clips and layers don't cause a refusal. They are replaced by fresh ones, and the unknown
  // key is dropped.
  expect(rebuilt({ ...sent, clips: [], layers: "rubbish", smuggled: 1 })).toEqual({
    ...sent,
    rigId: "fresh",
    createdAt: new Date(5).toISOString(),
    updatedAt: new Date(5).toISOString(),
    image: { ...sent.image, hasAlpha: true },
  });
});

// The schema admits any string as species, so the first case fails at the comparison with the
// requested one. A width of 0 and a name of 129 characters each miss their limit by one.
it.each<Spoiler>([
  ["another species", ({ rig }) => (rig.species = "quadruped")],
  ["a guessed species", ({ rig }) => (rig.selectionMode = "auto")],
  ["no width", ({ image }) => (image.width = 0)],
  ["a second root", ({ rig }) => (rig.skeleton.bones[3]!.parentId = null)],
  ["a bone with too long a name", ({ rig }) => (rig.skeleton.bones.at(-1)!.id = "x".repeat(129))],
  ["a part on an unknown bone", ({ rig }) => (rig.cutout.parts[0]!.boneId = "wing")],
])("rebuilds nothing from a document with %s", (_name, spoil) => {
  const document = starRig();
  spoil(document);
  expect(rebuilt(document)).toBeNull();
});
