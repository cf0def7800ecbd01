/*
 * Runs the token provider through the API client against a test hub, and checks which token
 * requests carry, when the pair is renewed, and which failures end the sign-in. Each case signs a
 * device in, moves the clock with passTime or queues faults for a hub path, then makes calls. It
 * reads the outcome from three places: the calls the hub counted, the list of statuses, and the
 * stored credential. Faults are used up in order, so they must be queued before the call they are
 * meant for.
 */
import { writeFileSync } from "node:fs";
import { expect, it, vi } from "vitest";
import { answering, FAULTS } from "../../../../services/hub/faults";
import { whenQueuesAreIdle } from "../../../shell/main/store/ordered-queue";
import { sealText } from "../../../shell/main/store/secure-storage";
import { scramblingStorage } from "../../../shell/main/store/store.fixture";
import { newDevice, passTime, signedInDevice } from "../../main/hub-connection.fixture";

const MINUTE = 60_000;
/**
 * Array.from starts all ten calls before any is answered, so they overlap, and the results come
 * back in call order.
 */
const tenTimes = <Result>(call: () => Promise<Result>) => Promise.all(Array.from({ length: 10 }, call));

it("shares one refresh among ten callers once the token is about to run out, and not before", async () => {
  const { hub, apiClient, credentialStore, statuses, grant } = await signedInDevice();
  passTime(55 * MINUTE);
  await apiClient.getProfile();
  expect(hub.callsTo("/refresh")).toEqual([]);

  // 58.5 minutes have now passed. No refresh at 55 and one at 58.5, with a margin of 2 minutes,
  // means the token lives between 57 and 60.5 minutes.
  passTime(3.5 * MINUTE);
  await tenTimes(() => apiClient.listContacts());
  const renewed = (await credentialStore.read())!;
  // The refresh goes out without an access token; the refresh token is what proves the device.
  expect(hub.callsTo("/refresh")).toMatchObject([{ bearerToken: undefined }]);
  expect(renewed.refreshToken).not.toBe(grant.refreshToken);
  expect(hub.callsTo("/contacts").map((call) => call.bearerToken)).toEqual(Array(10).fill(renewed.accessToken));
  // toMatchObject also compares the array's length, so a second status from one of the ten callers
  // would fail here.
  expect(statuses).toMatchObject([{ state: "connected", expiresAt: renewed.expiresAt }]);
});

it("refreshes once for a burst of refusals, also for one that arrives after the refresh", async () => {
  const { hub, apiClient } = await signedInDevice();
  // Ten first calls and nine repeats make 19. The first refusal is held back until then, so it
  // arrives when the refresh is over and the new token is in use. Its rejected token no longer
  // equals the stored one, so getAccessToken hands out the stored one instead of refreshing again.
  const nineAreRepeated = vi.waitUntil(() => hub.callsTo("/contacts").length === 19, { timeout: 30_000, interval: 5 });
  hub.faults.next(
    "/contacts",
    { ...FAULTS.unauthorized, until: nineAreRepeated },
    ...Array(9).fill(FAULTS.unauthorized),
  );
  await tenTimes(() => apiClient.listContacts());
  expect(hub.callsTo("/refresh")).toHaveLength(1);
});

it("ends the sign-in of a revoked device once, however many requests find out", async () => {
  const { hub, apiClient, credentialStore, statuses } = await signedInDevice();
  hub.devices.revoke(hub.accounts.mika);
  // Callers that overlap share the refused refresh, and later ones find no credential. Only the
  // call whose clearIfCurrent succeeds reports the end, hence the single status below.
  for (const state of await tenTimes(() => apiClient.getConnectionState())) expect(state.authenticated).toBe(false);
  expect(await credentialStore.read()).toBeNull();
  expect(statuses).toMatchObject([{ state: "expired", message: "refreshFailed" }]);
});

it.each([
  ["both tokens have run out", () => passTime(31 * 24 * 60 * MINUTE), "deviceExpired"],
  ["its file is damaged", (path: string) => writeFileSync(path, "{}"), "signInLost"],
])("ends the sign-in once when %s", async (_case, lose, message) => {
  const { apiClient, credentialStore, statuses } = await signedInDevice();
  lose(credentialStore.filePath());
  await tenTimes(() => expect(apiClient.getProfile()).rejects.toMatchObject({ code: "not-authenticated" }));
  expect(statuses).toMatchObject([{ state: "expired", message }]);
});

it("gives up when the renewed token is refused too", async () => {
  const { hub, apiClient, credentialStore } = await signedInDevice();
  // The first refusal leads to a refresh and one repeat. The second names the renewed token as one
  // that no refresh has helped, which clears the credential: two calls, nothing stored.
  hub.faults.next("/profile", FAULTS.unauthorized, FAULTS.unauthorized);
  await expect(apiClient.getProfile()).rejects.toMatchObject({ code: "unauthorized", status: 401 });
  expect([hub.callsTo("/profile").length, await credentialStore.read()]).toEqual([2, null]);
});

