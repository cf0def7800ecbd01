/*
 * Holds the state of one notebook screen: the messages read, the unsent text, and whether a
 * message is on its way or has failed. `load` reads the notebook over the bridge, `write` takes
 * typed text, and `send` exchanges it for an updated notebook. The draft object reports its fields
 * back through `set`, which is how `draft` and `isSending` change after the start. A bridge call
 * that fails ends up in the state, not as a rejection.
 */
import type { notebookChannels } from "../../companions/channels";
import { type LocalPetConversation, PET_MESSAGE_MAX_LENGTH } from "../../companions/notebook/notebook";
import type { BridgeOf } from "../../shell/channel-table";
import type { DesktopLocale } from "../../shell/locale";
import { StateStore } from "../../shell/state-store";
import { Draft, hasArrived, type KeptField, messageOf } from "../draft";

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

  constructor(petId: string | null, bridge: BridgeOf<typeof notebookChannels>, kept: KeptField) {
    super({ isLoading: true, notebook: null, draft: "", isSending: false, hasSendFailed: false });
    this.#draft = new Draft(kept, (field) => this.set(field));
    this.#petId = petId;
    this.#bridge = bridge;
  }

  async load(): Promise<void> {
    const notebook = this.#petId ? await this.#bridge.getLocalPetConversation(this.#petId).catch(() => null) : null;
    this.set({ notebook, isLoading: false });
    // The window that has sent it was closed at once.
    const { leaving } = this.#draft;
    // Puts the messages into the form that `hasArrived` takes. A notebook that could not be read
    // gives undefined here, so the text that was leaving stays undecided, while an empty list
    // still counts as an answer.
    const messages = notebook?.messages.map((message) => ({ ...message, isMine: message.role === "owner" }));
    if (!leaving || !messages) return;
    const isThere = hasArrived(leaving, messages);
    this.#draft.settle(isThere);
    this.set({ hasSendFailed: !isThere });
  }

  write(draft: string): void {
    this.#draft.write(draft);
  }

  /** The companion answers in `locale`. */
  async send(locale: DesktopLocale): Promise<void> {
    const body = messageOf(this.state.draft, PET_MESSAGE_MAX_LENGTH);
    if (!this.#petId || !body || this.state.isSending) return;
    // Comes before the request, so that the text is already marked as leaving if the window closes
    // meanwhile. The time is undefined for an empty notebook.
    this.#draft.leave(this.state.notebook?.messages.at(-1)?.createdAt);
    this.set({ hasSendFailed: false });
    try {
      const notebook = await this.#bridge.sendLocalPetMessage({ petId: this.#petId, body, locale });
      this.#draft.settle(true);
      this.set({ notebook });
    } catch {
      this.#draft.settle(false);
      this.set({ hasSendFailed: true });
    }
  }
}
