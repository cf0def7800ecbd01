import { readSkinTone } from "../../character/face/window/skin-tone";
import { migrateCharacterProject } from "../../character/project/project-migration";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import type { TemplateActionOverrideEntry } from "../../companions/files/action-override";
import { isCustomActionTemplate } from "../../companions/files/template-items";
import type { CharacterFilesBridge } from "../../pet-window/project/window/load-pet-project";
import { failureText } from "../../shell/failure";
import type { Clock } from "../../shell/frame-clock";
import { logFor } from "../../shell/log";
import {
  type CharacterDraft,
  draftOfStored,
  freshDraft,
  isFaceReady,
  isSameDraft,
  projectOfDraft,
} from "../character-draft";
import { TEMPLATE_EDITOR_MESSAGES } from "../editor-texts";
import { FaceSources } from "../face-source/window/face-sources";
import { ActionPreview } from "../preview/window/action-preview";
import { type ColorStorage, loadTemplateColorHistory } from "../wardrobe/colors";
import { Wardrobe } from "../wardrobe/window/wardrobe";
import { EditorStore, isAppearancePending } from "./editor-store";
import type { SavedFace } from "./saved-face";

const log = logFor("editor");

const LOADED_TEXTS = {
  uploaded: "loadedPhoto",
  "face-builder": "loadedBuilder",
  "template-default": "loadedStandard",
} as const;

export interface TemplateEditorOptions {
  files: CharacterFilesBridge;
  clock: Clock;
  storage: ColorStorage;
  savedFaceOf(draft: CharacterDraft): SavedFace;
}

/** Makes the active companion's character from a template: loads it, holds the tools that change it, and saves it. */
export class TemplateEditor {
  readonly store: EditorStore;
  readonly preview: ActionPreview;
  readonly wardrobe: Wardrobe;
  readonly face: FaceSources;
  readonly #options: TemplateEditorOptions;
  /** What has been made of the other templates, by their ids: a look at another one must not cost the work. */
  readonly #setAside = new Map<string, CharacterDraft>();
  /** Each template's draft as it was before the user changed anything, by the template's id. */
  readonly #untouched = new Map<string, CharacterDraft>();
  #savedDraft: CharacterDraft | null = null;

  constructor(options: TemplateEditorOptions) {
    const { clock, storage } = options;
    this.#options = options;
    this.store = new EditorStore(clock, loadTemplateColorHistory(storage));
    this.preview = new ActionPreview(this.store, clock);
    this.wardrobe = new Wardrobe(this.store, this.preview, storage);
    this.face = new FaceSources(this.store);
  }

  get hasUnsavedWork(): boolean {
    const { draft, actionBuild } = this.store.state;
    if (!this.#savedDraft) return false;
    if (actionBuild || draft.templateId !== this.#savedDraft.templateId) return true;
    return this.#isChanged(draft) || this.changedAside !== null;
  }

  /** The id of another template whose changes would be lost by applying this one. */
  get changedAside(): string | null {
    const { templateId } = this.store.state.draft;
    const drafts = [...this.#setAside.values()];
    return drafts.find((draft) => draft.templateId !== templateId && this.#isChanged(draft))?.templateId ?? null;
  }

  /** Call once. Without a stored template character, or when it can't be read, the editor starts on the default one. */
  async load(): Promise<void> {
    const { files } = this.#options;
    try {
      const [stored, image, bank] = await Promise.all([
        files.getCharacterProject(),
        files.getTemplateFaceImage(),
        files.getTemplateFaceBank(),
      ]);
      const project = migrateCharacterProject(stored);
      if (project?.templateFace) {
        const skinTone = await readSkinTone(image, project.templateFace);
        const { draft, lostItems } = draftOfStored(project.templateFace, image, bank, skinTone);
        const note = lostItems ? [TEMPLATE_EDITOR_MESSAGES.appearanceRecovered] : [];
        this.store.edit(
          draft,
          isFaceReady(draft) ? { key: LOADED_TEXTS[draft.faceSource], values: { note } } : undefined,
        );
        this.store.set({ previousProject: project });
      }
    } catch (error) {
      log.warn("Could not load the template character:", error);
    }
    this.#keepAsSaved(this.store.state.draft);
    this.store.set({ isLoaded: true });
    await this.#takeUpTemplate();
  }

  /** Starts afresh on a template, or goes on where it was left. */
  async chooseTemplate(template: TemplateDefinition): Promise<void> {
    const { draft } = this.store.state;
    if (template.id === draft.templateId) return;
    this.#setAside.set(draft.templateId, draft);
    if (!this.#untouched.has(template.id)) this.#untouched.set(template.id, freshDraft(template));
    const taken = this.#setAside.get(template.id) ?? this.#untouched.get(template.id)!;
    this.store.edit(taken, { key: "switchedFaceLayout" });
    await this.#takeUpTemplate();
  }

  /** Call when the language changes. */
  resetStatus(): void {
    this.store.set({ status: { key: "initialStatus" }, error: null });
  }

  /** Call with a custom action that has been stored; it replaces one of the same id. */
  keepActionOverride(entry: TemplateActionOverrideEntry): void {
    if (entry.templateId !== this.store.template.id) return;
    this.store.set({ actionOverrides: [...this.#overridesWithout(entry.actionId), entry] });
  }

  dropActionOverride(actionId: string): void {
    this.store.set({ actionOverrides: this.#overridesWithout(actionId) });
  }

  /** The main process closes the window after a save. A failed one leaves all as it is, for another try. */
  async save(): Promise<void> {
    const { store } = this;
    const { draft, previousProject } = store.state;
    if (!isFaceReady(draft)) return store.set({ error: "photoRequired" });
    if (isAppearancePending(store.state)) return store.set({ status: { key: "appearanceWait" } });

    store.set({ saving: true, error: null, status: { key: "saving" } });
    try {
      const { image, bank } = this.#options.savedFaceOf(draft);
      const project = projectOfDraft(draft, new Date(), previousProject);
      await this.#options.files.saveTemplateFaceProject(image, project, bank);
      this.#keepAsSaved(draft);
      store.set({ saving: false, previousProject: project, status: { key: "saved" } });
    } catch (error) {
      log.warn("Template character save failed:", error);
      const refusal = failureText(error, {}, null);
      const status = refusal
        ? ({ key: "reason", values: { reason: [refusal] } } as const)
        : { key: "retrySave" as const };
      store.set({ saving: false, error: "saveFailed", status });
    }
  }

  #isChanged(draft: CharacterDraft): boolean {
    return !isSameDraft(draft, this.#untouched.get(draft.templateId)!);
  }

  #keepAsSaved(draft: CharacterDraft): void {
    this.#savedDraft = draft;
    this.#untouched.set(draft.templateId, draft);
  }

  #overridesWithout(actionId: string): TemplateActionOverrideEntry[] {
    return this.store.state.actionOverrides.filter((entry) => entry.actionId !== actionId);
  }

  async #takeUpTemplate(): Promise<void> {
    const { id } = this.store.template;
    this.preview.restart();
    this.store.set({ actionOverrides: [] });
    if (!isCustomActionTemplate(id)) return;
    try {
      const actionOverrides = await this.#options.files.getTemplateActionOverrides(id);
      if (this.store.template.id === id) this.store.set({ actionOverrides });
    } catch (error) {
      log.warn("Could not load custom transparent action frames:", error);
    }
  }
}
