/*
 * Holds the state behind the action tiles: the character's source, the recent actions and how the
 * last play went. start() subscribes to changes of the character and loads; load() asks the bridge
 * for the source, and play() sends an action and records the outcome. Both take a number from
 * their own counter before they wait and compare it afterwards, so an overtaken answer is dropped.
 * Views read the state through the store and call play() directly.
 */
import { pushRecentEntry } from "../../../../companions/actions/recent-actions";
import type { actionChannels, characterFileChannels } from "../../../../companions/channels";
import type { BridgeOf } from "../../../../shell/channel-table";
import { StateStore } from "../../../../shell/state-store";
import type { videoPackChannels, videoPlaybackChannels } from "../../../../video-actions/channels";
import { type ActionSource, isVideoState, type PanelState } from "../panel-menu";
import { loadRecentPanelActions, saveRecentPanelActions } from "./recent-storage";

export type LibraryBridge = BridgeOf<
  typeof actionChannels & typeof characterFileChannels & typeof videoPlaybackChannels & typeof videoPackChannels
>;

export interface LibraryState {
  status: "loading" | "ready" | "error";
  /** It stays while the next one loads, so that the page does not flicker. */
  source: ActionSource | null;
  /**
   * Read from storage once, when the library is built; from then on this list leads and storage
   * follows it.
   */
  recentStates: readonly string[];
  /**
   * The play still waiting for its answer. Asking for the same one again does nothing until it is
   * settled.
   */
  pendingState: string | null;
  /**
   * Stays when a later play fails, so it can be set together with failedState.
   */
  playedState: string | null;
  /**
   * Cleared as soon as the next play begins.
   */
  failedState: string | null;
}

/** Knows what the character can play, and plays it. Of overlapping loads or plays, the newest one counts. */
export class ActionLibrary extends StateStore<LibraryState> {
  readonly #bridge: LibraryBridge;
  /**
   * Loads and plays are counted apart, so a reload does not cancel a play under way.
   */
  #loadGeneration = 0;
  #playGeneration = 0;

  constructor(bridge: LibraryBridge) {
    const recentStates = loadRecentPanelActions();
    super({ status: "loading", source: null, recentStates, pendingState: null, playedState: null, failedState: null });
    this.#bridge = bridge;
  }

  /** Loads, and follows the character until the returned function is called. */
  start(): () => void {
    // Writes back what loading has filtered, so entries that were dropped do not stay in storage.
    saveRecentPanelActions(this.state.recentStates);
    const reload = () => void this.load();
    const subscriptions = [
      this.#bridge.onCharacterProjectUpdated(reload),
      this.#bridge.onRigUpdated(reload),
      this.#bridge.onUltraVideoActionPackUpdated(reload),
    ];
    reload();
    // Ends the subscriptions alone. A load already under way still sets the state when it is
    // answered.
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  async load(): Promise<void> {
    const generation = ++this.#loadGeneration;
    this.set({ status: "loading" });
    // A rejection of either request in #readSource ends up as null, which the next line turns into
    // the status "error" with no source.
    const source = await this.#readSource().catch(() => null);
    if (generation === this.#loadGeneration) this.set({ source, status: source ? "ready" : "error" });
  }

  async play(state: PanelState): Promise<void> {
    // A second click on a tile that is still waiting must not trigger the action twice. Another
    // state goes on and takes over as the newest play.
    if (state === this.state.pendingState) return;
    const generation = ++this.#playGeneration;
    this.set({ pendingState: state, failedState: null });
    // Video states carry a prefix that the video channel does not expect: "ultra:spin" is sent as
    // "spin". Other states go out unchanged.
    const request = isVideoState(state)
      ? this.#bridge.triggerUltraVideoAction(state.slice("ultra:".length))
      : this.#bridge.triggerControlPanelAnimation(state);
    // A failed request counts as a refusal, so the tile does not stay busy.
    const wasPlayed = await request.catch(() => false);
    // By now pendingState belongs to a newer play. Going on would clear it too early and could put
    // an overtaken action in the recent list.
    if (generation !== this.#playGeneration) return;
    if (!wasPlayed) return this.set({ pendingState: null, failedState: state });
    // Reached only by the newest play and only once it has played, so the recent list holds no
    // refused actions. With "talk" and "bow" stored, playing "bow" gives "bow", "talk".
    const recentStates = pushRecentEntry(this.state.recentStates, state);
    saveRecentPanelActions(recentStates);
    this.set({ pendingState: null, playedState: state, recentStates });
  }

  /**
   * Only an ultra-video character needs the second request, for the videos that can be played.
   * Others are returned as the bridge gave them.
   */
  async #readSource(): Promise<ActionSource> {
    const character = await this.#bridge.getCurrentCharacter();
    if (character.mode !== "ultra-video") return character;
    return { mode: character.mode, videos: await this.#bridge.getPlayableVideoActions() };
  }
}
