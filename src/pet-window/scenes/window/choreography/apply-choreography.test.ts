/*
 * Plays the choreographies that set a pose of their own on the skeletons of two character
 * templates, and checks where the palms land. For each sampled time, `handsAt` fits the figure to
 * the stage, poses it for the scene, places its hands and returns both the wanted and the reached
 * palms. The test then compares the two across the loop, and the first frame with the last.
 */
import { describe, expect, it } from "vitest";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../../../character/templates/template-ids";
import { createSkeletalKeyframe } from "../../../../rig/clips/clip";
import { Skeleton } from "../../../../rig/skeleton/skeleton";
import { distance } from "../../../../shell/geometry";
import { BODY_CENTER_Y, fitCharacter, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../../../canvas/stage";
import { templateCharacter } from "../../../canvas/window/pet-stage.fixture";
import { keyframeInScene, marksOf, palmsOf, withHandsPlaced } from "../../../figure/scene-pose";
import { lookOfProject } from "../../../project/window/project-look";
import { SUSTAINED_ACTIVITY_CATALOG } from "../../activity-catalog";
import { type SustainedActivity, sustainedSceneRect } from "../../sustained-activity";
import { scenePoseFor } from "./apply-choreography";

const scene = sustainedSceneRect(STAGE_WIDTH, STAGE_HEIGHT);
/**
 * An activity without a `body`, such as `sleepInBed`, yields no `pose` and drops out here, as does
 * a state without choreography.
 */
const POSED = SUSTAINED_ACTIVITY_CATALOG.filter(({ state }) => scenePoseFor({ state, scene, time: 0 })?.pose);
const STEPS = 200;

describe.each([
  [RED_SCARF_TEMPLATE_ID, 1],
  [FASHION_GIRL_TEMPLATE_ID, 0.75],
])("%s", (templateId, aspect) => {
  const look = lookOfProject(templateCharacter({ templateId }))!;
  const skeleton = new Skeleton(look.rigDocument!.rig.skeleton);

  function handsAt({ state, presentation }: SustainedActivity, time: number) {
    const scenePose = scenePoseFor({ state, scene, time })!;
    const size = fitCharacter({ width: aspect, height: 1 }, presentation.characterScale);
    const { poses, globalOffsetX, globalOffsetY } = keyframeInScene(
      createSkeletalKeyframe(time),
      scenePose,
      skeleton,
      size,
    );
    // The layout is the top left corner: half the size back from the stage's centre, then the
    // presentation's offset and the scene's shift.
    const x = STAGE_CENTER_X - size.width / 2 + presentation.offsetX + globalOffsetX;
    const layout = { ...size, x, y: BODY_CENTER_Y - size.height / 2 + presentation.offsetY + globalOffsetY };
    const { width, height } = look.templateFace!.slot;
    const face = { width: width * size.width, height: height * size.height };
    const pose = withHandsPlaced(poses, scenePose, skeleton, layout, face);
    // The wanted palms depend on the chest, mouth and ears of the posed body, so they can only be
    // asked for after the pose exists.
    const wanted = scenePose.palms(marksOf(skeleton.computeCurrentWorldTransforms(pose, layout), face)!);
    return { wanted, palms: palmsOf(skeleton, skeleton.computeWorldTransforms(pose, layout), layout)! };
  }

  it.each(POSED)("keeps her hands on the props of $state, and loops without a jump", (activity) => {
    const frames = Array.from({ length: STEPS }, (_, step) => handsAt(activity, step / STEPS));
    for (const hand of [0, 1]) {
      const misses = frames.map(({ wanted, palms }) => distance(wanted[hand]!, palms[hand]!));
      expect(Math.max(...misses)).toBeLessThan(2);
      // The last sample is at 0.995, one step short of the wrap, so a small distance remains even
      // in a smooth loop.
      expect(distance(frames[0]!.palms[hand]!, frames.at(-1)!.palms[hand]!)).toBeLessThan(4);
    }
  });
});
