import type { HubSessionEvent } from "../records/sessions";

const EVENT_FRESH_MS = 20_000;

/** Whether the pet should still act on an event. The hub has dated it, so its clock tells how old it is. */
export function isFreshFromFriend(event: HubSessionEvent, ownMembershipId: string, hubNow: number): boolean {
  return (
    event.actorMembershipId !== ownMembershipId &&
    hubNow - Date.parse(event.createdAt) <= EVENT_FRESH_MS &&
    (event.expiresAt === null || Date.parse(event.expiresAt) > hubNow)
  );
}
