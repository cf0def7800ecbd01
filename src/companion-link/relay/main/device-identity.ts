/*
 * Creates, loads, pairs and resets the identity by which a relay knows this device. Loading reads
 * one JSON file, checks it and unseals its private key, or makes a new key pair when there is no
 * file or a damaged one that states it has no pairing. The result is remembered as a promise, and
 * work on the file goes through one queue, so that loads, writes and resets don't cross.
 */
import { createHash, createPrivateKey, generateKeyPairSync, type KeyObject, randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { documentText, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { keepsSecrets, type SecureStorage, sealText, unsealText } from "../../../shell/main/store/secure-storage";
import { moveAside, whenMissing } from "../../../shell/main/store/stored-file";
import { membersOf, parseJson } from "../../../shell/records";
import { deviceIdSchema } from "../../identifiers";
import { linkFailure } from "../../link-failure";
import { COMPANION_ROLES } from "../../link-status";

export const DEVICE_IDENTITY_FILE = "companion-device-identity.json";

/** A device's id is a fingerprint of its key, so nobody can choose another's. */
export const deviceIdFromPublicKey = (publicKey: string) =>
  createHash("sha256").update(Buffer.from(publicKey, "base64")).digest("base64url");

/**
 * The id must be the SHA-256 of the public key beside it, 32 bytes that make 43 base64url
 * characters, so a record with either one altered is refused.
 */
const identitySchema = z
  .object({
    version: z.literal(1),
    deviceId: deviceIdSchema,
    publicKey: z.string(),
    encryptedPrivateKey: z.string(),
    peerDeviceId: deviceIdSchema.nullable(),
    role: z.enum(COMPANION_ROLES).nullable(),
  })
  .refine(({ deviceId, publicKey }) => deviceId === deviceIdFromPublicKey(publicKey));

type CompanionDeviceIdentity = z.infer<typeof identitySchema>;
export type Pairing = Pick<CompanionDeviceIdentity, "peerDeviceId" | "role">;
export type LoadedCompanionIdentity = CompanionDeviceIdentity & { privateKey: KeyObject };

export interface DeviceIdentityOptions {
  getStorageDirectory(): string;
  secureStorage: SecureStorage;
}

/** This device's key pair and the one pairing that it has. The private key is on the disk only encrypted. */
export class DeviceIdentityStore {
  readonly #options: DeviceIdentityOptions;
  readonly #queue = new OrderedQueue();
  #loaded: Promise<LoadedCompanionIdentity> | null = null;

  constructor(options: DeviceIdentityOptions) {
    this.#options = options;
  }

  /** All callers get the same object, or the same failure, until the identity is reset. */
  loadIdentity(): Promise<LoadedCompanionIdentity> {
    this.#loaded ??= this.#queue.run(() => this.#loadOrCreateIdentity());
    return this.#loaded;
  }

  async persistPeer(pairing: Pairing): Promise<void> {
    // The pairing is set on the shared object, so whoever already holds the identity sees it, even
    // before the file is written.
    const identity = Object.assign(await this.loadIdentity(), pairing);
    await this.#queue.run(() => this.#writeIdentity(identity));
  }

  /** The next load makes a new identity. */
  async resetIdentity(): Promise<void> {
    await this.#queue.run(() => this.#quarantineIdentity("reset"));
    // Reached only when the file has been moved; if that fails, the loaded identity stays in use.
    this.#loaded = null;
  }

  get #path(): string {
    return join(this.#options.getStorageDirectory(), DEVICE_IDENTITY_FILE);
  }

  async #loadOrCreateIdentity(): Promise<LoadedCompanionIdentity> {
    if (!(await keepsSecrets(this.#options.secureStorage))) throw linkFailure("no-secure-storage");
    // Only a missing file gives null and leads straight to a new identity. Other read failures are
    // kept apart from it, as that file may still hold a pairing.
    const text = await whenMissing(readFile(this.#path, "utf8"), null).catch(() => "");
    if (text === null) return this.#createIdentity();

    const stored = parseJson(text);
    const record = identitySchema.safeParse(stored).data;
    // Null here means a valid record whose key could not be unsealed, for instance after the
    // secure storage has changed.
    const privateKey = record && (await this.#unsealKey(record).catch(() => null));
    if (record && privateKey) return { ...record, privateKey };

    // A file that may hold a pairing is given up only by its user.
    const { peerDeviceId, role } = membersOf(stored);
    // Both members must be there and be null. In a file cut down to "{" they are undefined, which
    // counts as a possible pairing.
    if (peerDeviceId !== null || role !== null) throw linkFailure("identity-unreadable");
    await this.#quarantineIdentity(record ? "unreadable" : "corrupt");
    return this.#createIdentity();
  }

  async #unsealKey({ encryptedPrivateKey }: CompanionDeviceIdentity): Promise<KeyObject> {
    const key = Buffer.from(await unsealText(this.#options.secureStorage, encryptedPrivateKey), "base64");
    return createPrivateKey({ key, format: "der", type: "pkcs8" });
  }

  /**
   * The key is sealed as base64 of its PKCS#8 DER form, which `#unsealKey` reverses.
   */
  async #createIdentity(): Promise<LoadedCompanionIdentity> {
    const keys = generateKeyPairSync("ed25519");
    const publicKey = keys.publicKey.export({ format: "der", type: "spki" }).toString("base64");
    const privateKeyText = keys.privateKey.export({ format: "der", type: "pkcs8" }).toString("base64");
    const identity: LoadedCompanionIdentity = {
      version: 1,
      deviceId: deviceIdFromPublicKey(publicKey),
      publicKey,
      encryptedPrivateKey: await sealText(this.#options.secureStorage, privateKeyText),
      peerDeviceId: null,
      role: null,
      privateKey: keys.privateKey,
    };
    // If the write fails, so does the load: no caller gets an identity that would be gone after a
    // restart.
    await this.#writeIdentity(identity);
    return identity;
  }

  /**
   * Takes the usable key out of the record, so that only its sealed form reaches the file.
   */
  #writeIdentity({ privateKey: _, ...record }: LoadedCompanionIdentity): Promise<void> {
    return writeFileAtomic(this.#path, documentText(record));
  }

  /**
   * The time and a random id keep the names distinct, so an earlier file is not overwritten. A
   * failed move throws, and no new identity is written over the old file.
   */
  async #quarantineIdentity(reason: "corrupt" | "unreadable" | "reset"): Promise<void> {
    await moveAside(this.#path, `${this.#path}.${reason}-${Date.now()}-${randomUUID()}.json`).catch((cause) => {
      throw linkFailure("identity-not-moved", { cause });
    });
  }
}
