import { applyRigEditorChanges } from "../../../rig/document/edits";
import { isValidRigDocument, type RigDocument } from "../../../rig/document/rig-document";
import { failureText } from "../../../shell/failure";
import type { FrameClock } from "../../../shell/frame-clock";
import type { Size } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { StateStore } from "../../../shell/state-store";
import type { LocaleRow, TextValues } from "../../../shell/texts";
import type { AlphaImage } from "../../commit/alpha-probes";
import { MediaRefusal } from "../../media-refusal";
import { gradeHumanRig } from "../../person/verification";
import { releaseCanvas } from "../canvas-gestures";
import { type EditHistory, recordEdit, startHistory } from "../edit-history";
import {
  changeDraft,
  type Draft,
  type DraftChange,
  draftOfDocument,
  type EditorMode,
  INITIAL_TOOLS,
  type RigEdit,
  type RigEditorWorkingCopy,
  repairSelections,
} from "../editor-state";
import { advancePlayback } from "../edits/clip-edits";
import { hintAfterSaving } from "../hint-after-saving";
import { hintTexts } from "../texts/hint-texts";

const log = logFor("rig editor");

export interface RigEditorHost {
  onSave(document: RigDocument): Promise<void>;
  onPreviewClip?(document: RigDocument, clipId: string): Promise<void>;
}

export interface RigEditorWorld {
  clock: FrameClock;
  /** Epoch milliseconds. */
  now(): number;
  random(): number;
}

export interface Hint {
  text: LocaleRow;
  values?: TextValues;
  isFailure?: boolean;
  /** Whether it goes with the next edit, since what is saved is then no longer what can be seen. */
  isOfSave?: boolean;
}

export interface RigEditorModelState extends Draft {
  history: EditHistory<RigEditorWorkingCopy>;
  busy: "auto-rigging" | "capturing" | "saving" | null;
  hint: Hint;
}

/** The rig being edited, with its history, its preview's clock and the one long task that may run at a time. */
export class RigEditorModel extends StateStore<RigEditorModelState> {
  readonly #host: RigEditorHost;
  readonly world: RigEditorWorld;
  /** The rig as it is stored; null while it isn't. */
  #stored: RigEditorWorkingCopy | null;
  #readPicture: (() => AlphaImage) | null = null;
  #awaitsFrame = false;
  #task: AbortController | null = null;

  constructor(document: RigDocument, host: RigEditorHost, world: RigEditorWorld, isStored = true) {
    const draft = draftOfDocument(document, INITIAL_TOOLS);
    super({ ...draft, history: startHistory(draft.rig), busy: null, hint: { text: hintTexts.ready } });
    this.#stored = isStored ? draft.rig : null;
    this.#host = host;
    this.world = world;
  }

  get hasUnsavedEdits(): boolean {
    return this.state.rig !== this.#stored;
  }

  get canPlayOnPet(): boolean {
    return this.#host.onPreviewClip !== undefined;
  }

  /** Starts again from another document, or from a newer state of this one. Unsaved edits are gone then. */
  open(document: RigDocument): void {
    const { rigId, updatedAt } = this.state.document;
    if (document.rigId === rigId && document.updatedAt === updatedAt) return;
    // What a task makes would be for the bones of the old document.
    if (this.state.busy !== "saving") this.cancelTask();
    const draft = draftOfDocument(document, this.state.tools);
    this.#stored = draft.rig;
    this.set({ ...draft, history: startHistory(draft.rig) });
  }

  /** The pixels are only read when a save needs them. */
  takePicture(pictureSize: Size, readPicture: () => AlphaImage): void {
    this.#readPicture = readPicture;
    this.show({ tools: { pictureSize } });
  }

  newId(prefix: string): string {
    return `${prefix}-${this.world.now().toString(36)}-${this.world.random().toString(36).slice(2, 7)}`;
  }

  /** Changes the view or the tools. */
  show(change: Omit<DraftChange, "rig">): void {
    this.adjust(() => change);
  }

