import { key, looping, restToRest, withBones } from "../authoring";
import type { SkeletalClip } from "../clip";
import { binocularsPose, headPatPose, hugPose, openArmsPose } from "./contact-poses";

/** Movements that hold or touch somebody or something. */
export const HUMAN_CONTACT_SKELETAL_CLIPS: readonly SkeletalClip[] = [
  restToRest("skeletalHug", 1200, [
    key(0.16, openArmsPose(1), 0, -1),
    key(0.3, openArmsPose(0.9)),
    key(0.48, hugPose(1), 0, 3),
    key(0.66, hugPose(-1), 0, 4),
    key(0.84, hugPose(0.5), 0, 2),
  ]),
  restToRest("skeletalHeadPat", 1100, [
    key(0.2, headPatPose(1), 0, -2),
    key(0.34, headPatPose(1, 1)),
    key(0.48, headPatPose(1), 0, -2),
    key(0.62, headPatPose(1, 1)),
    key(0.78, headPatPose(0.9), 0, -1),
  ]),
  looping("skeletalBinoculars", 1400, [
    key(0, binocularsPose(0.92)),
    key(0.16, binocularsPose(1), 0, -1),
    key(0.36, withBones(binocularsPose(1), { head: 0.1 }), 1, -1),
    key(0.54, withBones(binocularsPose(1), { head: -0.04 }), -1, 0),
    key(0.72, withBones(binocularsPose(1), { head: 0.07 }), 1, -1),
    key(0.88, binocularsPose(0.96)),
    key(1, binocularsPose(0.92)),
  ]),
];
