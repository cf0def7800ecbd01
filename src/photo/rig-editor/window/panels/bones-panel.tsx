/*
 * Lets a bone be selected by list, and on human rigs also by feature group. The selection lives in
 * the editor's view state, so it is shared with whatever else reads it there.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Hint, Row } from "../../../../ui/group";
import { FEATURE_BONE_GROUPS } from "../../bone-names";
import { byId } from "../../editor-state";
import { bonePanelTexts } from "../../texts/bone-panel-texts";
import { useEditor } from "../editor-context";
import { BoneSelect, Warning } from "./controls";

export function BonesPanel() {
  const words = useLocalizedMessages(bonePanelTexts);
  const { editor, state } = useEditor();
  const { species, skeleton } = state.document.rig;
  // Groups keep only the bones that this skeleton has, and a group left without any is dropped. If
  // the first of three ids is missing, the second becomes the one that the button selects.
  const groups = Object.entries(FEATURE_BONE_GROUPS)
    .map(([key, ids]) => ({
      name: words[key as keyof typeof FEATURE_BONE_GROUPS],
      ids: ids.filter((id) => byId(skeleton.bones, id)),
    }))
    .filter(({ ids }) => species === "human" && ids.length > 0);

  // A group's button is pressed while any of its bones is selected, not just the first, so it
  // stays pressed when another bone of the group is picked elsewhere.
  return (
    <>
      <h2>{words.title}</h2>
      <Hint>
        {words.intro} {words.viewHint}
      </Hint>
      <BoneSelect label={words.current} none={words.none} />
      {state.document.rig.cutout.automatedArticulationVerified && <Warning>{words.gentler}</Warning>}
      {groups.length > 0 && (
        <>
          <h3>{words.extras}</h3>
          <Row>
            {groups.map(({ name, ids }) => (
              <Button
                key={name}
                size="small"
                aria-pressed={ids.includes(state.view.lastSelectedBoneId ?? "")}
                onClick={() => editor.show({ view: { lastSelectedBoneId: ids[0] } })}
              >
                {name}
              </Button>
            ))}
          </Row>
          <Hint>{words.extrasHint}</Hint>
        </>
      )}
    </>
  );
}
