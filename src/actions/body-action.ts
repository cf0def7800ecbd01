import { type Action, readGroup, type WrittenGroup } from "./action";
import type { ActionCue } from "./faces/cues";
import type { FacePlay } from "./faces/face-beats";

/** Something that the whole body does. */
export interface BodyAction extends Action {
  /** What the face plays meanwhile. The beats fall on the poses of the dolls' sprites. */
  play?: FacePlay;
  /** What is drawn at the face for as long as the action lasts. */
  cue?: ActionCue;
  /** A blow: where a clip doesn't tell when it lands, it lands in the middle. */
  isBlow?: boolean;
}

export const actions = <State extends string>(group: WrittenGroup<State, BodyAction>) => readGroup(group);
