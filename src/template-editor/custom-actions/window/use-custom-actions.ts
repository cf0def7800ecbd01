/*
 * Holds the state behind the custom actions panel and carries out its work: choosing media,
 * building, saving, previewing and deleting. A build runs as a media task, and its progress is
 * kept in the editor's store, from where it comes back as `actionBuild`. Files are saved or
 * deleted through the bridge first, and the editor's list follows only when that has succeeded.
 * Results are told twice, in the task's messages for the panel and, for a build, in the editor's
 * status.
 */
import { useMemo, useState } from "react";
import { characterFileChannels } from "../../../companions/channels";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import { MediaRefusal } from "../../../photo/media-refusal";
import { parseState } from "../../../rig/clips/parse-state";
import { logFor } from "../../../shell/log";
import { rowOf, translate } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { untilAborted } from "../../../shell/window/until-aborted";
import { useEditor } from "../../window/use-editor";
import { useMediaTask } from "../../window/use-media-task";
import { type ActionMedia, actionMediaOf } from "../action-media";
import type { CustomActionFaceView } from "../action-record";
import { customActionTexts as texts } from "../custom-action-texts";
import { type ReplaceableAction, replaceableActions } from "../replaceable-actions";
import { buildCustomActionPack } from "./build-custom-action";

const log = logFor("editor");

interface ActionSettings {
  action: ReplaceableAction;
  /** As typed. */
  duration: string;
  loop: boolean;
  faceView: CustomActionFaceView;
}

/**
 * Derived from the hook, so whatever it returns is at once what the panel's components can use.
 */
export type CustomActions = ReturnType<typeof useCustomActions>;

/** Makes and deletes the custom actions of the editor's template. Mount it anew for another template. */
export function useCustomActions() {
  const { editor, template, actionBuild } = useEditor();
  const { locale } = useDesktopI18n();
  const files = bridgeFor(characterFileChannels);
  const task = useMediaTask({ cancelled: texts.actionCancelled, failed: texts.actionGenerateFailed }, { goesOn: true });
  const actions = useMemo(() => replaceableActions(template), [template]);
  // The initial values are read on the first mount only, so a change of template would leave an
  // action of the old one selected. The first action is preselected, which requires a template
  // with at least one replaceable action.
  const [settings, setSettings] = useState<ActionSettings>({
    action: actions[0]!,
    duration: "1200",
    loop: false,
    faceView: "front",
  });
  const [media, setMedia] = useState<ActionMedia<File> | null>(null);
  const [deletingId, setDeletingId] = useState<string | null>(null);

  // A refusal comes back as a value and is not thrown. It also drops the earlier choice, while a
  // good pick clears the last message.
  function choose(picked: File[]): void {
    const chosen = actionMediaOf(picked);
    const isRefused = chosen instanceof MediaRefusal;
    setMedia(isRefused ? null : chosen);
    task.say(isRefused ? { error: chosen.text } : {});
  }

  // Plays the first alias, and does nothing if that is not a state the parser knows.
  function preview({ action }: TemplateActionOverrideEntry): void {
    const state = parseState(action.stateAliases[0]!);
    if (state) editor.preview.play(state);
  }

  /** After a failure the media stay chosen, for another try. */
  const generate = async (chosen: ActionMedia<File>) => {
    const work = async (signal: AbortSignal) => {
      const { action, duration, loop, faceView } = settings;
      // Each report stores the cancel function along with the count, so any component that reads
      // the store can stop the build.
      const tellProgress = (completed: number) => editor.store.set({ actionBuild: { completed, cancel: task.cancel } });
      // Marks the build as running before the first frame is ready, which locks the form at once.
      tellProgress(0);
      const build = buildCustomActionPack(chosen, {
        template,
        stateAlias: action.state,
        displayName: translate(locale, texts.customActionName, { action: action.name[locale] }),
        durationMs: Number(duration),
        loop,
        faceView,
        signal,
        // After a cancellation the build may still finish the frame it is working on. A late
        // report would put `actionBuild` back into the store after it was cleared, and the panel
        // would look busy for good.
        onProgress: (completed) => signal.aborted || tellProgress(completed),
      });
      // A frame takes seconds, and whoever cancels need not wait for its end.
      const pack = await untilAborted(build, signal);
      // Reached only with a finished pack, so a cancelled or failed build saves nothing. The
      // editor keeps the entry that comes back, not the pack.
      const entry = await files.saveTemplateActionOverride(pack);
      editor.keepActionOverride(entry);
      setMedia(null);
      const count = entry.action.frameCount;
      // The message is made in every language, so it can follow a change of language. The display
      // name above is fixed in the language of the moment the build starts.
      return rowOf((spoken) => translate(spoken, texts.actionSaved, { count, action: action.name[spoken] }));
    };
    editor.resetStatus();
    // The `finally` belongs to the work itself, so the build is cleared from the store after
    // success, failure and cancellation alike, before the outcome is reported.
    const { error, notice } = await task.run((signal) =>
      work(signal).finally(() => editor.store.set({ actionBuild: null })),
    );
    // By now the panel may be shut, or gone with its tab.
    const reason = [error ?? notice!];
    // Every outcome reaches the status, but only an `error` sets the editor's error as well.
    editor.store.set({ error: error ? "actionFailed" : null, status: { key: "reason", values: { reason } } });
  };

  async function remove({ actionId, action }: TemplateActionOverrideEntry): Promise<void> {
    setDeletingId(actionId);
    task.say({});
    try {
      await files.deleteTemplateActionOverride(template.id, actionId);
      // The user may have gone to another template during the deletion, and that template's list
      // must not lose an entry with the same id.
      if (editor.store.template === template) editor.dropActionOverride(actionId);
      task.say({ notice: rowOf((spoken) => translate(spoken, texts.actionDeleted, { name: action.displayName })) });
    } catch (error) {
      log.warn("A custom action could not be deleted:", error);
      task.say({ error: texts.actionDeleteFailed });
    }
    // Runs after a failure too, because the catch above does not throw again; otherwise the row
    // would stay disabled.
    setDeletingId(null);
  }

  // Merges a partial change into the settings, so each control passes only the field it edits.
  const adjust = (change: Partial<ActionSettings>) => setSettings({ ...settings, ...change });
  return { task, build: actionBuild, actions, settings, media, deletingId, adjust, choose, generate, preview, remove };
}
