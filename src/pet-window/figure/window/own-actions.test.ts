import { expect, it } from "vitest";
import { drawPerson } from "../../../../tools/drawn/person";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { createBonePose, type SkeletalKeyframe } from "../../../rig/clips/clip";
import { createCustomClip, rigClipState } from "../../../rig/clips/stored-clips";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
import { PetStage } from "../../canvas/window/pet-stage.fixture";
import { bareProjectLoad } from "../../project/window/load-pet-project";
import { visibleBounds } from "./visible-bounds";

const HELD: Record<string, Partial<SkeletalKeyframe>> = {
  rest: {},
  sink: { globalOffsetY: 20 },
  stretch: { poses: { neck: createBonePose(0, 0, -20) } },
};

it("plays an action that was keyed on a photo as it was keyed, though the cut was never verified", async () => {
  const clips = Object.entries(HELD).map(([id, held]) => {
    const empty = createCustomClip(id, 0, () => 0.5);
    return { ...empty, id, loop: true, keyframes: empty.keyframes.map((keyframe) => ({ ...keyframe, ...held })) };
  });
  const stage = await PetStage.open({
    ...bareProjectLoad(createPhotoCharacterProject(new Date(0))),
    image: `data:image/png;base64,${drawPerson(0, { background: "none", scale: 0.25 }).toString("base64")}`,
    rig: rigDocument((document) => document.clips.push(...clips)),
  });
  const tops: number[] = [];
  for (const { id } of clips) {
    await stage.play(rigClipState(id));
    stage.run(1000);
    tops.push(visibleBounds(stage.context.canvas, stage.context.canvas)!.y);
  }
  const [rest = 0, sunk = 0, stretched = 0] = tops;
  expect(sunk - rest).toBeCloseTo(20, -0.5);
  expect(rest - stretched).toBeGreaterThan(10);
});
