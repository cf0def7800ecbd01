/*
 * Lists the rig's constraints, adds new ones for the chosen bone and edits the chosen one. Two
 * choices in the editor's view steer it: the last selected bone decides what can be added, the
 * last selected constraint decides which controls appear. Every change is sent to the editor as an
 * edit, and the new state comes back through useEditor. Constraints come in two kinds, rotation
 * limits and two-bone IK, told apart by their type.
 */
import type { RigConstraint, RotationLimitConstraint, TwoBoneIkConstraint } from "../../../../rig/skeleton/constraints";
import { radians } from "../../../../shell/numbers";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Checkbox } from "../../../../ui/checkbox";
import { Hint } from "../../../../ui/group";
import { boneName } from "../../bone-names";
import { byId } from "../../editor-state";
import {
  addRotationLimit,
  addTwoBoneIk,
  changeConstraint,
  deleteConstraint,
  selectedChain,
} from "../../edits/constraint-edits";
import { constraintTexts } from "../../texts/constraint-texts";
import { useEditor } from "../editor-context";
import { BoneSelect, DeleteButton, NumberField, Pair, PatchList, RigSlider, Warning, wholeDegrees } from "./controls";
import { PostureWarning, StiffnessWarning } from "./edit-warnings";

/**
 * The limits are stored in radians and shown in whole degrees, so entering 90 stores about 1.571.
 */
function LimitControls({ limit }: { limit: RotationLimitConstraint }) {
  const words = useLocalizedMessages(constraintTexts);
  const { editor } = useEditor();
  // One builder serves both ends, with the key choosing which is read and written. NumberField
  // clamps to -360 and 360 and reports only a number that differs from the one shown, so leaving
  // the field untouched doesn't round the stored angle.
  const angleField = (label: string, key: "minRotation" | "maxRotation") => (
    <NumberField
      label={label}
      value={wholeDegrees(limit[key])}
      min={-360}
      max={360}
      onEnter={(angle) => editor.edit(changeConstraint({ [key]: radians(angle) }))}
    />
  );
  // Each end is entered separately, so the least angle may exceed the greatest, for instance 40
  // against 30. That is accepted and only warned about; equal ends bring no warning.
  return (
    <>
      <Pair>
        {angleField(words.least, "minRotation")}
        {angleField(words.most, "maxRotation")}
      </Pair>
      {limit.minRotation > limit.maxRotation && <Warning>{words.crossed}</Warning>}
    </>
  );
}

/**
 * The weight is sent with adjust while the slider moves, and RigSlider commits on release, so one
 * drag is one step of the history. The bend button makes a step of its own through edit.
 */
function IkControls({ ik }: { ik: TwoBoneIkConstraint }) {
  const words = useLocalizedMessages(constraintTexts);
  const { editor } = useEditor();
  // The button's words name the present direction, not the one a click leads to: at 1 it reads as
  // forward and a click writes -1.
  const isForward = ik.bendDirection === 1;
  return (
    <>
      <Hint>{words.dragTarget}</Hint>
      <RigSlider
        label={words.weight}
        value={ik.weight}
        min={0}
        max={1}
        step={0.05}
        onChange={(weight) => editor.adjust(changeConstraint({ weight }))}
      />
      <Button size="small" onClick={() => editor.edit(changeConstraint({ bendDirection: isForward ? -1 : 1 }))}>
        {isForward ? words.bendForward : words.bendBackward}
      </Button>
    </>
  );
}

/**
 * None of these edits names a constraint, so they rely on the editor's selection being the
 * constraint shown here. Whatever isn't a rotation limit is treated as IK, so a third type would
 * need its own branch.
 */
function ConstraintEditor({ constraint }: { constraint: RigConstraint }) {
  const words = useLocalizedMessages(constraintTexts);
  const { editor } = useEditor();
  return (
    <>
      {constraint.type === "rotation-limit" ? <LimitControls limit={constraint} /> : <IkControls ik={constraint} />}
      <Pair>
        <Checkbox
          label={words.enabled}
          checked={constraint.enabled}
          onChange={(enabled) => editor.edit(changeConstraint({ enabled }))}
        />
        <DeleteButton onClick={() => editor.edit(deleteConstraint)}>{words.delete}</DeleteButton>
      </Pair>
    </>
  );
}

export function ConstraintsPanel() {
  const words = useLocalizedMessages(constraintTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { constraints } = state.rig;
  const hasBone = state.view.lastSelectedBoneId !== null;
  // IK needs a chain found from the selection, while a limit needs just a bone. With a bone but no
  // chain, the IK button is disabled and a hint tells why; with no bone at all the hint is left
  // out.
  const hasChain = selectedChain(state) !== undefined;
  const selected = byId(constraints, state.view.lastSelectedConstraintId);
  // A limit is named after the bone it holds, an IK constraint after the bone at the end of its
  // chain.
  const nameOf = (constraint: RigConstraint) =>
    constraint.type === "rotation-limit"
      ? formatMessage(words.limitOf, { bone: boneName(locale, constraint.boneId) })
      : `IK · ${boneName(locale, constraint.endBoneId)}`;

  // The editor below the list is keyed by the constraint's id, so choosing another one starts with
  // fresh fields and drops any half-typed number. With nothing selected it isn't shown.
  return (
    <>
      <h2>{words.title}</h2>
      <Hint>{words.intro}</Hint>
      <StiffnessWarning />
      <BoneSelect label={words.bone} none={words.choose} />
      <Pair>
        <Button size="small" disabled={!hasBone} onClick={() => editor.edit(addRotationLimit(editor.newId("limit")))}>
          {words.addLimit}
        </Button>
        <Button size="small" disabled={!hasChain} onClick={() => editor.edit(addTwoBoneIk(editor.newId("ik")))}>
          {words.addIk}
        </Button>
      </Pair>
      {hasBone && !hasChain && <Hint>{words.noChain}</Hint>}
      <PatchList
        label={words.title}
        patches={constraints.map((constraint) => ({
          id: constraint.id,
          name: nameOf(constraint),
          isOff: !constraint.enabled,
        }))}
        chosenId={state.view.lastSelectedConstraintId}
        onChoose={(lastSelectedConstraintId) => editor.show({ view: { lastSelectedConstraintId } })}
      />
      {selected && <ConstraintEditor key={selected.id} constraint={selected} />}
      <PostureWarning />
    </>
  );
}
