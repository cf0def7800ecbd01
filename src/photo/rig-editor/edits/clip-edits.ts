/*
 * Makes the edits for motion clips and their keyframes, and the steps that drive playback. Each
 * edit reads the draft and returns only what differs, and an empty object leaves the draft alone.
 * Keyframe edits build a new list and hand it to `changeClip`, which writes it into the selected
 * clip. Adding and posing also spread in `showKeyframe`, so that the timeline jumps to the
 * keyframe concerned and playback stops.
 */
import { type BonePose, NEUTRAL_BONE_POSE } from "../../../rig/clips/clip";
import { sampleClip } from "../../../rig/clips/stored-clips";
import { RIG_CLIP_MAX_KEYFRAMES, type RigClip, type RigKeyframe } from "../../../rig/document/rig-clip";
import { clamp } from "../../../shell/numbers";
import { type DraftChange, type RigEdit, selectedClip, selectedKeyframe, withChanged } from "../editor-state";

/** As a fraction of the clip: keyframes nearer to each other than this count as one. */
const SAME_TIME = 0.002;

export const showClip = ({ id, keyframes }: RigClip): DraftChange => ({
  view: { selectedClipId: id, selectedKeyframeId: keyframes[0]?.id ?? null, timelineTime: 0 },
  tools: { isPlaying: false },
});

export const showKeyframe = ({ id, time }: RigKeyframe): DraftChange => ({
  view: { selectedKeyframeId: id, timelineTime: time },
  tools: { isPlaying: false },
});

export const addClip =
  (clip: RigClip): RigEdit =>
  ({ rig }) => ({ ...showClip(clip), rig: { clips: [...rig.clips, clip] } });

/** The last clip stays. */
export const deleteClip: RigEdit = ({ rig, view }) => {
  const clips = rig.clips.filter(({ id }) => id !== view.selectedClipId);
  // When nothing is left there is no first clip, so the edit is dropped. Otherwise the first
  // remaining clip is shown from its beginning.
  return clips[0] ? { ...showClip(clips[0]), rig: { clips } } : {};
};

export const changeClip =
  (change: Partial<RigClip>): RigEdit =>
  ({ rig, view }) => ({ rig: { clips: withChanged(rig.clips, view.selectedClipId, () => change) } });

/** The new keyframe holds the pose that the clip has at that time anyway. */
export const addKeyframeAtTime =
  (id: string): RigEdit =>
  (draft) => {
    const clip = selectedClip(draft);
    if (!clip) return {};
    const { timelineTime } = draft.view;
    // With a keyframe at 0.5, a timeline at 0.501 selects that keyframe, while one at 0.503 adds a
    // new one.
    const present = clip.keyframes.find(({ time }) => Math.abs(time - timelineTime) <= SAME_TIME);
    if (present) return showKeyframe(present);
    if (clip.keyframes.length >= RIG_CLIP_MAX_KEYFRAMES) return {};
    // The clamp keeps a new keyframe strictly between the ends, so `isInnerKeyframe` holds for it
    // and it can be deleted again.
    const keyframe = { ...sampleClip(clip, timelineTime), id, time: clamp(timelineTime, 0.001, 0.999) };
    const keyframes = [...clip.keyframes, keyframe].sort((a, b) => a.time - b.time);
    return { ...changeClip({ keyframes })(draft), ...showKeyframe(keyframe) };
  };

export const isInnerKeyframe = (keyframe?: RigKeyframe) => !!keyframe && keyframe.time > 0 && keyframe.time < 1;

export const deleteKeyframe: RigEdit = (draft) => {
  const keyframe = selectedKeyframe(draft);
  // Keyframes at time 0 and 1 can't be deleted, so a clip that has them keeps its start and end.
  if (!isInnerKeyframe(keyframe)) return {};
  return changeClip({ keyframes: selectedClip(draft)!.keyframes.filter((other) => other !== keyframe) })(draft);
};

/** Poses the selected bone in the selected keyframe, and goes to that keyframe so that the change can be seen. */
export const poseBone =
  (change: Partial<BonePose>): RigEdit =>
  (draft) => {
    const boneId = draft.view.lastSelectedBoneId;
    const keyframe = selectedKeyframe(draft);
    if (!boneId || !keyframe) return {};
    // A bone without a pose in this keyframe starts from the neutral one, so that fields missing
    // from `change` still get a value.
    const keyframes = withChanged(selectedClip(draft)!.keyframes, keyframe.id, ({ poses }) => ({
      poses: { ...poses, [boneId]: { ...(poses[boneId] ?? NEUTRAL_BONE_POSE), ...change } },
    }));
    return { ...changeClip({ keyframes })(draft), ...showKeyframe(keyframe) };
  };

/**
 * The remainder turns a timeline that stopped at 1 into 0, so a finished clip plays from its start
 * again.
 */
export const togglePlayback: RigEdit = ({ view, tools }) => ({
  view: { timelineTime: view.timelineTime % 1 },
  tools: { isPlaying: !tools.isPlaying },
});

export const advancePlayback =
  (elapsedMs: number): RigEdit =>
  (draft) => {
    const clip = selectedClip(draft);
    // Half a second in a clip of 2000 ms adds 0.25. Without a clip the time counts as 1, which
    // ends playback below.
    const time = clip ? draft.view.timelineTime + Math.max(0, elapsedMs) / clip.durationMs : 1;
    // A looping clip carries the excess over: 1.15 goes on at 0.15.
    if (time < 1 || clip?.loop) return { view: { timelineTime: time % 1 } };
    return { view: { timelineTime: 1 }, tools: { isPlaying: false } };
  };
