import { dirname, join } from "node:path";
import { createFile, discard, type FileContent, makeFolder, move, remove, temporarySibling } from "./atomic-file";
import { exists, listFolder } from "./stored-file";

/** The files of a folder by name, or by their path within it. */
export type FolderContent = ReadonlyMap<string, FileContent>;

/** What entries of a folder become, by name: a file, a folder of files, or (null) nothing. */
export type Swap = Readonly<Record<string, FileContent | FolderContent | null>>;

/** Lies in a folder for as long as a swap there is unfinished, and holds all that is needed to take it back. */
const BACKUP_FOLDER = ".swap.bak";

function backupIn(parent: string) {
  const root = join(parent, BACKUP_FOLDER);
  return { root, replaced: join(root, "replaced"), added: join(root, "added") };
}

/** Creates a file, or a folder with its files. */
export async function createEntry(path: string, content: FileContent | FolderContent): Promise<void> {
  if (typeof content === "string" || content instanceof Uint8Array) return createFile(path, content);
  await makeFolder(path);
  for (const [name, file] of content) {
    if (name.includes("/")) await makeFolder(dirname(join(path, name)));
    await createFile(join(path, name), file);
  }
}

/**
 * Replaces one or several entries of `parent`, all of them or none. A store that swaps runs its work on `parent`
 * through one queue and calls `undoUnfinishedSwap` before it reads or writes there.
 */
export async function swapEntries(parent: string, swap: Swap): Promise<void> {
  await undoUnfinishedSwap(parent);
  const backup = backupIn(parent);
  const staging = temporarySibling(join(parent, "swap"));
  try {
    await makeFolder(staging);
    for (const [name, content] of Object.entries(swap)) {
      if (content !== null) await createEntry(join(staging, name), content);
    }
    await makeFolder(backup.replaced);
    await makeFolder(backup.added);
    for (const [name, content] of Object.entries(swap)) {
      const target = join(parent, name);
      if (await exists(target)) await move(target, join(backup.replaced, name));
      else await createFile(join(backup.added, name), "");
      if (content !== null) await move(join(staging, name), target);
    }
    // This one step makes the swap final.
    await move(backup.root, join(staging, BACKUP_FOLDER));
  } catch (error) {
    // Should this fail too, the backup stays where the next reader finds it.
    await undoUnfinishedSwap(parent).catch(() => {});
    throw error;
  } finally {
    await discard(staging);
  }
}

/** Brings back what `parent` held before a swap that a crash cut short. It may itself be cut short and run again. */
export async function undoUnfinishedSwap(parent: string): Promise<void> {
  const backup = backupIn(parent);
  if (!(await exists(backup.root))) return;
  for (const { name } of await listFolder(backup.added)) await remove(join(parent, name));
  for (const { name } of await listFolder(backup.replaced)) {
    await remove(join(parent, name));
    await move(join(backup.replaced, name), join(parent, name));
  }
  await remove(backup.root);
}
