import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { hubTexts } from "../../../hub/hub-texts";
import type { HubSession, HubSessionEvent } from "../../../hub/records/sessions";
import { ExplainedFailure, failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import type { HubBridge } from "./friend-match";
import { sessionErrorTexts } from "./room-texts";
import { fetchSessionEventPages, mergeSessionEvents, slightlyBefore } from "./session-events";

/** What is known of a hub game session. A failed load leaves all of it but the error as it was. */
export interface HubGameSessionView {
  session: HubSession | null;
  viewerMembershipId: string | null;
  events: readonly HubSessionEvent[];
  error: LocaleRow | null;
}

export const UNREAD_SESSION: HubGameSessionView = { session: null, viewerMembershipId: null, events: [], error: null };

type Hub = HubBridge<"getHubCompanionBootstrap" | "listHubCompanionSessions" | "listHubCompanionSessionEvents">;

/** Reads one game session and its new events whenever it is asked to. It has no timer. */
export class GameSessionReader {
  #view = UNREAD_SESSION;
  #cursor: string | null = null;
  #running: Promise<void> = Promise.resolve();
  #waiting: Promise<void> | null = null;

  constructor(
    private readonly hub: Hub,
    private readonly sessionId: string,
    private readonly gameId: DesktopGameId,
    private readonly onChange: (view: HubGameSessionView) => void,
  ) {}

  /**
   * Settles after a load that began after the call, so that what was just sent has been read back. Loads never
   * overlap, and all who ask during one share the next.
   */
  refresh(): Promise<void> {
    this.#waiting ??= this.#running.then(() => {
      this.#waiting = null;
      this.#running = this.#load();
      return this.#running;
    });
    return this.#waiting;
  }

  async #load(): Promise<void> {
    try {
      this.#view = await this.#read();
    } catch (failure) {
      this.#view = { ...this.#view, error: failureText(failure, hubTexts, sessionErrorTexts.cannotSync) };
    }
    this.onChange(this.#view);
  }

  async #read(): Promise<HubGameSessionView> {
    const { hub, sessionId } = this;
    const [{ profile }, sessions] = await Promise.all([hub.getHubCompanionBootstrap(), hub.listHubCompanionSessions()]);
    const session = sessions.find(({ id }) => id === sessionId);
    if (!session) throw new ExplainedFailure(sessionErrorTexts.notFound);
    if (session.kind !== "game" || session.game?.id !== this.gameId)
      throw new ExplainedFailure(sessionErrorTexts.otherGame);

    let { events } = this.#view;
    if (session.state === "active") {
      const read = await fetchSessionEventPages(hub, sessionId, this.#cursor && slightlyBefore(this.#cursor));
      if (read.events.length > 0) this.#cursor = read.cursor;
      const heldIds = new Set(events.map(({ id }) => id));
      if (read.events.some(({ id }) => !heldIds.has(id))) events = mergeSessionEvents(events, read.events);
    }
    return { session, viewerMembershipId: profile?.membershipId ?? null, events, error: null };
  }
}
