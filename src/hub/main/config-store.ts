import { join } from "node:path";
import { z } from "zod";
import { documentText, writeFileAtomic } from "../../shell/main/store/atomic-file";
import { asidePath, moveAside } from "../../shell/main/store/stored-file";
import { HUB_DEFAULT_API_ORIGIN, type HubCompanionConfig, normalizeHubOrigin } from "../origins";
import { readHubFile } from "./hub-file";

export const HUB_CONFIG_FILE = "hub-companion-config.json";
const HUB_CONFIG_VERSION = 1;

const hubOrigin = z.string().transform(normalizeHubOrigin).pipe(z.string());
const configFile = z.object({ version: z.literal(HUB_CONFIG_VERSION), apiBaseUrl: hubOrigin, webBaseUrl: hubOrigin });

export interface HubConfigStoreOptions {
  getStorageDirectory(): string;
  /** The two fallbacks count only when the file is created: a stored token must never be led to another hub. */
  fallbackApiBaseUrl?: string;
  fallbackWebBaseUrl?: string;
}

/** The hub's two origins. */
export class HubConfigStore {
  readonly #options: HubConfigStoreOptions;
  #loaded: Promise<HubCompanionConfig> | undefined;

  constructor(options: HubConfigStoreOptions) {
    this.#options = options;
  }

  filePath(): string {
    return join(this.#options.getStorageDirectory(), HUB_CONFIG_FILE);
  }

  /** The file is read once: the first result, or the first failure, holds for the life of the process. */
  load(): Promise<HubCompanionConfig> {
    this.#loaded ??= this.#loadOrCreate();
    return this.#loaded;
  }

  async #loadOrCreate(): Promise<HubCompanionConfig> {
    const path = this.filePath();
    const stored = await readHubFile(path);
    const file = configFile.safeParse(stored).data;
    if (file) return { apiBaseUrl: file.apiBaseUrl, webBaseUrl: file.webBaseUrl };
    if (stored !== undefined) await moveAside(path, asidePath(path, "invalid"));

    const config = this.#defaultConfig();
    // The built-in address is a placeholder that gives no tokens. Stored, it would shut out a hub that is named later.
    if (config.apiBaseUrl !== HUB_DEFAULT_API_ORIGIN) {
      await writeFileAtomic(path, documentText({ version: HUB_CONFIG_VERSION, ...config }));
    }
    return config;
  }

  #defaultConfig(): HubCompanionConfig {
    const apiBaseUrl = normalizeHubOrigin(this.#options.fallbackApiBaseUrl) ?? HUB_DEFAULT_API_ORIGIN;
    return { apiBaseUrl, webBaseUrl: normalizeHubOrigin(this.#options.fallbackWebBaseUrl) ?? apiBaseUrl };
  }
}