  /** For a control that is still held: all its changes become one step of the history with `commit`. */
  adjust(edit: RigEdit): void {
    const { rig, hint } = this.state;
    this.set(changeDraft(this.state, edit(this.state)));
    if (hint.isOfSave && this.state.rig !== rig) this.tell({ text: hintTexts.ready });
    if (this.state.tools.isPlaying && !this.#awaitsFrame) this.#playFrom(this.world.clock.now());
  }

  /** Ends the gesture on the canvas, if there is one, and records what is pending. */
  readonly commit = (): void => {
    this.adjust(releaseCanvas);
    this.set({ history: recordEdit(this.state.history, this.state.rig) });
  };

  /** Makes a change as a step of its own. */
  edit(edit: RigEdit, hint?: Hint): void {
    this.commit();
    this.adjust(edit);
    this.commit();
    if (hint) this.tell(hint);
  }

  readonly undo = () => this.#step(-1);

  readonly redo = () => this.#step(1);

  switchMode(mode: EditorMode): void {
    this.commit();
    if (mode !== this.state.view.mode) this.show({ view: { mode }, tools: { isPlaying: false, showsBones: true } });
  }

  tell(hint: Hint): void {
    this.set({ hint });
  }

  /** Runs a long task unless one is running. Returns its result, or null when it failed, which the hint then tells. */
  async run<Result>(
    busy: NonNullable<RigEditorModelState["busy"]>,
    hints: { started: LocaleRow; failed: LocaleRow; canceled?: LocaleRow },
    task: (signal: AbortSignal) => Promise<Result>,
  ): Promise<Result | null> {
    if (this.state.busy) return null;
    this.commit();
    this.#task = new AbortController();
    const { signal } = this.#task;
    this.set({ busy, hint: { text: hints.started } });
    try {
      const result = await task(signal);
      signal.throwIfAborted();
      return result;
    } catch (error) {
      if (signal.aborted) this.tell({ text: hints.canceled ?? hintTexts.ready });
      else this.#tellFailure(error, hints.failed);
      return null;
    } finally {
      this.#task = null;
      this.set({ busy: null });
    }
  }

  readonly cancelTask = (): void => this.#task?.abort();

  /** Returns the stored document; null when it wasn't stored, and the edits are then still there. */
  saveRig(): Promise<RigDocument | null> {
    return this.run("saving", { started: hintTexts.saving, failed: hintTexts.saveFailed }, async () => {
      const { document, rig, view } = this.state;
      const edited = applyRigEditorChanges(document, { ...rig, editor: view, now: this.world.now() });
      if (!isValidRigDocument(edited)) throw new MediaRefusal(hintTexts.invalid);
      const changed = this.#verifiedAgain(edited);
      await this.#host.onSave(changed);
      this.tell({ text: hintAfterSaving(document, changed), isOfSave: true });
      return changed;
    });
  }

  async playClipOnPet(): Promise<void> {
    const clipId = this.state.view.selectedClipId;
    if (!clipId || !this.#host.onPreviewClip) return;
    const saved = await this.saveRig();
    if (!saved) return;
    await this.#host.onPreviewClip(saved, clipId).then(
      () => this.tell({ text: hintTexts.playedOnPet }),
      (error) => log.error("The saved action could not be played", error),
    );
  }

  /** Stops all that runs. */
  stop(): void {
    this.cancelTask();
    this.show({ tools: { isPlaying: false } });
  }

  /** A moved joint takes a person's verification away. The gates that gave it say whether it still holds. */
  #verifiedAgain(document: RigDocument): RigDocument {
    const { species, cutout } = document.rig;
    if (species !== "human" || cutout.automatedArticulationVerified || !this.#readPicture) return document;
    return gradeHumanRig(document, this.#readPicture(), this.world.now()).document ?? document;
  }

  #tellFailure(error: unknown, otherwise: LocaleRow): void {
    if (!(error instanceof MediaRefusal)) log.error(otherwise.en, error);
    this.tell({ text: failureText(error, { "rig-too-large": hintTexts.tooLarge }, otherwise), isFailure: true });
  }

  #step(step: -1 | 1): void {
    if (this.state.busy) return;
    this.commit();
    const { snapshots, index } = this.state.history;
    const rig = snapshots[index + step];
    if (rig) this.set({ ...repairSelections({ ...this.state, rig }), history: { snapshots, index: index + step } });
  }

  #playFrom(since: number): void {
    this.#awaitsFrame = true;
    this.world.clock.nextFrame((now) => {
      if (this.state.tools.isPlaying) this.adjust(advancePlayback(now - since));
      this.#awaitsFrame = false;
      if (this.state.tools.isPlaying) this.#playFrom(now);
    });
  }
}
