import type { CharacterProject } from "../../character/project/character-project";
import { DEFAULT_TEMPLATE, templateById } from "../../character/templates/template-catalog";
import type { TemplateActionOverrideEntry } from "../../companions/files/action-override";
import type { AnimationState } from "../../rig/clips/clip";
import type { AttackDirectionId } from "../../rig/equipment/attack-directions";
import type { Clock } from "../../shell/frame-clock";
import { StateStore } from "../../shell/state-store";
import { type CharacterDraft, dressed, freshDraft } from "../character-draft";
import type { EditorStatus, EditorTextKey } from "../editor-status";

/** A dye is applied once it has stayed the same for this long: each one recolors and cuts the whole body. */
export const DYE_DELAY_MS = 90;

export interface ActionBuild {
  /** The number of frames that are cut out. */
  completed: number;
  cancel(): void;
}

export interface EditorState {
  /** False until the stored character has been asked for, so that no other is shown first. */
  isLoaded: boolean;
  draft: CharacterDraft;
  /** The draft as the preview has it, whose dyes may lag behind. */
  shownDraft: CharacterDraft;
  previousProject: CharacterProject | null;
  actionOverrides: TemplateActionOverrideEntry[];
  /** The own action that is being made. It goes on while the user looks at another template or tab. */
  actionBuild: ActionBuild | null;
  colorHistory: string[];
  attackDirection: AttackDirectionId;
  playingState: AnimationState | null;
  /** The preview shows the face from near. */
  isCloseUp: boolean;
  status: EditorStatus;
  error: EditorTextKey | null;
  photoBusy: boolean;
  saving: boolean;
  canvasLoading: boolean;
}

export const isAppearancePending = ({ draft, shownDraft, canvasLoading }: EditorState) =>
  canvasLoading || shownDraft !== draft;

/** `draft` in the dyes of `shown`; `draft` itself when it has those already, or needs another body anyway. */
function withDyesOf(shown: CharacterDraft, draft: CharacterDraft): CharacterDraft {
  const { accentColor, costumeId } = shown.appearance;
  const { skinTone } = shown.faceBuilder.base;
  const { faceBuilder, appearance } = draft;
  if (shown.templateId !== draft.templateId || costumeId !== appearance.costumeId) return draft;
  if (accentColor === appearance.accentColor && skinTone === faceBuilder.base.skinTone) return draft;
  return {
    ...dressed(draft, { accentColor }),
    faceBuilder: { ...faceBuilder, base: { ...faceBuilder.base, skinTone } },
  };
}

/** The editor's state, for all that change it and all that show it. */
export class EditorStore extends StateStore<EditorState> {
  readonly #clock: Clock;
  #cancelDyeing = () => {};

  constructor(clock: Clock, colorHistory: string[]) {
    const draft = freshDraft(DEFAULT_TEMPLATE);
    super({
      isLoaded: false,
      draft,
      shownDraft: draft,
      previousProject: null,
      actionOverrides: [],
      actionBuild: null,
      colorHistory,
      attackDirection: "right",
      playingState: null,
      isCloseUp: false,
      status: { key: "initialStatus" },
      error: null,
      photoBusy: false,
      saving: false,
      canvasLoading: false,
    });
    this.#clock = clock;
  }

  get template() {
    return templateById(this.state.draft.templateId);
  }

  /** Open to the editor's tools, which each change their own share. */
  override set(change: Partial<EditorState>): void {
    super.set(change);
  }

  /** Changes the draft. A status that comes with the change takes the place of an error. */
  edit(change: Partial<CharacterDraft>, status?: EditorStatus): void {
    const draft = { ...this.state.draft, ...change };
    const shownDraft = this.state.isLoaded ? withDyesOf(this.state.shownDraft, draft) : draft;
    this.#cancelDyeing();
    if (shownDraft !== draft)
      this.#cancelDyeing = this.#clock.after(DYE_DELAY_MS, () => this.set({ shownDraft: draft }));
    this.set({ draft, shownDraft, ...(status && { status, error: null }) });
  }
}
