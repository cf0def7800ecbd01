import { createPetEngine } from "../../../pet-window/pet-engine";
import { tuneEngineTo } from "../../../pet-window/project/window/project-look";
import type { AnimationState } from "../../../rig/clips/clip";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { Clock } from "../../../shell/frame-clock";
import type { LocaleRow } from "../../../shell/texts";
import { loadOfDraft } from "../../window/draft-look";
import type { EditorStore } from "../../window/editor-store";
import { actionDisplayName } from "../action-groups";

/** Plays actions on an engine of the editor's own, so that the companion on the desktop never notices. */
export class ActionPreview {
  readonly engine: AnimationEngine;
  readonly #store: EditorStore;

  constructor(store: EditorStore, clock: Clock) {
    this.#store = store;
    this.engine = createPetEngine(clock);
    this.engine.setStateChangeCallback((state) => state === "idle" && this.#noteEnd());
  }

  /** Call when the template has changed. */
  restart(): void {
    tuneEngineTo(this.engine, loadOfDraft(this.#store.state.draft));
    this.stop();
  }

  /** `names` say in the status line what is playing. */
  play(state: AnimationState, names?: readonly LocaleRow[]): void {
    const ownName = actionDisplayName(state);
    this.engine.play(state);
    const action = names ?? (ownName ? [ownName] : state);
    this.#store.set({ playingState: state, status: { key: "previewingAction", values: { action } } });
  }

  stop(): void {
    this.engine.play("idle");
  }

  #noteEnd(): void {
    const isStillAnnounced = this.#store.state.status.key === "previewingAction";
    this.#store.set({ playingState: null, ...(isStillAnnounced && { status: { key: "previewFinished" } }) });
  }
}
