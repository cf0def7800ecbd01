import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubSessionEvent } from "../../../hub/records/sessions";
import { ExplainedFailure } from "../../../shell/failure";
import { membersOf } from "../../../shell/records";
import type { HubBridge } from "./friend-match";
import { sessionErrorTexts } from "./room-texts";

const MAX_PAGES = 20;
const MAX_EVENTS = 120;
/** A page with fewer events is taken for the last one, because the hub names a next page even after that. */
const SHORT_PAGE = 20;
const CURSOR_OVERLAP_MS = 250;

export interface ReadEvents {
  events: HubSessionEvent[];
  /** Where the next reading begins; null is the session's start. */
  cursor: string | null;
}

/** The hub lists only what is later than a cursor, but may still log an event in the cursor's own millisecond. */
export function slightlyBefore(cursor: string): string {
  const time = Date.parse(cursor);
  return Number.isNaN(time) ? cursor : new Date(time - CURSOR_OVERLAP_MS).toISOString();
}

/** Reads a session's events from the cursor on. Of a very long log it returns the first pages, and where to go on. */
export async function fetchSessionEventPages(
  hub: HubBridge<"listHubCompanionSessionEvents">,
  sessionId: string,
  from: string | null,
): Promise<ReadEvents> {
  const events: HubSessionEvent[] = [];
  let cursor = from && slightlyBefore(from);
  for (let pages = 0; pages < MAX_PAGES; pages++) {
    const page = await hub.listHubCompanionSessionEvents({ sessionId, ...(cursor && { after: cursor }) });
    events.push(...page.events);
    if (page.nextCursor && page.nextCursor === cursor) throw new ExplainedFailure(sessionErrorTexts.repeatedCursor);
    if (!page.nextCursor || page.events.length < SHORT_PAGE)
      return { events, cursor: events.at(-1)?.createdAt ?? from };
    cursor = page.nextCursor;
  }
  return { events, cursor };
}

/** By their kind: what each friend's game repeats for as long as it runs, or stands still. */
const REPORTS: readonly unknown[] = ["progress", "ack"];

/** Of reports in a row only each sender's last is kept, which says all. A long match would crowd out its beginning. */
function withoutRepeats(events: readonly HubSessionEvent[]): HubSessionEvent[] {
  const told = new Set<string>();
  const kept = events.toReversed().filter(({ type, actorMembershipId, payload }) => {
    const { kind, phase } = membersOf(payload.input);
    if (type !== "game.input" || !REPORTS.includes(kind)) {
      told.clear();
      return true;
    }
    const report = JSON.stringify([actorMembershipId, kind, phase]);
    const isLast = !told.has(report);
    told.add(report);
    return isLast;
  });
  return kept.reverse();
}

/** The newest events, each once, oldest first. Both friends' computers put them into the same order. */
export function mergeSessionEvents(
  held: readonly HubSessionEvent[],
  read: readonly HubSessionEvent[],
): HubSessionEvent[] {
  const byId = new Map([...held, ...read].map((event) => [event.id, event]));
  const ordered = [...byId.values()].sort(
    (a, b) => Date.parse(a.createdAt) - Date.parse(b.createdAt) || (a.id < b.id ? -1 : 1),
  );
  return withoutRepeats(ordered).slice(-MAX_EVENTS);
}

export function isGameEvent(event: HubSessionEvent, gameId: DesktopGameId, type?: HubSessionEvent["type"]): boolean {
  return event.payload.gameId === gameId && (type === undefined || event.type === type);
}
