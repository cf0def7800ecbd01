import { ignoreHubFailure } from "../../hub-failure";
import type { HubCompanionApiClient } from "../../main/api-client";
import type { HubSession, HubSessionEvent } from "../../records/sessions";
import { isFreshFromFriend } from "../freshness";
import type { HubEventDelivery } from "./event-delivery";

const DESK_VISIT_POLL_MS = 4000;

export interface DeskVisitPollOptions {
  apiClient: HubCompanionApiClient;
  delivery: HubEventDelivery;
  /** Asked before every pass. */
  mayPoll(): boolean;
  /** Every pass lists all sessions, which tell of invitations too. */
  onSessions?(sessions: readonly HubSession[], ownMembershipId: string, hubNow: number): void;
}

/** Fetches the speech bubbles of visiting friends, so that they show although no hub window is open. */
export class DeskVisitPoll {
  readonly #options: DeskVisitPollOptions;
  /** By session: the time up to which its events are known. */
  readonly #cursors = new Map<string, string>();
  #timer: NodeJS.Timeout | undefined;
  #running = false;

  constructor(options: DeskVisitPollOptions) {
    this.#options = options;
  }

  startDeskVisitPolling(): void {
    if (this.#timer) return;
    this.#timer = setInterval(() => this.pollDeskVisitEvents(), DESK_VISIT_POLL_MS);
    void this.pollDeskVisitEvents();
  }

  stop(): void {
    clearInterval(this.#timer);
    this.#timer = undefined;
    this.#cursors.clear();
  }

  /** One pass, unless one is running: a slow hub stretches the passes instead of piling them up. It never fails. */
  async pollDeskVisitEvents(): Promise<void> {
    if (this.#running || !this.#options.mayPoll()) return;
    this.#running = true;
    await this.#pollVisits().catch(ignoreHubFailure);
    this.#running = false;
  }

  async #pollVisits(): Promise<void> {
    const { apiClient, mayPoll, onSessions } = this.#options;
    const [membershipId, sessions] = await Promise.all([apiClient.getOwnMembershipId(), apiClient.listSessions()]);
    if (mayPoll()) onSessions?.(sessions, membershipId, apiClient.hubNow);
    const visitIds = sessions
      .filter(({ kind, state }) => kind === "desk_visit" && state === "active")
      .map(({ id }) => id);
    for (const id of this.#cursors.keys()) if (!visitIds.includes(id)) this.#cursors.delete(id);
    // A visit that can't be read must not starve those after it.
    for (const id of visitIds) await this.#pollVisit(id, membershipId).catch(ignoreHubFailure);
  }

  async #pollVisit(sessionId: string, ownMembershipId: string): Promise<void> {
    const { apiClient, delivery, mayPoll } = this.#options;
    const { events, nextCursor } = await apiClient.listSessionEvents(sessionId, this.#cursors.get(sessionId));
    if (!mayPoll()) return;
    // Only the hub's own times make a cursor: this machine's clock may be ahead.
    const cursor = nextCursor ?? events.at(-1)?.createdAt;
    if (cursor) this.#cursors.set(sessionId, cursor);

    const isSpeech = ({ type }: HubSessionEvent) => type === "bubble.show" || type === "bubble.clear";
    const isFresh = (event: HubSessionEvent) => isFreshFromFriend(event, ownMembershipId, apiClient.hubNow);
    delivery.deliverHubServerEvents(
      events.filter((event) => isSpeech(event) && isFresh(event)),
      ownMembershipId,
    );
  }
}
