/*
 * Chooses, adds, deletes and edits clips, and poses the selected bone in the selected keyframe.
 * The parts share no props beyond the clip; they meet in the editor's state, where the selected
 * clip, keyframe and bone are kept. Continuous input is sent with adjust and closed by a commit,
 * single actions are sent with edit. Below the clip's settings come the record of a capture, if
 * the clip has one, and the springs of the whole rig.
 */
import { NEUTRAL_BONE_POSE } from "../../../../rig/clips/clip";
import { createCustomClip } from "../../../../rig/clips/stored-clips";
import type { RigClip } from "../../../../rig/document/rig-clip";
import { radians } from "../../../../shell/numbers";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Checkbox } from "../../../../ui/checkbox";
import { Hint } from "../../../../ui/group";
import { byId, selectedClip, selectedKeyframe } from "../../editor-state";
import { addClip, changeClip, deleteClip, poseBone, showClip } from "../../edits/clip-edits";
import { capturePanelTexts } from "../../texts/capture-panel-texts";
import { motionTexts } from "../../texts/motion-texts";
import { useEditor } from "../editor-context";
import { CaptureRecord } from "./capture-record";
import {
  BoneSelect,
  DeleteButton,
  Field,
  Fold,
  NumberField,
  Pair,
  RigSlider,
  useStoredText,
  wholeDegrees,
} from "./controls";
import { StiffnessWarning } from "./edit-warnings";
import { FollowThrough } from "./follow-through";

/**
 * Choosing a clip is a change of view through show, not an edit of the rig.
 */
function ClipChoice() {
  const words = useLocalizedMessages(motionTexts);
  const storedText = useStoredText();
  const { editor, state } = useEditor();
  const { clips } = state.rig;
  // The number in the name is the count plus one, so a fourth clip gets 4. After a deletion a
  // number can come up again; that does no harm here, as the options are told apart by id. Time
  // and chance are taken from the editor's world rather than from global calls.
  const add = () => {
    const name = formatMessage(words.clipName, { number: clips.length + 1 });
    editor.edit(addClip(createCustomClip(name, editor.world.now(), editor.world.random)));
  };
  // The assertion after byId holds because the options are made from the same clips that are
  // searched. Deleting is disabled below two clips, so this panel can't remove the last one.
  return (
    <>
      <select
        aria-label={words.clip}
        value={state.view.selectedClipId ?? ""}
        onChange={({ target }) => editor.show(showClip(byId(clips, target.value)!))}
      >
        {clips.map(({ id, name, source }) => (
          <option key={id} value={id}>
            {source === "video-mocap" && "🎥 "}
            {storedText(name)}
          </option>
        ))}
      </select>
      <Pair>
        <Button size="small" onClick={add}>
          {words.addClip}
        </Button>
        <DeleteButton disabled={clips.length < 2} onClick={() => editor.edit(deleteClip)}>
          {words.deleteClip}
        </DeleteButton>
      </Pair>
    </>
  );
}

/**
 * Needs both a keyframe and a bone and otherwise asks for them. The bone may come from the select
 * above or from wherever else the editor's view is set, since both read lastSelectedBoneId.
 */
function PoseControls() {
  const words = useLocalizedMessages(motionTexts);
  const { editor, state } = useEditor();
  const keyframe = selectedKeyframe(state);
  const boneId = state.view.lastSelectedBoneId;
  if (!keyframe || !boneId) return <Hint>{words.chooseFirst}</Hint>;
  // A keyframe holds poses only for some bones. One without an entry is shown with the neutral
  // pose, and nothing is written until a control is moved.
  const pose = keyframe.poses[boneId] ?? NEUTRAL_BONE_POSE;
  // Rotation is stored in radians and moved in whole degrees, so 45 is sent as about 0.785. It is
  // adjusted live and committed on release, whereas an offset is rounded to a whole number and
  // becomes one edit when its field is left or on Enter.
  return (
    <>
      <RigSlider
        label={words.rotation}
        value={wholeDegrees(pose.rotation)}
        min={-180}
        max={180}
        step={1}
        format={(angle) => `${angle}°`}
        onChange={(angle) => editor.adjust(poseBone({ rotation: radians(angle) }))}
      />
      <Pair>
        {(["offsetX", "offsetY"] as const).map((axis) => (
          <NumberField
            key={axis}
            label={words[axis]}
            value={pose[axis]}
            min={-10_000}
            max={10_000}
            onEnter={(offset) => editor.edit(poseBone({ [axis]: offset }))}
          />
        ))}
      </Pair>
    </>
  );
}

function ClipSettings({ clip }: { clip: RigClip }) {
  const words = useLocalizedMessages(motionTexts);
  const storedText = useStoredText();
  const { editor } = useEditor();
  // Typing sends each keystroke with adjust, and leaving the field commits them as one step. The
  // name may be empty in between, so that it can be cleared and retyped. A name of nothing but
  // spaces is replaced before the commit, or the replacement would fall outside that step.
  const leaveName = () => {
    if (clip.name.trim() === "") editor.adjust(changeClip({ name: words.unnamed }));
    editor.commit();
  };
  return (
    <>
      <Field label={words.name}>
        {(id) => (
          <input
            id={id}
            maxLength={128}
            value={storedText(clip.name)}
            onChange={({ target }) => editor.adjust(changeClip({ name: target.value }))}
            onBlur={leaveName}
          />
        )}
      </Field>
      <Pair>
        <NumberField
          label={words.duration}
          value={clip.durationMs}
          min={100}
          max={120_000}
          onEnter={(durationMs) => editor.edit(changeClip({ durationMs }))}
        />
        <Checkbox label={words.loop} checked={clip.loop} onChange={(loop) => editor.edit(changeClip({ loop }))} />
      </Pair>
    </>
  );
}

export function KeyframesTab() {
  const words = useLocalizedMessages(motionTexts);
  const { localVideo } = useLocalizedMessages(capturePanelTexts);
  const { state } = useEditor();
  // May be missing, and then the bone, pose and clip controls are left out. The springs stay,
  // because they belong to the rig and not to a clip.
  const clip = selectedClip(state);
  return (
    <>
      <ClipChoice />
      <StiffnessWarning />
      {clip && (
        <>
          <BoneSelect label={words.bone} none={words.choose} />
          <PoseControls />
          <ClipSettings clip={clip} />
        </>
      )}
      {clip?.capture && (
        <Fold title={localVideo}>
          <CaptureRecord capture={clip.capture} />
        </Fold>
      )}
      <Fold title={words.follow}>
        <FollowThrough />
      </Fold>
    </>
  );
}
