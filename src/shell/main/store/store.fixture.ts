import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { onTestFinished } from "vitest";
import { whenQueuesAreIdle } from "./ordered-queue";
import type { SecureStorage } from "./secure-storage";

/** An empty folder that goes away with the running test, once the stores have written what they were asked to. */
export function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), "hobnest-test-"));
  onTestFinished(async () => {
    await whenQueuesAreIdle();
    rmSync(folder, { recursive: true, force: true, maxRetries: 3 });
  });
  return folder;
}

/** Secure storage for tests: it only scrambles, and refuses what another `key` has scrambled. */
export function scramblingStorage({ available = true, key = 0x5a } = {}): SecureStorage {
  const scramble = (bytes: Uint8Array) => Buffer.from(bytes.map((byte) => byte ^ key));
  return {
    isAsyncEncryptionAvailable: async () => available,
    encryptStringAsync: async (text) => Buffer.concat([Buffer.of(key), scramble(Buffer.from(text))]),
    async decryptStringAsync(bytes) {
      if (bytes[0] !== key) throw new Error("Sealed with another key");
      return { result: scramble(bytes.subarray(1)).toString() };
    },
  };
}
