/*
 * Plays clips on a drawn person used as a photo and measures the visible pixels on the stage's
 * canvas. The first test compares the top edge of the figure under three held poses, the second
 * its width in the idle action under two rotation limits. Both compare one run with another, so
 * neither depends on the figure's absolute place or size.
 */
import { expect, it } from "vitest";
import { drawPerson } from "../../../../tools/drawn/person";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { createBonePose, type SkeletalKeyframe } from "../../../rig/clips/clip";
import { createCustomClip, rigClipState } from "../../../rig/clips/stored-clips";
import type { RigDocument } from "../../../rig/document/rig-document";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../../rig/skeleton/presets";
import { PetStage } from "../../canvas/window/pet-stage.fixture";
import { bareProjectLoad } from "../../project/window/load-pet-project";
import { visibleBounds } from "./visible-bounds";

/**
 * The order matters, because the measured tops are unpacked in it. Canvas y grows downwards, so
 * `sink` should raise the top's value by 20 and `stretch` should lower it.
 */
const HELD: Record<string, Partial<SkeletalKeyframe>> = {
  rest: {},
  sink: { globalOffsetY: 20 },
  stretch: { poses: { neck: createBonePose(0, 0, -20) } },
};

const photoOf = (raise: number, rig: RigDocument) =>
  PetStage.open({
    ...bareProjectLoad(createPhotoCharacterProject(new Date(0))),
    image: `data:image/png;base64,${drawPerson(raise, { background: "none", scale: 0.25 }).toString("base64")}`,
    rig,
  });

it("plays an action that was keyed on a photo as it was keyed, though the cut was never verified", async () => {
  // Each keyframe of a clip gets the same hold, so the moment of measuring makes no difference.
  // The `id` is set again so that `rigClipState(id)` finds the clip.
  const clips = Object.entries(HELD).map(([id, held]) => {
    const empty = createCustomClip(id, 0, () => 0.5);
    return { ...empty, id, loop: true, keyframes: empty.keyframes.map((keyframe) => ({ ...keyframe, ...held })) };
  });
  const stage = await photoOf(
    0,
    rigDocument((document) => document.clips.push(...clips)),
  );
  const tops: number[] = [];
  for (const { id } of clips) {
    await stage.play(rigClipState(id));
    stage.run(1000);
    tops.push(visibleBounds(stage.context.canvas, stage.context.canvas)!.y);
  }
  const [rest = 0, sunk = 0, stretched = 0] = tops;
  // A precision of -0.5 allows a difference of just under 10^0.5 / 2, about 1.58, so 19 passes and
  // 18 doesn't.
  expect(sunk - rest).toBeCloseTo(20, -0.5);
  expect(rest - stretched).toBeGreaterThan(10);
});

it("keeps spread arms as they are in the built-in actions, too, where their angle is limited", async () => {
  // Fractions across the picture, mirrored about 0.5. With one `bindY` for all six bones, the arms
  // lie level from shoulder to hand.
  const places = new Map(
    Object.entries({ armL: 0.39, forearmL: 0.21, handL: 0.06, armR: 0.61, forearmR: 0.79, handR: 0.94 }),
  );
  const bones = DEFAULT_HUMAN_RIG_SKELETON.bones.map((bone) => {
    const bindX = places.get(bone.id);
    return bindX === undefined ? bone : { ...bone, bindX, bindY: 0.25 };
  });
  const widthWith = async (limit: number) => {
    const rig = rigDocument(
      ({ rig: { cutout }, constraints }) => {
        cutout.automatedArticulationVerified = true;
        cutout.quality = { score: 0.9, limbTorsoOverlap: 0, handLandmarkConfidence: 0.9, warnings: [] };
        for (const boneId of ["armL", "forearmL", "armR", "forearmR"]) {
          const range = { minRotation: -limit, maxRotation: limit };
          constraints.push({ id: boneId, type: "rotation-limit", enabled: true, boneId, ...range });
        }
      },
      { skeleton: { ...DEFAULT_HUMAN_RIG_SKELETON, bones } },
    );
    const stage = await photoOf(35, rig);
    await stage.play("idle");
    stage.run(1000);
    return visibleBounds(stage.context.canvas, stage.context.canvas)!.width;
  };
  // At limit 0 the arms can't turn from their spread bind pose. At 3 the idle clip can bring them
  // in, which must make the figure more than 15 narrower.
  expect((await widthWith(0)) - (await widthWith(3))).toBeGreaterThan(15);
});
