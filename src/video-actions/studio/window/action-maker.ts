/*
 * Turns the studio's form into a new action, either by ordering a video from the cloud or by
 * saving a clip from the user's disk. Both ways read the state, stop silently when something
 * required is missing, use up the user's confirmation and then do their work inside the store's
 * `run`, which supplies an abort signal. An order ends as a task in the task list, whereas an
 * upload is saved first and finalized afterwards.
 */
import { RESTING_ACTION_NAME } from "../../records/action-name";
import { parseTrimInput, storableFileName, type TrimCheck } from "../clip-checks";
import { problemTexts } from "../problem-texts";
import { buildActionPrompt, buildIdleActionPrompt, buildNegativePrompt } from "../prompts";
import { taskTexts } from "../task-texts";
import { finalizeAction } from "./finalize-action";
import type { StudioForm, StudioState } from "./studio-state";
import { createUltraRequestId, log, type StudioServices, type StudioStore } from "./studio-store";
import type { TaskList } from "./task-list";

const RESTING_ACTION = { displayName: RESTING_ACTION_NAME, loop: true, durationSeconds: 5 };

/** A page can't ask a video for its frame rate, and nothing depends on it. */
const NOMINAL_FRAME_RATE = 30;

/** The default action has fixed settings, whatever the fields hold. */
export function actionSettingsOf({ phase, name, loop, durationSeconds }: StudioState) {
  // Outside the "add-action" phase the form's name, loop and duration are ignored.
  return phase === "add-action" ? { displayName: name.trim(), loop, durationSeconds } : RESTING_ACTION;
}

/**
 * Null means that no clip is chosen yet. With a clip, the result holds either a trim or the
 * problem to show.
 */
export function trimOf({ clip, trimStart, trimEnd }: StudioState): TrimCheck | null {
  return clip && parseTrimInput(trimStart, trimEnd, clip.duration);
}

/** The two ways to a new action: a description for the cloud, or a clip of the user's own. */
export class ActionMaker {
  constructor(
    private readonly store: StudioStore,
    private readonly services: StudioServices,
    private readonly tasks: TaskList,
  ) {}

  chooseSource(source: StudioForm["source"]): void {
    // Confirmations given for one source don't carry over to the other, and neither do its
    // messages.
    this.store.set({ source, consent: false, videoRights: false, result: null, error: null, notice: null });
  }

  /** Orders one paid video. Its task then tells how it fares. */
  async generate(): Promise<void> {
    const { state } = this.store;
    const { character, consent, phase, description } = state;
    if (!character || !consent) return;
    const { subjectKind } = character;
    // One consent pays for one order, so it is withdrawn before the request goes out and not after
    // it succeeds.
    this.store.set({ consent: false });
    await this.store.run("generation", problemTexts.generationFailed, async (signal) => {
      const task = await this.services.main.generateUltraVideoAction({
        ...actionSettingsOf(state),
        requestId: createUltraRequestId(),
        prompt:
          phase === "add-action" ? buildActionPrompt(description, subjectKind) : buildIdleActionPrompt(subjectKind),
        negativePrompt: buildNegativePrompt(subjectKind),
        sourceImageDataUrl: character.greenScreenDataUrl,
        characterReferenceDataUrl: character.savedCutoutDataUrl,
        width: character.width,
        height: character.height,
        cloudConsent: true,
        rightsConfirmed: true,
      });
      // The task of an order that was cancelled while the request was under way isn't added to the
      // list from here.
      if (!signal.aborted) this.tasks.take([task]);
      return task.status === "paused" ? { notice: taskTexts.duplicatePaused } : {};
    });
  }

  chooseClip(file: File): Promise<void> {
    // The old clip goes before the new one is read, so a failed read can't leave it paired with
    // the new choice. The rights have to be confirmed anew for each file.
    this.store.set({ clip: null, videoRights: false });
    return this.store.run("clip", problemTexts.videoReadFailed, async (signal) => {
      const clip = await this.services.readUltraVideoMetadata(file, signal);
      const { startSeconds, endSeconds } = clip.defaultTrim;
      // Rounded down to milliseconds, so that the field never names an end beyond the default
      // trim: 6.4567 becomes 6.456, not 6.457.
      return { clip, trimStart: String(startSeconds), trimEnd: String(Math.floor(endSeconds * 1000) / 1000) };
    });
  }

  /** A clip that doesn't reach the desktop is deleted again, also when the user cancels. */
  async upload(): Promise<void> {
    const { main } = this.services;
    const { state } = this.store;
    const { character, clip, videoRights } = state;
    // Undefined both without a clip and with an invalid trim, so the next line stops either case.
    const trim = trimOf(state)?.trim;
    if (!character || !clip || !trim || !videoRights) return;
    // The duration setting is left out, because the length of an upload follows from its trim.
    const { displayName, loop } = actionSettingsOf(state);
    this.store.set({ videoRights: false });
    await this.store.run("upload", problemTexts.uploadSaveFailed, async (signal, report) => {
      const videoData = new Uint8Array(await clip.file.arrayBuffer());
      // Reading the file takes no signal, so a cancellation during it is noticed only here, before
      // anything is saved.
      signal.throwIfAborted();
      report(45);
      const action = await main.saveUploadedUltraVideoAction({
        displayName,
        loop,
        fileName: storableFileName(clip.file.name),
        mimeType: clip.mimeType,
        videoData,
        sourceDurationSeconds: clip.duration,
        width: clip.width,
        height: clip.height,
        frameRate: NOMINAL_FRAME_RATE,
        trimStartSeconds: trim.startSeconds,
        trimEndSeconds: trim.endSeconds,
        rightsConfirmed: true,
      });
      report(88);
      // From here on the clip is already stored, so any failure has to undo that.
      return finalizeAction(this.services, { action, character }, signal).catch(async (error) => {
        // A failed deletion is only logged, so that the error that caused it still reaches `run`.
        await main.deleteUltraVideoAction(action.actionId).catch((cause) => log.warn("A refused clip stays", cause));
        throw error;
      });
    });
  }
}
