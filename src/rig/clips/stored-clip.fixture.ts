import type { RigClip } from "../document/rig-clip";
import type { SkeletalKeyframe } from "./clip";

/** A one-shot of one second with the id "mine". */
export function storedClip(keyframes: SkeletalKeyframe[], changes: Partial<RigClip> = {}): RigClip {
  return {
    id: "mine",
    name: "Mine",
    durationMs: 1000,
    loop: false,
    source: "manual",
    capture: null,
    keyframes: keyframes.map((keyframe, index) => ({ id: `key-${index}`, ...keyframe })),
    ...changes,
  };
}
