/*
 * Shows the button that opens the custom actions, and the drawer with the saved ones, the maker
 * and a footer. The component holds the state from `useCustomActions` and hands the same object to
 * all parts of the drawer. Progress and the last error appear on the button too, so they can be
 * seen while the drawer is shut.
 */
import { useState } from "react";
import { actionActorFor, actionPictures } from "../../../character/actions/action-pictures";
import { ActionFigure } from "../../../character/actions/window/action-figure";
import { templateSpritePackUrl } from "../../../character/templates/window/template-urls";
import { ACTION_FRAME_COUNT } from "../../../companions/files/action-override";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Badge } from "../../../ui/card";
import { Notices } from "../../../ui/notice";
import { ProgressBar } from "../../../ui/progress";
import { Drawer } from "../../controls/window/drawer";
import { useEditor } from "../../window/use-editor";
import { customActionTexts } from "../custom-action-texts";
import { ActionMaker, GenerateButtons } from "./action-maker";
import styles from "./custom-actions.module.css";
import { SavedActions } from "./saved-actions";
import { useCustomActions } from "./use-custom-actions";

/** The way to the user's own actions, for a template that takes them. A build goes on while the drawer is shut. */
export function TemplateActionMediaImporter() {
  const { template, draft, actionOverrides } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(customActionTexts);
  // Called here and not inside the drawer, whose content is unmounted on closing. That way the
  // chosen media, the settings and the messages are still there when it opens again.
  const custom = useCustomActions();
  const [isOpen, setOpen] = useState(false);

  const { task, build } = custom;
  // Only a decoration for the button. The lookup may find no picture, in which case its place
  // stays empty.
  const dancer = actionPictures(actionActorFor("human", template.id), ["dance"])("dance");
  // Has text only during a build; with three of ten frames cut out it is filled with 3 and 10.
  const progress =
    build && formatMessage(words.actionProgress, { completed: build.completed, total: ACTION_FRAME_COUNT });
  // Null means that there is no sprite pack for the present costume and appearance. The drawer
  // then adds a notice, but the maker stays usable.
  const playsFrames = templateSpritePackUrl(template, draft.appearance.costumeId, draft.appearance) !== null;
  // Progress takes the place of the task's own notice while a build runs. An error is passed
  // separately and is not displaced by it.
  const footer = (
    <div className={styles.footer}>
      <Notices error={task.messages.error?.[locale]} notice={progress || task.messages.notice?.[locale]} />
      {progress && <ProgressBar label={words.generating} max={ACTION_FRAME_COUNT} value={build?.completed} />}
      <GenerateButtons custom={custom} />
    </div>
  );

  // The small line on the button prefers progress, then the last error, then the general
  // description. The badge is left out at zero.
  return (
    <>
      <button type="button" aria-haspopup="dialog" className={styles.entrance} onClick={() => setOpen(true)}>
        <span aria-hidden>{dancer && <ActionFigure picture={dancer} />}</span>
        <span>
          <strong>{words.advancedMedia}</strong>{" "}
          <small>{progress || task.messages.error?.[locale] || words.actionCopy}</small>
        </span>
        {actionOverrides.length > 0 && <Badge cloth="plum">{actionOverrides.length}</Badge>}
      </button>
      {isOpen && (
        <Drawer
          kicker={words.actionKicker}
          title={words.actionTitle}
          cloth="plum"
          footer={footer}
          hasNextStep
          onClose={() => setOpen(false)}
        >
          {!playsFrames && <Notices notice={words.restingActions} />}
          <SavedActions custom={custom} />
          <ActionMaker custom={custom} />
        </Drawer>
      )}
    </>
  );
}
