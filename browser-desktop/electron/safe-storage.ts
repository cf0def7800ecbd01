import { createCipheriv, createDecipheriv, randomBytes, randomUUID } from "node:crypto";
import { link, mkdir, readFile, rm, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { ownFolder } from "./app";

const CIPHER = "aes-256-gcm";
const [KEY_BYTES, NONCE_BYTES, TAG_BYTES] = [32, 12, 16];

/** Not in the user-data folder, so that a copy of that does not carry its own key along. */
async function loadKey(): Promise<Buffer> {
  const path = join(ownFolder(), "storage.key");
  const existing = await readFile(path).catch(() => null);
  if (existing) return existing;

  await mkdir(dirname(path), { recursive: true, mode: 0o700 });
  const draft = `${path}.${randomUUID()}`;
  await writeFile(draft, randomBytes(KEY_BYTES), { mode: 0o600, flush: true });
  // A link never replaces: of two instances that start at once, both end up with the first one's key.
  await link(draft, path).catch(() => {});
  await rm(draft);
  return readFile(path);
}

let key: Promise<Buffer> | undefined;
const storageKey = () => (key ??= loadKey());

type Members = "isAsyncEncryptionAvailable" | "encryptStringAsync" | "decryptStringAsync" | "getSelectedStorageBackend";

export const safeStorage = {
  /** A key file that only its owner can read: none of the system's key rings, and it does not claim to be one. */
  getSelectedStorageBackend: () => "unknown",

  isAsyncEncryptionAvailable: () =>
    storageKey().then(
      ({ length }) => length === KEY_BYTES,
      () => false,
    ),

  async encryptStringAsync(text) {
    const nonce = randomBytes(NONCE_BYTES);
    const cipher = createCipheriv(CIPHER, await storageKey(), nonce);
    return Buffer.concat([nonce, cipher.update(text, "utf8"), cipher.final(), cipher.getAuthTag()]);
  },

  async decryptStringAsync(sealed) {
    const nonce = sealed.subarray(0, NONCE_BYTES);
    const decipher = createDecipheriv(CIPHER, await storageKey(), nonce, { authTagLength: TAG_BYTES });
    decipher.setAuthTag(sealed.subarray(-TAG_BYTES));
    const text = Buffer.concat([decipher.update(sealed.subarray(NONCE_BYTES, -TAG_BYTES)), decipher.final()]);
    return { result: text.toString("utf8"), shouldReEncrypt: false };
  },
} satisfies Pick<Electron.SafeStorage, Members>;
