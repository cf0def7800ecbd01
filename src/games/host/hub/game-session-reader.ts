import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { FailureStreak } from "../../../hub/failure-streak";
import { hubTexts } from "../../../hub/hub-texts";
import type { HubSession, HubSessionEvent } from "../../../hub/records/sessions";
import { ExplainedFailure, failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import type { HubBridge } from "./friend-match";
import { sessionErrorTexts } from "./room-texts";
import { fetchSessionEventPages, mergeSessionEvents } from "./session-events";

/** What is known of a hub game session. A failed load leaves all of it but the error as it was. */
export interface HubGameSessionView {
  session: HubSession | null;
  viewerMembershipId: string | null;
  events: readonly HubSessionEvent[];
  error: LocaleRow | null;
}

export const UNREAD_SESSION: HubGameSessionView = { session: null, viewerMembershipId: null, events: [], error: null };

type Hub = HubBridge<"getHubCompanionBootstrap" | "listHubCompanionSessions" | "listHubCompanionSessionEvents">;

const LASTING_FAILURES = 3;
/** The session's record is only read again when an event tells of a change, or else after this many loads. */
const LOADS_BETWEEN_LISTINGS = 10;

/** Reads one game session and its new events whenever it is asked to. It has no timer. */
export class GameSessionReader {
  #view = UNREAD_SESSION;
  #cursor: string | null = null;
  #running: Promise<void> = Promise.resolve();
  #waiting: Promise<void> | null = null;
  #loadsUntilListing = 0;
  readonly #failures = new FailureStreak(LASTING_FAILURES);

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

  /** Call with every event that the main process pushes. Most are those that a load has just fetched itself. */
  async hear({ id, createdAt, sessionId }: HubSessionEvent): Promise<void> {
    await this.#running;
    // The hub may log another event in the cursor's own millisecond.
    const isEarlier = this.#cursor !== null && Date.parse(createdAt) < Date.parse(this.#cursor);
    const isRead = isEarlier || this.#view.events.some((held) => held.id === id);
    if (sessionId === this.sessionId && !isRead) await this.refresh();
  }

  async #load(): Promise<void> {
    try {
      this.#view = await this.#read();
      this.#failures.end();
    } catch (failure) {
      if (!this.#failures.isLastingWith(failure) && this.#view.session) return;
      this.#view = { ...this.#view, error: failureText(failure, hubTexts, sessionErrorTexts.cannotSync) };
    }
    this.onChange(this.#view);
  }

  async #read(): Promise<HubGameSessionView> {
    const { hub, sessionId } = this;
    const [viewerMembershipId, session] = await Promise.all([this.#readViewer(), this.#readSession()]);
    if (session.state !== "active") return { ...this.#view, session, viewerMembershipId, error: null };

    const held = this.#view;
    const read = await fetchSessionEventPages(hub, sessionId, this.#cursor);
    this.#cursor = read.cursor;
    const news = read.events.filter(({ id }) => !held.events.some((event) => event.id === id));
    const hasChanged = session === held.session && news.some(({ type }) => type.startsWith("session."));
    if (hasChanged) this.#loadsUntilListing = 0;
    return {
      session: hasChanged ? await this.#readSession() : session,
      viewerMembershipId,
      events: news.length > 0 ? mergeSessionEvents(held.events, news) : held.events,
      error: null,
    };
  }

  async #readViewer(): Promise<string | null> {
    return this.#view.viewerMembershipId ?? (await this.hub.getHubCompanionBootstrap()).profile?.membershipId ?? null;
  }

  async #readSession(): Promise<HubSession> {
    const held = this.#view.session;
    if (held?.state === "active" && this.#loadsUntilListing-- > 0) return held;
    const session = (await this.hub.listHubCompanionSessions()).find(({ id }) => id === this.sessionId);
    if (!session) throw new ExplainedFailure(sessionErrorTexts.notFound);
    if (session.kind !== "game" || session.game?.id !== this.gameId)
      throw new ExplainedFailure(sessionErrorTexts.otherGame);
    this.#loadsUntilListing = LOADS_BETWEEN_LISTINGS;
    return session;
  }
}
