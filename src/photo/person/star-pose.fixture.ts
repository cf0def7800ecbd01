import "../../../tools/node-canvas";
import { loadImage } from "@napi-rs/canvas";
import { drawPerson, WIDE_PICTURE } from "../../../tools/drawn/person";
import { createRigDocument } from "../../rig/document/create";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import { readPixels } from "../../rig/window/read-pixels";
import type { Picture } from "../../shell/window/surface";
import type { Landmark } from "../vision/sightings";
import { buildPersonCutout } from "./person-cutout";
import { fitHumanoidSkeletonFromLandmarks } from "./skeleton-fit";

/** The joints on the drawn person's own left, by landmark: pixels from the middle and from the top of `WIDE_PICTURE`. */
const JOINTS: Record<number, [number, number]> = {
  7: [68, 225],
  11: [112, 385],
  13: [327, 535],
  15: [481, 643],
  17: [534, 697],
  19: [546, 683],
  21: [533, 664],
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
    return { x: 0.5 + (isLeft ? aside : -aside) / WIDE_PICTURE.width, y: y / WIDE_PICTURE.height, visibility: 0.9 };
  });

/** The drawn person, rigged by those landmarks and not yet verified. */
export async function riggedPerson() {
  const size = { width: WIDE_PICTURE.width / 2, height: WIDE_PICTURE.height / 2 };
  const png = drawPerson(0, { background: "none", isWide: true });
  const { skeleton, confidence } = fitHumanoidSkeletonFromLandmarks(DEFAULT_HUMAN_RIG_SKELETON, starPose())!;
  const document = createRigDocument({
    skeleton,
    rigId: "person",
    now: 0,
    imageWidth: size.width,
    imageHeight: size.height,
    hasAlpha: true,
  });
  Object.assign(document.rig.automation, { keypointSource: "mediapipe-pose", keypointConfidence: confidence });
  document.rig.cutout = buildPersonCutout(skeleton, starPose(), size);
  return { document, pixels: readPixels((await loadImage(png)) as unknown as Picture, size) };
}
