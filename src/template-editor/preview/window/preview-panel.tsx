/*
 * Lets the user pick an action for the drafted character and see it played. The template and the
 * draft's appearance decide which groups are offered; the chosen group fills the tiles, and a
 * click on one goes to `editor.preview`, whose engine the stage above draws. Which tile is pressed
 * comes back from the editor's store as `playingState`, so it also changes when an action ends by
 * itself. Only the open group and the last tile pointed at are kept here.
 */
import { useState } from "react";
import { actionActorFor, actionPictures } from "../../../character/actions/action-pictures";
import { ActionTile, ActionTiles } from "../../../character/actions/window/action-tile";
import { findTemplateCostume } from "../../../character/templates/wardrobe";
import type { AnimationState } from "../../../rig/clips/clip";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Hint } from "../../../ui/group";
import { PreviewCard } from "../../../ui/workbench";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { useEditor } from "../../window/use-editor";
import { type ActionGroup, actionDisplayName, actionEmoji, offeredActionGroups, previewHint } from "../action-groups";
import styles from "./preview-panel.module.css";
import { PreviewStage } from "./preview-stage";

/** The character on its stage, and the actions that it can be asked to show there. */
export function PreviewPanel() {
  const { editor, template, draft, playingState } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const [category, setCategory] = useState<ActionGroup["key"]>("daily");
  // Set by pointer and by keyboard focus alike, and not cleared on leaving, so the stage keeps the
  // last one as the sprite state to preload.
  const [hoverState, setHoverState] = useState<AnimationState | null>(null);

  const groups = offeredActionGroups(template, draft.appearance);
  // The chosen group may not be offered after a change of template or costume. The first one then
  // stands in, while `category` keeps the choice in case the group returns. At least one group
  // must be offered.
  const shown = groups.find(({ key }) => key === category) ?? groups[0]!;
  const pictureOf = actionPictures(actionActorFor(template.species ?? "human", template.id), shown.actions);
  // False too when no costume is found, since the optional chaining then yields undefined.
  const wearsOwnBody = findTemplateCostume(template, draft.appearance.costumeId)?.assetPath !== undefined;

  return (
    <PreviewCard aria-label={words.liveComposite}>
      <PreviewStage hoverState={hoverState} />
      <div className={styles.shelf}>
        <fieldset aria-label={words.actionCategories} className={styles.categories}>
          {groups.map(({ key, label }) => (
            <button
              key={key}
              type="button"
              aria-pressed={key === shown.key}
              onClick={({ currentTarget }) => {
                setCategory(key);
                // Where not all fit, this brings those beside it into reach.
                currentTarget.scrollIntoView({ behavior: "smooth", block: "nearest", inline: "center" });
              }}
            >
              {words[label]}
            </button>
          ))}
        </fieldset>
        <ActionTiles key={shown.key} aria-label={words[shown.label]} className={styles.actions}>
          {shown.actions.map((state) => (
            <ActionTile
              key={state}
              cloth="teal"
              picture={pictureOf(state)}
              icon={actionEmoji(state)}
              label={actionDisplayName(state)?.[locale]}
              aria-pressed={state === playingState}
              onClick={() => editor.preview.play(state)}
              onPointerEnter={() => setHoverState(state)}
              onFocus={() => setHoverState(state)}
            />
          ))}
        </ActionTiles>
        <Hint>{words[previewHint(template, shown, wearsOwnBody)]}</Hint>
      </div>
    </PreviewCard>
  );
}
