import { pushRecentEntry } from "../../../../companions/actions/recent-actions";
import type { BridgeOf } from "../../../../shell/channel-table";
import { failureText } from "../../../../shell/failure";
import { followPushedValue } from "../../../../shell/pushed-value";
import { StateStore } from "../../../../shell/state-store";
import type { LocaleRow } from "../../../../shell/texts";
import type { linkChannels } from "../../../channels";
import type { CompanionIntent } from "../../../commands/companion-intent";
import { IDLE_LINK_STATUS, type LocalDevCompanionStatus } from "../../../link-status";
import { linkFailureTexts } from "../../link-failure-texts";
import type { Delivery } from "../delivery";
import type { CompanionIntentOption, IntentId } from "../intent-catalog";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import type { LinkTextKey } from "../link-view";

export type LinkBridge = BridgeOf<typeof linkChannels>;
type Send = IntentId | "speech" | "clear-speech";

export interface LinkState {
  status: LocalDevCompanionStatus;
  joinCode: string;
  speech: string;
  recentIntentIds: readonly string[];
  /** Each is under way at most once at a time. */
  sending: readonly Send[];
  isPairingBusy: boolean;
  /** What the user has asked for, until it is there. It may be asked for anew. */
  starting: "host" | "join" | null;
  delivery: Delivery | null;
  error: LocaleRow | null;
}

/** The link as the panel knows it, and all that the user can do with it. No method rejects. */
export class LinkSession extends StateStore<LinkState> {
  readonly #bridge: LinkBridge;
  #latestChange: Promise<unknown> | null = null;

  constructor(bridge: LinkBridge) {
    super({
      status: IDLE_LINK_STATUS,
      joinCode: "",
      speech: "",
      recentIntentIds: [],
      sending: [],
      isPairingBusy: false,
      starting: null,
      delivery: null,
      error: null,
    });
    this.#bridge = bridge;
  }

  /** Follows the main process until the returned function is called. */
  start(): () => void {
    const { getLocalDevCompanionStatus, onLocalDevCompanionStatus } = this.#bridge;
    return followPushedValue(
      getLocalDevCompanionStatus,
      onLocalDevCompanionStatus,
      (status) => this.#follow(status),
      () => this.set({ error: COMPANION_LINK_MESSAGES.readStatusError }),
    );
  }

  type(fields: Partial<Pick<LinkState, "joinCode" | "speech">>): void {
    this.set(fields);
  }

  async host(): Promise<void> {
    await this.#change(this.#bridge.startLocalDevCompanionReceiver, "createPairingError", "host");
  }

  async join(): Promise<void> {
    const join = () => this.#bridge.joinLocalDevCompanionSession(this.state.joinCode);
    await this.#change(join, "connectPairingError", "join");
  }

  async end(): Promise<void> {
    await this.#change(this.#bridge.endLocalDevCompanionSession, "endConnectionError");
  }

  reconnect(): Promise<void> {
    return this.#changePairing(this.#bridge.resumeRemoteCompanionPairing, "resumePairingError");
  }

  forgetPairing(): Promise<void> {
    return this.#changePairing(this.#bridge.forgetRemoteCompanionPairing, "forgetPairingError");
  }

  resetIdentity(): Promise<void> {
    return this.#changePairing(this.#bridge.resetRemoteCompanionIdentity, "resetIdentityError");
  }

  /** Returns whether the other desktop accepted it. */
  async sendIntent({ id, intent, label }: CompanionIntentOption): Promise<boolean> {
    const wasAccepted = await this.#send(id, intent, label);
    if (wasAccepted) this.set({ recentIntentIds: pushRecentEntry(this.state.recentIntentIds, id) });
    return wasAccepted;
  }

  async sendSpeech(): Promise<void> {
    const text = this.state.speech.trim();
    if (!text || !(await this.#send("speech", { type: "speech", text }, COMPANION_LINK_MESSAGES.speechDelivery)))
      return;
    // What was typed meanwhile stays.
    if (this.state.speech.trim() === text) this.set({ speech: "" });
  }

  async clearSpeech(): Promise<void> {
    await this.#send("clear-speech", { type: "clear-speech" }, COMPANION_LINK_MESSAGES.clearSpeechDelivery);
  }

  #follow(status: LocalDevCompanionStatus): void {
    // What was delivered in another session, or went wrong before this one, is no news in it.
    const isSameSession = status.sessionId === this.state.status.sessionId;
    this.set(isSameSession ? { status } : { status, delivery: null, error: null });
  }

  /**
   * Returns whether it worked. The status that it answers has been pushed before, and may be out of date by now. Whoever
   * ends what is under way knows that it won't come about, so only the latest change tells of its failure.
   */
  async #change(
    ask: () => Promise<LocalDevCompanionStatus>,
    failed: LinkTextKey,
    starting: LinkState["starting"] = null,
  ): Promise<boolean> {
    this.set({ error: null, delivery: null, starting });
    const change = ask();
    this.#latestChange = change;
    const error = await change.then(
      () => null,
      (failure) => failureText(failure, linkFailureTexts, COMPANION_LINK_MESSAGES[failed]),
    );
    if (change === this.#latestChange) this.set({ starting: null, error });
    return !error;
  }

  async #changePairing(ask: () => Promise<LocalDevCompanionStatus>, error: LinkTextKey): Promise<void> {
    if (this.state.isPairingBusy) return;
    this.set({ isPairingBusy: true });
    const hasChanged = await this.#change(ask, error);
    this.set({ isPairingBusy: false, ...(hasChanged && { joinCode: "" }) });
  }

  async #send(send: Send, intent: CompanionIntent, item: LocaleRow): Promise<boolean> {
    if (this.state.sending.includes(send)) return false;
    this.set({ sending: [...this.state.sending, send], error: null });
    const ack = await this.#bridge.sendLocalDevCompanionIntent(intent).catch(() => null);
    const sending = this.state.sending.filter((other) => other !== send);
    this.set(ack ? { sending, delivery: { ack, item } } : { sending, error: COMPANION_LINK_MESSAGES.sendContentError });
    return ack?.status === "accepted";
  }
}
