import type { AnimationState } from "../../../rig/clips/clip";
import type { HubSessionEvent } from "../../records/sessions";
import type { HubCommandAdapter } from "../command-adapter";
import { isFreshFromFriend } from "../freshness";

/** Where the hub's events end up. */
export interface HubEventAudience {
  tellWindows(event: HubSessionEvent): void;
  play(state: AnimationState): void;
  showSpeechBubble(text: string, durationMs: number): void;
  clearSpeechBubble(): void;
}

/** The one road of every session event that reaches the main process. */
export class HubEventDelivery {
  readonly #adapter: HubCommandAdapter;
  readonly #audience: HubEventAudience;
  readonly #hubNow: () => number;

  constructor(adapter: HubCommandAdapter, audience: HubEventAudience, hubNow: () => number) {
    this.#adapter = adapter;
    this.#audience = audience;
    this.#hubNow = hubNow;
  }

  /**
   * The windows hear of every event once. The pet acts only on what a friend has just done, so that a listing of a
   * session's whole log replays nothing; where the user's own id is not known, it does not act. Of a listing it shows
   * the last words and plays the last action: there may be dozens.
   */
  deliverHubServerEvents(events: readonly HubSessionEvent[], ownMembershipId: string | null): void {
    let speak = () => {};
    let act = () => {};
    for (const event of events) {
      const dispatch = this.#adapter.routeServerEvent(event);
      if (!dispatch) continue;
      this.#audience.tellWindows(event);

      if (ownMembershipId === null || !isFreshFromFriend(event, ownMembershipId, this.#hubNow())) continue;
      if (dispatch.type === "play-animation") act = () => this.#audience.play(dispatch.animationState);
      if (dispatch.type === "clear-speech") speak = () => this.#audience.clearSpeechBubble();
      if (dispatch.type === "show-speech") speak = () => this.#audience.showSpeechBubble(dispatch.text, dispatch.ttlMs);
    }
    speak();
    act();
  }
}
