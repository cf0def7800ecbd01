import "../../../tools/node-canvas";
import { loadImage } from "@napi-rs/canvas";
import { drawPerson } from "../../../tools/drawn/person";
import { createRigDocument } from "../../rig/document/create";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import { readPixels } from "../../rig/window/read-pixels";
import type { Picture } from "../../shell/window/surface";
import type { Landmark } from "../vision/sightings";
import { buildPersonCutout } from "./person-cutout";
import { fitHumanoidSkeletonFromLandmarks } from "./skeleton-fit";

/** The joints on the drawn person's own left, by landmark: pixels from the middle and from the top of 1024 × 1536. */
const JOINTS: Record<number, [number, number]> = {
  7: [68, 225],
  11: [112, 385],
  13: [264, 491],
  15: [374, 569],
  17: [410, 608],
  19: [420, 598],
  21: [405, 580],
  23: [62, 790],
  25: [130, 1075],
  27: [190, 1350],
  31: [238, 1408],
};

/** What the pose model sees of the drawn person. */
export const starPose = (): Landmark[] =>
  Array.from({ length: 33 }, (_, index) => {
    const isLeft = index % 2 === 1;
    const [aside, y] = JOINTS[isLeft ? index : index - 1] ?? [0, 232];
    return { x: 0.5 + (isLeft ? aside : -aside) / 1024, y: y / 1536, visibility: 0.9 };
  });

/** The drawn person, rigged by those landmarks and not yet verified. */
export async function riggedPerson() {
  const size = { width: 512, height: 768 };
  const png = drawPerson(0, { background: "none" });
  const { skeleton, confidence } = fitHumanoidSkeletonFromLandmarks(DEFAULT_HUMAN_RIG_SKELETON, starPose())!;
  const document = createRigDocument({
    skeleton,
    rigId: "person",
    now: 0,
    imageWidth: 512,
    imageHeight: 768,
    hasAlpha: true,
  });
  Object.assign(document.rig.automation, { keypointSource: "mediapipe-pose", keypointConfidence: confidence });
  document.rig.cutout = buildPersonCutout(skeleton, starPose(), size);
  return { document, pixels: readPixels((await loadImage(png)) as unknown as Picture, size) };
}
