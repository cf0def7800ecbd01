/*
 * Runs the identity store on real files in a temporary folder, to check what survives a restart,
 * what is refused and what is replaced. A helper makes one identity, and the tests then damage its
 * file or open it through further stores.
 */
import { readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, it } from "vitest";
import { scramblingStorage, temporaryFolder } from "../../../shell/main/store/store.fixture";
import { DEVICE_IDENTITY_FILE, DeviceIdentityStore } from "./device-identity";

const PAIRED = { peerDeviceId: "p".repeat(43), role: "receiver" } as const;

/**
 * Each `open()` gives a new store with nothing loaded, which is how a restart is played.
 * `movedAside` takes the reason out of the file names: ".json.corrupt-" gives "corrupt".
 */
async function folderWithIdentity() {
  const folder = temporaryFolder();
  const path = join(folder, DEVICE_IDENTITY_FILE);
  const open = (secureStorage = scramblingStorage()) =>
    new DeviceIdentityStore({ getStorageDirectory: () => folder, secureStorage });
  const identity = await open().loadIdentity();
  const movedAside = () => readdirSync(folder).flatMap((name) => /\.json\.(\w+)-/.exec(name)?.[1] ?? []);
  return { path, open, identity, movedAside, text: () => readFileSync(path, "utf8") };
}

it("keeps its key only sealed, and its id and pairing over a restart", async () => {
  const { path, open, identity, text } = await folderWithIdentity();
  await open().persistPeer(PAIRED);
  expect(await open().loadIdentity()).toMatchObject({ deviceId: identity.deviceId, ...PAIRED });
  expect(Object.keys(JSON.parse(text())).join()).toBe(
    "version,deviceId,publicKey,encryptedPrivateKey,peerDeviceId,role",
  );
  expect(text()).not.toContain(identity.privateKey.export({ format: "der", type: "pkcs8" }).toString("base64"));
  if (process.platform !== "win32") expect(statSync(path).mode & 0o777).toBe(0o600);
  await expect(open(scramblingStorage({ available: false })).loadIdentity()).rejects.toMatchObject({
    code: "no-secure-storage",
  });
});

// The first damage breaks the match between id and public key, so the schema refuses the record.
// The second passes the schema and fails only when the key is unsealed.
it.each([
  ["corrupt", { deviceId: "x".repeat(43) }],
  ["unreadable", { encryptedPrivateKey: "AAAA" }],
])("replaces a file that is %s only while it holds no pairing", async (reason, damage) => {
  const { path, open, identity, movedAside, text } = await folderWithIdentity();
  const damaged = { ...JSON.parse(text()), ...damage };
  // Broken JSON can't show that there was no pairing, so it is kept just like a record with one.
  for (const kept of [JSON.stringify({ ...damaged, ...PAIRED }), "{"]) {
    writeFileSync(path, kept);
    await expect(open().loadIdentity()).rejects.toMatchObject({ code: "identity-unreadable" });
    expect(text()).toBe(kept);
  }
  writeFileSync(path, JSON.stringify(damaged));
  expect((await open().loadIdentity()).deviceId).not.toBe(identity.deviceId);
  expect(movedAside()).toEqual([reason]);
});

it("gets over a damaged file by a reset", async () => {
  const { path, open, movedAside } = await folderWithIdentity();
  writeFileSync(path, "{");
  // The same store is used throughout, so the reset must also clear the failure that it remembers.
  const store = open();
  await expect(store.loadIdentity()).rejects.toThrow();
  await store.resetIdentity();
  expect(await store.loadIdentity()).toMatchObject({ peerDeviceId: null });
  expect(movedAside()).toEqual(["reset"]);
});
