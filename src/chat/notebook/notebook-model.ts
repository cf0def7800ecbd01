import type { notebookChannels } from "../../companions/channels";
import { type LocalPetConversation, PET_MESSAGE_MAX_LENGTH } from "../../companions/notebook/notebook";
import type { BridgeOf } from "../../shell/channel-table";
import type { DesktopLocale } from "../../shell/locale";
import { StateStore } from "../../shell/state-store";
import { Draft, type KeptDraft, messageOf } from "../draft";

export interface NotebookState {
  isLoading: boolean;
  /** Null after loading means that it could not be read. */
  notebook: LocalPetConversation | null;
  draft: string;
  isSending: boolean;
  hasSendFailed: boolean;
}

/** One companion's private notebook. None of its methods rejects. */
export class NotebookModel extends StateStore<NotebookState> {
  readonly #petId: string | null;
  readonly #bridge: BridgeOf<typeof notebookChannels>;
  readonly #draft: Draft;

  constructor(petId: string | null, bridge: BridgeOf<typeof notebookChannels>, keptDraft: KeptDraft) {
    super({ isLoading: true, notebook: null, draft: keptDraft.load(), isSending: false, hasSendFailed: false });
    this.#draft = new Draft(keptDraft, (draft) => this.set({ draft }));
    this.#petId = petId;
    this.#bridge = bridge;
  }

  async load(): Promise<void> {
    const notebook = this.#petId ? await this.#bridge.getLocalPetConversation(this.#petId).catch(() => null) : null;
    this.set({ notebook, isLoading: false });
  }

  write(draft: string): void {
    this.#draft.write(draft);
  }

  /** The companion answers in `locale`. */
  async send(locale: DesktopLocale): Promise<void> {
    const body = messageOf(this.state.draft, PET_MESSAGE_MAX_LENGTH);
    if (!this.#petId || !body || this.state.isSending) return;
    this.#draft.leave();
    this.set({ isSending: true, hasSendFailed: false });
    try {
      const notebook = await this.#bridge.sendLocalPetMessage({ petId: this.#petId, body, locale });
      this.#draft.settle(true);
      this.set({ notebook, isSending: false });
    } catch {
      this.#draft.settle(false);
      this.set({ hasSendFailed: true, isSending: false });
    }
  }
}