// Neither code is "unauthorized" or "forbidden", so the refresh throws the error on and leaves the
// credential. The shared promise is reset on failure as well, otherwise the second getProfile
// would get the same error again.
it.each([
  ["server", answering(503, {})],
  ["invalid-response", FAULTS.brokenJson],
])("keeps the credential when a refresh fails with %s, and tries again", async (code, fault) => {
  const { hub, apiClient, authController } = await signedInDevice();
  passTime(90 * MINUTE);
  hub.faults.next("/refresh", fault);
  await expect(apiClient.getProfile()).rejects.toMatchObject({ code });
  expect(await authController.getStatus()).toMatchObject({ state: "connected" });
  expect(await apiClient.getProfile()).toMatchObject({ displayName: "Mika" });
});

it("stays signed in on a computer whose clock is an hour ahead of the hub's", async () => {
  const { hub, apiClient, authController } = await signedInDevice();
  passTime(59 * MINUTE);
  const HOUR = 60 * MINUTE;
  const grant = hub.devices.grant(hub.accounts.mika);
  // The hub states its times by its own clock, an hour behind. Taken as they are, the new expiry
  // would lie close to the present here, and the store refuses to save a time that isn't in the
  // future.
  const byHub = { ...grant, expiresAt: grant.expiresAt - HOUR, refreshExpiresAt: grant.refreshExpiresAt - HOUR };
  const headers = { Date: new Date(Date.now() - HOUR).toUTCString() };
  hub.faults.next("/refresh", { ...answering(200, byHub), headers });
  expect(await apiClient.getProfile()).toMatchObject({ displayName: "Mika" });
  expect(await authController.getStatus()).toMatchObject({ state: "connected" });
  expect(hub.callsTo("/refresh")).toHaveLength(1);
});

it("keeps the sign-in through a start with a clock two months ahead, on which the hub can't be reached", async () => {
  const { hub, apiClient, credentialStore, grant } = await signedInDevice();
  // By this clock both tokens ran out long ago, yet the 503 is no refusal, so nothing is deleted.
  passTime(60 * 24 * 60 * MINUTE);
  hub.faults.next("/refresh", answering(503, {}));
  await expect(apiClient.getProfile()).rejects.toMatchObject({ code: "server" });
  // With the clock set back the old access token is good again. The stored pair must equal the
  // first grant, which shows that no renewal was needed.
  passTime(-60 * 24 * 60 * MINUTE);
  expect(await apiClient.getProfile()).toMatchObject({ displayName: "Mika" });
  expect(await credentialStore.read()).toEqual(grant);
});

it("uses an older version's lone access token until the hub refuses it", async () => {
  const { hub, apiClient, authController, credentialStore, statuses } = await newDevice();
  const encryptedAccessToken = await sealText(scramblingStorage(), hub.devices.grant(hub.accounts.mika).accessToken);
  // Written by hand, since save only writes version 2. A null expiry counts as endless, so the
  // token is used without any attempt to renew it.
  writeFileSync(credentialStore.filePath(), JSON.stringify({ version: 1, encryptedAccessToken, expiresAt: null }));
  expect(await apiClient.getConnectionState()).toMatchObject({ authenticated: true });
  expect(await authController.getStatus()).toMatchObject({ state: "unavailable", message: "legacyCredential" });

  // There is no refresh token to fall back on, so the first refusal clears the credential with the
  // reason "expired".
  hub.devices.revoke(hub.accounts.mika);
  expect(await apiClient.getConnectionState()).toMatchObject({ authenticated: false });
  expect(statuses.at(-1)).toMatchObject({ state: "expired", message: "deviceExpired" });
});

it("leaves the stored credential alone while a development token is set", async () => {
  const { hub, apiClient, credentialStore, grant } = await signedInDevice("mika", { hubDevelopmentToken: "wrong" });
  await expect(apiClient.getProfile()).rejects.toMatchObject({ code: "unauthorized" });
  expect(hub.callsTo("")).toMatchObject([{ bearerToken: "wrong" }]);
  // The refused token isn't the stored one, so the refusal may neither renew nor clear the
  // device's own grant.
  expect(await credentialStore.read()).toEqual(grant);
});

it("lets the quit wait for a refresh that is on the wire", async () => {
  const { hub, apiClient, credentialStore, grant } = await signedInDevice();
  // The promise's executor runs at once, so answer is the real resolver before the request starts.
  // The refresh hangs at the hub until it is called.
  let answer = () => {};
  hub.faults.next("/refresh", { until: new Promise<void>((resolve) => (answer = resolve)) });
  passTime(59 * MINUTE);
  const asking = apiClient.getProfile();
  await vi.waitUntil(() => hub.callsTo("/refresh").length === 1, { timeout: 30_000, interval: 5 });

  // Asked for while the refresh is still open. If the queues counted as idle now, the read would
  // find the old refresh token, which is dead once the hub has rotated the pair.
  const storedAtExit = whenQueuesAreIdle().then(() => credentialStore.read());
  answer();
  expect((await storedAtExit)?.refreshToken).not.toBe(grant.refreshToken);
  await asking;
});
