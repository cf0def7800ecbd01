/*
 * Starts the whole main process and checks that an invitation is not lost while the companion is
 * hidden. The session list is mocked and stays the same in both passes, so only the pet's
 * visibility changes between them.
 */
import { expect, it, vi } from "vitest";
import { startMainProcess } from "../../app/main/main-process.fixture";
import type { HubSession } from "../records/sessions";

it("has the companion tell of an invitation that came while it was hidden, once it is back", async () => {
  const { hub, hubDevice, pet, pushed } = await startMainProcess({ hub: {} });
  const { apiClient } = hubDevice.connection;
  const createdAt = new Date(apiClient.hubNow).toISOString();
  const participants = [{ membershipId: "member:noor", displayName: "Noor" }];
  const invitation = { id: "1", kind: "game", state: "pending", role: "host", game: { id: "dice" }, createdAt };
  vi.spyOn(apiClient, "getOwnMembershipId").mockResolvedValue("member:mika");
  const listing = vi.spyOn(apiClient, "listSessions");
  listing.mockResolvedValue([{ ...invitation, participants } as HubSession]);
  /** Tries until no earlier pass is running. */
  const pass = async () => {
    // A poll that lists nothing leaves this count as it was and is tried again. Once it changes, a
    // pass has really looked at the sessions.
    const { length } = listing.mock.calls;
    await expect
      .poll(() => hub.deskVisits.pollDeskVisitEvents().then(() => listing.mock.calls.length))
      .not.toBe(length);
  };

  // News that cannot be told now must stay untold rather than count as done, or the second pass
  // would be silent.
  pet().hide();
  await pass();
  expect(pushed("onCompanionSpeech")).toEqual([]);
  pet().show();
  await pass();
  expect(pushed("onCompanionSpeech")).toEqual([expect.stringContaining("Noor")]);
});
