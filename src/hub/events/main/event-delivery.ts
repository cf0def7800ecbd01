import { stateAskedFor } from "../../../companion-link/companion-commands";
import type { AnimationState } from "../../../rig/clips/clip";
import type { HubSessionEvent } from "../../records/sessions";
import { type HubCompanionCommand, parseHubEventCommand } from "../commands";
import { isFreshFromFriend } from "../freshness";

const SEEN_EVENT_LIMIT = 1024;

/** Where the hub's events end up. */
export interface HubEventAudience {
  tellWindows(event: HubSessionEvent): void;
  play(state: AnimationState): void;
  showSpeechBubble(text: string, durationMs: number): void;
  clearSpeechBubble(): void;
}

/** The one road of every session event that reaches the main process. */
export class HubEventDelivery {
  /** Oldest first. Each event is carried out once. */
  readonly #seenIds = new Set<string>();
  readonly #audience: HubEventAudience;
  readonly #hubNow: () => number;

  constructor(audience: HubEventAudience, hubNow: () => number) {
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
      const command = this.#takeCommand(event);
      if (!command) continue;
      this.#audience.tellWindows(event);

      if (ownMembershipId === null || !isFreshFromFriend(event, ownMembershipId, this.#hubNow())) continue;
      if (command.type === "pet.action" || command.type === "pet.expression")
        act = () => this.#audience.play(stateAskedFor(command));
      if (command.type === "bubble.clear") speak = () => this.#audience.clearSpeechBubble();
      if (command.type === "bubble.show") speak = () => this.#audience.showSpeechBubble(command.text, command.ttlMs);
    }
    speak();
    act();
  }

  /** Null for a repeat, for the hub's own "session." events and for a payload that breaks its rules. */
  #takeCommand(event: HubSessionEvent): HubCompanionCommand | null {
    const command = this.#seenIds.has(event.id) ? null : parseHubEventCommand(event);
    if (!command) return null;
    this.#seenIds.add(event.id);
    const [oldest = event.id] = this.#seenIds;
    if (this.#seenIds.size > SEEN_EVENT_LIMIT) this.#seenIds.delete(oldest);
    return command;
  }
}
