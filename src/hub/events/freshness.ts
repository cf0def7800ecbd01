import type { HubSessionEvent } from "../records/sessions";

const EVENT_FRESH_MS = 20_000;

/** Whether the pet should still act on an event. One from the future counts: the two clocks may differ. */
export function isFreshFromFriend(event: HubSessionEvent, ownMembershipId: string, now: number): boolean {
  return (
    event.actorMembershipId !== ownMembershipId &&
    now - Date.parse(event.createdAt) <= EVENT_FRESH_MS &&
    (event.expiresAt === null || Date.parse(event.expiresAt) > now)
  );
}
