import { randomBytes } from "node:crypto";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { logFor } from "../../../shell/log";
import { writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { keepsSecrets, type SecureStorage, sealText, unsealText } from "../../../shell/main/store/secure-storage";
import { asidePath, exists, moveAside } from "../../../shell/main/store/stored-file";
import { parserOf } from "../../../shell/value-schemas";
import { HubCompanionApiError, HubRejection } from "../../api-error";
import { readHubFile } from "../../main/hub-file";
import { boundedString } from "../../values";
import { HUB_DEVICE_KEY_PATTERN, type HubTokenGrant } from "../device-grant";

const log = logFor("hub");

export const HUB_CREDENTIAL_FILE = "hub-companion-credential.json";
export const HUB_DEVICE_IDENTITY_FILE = "hub-companion-device-identity.json";
const HUB_CREDENTIAL_VERSION_LEGACY = 1;
const HUB_CREDENTIAL_VERSION = 2;
const HUB_DEVICE_IDENTITY_VERSION = 1;
const HUB_TOKEN_MIN_LENGTH = 16;
const HUB_TOKEN_MAX_LENGTH = 8192;

const sealed = z.string().min(1);
const epochMs = z.int().positive();

const credentialFile = z.discriminatedUnion("version", [
  z.object({
    version: z.literal(HUB_CREDENTIAL_VERSION_LEGACY),
    encryptedAccessToken: sealed,
    expiresAt: epochMs.nullable(),
  }),
  z.object({
    version: z.literal(HUB_CREDENTIAL_VERSION),
    encryptedAccessToken: sealed,
    expiresAt: epochMs,
    encryptedRefreshToken: sealed,
    refreshExpiresAt: epochMs,
  }),
]);
type HubCredentialFile = z.infer<typeof credentialFile>;

const identityFile = z.object({ version: z.literal(HUB_DEVICE_IDENTITY_VERSION), encryptedPublicKey: sealed });

const storedToken = z.string().trim().pipe(boundedString(HUB_TOKEN_MAX_LENGTH, HUB_TOKEN_MIN_LENGTH));
const normalizeStoredToken = parserOf(storedToken);
const parseTokenPair = parserOf(
  z
    .object({ accessToken: storedToken, refreshToken: storedToken })
    .refine(({ accessToken, refreshToken }) => accessToken !== refreshToken),
);

/** A grant, or what older versions stored: an access token alone, perhaps without an expiry. */
export type HubCredential =
  HubTokenGrant | { accessToken: string; expiresAt: number | null; refreshToken: null; refreshExpiresAt: null };

const writeJsonLine = (path: string, value: object) => writeFileAtomic(path, `${JSON.stringify(value)}\n`);

/** A locked key ring opens again. To the callers it is like a hub that can't be reached: nobody is signed out for it. */
function failAsLocked(): never {
  throw new HubCompanionApiError("network", "credentialLocked");
}

export interface HubCredentialStoreOptions {
  getStorageDirectory(): string;
  safeStorage: SecureStorage;
  /** Told when a read has moved an unusable credential aside, whoever was reading. */
  onUnreadable?(): void;
}

/** The device's tokens and its key, encrypted by the operating system. Without secure storage it keeps neither. */
export class HubCredentialStore {
  readonly #getStorageDirectory: () => string;
  readonly #storage: SecureStorage;
  readonly #onUnreadable: HubCredentialStoreOptions["onUnreadable"];
  readonly #queue = new OrderedQueue();

  constructor({ getStorageDirectory, safeStorage, onUnreadable }: HubCredentialStoreOptions) {
    this.#getStorageDirectory = getStorageDirectory;
    this.#storage = safeStorage;
    this.#onUnreadable = onUnreadable;
  }

  isAvailable(): Promise<boolean> {
    return keepsSecrets(this.#storage);
  }

  filePath(): string {
    return join(this.#getStorageDirectory(), HUB_CREDENTIAL_FILE);
  }

  identityFilePath(): string {
    return join(this.#getStorageDirectory(), HUB_DEVICE_IDENTITY_FILE);
  }

  /**
   * An unusable credential is moved aside. One that has run out stays: this computer's clock may be wrong.
   * A file that the system won't decrypt just now fails the read and stays.
   */
  read(): Promise<HubCredential | null> {
    return this.#queue.run(() => this.#readCredentialNow());
  }

  save(grant: HubTokenGrant): Promise<void> {
    return this.#queue.run(() => this.#saveCredentialNow(grant));
  }

  replaceIfCurrent(expectedAccessToken: string, grant: HubTokenGrant): Promise<boolean> {
    return this.#changeIfCurrent(expectedAccessToken, () => this.#saveCredentialNow(grant));
  }

  clearIfCurrent(accessToken: string): Promise<boolean> {
    return this.#changeIfCurrent(accessToken, () => this.#clearCredentialNow());
  }

  /** A damaged identity fails the call and is never replaced: the hub would take this for another device. */
  getOrCreateDevicePublicKey(): Promise<string> {
    return this.#queue.run(async () => {
      if (!(await this.isAvailable())) throw new Error("Without a key ring no device identity is made");
      const stored = await readHubFile(this.identityFilePath());
      if (stored === undefined) return this.#createDeviceKey();
      const identity = identityFile.safeParse(stored).data;
      const fail = (code: "identityDamaged" | "identityUnreadable", error?: unknown) => {
        log.error(`The device identity can't be read: ${this.identityFilePath()}`, error);
        throw new HubRejection(code);
      };
      return identity
        ? this.#unsealDeviceKey(identity).catch((error) => fail("identityUnreadable", error))
        : fail("identityDamaged");
    });
  }

  /** When a refresh and an invalidation race, the first wins and the other finds a token that is not its own. */
  #changeIfCurrent(accessToken: string, change: () => Promise<void>): Promise<boolean> {
    return this.#queue.run(async () => {
      const isCurrent = (await this.#readCredentialNow())?.accessToken === accessToken;
      if (isCurrent) await change();
      return isCurrent;
    });
  }

  async #readCredentialNow(): Promise<HubCredential | null> {
    // The file first: asking for the secure storage can make the system prompt for the key ring's password.
    if (!(await exists(this.filePath())) || !(await this.isAvailable())) return null;
    const path = this.filePath();
    const stored = await readHubFile(path);
    if (stored === undefined) return null;

    const file = credentialFile.safeParse(stored).data;
    const credential = file ? await this.#unsealCredential(file).catch(failAsLocked) : null;
    if (!credential) {
      await moveAside(path, asidePath(path, "unreadable"));
      this.#onUnreadable?.();
    }
    return credential;
  }

  async #unsealCredential(file: HubCredentialFile): Promise<HubCredential | null> {
    const accessToken = normalizeStoredToken(await unsealText(this.#storage, file.encryptedAccessToken));
    if (accessToken === null) return null;
    if (file.version === HUB_CREDENTIAL_VERSION_LEGACY) {
      return { accessToken, expiresAt: file.expiresAt, refreshToken: null, refreshExpiresAt: null };
    }
    const refreshToken = await unsealText(this.#storage, file.encryptedRefreshToken);
    const tokens = parseTokenPair({ accessToken, refreshToken });
    return tokens && { ...tokens, expiresAt: file.expiresAt, refreshExpiresAt: file.refreshExpiresAt };
  }

  async #saveCredentialNow(grant: HubTokenGrant): Promise<void> {
    const { expiresAt, refreshExpiresAt } = grant;
    const tokens = parseTokenPair(grant);
    if (!tokens) throw new TypeError("Hub Companion credential is invalid");
    if (!(await this.isAvailable())) throw new Error("Without a key ring no credentials are kept");
    if (![expiresAt, refreshExpiresAt].every((time) => Number.isSafeInteger(time) && time > Date.now())) {
      throw new TypeError("Hub Companion credential has expired");
    }
    await writeJsonLine(this.filePath(), {
      version: HUB_CREDENTIAL_VERSION,
      encryptedAccessToken: await sealText(this.#storage, tokens.accessToken),
      expiresAt,
      encryptedRefreshToken: await sealText(this.#storage, tokens.refreshToken),
      refreshExpiresAt,
    } satisfies HubCredentialFile);
  }

  #clearCredentialNow(): Promise<void> {
    return rm(this.filePath(), { force: true });
  }

  async #createDeviceKey(): Promise<string> {
    const key = randomBytes(32).toString("base64url");
    const encryptedPublicKey = await sealText(this.#storage, key);
    await writeJsonLine(this.identityFilePath(), { version: HUB_DEVICE_IDENTITY_VERSION, encryptedPublicKey });
    return key;
  }

  async #unsealDeviceKey({ encryptedPublicKey }: z.infer<typeof identityFile>): Promise<string> {
    const key = (await unsealText(this.#storage, encryptedPublicKey)).trim();
    if (!HUB_DEVICE_KEY_PATTERN.test(key)) throw new Error("The device identity fails its check");
    return key;
  }
}
