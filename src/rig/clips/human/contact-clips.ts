import { key, looping, restToRest, withBones } from "../authoring";
import type { SkeletalClip } from "../clip";
import { binocularsPose, headPatPose, hugPose } from "./contact-poses";

/** Movements that hold or touch somebody or something. */
export const HUMAN_CONTACT_SKELETAL_CLIPS: readonly SkeletalClip[] = [
  restToRest("skeletalHug", 1200, [
    key(0.12, hugPose(0.28)),
    key(0.28, hugPose(0.72), 0, 2),
    key(0.42, hugPose(1), 0, 4),
    key(0.58, hugPose(1), 0, 4),
    key(0.74, hugPose(0.58), 0, 2),
    key(0.9, hugPose(0.16)),
  ]),
  restToRest("skeletalHeadPat", 1100, [
    key(0.14, headPatPose(0.36)),
    key(0.3, headPatPose(0.92), 0, -2),
    key(0.42, headPatPose(1), 0, -3),
    key(0.53, withBones(headPatPose(1), { handR: 0.1 }), 0, -2),
    key(0.65, withBones(headPatPose(1), { handR: -0.26 }), 0, -3),
    key(0.82, headPatPose(0.38)),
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
