/*
 * Checks that a repeated event is dropped, and that the memory for ids has an end.
 */
import { expect, it } from "vitest";
import type { HubSessionEvent } from "../../records/sessions";
import { listeningAudience } from "./audience.fixture";

it("delivers an event once, whatever its id looks like, until 1024 others have come", () => {
  const { audience, delivery } = listeningAudience();
  const isDelivered = (id: string) => {
    audience.tellWindows.mockClear();
    delivery.deliverHubServerEvents([{ id, type: "bubble.clear", payload: {} } as HubSessionEvent], null);
    return audience.tellWindows.mock.calls.length > 0;
  };
  expect(isDelivered("an odd id/é")).toBe(true);
  for (let other = 1; other < 1024; other++) isDelivered(String(other));
  // The odd id and 1 to 1023 fill all 1024 places; "1024" pushes out the oldest, so the odd id
  // counts as new again.
  expect([isDelivered("an odd id/é"), isDelivered("1024"), isDelivered("an odd id/é")]).toEqual([false, true, true]);
});
