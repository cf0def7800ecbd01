import type { RigClip, RigKeyframe } from "../document/rig-clip";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import { fromRestToRest, key, pose } from "./authoring";
import type { SkeletalKeyframe } from "./clip";
import { createWaveKeyframes } from "./human/wave";

const WAVING_BONE_IDS = ["armR", "forearmR", "handR"];

/** The first clip of a new rig document: a wave where the skeleton has a right arm, else a gentle breath. */
export function createStarterClip(skeleton: SkeletonDefinition): RigClip {
  const boneIds = boneIdsOf(skeleton);
  const manual = { source: "manual", capture: null } as const;

  if (WAVING_BONE_IDS.every((boneId) => boneIds.has(boneId))) {
    const keyframes = toStoredKeyframes("wave", createWaveKeyframes(), boneIds);
    return { id: "starter-wave", name: "自然挥手", durationMs: 2100, loop: false, ...manual, keyframes };
  }

  const risingBoneId = boneIds.has("spineMid") ? "spineMid" : skeleton.rootId;
  const breath = fromRestToRest(key(0.5, pose({ [risingBoneId]: [0, 0, -2] }), 0, -1));
  const keyframes = toStoredKeyframes("breathe", breath, boneIds);
  return { id: "starter-breathe", name: "轻柔呼吸", durationMs: 1800, loop: true, ...manual, keyframes };
}

/** A stored keyframe may pose only bones that the skeleton has. */
function toStoredKeyframes(
  idPrefix: string,
  keyframes: SkeletalKeyframe[],
  boneIds: ReadonlySet<string>,
): RigKeyframe[] {
  return keyframes.map((keyframe, index) => ({
    id: `${idPrefix}-${index}`,
    ...keyframe,
    poses: Object.fromEntries(Object.entries(keyframe.poses).filter(([boneId]) => boneIds.has(boneId))),
  }));
}
