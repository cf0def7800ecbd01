// What the rig's own code makes of a person whom this folder has rigged.
import { expect, it } from "vitest";
import { pose } from "../../rig/clips/authoring";
import type { AnimationState, SkeletalPose } from "../../rig/clips/clip";
import { salutePose, thinkPose } from "../../rig/clips/human/gesture-poses";
import { BUILT_IN_CLIPS } from "../../rig/clips/library";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { fitArmsToPerson } from "../../rig/cutout/lifelike-arms";
import { correctPhotoPose } from "../../rig/cutout/photo-pose";
import { bendSkin } from "../../rig/cutout/seamless/bend-skin";
import { buildSeamlessSkin, canStaySeamless } from "../../rig/cutout/seamless/seamless-skin";
import { segmentsOf } from "../../rig/plane";
import { applyAffine } from "../../rig/skeleton/affine";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { distance } from "../../shell/geometry";
import { riggedPerson } from "./star-pose.fixture";

/**
 * One rig serves all tests below, so none may change it; the variants of the cutout are spread
 * into new objects instead.
 */
const { document, pixels } = await riggedPerson();
const { skeleton, cutout } = document.rig;
/**
 * At the picture's own size and origin, the bones' transforms and the skin's vertices share one
 * unit, the pixel.
 */
const layout = { x: 0, y: 0, width: pixels.width, height: pixels.height };

// Compares each chosen vertex of the bent skin with the place that its bone's transform alone
// would give it. The pose names no bone for root, shinL and head, so these show whether the turned
// arm and thigh drag anything else along.
it("bends the skin so that a limb goes with its bone and leaves the rest of the body alone", () => {
  const skin = buildSeamlessSkin(pixels, skeleton, cutout);
  const transforms = new Skeleton(skeleton).computeWorldTransforms(
    pose({ armL: 1.2, forearmL: 2, thighR: -0.8 }),
    layout,
  );
  const target = bendSkin(skin, pixels, transforms, layout);
  // The coordinates lie flat as x, y pairs: vertex 3 is at indexes 6 and 7.
  const pointOf = (places: Float32Array, vertex: number) => ({ x: places[2 * vertex]!, y: places[2 * vertex + 1]! });
  const places = { handL: [90, 340], footR: [466, 702], root: [304, 300], shinL: [279, 570], head: [350, 70] };
  for (const [boneId, [x, y]] of Object.entries(places)) {
    // The points above needn't be vertices, so the nearest one stands for each. Its own rest
    // position goes through the transform, which keeps the gap to the chosen point out of the
    // error.
    const gaps = skin.influences.map((_, vertex) => distance(pointOf(skin.source, vertex), { x: x!, y: y! }));
    const vertex = gaps.indexOf(Math.min(...gaps));
    const rest = pointOf(skin.source, vertex);
    const [wantedX, wantedY] = applyAffine(transforms.get(boneId)!, rest.x, rest.y);
    expect(distance(pointOf(target, vertex), { x: wantedX, y: wantedY }), boneId).toBeLessThan(1);
  }
});

it("keeps one skin only for a verified figure that the user hasn't shaped", () => {
  const verified = { ...cutout, automatedArticulationVerified: true };
  const widened = { ...verified, parts: verified.parts.map((part) => ({ ...part, radii: [0.1, 0.1] })) };
  // The three cutouts run in "auto"; the fourth result repeats the verified one in "manual", so
  // there the mode alone must turn it down.
  const stays = [verified, cutout, widened].map((cut) => canStaySeamless({ skeleton, cutout: cut }, "auto"));
  expect([...stays, canStaySeamless({ skeleton, cutout: verified }, "manual")]).toEqual([true, false, false, false]);
});

it.each<[AnimationState, SkeletalPose]>([
  ["think", thinkPose()],
  ["salute", salutePose(1)],
])("brings the hand to the face in %s", (state, poses) => {
  const fitted = correctPhotoPose({
    ...{ poses, state, skeleton, layout, isPhotoProject: true, photoActionMode: "full-photo-skeleton" },
    ...{ hasHumanoidSplitLimbs: true, hasAuthoredHumanoidSplitLimbs: false, applyNeutralCorrection: true },
  });
  const joints = new Skeleton(skeleton).computeCurrentWorldTransforms(fitted, layout);
  const [hand, head] = [joints.get("handR")!, joints.get("head")!];
  // Entries 4 and 5 of a transform are its translation, here the position of the joint. The limit
  // grows with the picture: at a height of 768 it would be 92 pixels.
  expect(Math.hypot(hand[4] - head[4], hand[5] - head[5])).toBeLessThan(0.12 * layout.height);
});

it("never lets an arm jump from one frame to the next", () => {
  const jumps = BUILT_IN_CLIPS.humanoid.flatMap(({ name, keyframes }) => {
    const sampler = new SkeletalSampler(keyframes);
    // 601 samples make 600 equal steps, with both ends of the clip included. Each pose is cloned,
    // so whatever the fitting does to it can't reach the sampler or another frame.
    const frames = Array.from({ length: 601 }, (_, step) =>
      fitArmsToPerson(structuredClone(sampler.sample(step / 600).poses), name, skeleton, layout),
    );
    // A bone missing from a pose counts as rotation 0, so one that is there in only one of two
    // neighboring frames shows up with its whole rotation.
    const turns = segmentsOf(frames).flatMap(([before, after]) =>
      ["armL", "armR", "forearmL", "forearmR"].map((id) =>
        Math.abs((after[id]?.rotation ?? 0) - (before[id]?.rotation ?? 0)),
      ),
    );
    // A clip that jumps leaves its name and largest turn in the list, so the failed comparison
    // with an empty list tells which one and how far.
    return Math.max(...turns) > 0.25 ? [`${name} ${Math.max(...turns)}`] : [];
  });
  expect(jumps).toEqual([]);
});
