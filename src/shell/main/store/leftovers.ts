import { join } from "node:path";
import { discard, writerOfTemporary } from "./atomic-file";
import { listFolder } from "./stored-file";

/** Removes the temporary files and folders that other processes have left in a folder. It never fails. */
export async function discardLeftovers(folder: string, { deep = false } = {}): Promise<void> {
  for (const entry of await listFolder(folder).catch(() => [])) {
    const path = join(folder, entry.name);
    const writer = writerOfTemporary(entry.name);
    if (writer !== null && writer !== process.pid) await discard(path);
    else if (deep && entry.isDirectory()) await discardLeftovers(path, { deep });
  }
}
