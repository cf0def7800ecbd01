import { readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { expect, it } from "vitest";
import { keepsSecrets, sealText } from "../../../shell/main/store/secure-storage";
import { scramblingStorage, temporaryFolder } from "../../../shell/main/store/store.fixture";
import { HUB_CREDENTIAL_FILE, HubCredentialStore } from "./credential-store";

const [PAST, FUTURE] = [Date.now() - 3_600_000, Date.now() + 3_600_000];
const grantOf = (name: string) => ({
  accessToken: `access-token-of-${name}`,
  expiresAt: FUTURE,
  refreshToken: `refresh-token-of-${name}`,
  refreshExpiresAt: FUTURE,
});

/**
 * Passing the same folder again gives a second store with its own queue over the same files, like
 * a restart of the app. Another key in the storage makes those files undecryptable.
 */
function newStore(folder = temporaryFolder(), safeStorage = scramblingStorage()) {
  return { folder, store: new HubCredentialStore({ getStorageDirectory: () => folder, safeStorage }) };
}

const sealedToken = await sealText(scramblingStorage(), grantOf("a").accessToken);

it("keeps the tokens encrypted and for the owner alone, and lets the first of two racing changes win", async () => {
  const { store } = newStore();
  await store.save(grantOf("a"));
  // The lookahead fails if any token's plain text shows up in the file.
  expect(readFileSync(store.filePath(), "utf8")).toMatch(/^\{"version":2,(?!.*token-of).*\}\n$/);
  if (process.platform !== "win32") expect(statSync(store.filePath()).mode & 0o777).toBe(0o600);

  const { accessToken } = grantOf("a");
  // All three are queued before the first one runs. The replacement stores b, the clearing then
  // finds a token other than a's and does nothing, and the read sees b.
  const outcomes = [store.replaceIfCurrent(accessToken, grantOf("b")), store.clearIfCurrent(accessToken), store.read()];
  expect(await Promise.all(outcomes)).toEqual([true, false, grantOf("b")]);

  // The expiry is checked before anything is written, so a refused save leaves the earlier grant
  // in place.
  await expect(store.save({ ...grantOf("c"), refreshExpiresAt: PAST })).rejects.toThrow("has expired");
  expect(await store.read()).toEqual(grantOf("b"));
});

it.each([
  ["tokens that have run out", { expiresAt: PAST, refreshExpiresAt: PAST }, "read"],
  ["a version 1 token that has run out", { version: 1, expiresAt: PAST }, "read"],
  ["an unknown version", { version: 3 }, "moved aside"],
  ["the same token twice", { encryptedRefreshToken: sealedToken }, "moved aside"],
] as const)("a file with %s: %j is %s", async (_name, change, fate) => {
  const { store, folder } = newStore();
  await store.save(grantOf("a"));
  // The file is changed directly because save would refuse times in the past. A read accepts them,
  // as this computer's clock may be wrong.
  writeFileSync(store.filePath(), JSON.stringify({ ...JSON.parse(readFileSync(store.filePath(), "utf8")), ...change }));

  expect((await store.read()) !== null).toBe(fate === "read");
  const left = { read: [HUB_CREDENTIAL_FILE], "moved aside": [expect.stringContaining(".unreadable-")] };
  expect(readdirSync(folder)).toEqual(left[fate]);
});

it("leaves a file alone that can't be decrypted just now, but not one that was cut off", async () => {
  const { store, folder } = newStore();
  await store.save(grantOf("a"));
  // Without secure storage the read gives up before it opens the file, so it returns null and
  // moves nothing.
  expect(await newStore(folder, scramblingStorage({ available: false })).store.read()).toBeNull();
  // A failed decryption is thrown as an error instead of returned as null, so callers don't take
  // the device for signed out.
  await expect(newStore(folder, scramblingStorage({ key: 1 })).store.read()).rejects.toThrow("credentialLocked");
  expect(await store.read()).toEqual(grantOf("a"));

  writeFileSync(store.filePath(), "{half");
  expect(await store.read()).toBeNull();
  expect(readdirSync(folder)).toEqual([expect.stringContaining(".unreadable-")]);
});

it("creates one device key, and never replaces one that it can't read", async () => {
  const { store, folder } = newStore();
  // The calls share one queue, so the second starts after the first has written its key, and reads
  // that one.
  const [first, second] = await Promise.all([store.getOrCreateDevicePublicKey(), store.getOrCreateDevicePublicKey()]);
  expect(second).toBe(first);
  await expect(newStore(folder, scramblingStorage({ key: 1 })).store.getOrCreateDevicePublicKey()).rejects.toThrow(
    "identityUnreadable",
  );
  // The failed attempt with the wrong key must have left the file as it was.
  expect(await newStore(folder).store.getOrCreateDevicePublicKey()).toBe(first);
  writeFileSync(store.identityFilePath(), "{half");
  await expect(newStore(folder).store.getOrCreateDevicePublicKey()).rejects.toThrow("identityDamaged");
});

it("takes the fixed key of a Linux without a key ring for no secure storage", async () => {
  const fixedKey = { ...scramblingStorage(), encryptStringAsync: async () => Buffer.from("v10…") };
  // Both calls get the same storage, so the platform alone makes the difference: Chromium marks
  // text with v10 on Linux when it uses its built-in key, but on macOS also when the key comes
  // from the Keychain.
  expect([await keepsSecrets(fixedKey, "linux"), await keepsSecrets(fixedKey, "darwin")]).toEqual([false, true]);
});
