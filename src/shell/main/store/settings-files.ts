import { join } from "node:path";
import { logFor } from "../../log";
import { isRecord } from "../../records";
import { writeFileAtomic } from "./atomic-file";
import { OrderedQueue } from "./ordered-queue";
import { readStoredJson } from "./stored-file";

const log = logFor("settings");

const SETTINGS_MAX_BYTES = 64 * 1024;

/** The small files that hold a user's choices. None is worth an error: what can't be read counts as not chosen. */
export class SettingsFiles {
  readonly #getFolder: () => string;
  readonly #queue = new OrderedQueue();

  constructor(getFolder: () => string) {
    this.#getFolder = getFolder;
  }

  /** The file's JSON object, or null for anything else. */
  async readSettingsFile(name: string): Promise<Record<string, unknown> | null> {
    const read = () => readStoredJson(join(this.#getFolder(), name), SETTINGS_MAX_BYTES);
    const file = await this.#queue.run(read).catch(() => null);
    return file?.state === "read" && isRecord(file.value) ? file.value : null;
  }

  async writeSettingsFile(name: string, value: object): Promise<void> {
    const write = () => writeFileAtomic(join(this.#getFolder(), name), JSON.stringify(value));
    await this.#queue.run(write).catch((error) => log.error(`${name} could not be stored:`, error));
  }
}
