/** The operating system's secure storage, as far as the stores need it. Electron's `safeStorage` is one. */
export interface SecureStorage {
  isAsyncEncryptionAvailable(): Promise<boolean>;
  encryptStringAsync(text: string): Promise<Buffer>;
  decryptStringAsync(bytes: Buffer): Promise<{ result: string }>;
}

/** A secret as it lies in a file: encrypted, then in Base64. */
export async function sealText(storage: SecureStorage, text: string): Promise<string> {
  return (await storage.encryptStringAsync(text)).toString("base64");
}

/** The reverse of `sealText`. It fails for what this machine did not seal. */
export async function unsealText(storage: SecureStorage, sealed: string): Promise<string> {
  return (await storage.decryptStringAsync(Buffer.from(sealed, "base64"))).result;
}

/** Whether secrets are safe in it. Without a key ring, Linux still encrypts: with a key that everybody knows, as "v10". */
export async function keepsSecrets(storage: SecureStorage, platform = process.platform): Promise<boolean> {
  if (!(await storage.isAsyncEncryptionAvailable())) return false;
  return platform !== "linux" || !(await storage.encryptStringAsync("probe")).toString("latin1").startsWith("v10");
}
