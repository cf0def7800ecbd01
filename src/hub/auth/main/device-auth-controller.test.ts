/*
 * Follows a device sign-in from the request for a code, through polling, to its end, with a test
 * hub and a mocked approval page. Most cases begin with waitingDevice, which leaves the controller
 * polling for a code. They then decide that code at the hub or queue faults for the next polls,
 * and wait for the status that follows. Polling runs in the background, so faults and decisions
 * must be in place before the poll they are meant for.
 */
import { writeFileSync } from "node:fs";
import { expect, it, vi } from "vitest";
import { answering, FAULTS } from "../../../../services/hub/faults";
import { newDevice, passTime } from "../../main/hub-connection.fixture";

async function waitingDevice() {
  const device = await newDevice();
  // Both starts run at once in every case that uses this helper; the first test checks that they
  // open a single page.
  await Promise.all([device.authController.start(), device.authController.start()]);
  return {
    ...device,
    userCode: device.openApproval.mock.calls[0]![0].userCode!,
    // Looks only at the latest status, so one that is replaced quickly can be missed. The states
    // awaited in between last a second or more.
    reaches: (status: object) => expect.poll(() => device.statuses.at(-1), { timeout: 10_000 }).toMatchObject(status),
  };
}

it("opens one page for two starts, and polls through a failure and a longer wait until it is approved", async () => {
  const { hub, apiClient, openApproval, userCode, reaches } = await waitingDevice();
  expect(openApproval.mock.calls).toMatchObject([
    [{ verificationUriComplete: `${hub.origin}/companion/connect?code=${userCode}` }],
  ]);
  // The code is approved right away, but the first two polls meet these faults, so only the third
  // can bring the tokens. The 503 keeps the wait at 1000 ms, and the hub's 1.5 seconds then make
  // it 1500.
  hub.faults.next("/token", answering(503, {}), FAULTS.retryAfter(1.5));
  hub.devices.decide(userCode, hub.accounts.noor);

  await reaches({ state: "needs-approval", retryAfterMs: 1000, message: "serverUnavailable" });
  await reaches({ state: "needs-approval", retryAfterMs: 1500, message: null });
  await reaches({ state: "connected" });
  expect(await apiClient.getProfile()).toMatchObject({ displayName: "Noor" });
});

it.each([
  ["denied", { state: "error", message: "approvalDenied" }],
  ["expired", { state: "expired", message: null }],
] as const)("tells of a request that is %s, also when asked later", async (verdict, status) => {
  const { hub, authController, userCode, reaches } = await waitingDevice();
  hub.devices.decide(userCode, verdict);
  await reaches(status);
  expect(await authController.getStatus()).toMatchObject(status);
});

it("waits no longer than the code lives, whatever the hub asks for", async () => {
  const { hub, reaches } = await waitingDevice();
  // The hub asks for 300 seconds, far more than the 10 that reaches allows. The status can
  // therefore only come in time if the wait is cut to what is left of the code's life.
  hub.faults.next("/token", FAULTS.retryAfter(300));
  passTime(598_000);
  await reaches({ state: "expired" });
  // When the code has run out the controller stops without asking once more.
  expect(hub.callsTo("/token")).toHaveLength(1);
});

it("drops an approval that arrives for a code it has given up", async () => {
  const { hub, authController, credentialStore, userCode, reaches } = await waitingDevice();
  hub.devices.decide(userCode, hub.accounts.mika);
  const hasStartedAnew = vi.waitUntil(() => hub.callsTo("/start").length === 2, { timeout: 30_000, interval: 5 });
  // The first poll is held until a second code has been requested, and then brings the approval
  // for the first code. The 410 goes to the poll for the second code and ends it as expired.
  hub.faults.next("/token", { until: hasStartedAnew }, answering(410, {}));
  // The first poll must be on the wire before the new start, or the held answer would go to the
  // second code.
  await vi.waitUntil(() => hub.callsTo("/token").length === 1, { timeout: 10_000, interval: 10 });
  await authController.start();
  await reaches({ state: "expired" });
  // Had the late approval been accepted, its tokens would be stored here.
  expect(await credentialStore.read()).toBeNull();
});

it("hears no news of the old credential while it waits, but again after the page has failed to open", async () => {
  const { authController, openApproval, statuses } = await waitingDevice();
  authController.markCredentialExpired();
  // The list still has its one entry: an "expired" now would hide the code that the user is about
  // to approve.
  expect(statuses).toMatchObject([{ state: "needs-approval" }]);

  openApproval.mockRejectedValue(new Error("ERR_FAILED"));
  expect(await authController.start()).toMatchObject({ state: "error", message: "signInUnavailable" });
  // The failed start has ended the wait, so the same call is reported this time.
  authController.markCredentialExpired();
  expect(statuses.at(-1)).toMatchObject({ state: "expired", message: "signInLost" });
});

it("asks nothing of the hub without secure storage, or with a damaged identity", async () => {
  const bare = await newDevice({ hasSecureStorage: false });
  expect(await bare.authController.start()).toMatchObject({
    state: "unavailable",
    message: "secureStorageUnavailable",
  });
  // Both devices use one hub, so the last check covers the two of them.
  const damaged = await newDevice({ hub: bare.hub });
  writeFileSync(damaged.credentialStore.identityFilePath(), "{}");
  expect(await damaged.authController.start()).toMatchObject({ state: "error", message: "identityDamaged" });
  expect(bare.hub.callsTo("")).toEqual([]);
});

it("asks the hub while the approval page is still loading", async () => {
  const { hub, authController, openApproval } = await newDevice();
  openApproval.mockImplementation(({ userCode }) => {
    hub.devices.decide(userCode!, hub.accounts.mika);
    // This page never finishes loading. The sign-in still has to connect, so polling can't wait
    // for openApproval to settle.
    return new Promise(() => {});
  });
  // Not awaited, because start may stay pending as long as the page does; the status is polled
  // instead.
  void authController.start();
  await expect.poll(() => authController.getStatus(), { timeout: 30_000 }).toMatchObject({ state: "connected" });
});
