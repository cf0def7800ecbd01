/*
 * Lets the user pick media, set what the new action is to be, and start or cancel the build. The
 * state comes from `useCustomActions` through the `custom` prop, so the form and the buttons can
 * stand in different parts of the drawer and still agree. What is kept here is only the question
 * whether an existing action may be replaced. A running build locks the form and swaps the wording
 * of the main button.
 */
import { useState } from "react";
import { ACTION_DURATION_MS, ACTION_FRAME_COUNT as count } from "../../../companions/files/action-override";
import { FACE_MATERIAL_VIEWS } from "../../../companions/files/template-items";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Checkbox } from "../../../ui/checkbox";
import { Hint, Row } from "../../../ui/group";
import { Tabs } from "../../../ui/tabs";
import { MediaButton } from "../../controls/window/media-button";
import { mediaTexts } from "../../media-texts";
import { useEditor } from "../../window/use-editor";
import { customActionId } from "../action-record";
import { customActionTexts } from "../custom-action-texts";
import { Answers } from "./answers";
import styles from "./custom-actions.module.css";
import { FilmStrip } from "./film-strip";
import type { CustomActions } from "./use-custom-actions";

/**
 * Takes the whole of `CustomActions` as its props and uses three of them. The select works with
 * positions in `actions`, because an option cannot hold an object. `indexOf` compares by identity,
 * so `settings.action` must be an element of this very array and not an equal copy.
 */
function Settings({ actions, settings, adjust }: CustomActions) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(customActionTexts);
  const views = FACE_MATERIAL_VIEWS.map((value) => ({ value, label: mediaTexts[value][locale] }));
  return (
    <div className={styles.settings}>
      <label>
        {words.overwriteAction}
        <select
          value={actions.indexOf(settings.action)}
          onChange={({ target }) => adjust({ action: actions[target.selectedIndex] })}
        >
          {actions.map(({ name, state }, index) => (
            <option key={state} value={index}>
              {name[locale]}
            </option>
          ))}
        </select>
      </label>
      <label>
        {words.durationMs}
        <input
          type="number"
          {...ACTION_DURATION_MS}
          step={100}
          value={settings.duration}
          onChange={({ target }) => adjust({ duration: target.value })}
        />
      </label>
      <div className={styles.wide}>
        <span aria-hidden>{words.faceMaterialView}</span>
        <Tabs
          label={words.faceMaterialView}
          options={[...views, { value: "hidden" as const, label: words.hiddenFace }]}
          value={settings.faceView}
          onChange={(faceView) => adjust({ faceView })}
        />
      </div>
      <div className={styles.loop}>
        <Checkbox label={words.loopPlayback} checked={settings.loop} onChange={(loop) => adjust({ loop })} />
      </div>
    </div>
  );
}

/** The frames of a new action, and what it is to be. */
export function ActionMaker({ custom }: { custom: CustomActions }) {
  const { build, media, choose } = custom;
  const words = useLocalizedMessages(customActionTexts);
  // Still a pattern: its placeholders are filled below, with the name of the first file only, or
  // an empty one while nothing is chosen.
  const choice = !media
    ? words.actionInitial
    : media.kind === "short-video"
      ? words.selectedVideo
      : words.selectedPhotos;
  // The disabled fieldset switches off the form controls inside it during a build. The cancel
  // button is drawn by `GenerateButtons`, outside this fieldset, and so stays usable.
  return (
    <fieldset aria-label={words.actionTitle} disabled={!!build} className={styles.maker}>
      <FilmStrip media={media} completed={build?.completed ?? 0} state={custom.settings.action.state} />
      <div className={styles.choice}>
        <p>{formatMessage(choice, { count, file: media?.files[0].name ?? "" })}</p>
        <MediaButton
          {...(media ? { size: "small" } : { size: "large", tone: "primary", className: styles.first })}
          onPick={choose}
        >
          {words.selectActionMedia}
        </MediaButton>
      </div>
      <Settings {...custom} />
      <Hint>{formatMessage(words.actionMediaHint, { count })}</Hint>
    </fieldset>
  );
}

/** There is room for one custom action in the place of each action, so the one that is there must be given up first. */
export function GenerateButtons({ custom }: { custom: CustomActions }) {
  const { build, media, settings, generate } = custom;
  const { actionOverrides } = useEditor();
  const words = useLocalizedMessages(customActionTexts);
  const { cancel } = useLocalizedMessages(mediaTexts);
  // The id that the question was asked about, not a mere flag. If the user is asked about one
  // action and then selects another, the ids no longer match and the question disappears;
  // selecting the first one again brings it back.
  const [askedId, setAskedId] = useState<string | null>(null);
  // Undefined while the place of the selected action is free, in which case the build starts
  // without a question.
  const present = actionOverrides.find(({ actionId }) => actionId === customActionId(settings.action.state));

  // Withdraws the question first, so that the ordinary row with its cancel button is back when the
  // build begins.
  function start(): void {
    setAskedId(null);
    if (media) void generate(media);
  }

  // All three must hold: without media there is nothing to generate, and if the saved action is
  // deleted meanwhile there is nothing left to replace.
  if (media && present && present.actionId === askedId) {
    return (
      <>
        <p>{formatMessage(words.confirmReplaceAction, { name: present.action.displayName })}</p>
        <Answers yes={words.generateAndSave} onNo={() => setAskedId(null)} onYes={start} />
      </>
    );
  }
  // The cancel button exists only during a build, as `build` carries the function that stops it.
  return (
    <Row>
      <Button
        tone="primary"
        className={styles.generate}
        disabled={!!build || !media}
        onClick={() => (present ? setAskedId(present.actionId) : start())}
      >
        {build ? words.generating : words.generateAndSave}
      </Button>
      {build && <Button onClick={build.cancel}>{cancel}</Button>}
    </Row>
  );
}
