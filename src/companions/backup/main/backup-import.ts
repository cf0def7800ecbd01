import type { Stats } from "node:fs";
import { lstat, open, readdir } from "node:fs/promises";
import { join } from "node:path";
import { Failure } from "../../../shell/failure";
import {
  createFile,
  documentText,
  isUnfinishedWork,
  makeFolder,
  writeFileAtomic,
} from "../../../shell/main/store/atomic-file";
import { readStoredJson, whenMissing } from "../../../shell/main/store/stored-file";
import { parseJson } from "../../../shell/records";
import {
  DOCUMENT_MAX_BYTES,
  PET_MEMORY_FILE,
  PHOTO_JOB_FILE,
  VIDEO_TASK_INDEX_FILE,
  VIDEO_TASKS_FOLDER,
} from "../../files/companion-files";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { PetProfileSnapshot } from "../../profiles/pet-profile";
import {
  holdPhotoJob,
  isDocument,
  maxBytesOf,
  PROFILE_BACKUP_MAX_BYTES,
  PROFILE_BACKUP_MAX_DOCUMENT_BYTES,
  PROFILE_BACKUP_MAX_FILES,
  refersOutside,
  stopVideoTasks,
} from "../backup-content";
import { PROFILE_BACKUP_MANIFEST_FILE, PROFILE_BACKUP_MANIFEST_MAX_BYTES, petNameOfManifest } from "../backup-manifest";

/** A file or folder of a backup, as it was when it was checked. */
interface BackupEntry {
  /** Relative to the backup folder. */
  path: string;
  info: Stats;
}

/** The bytes of a checked file. It fails when something else, a link for one, has taken the file's place since. */
async function readChecked(backup: string, { path, info }: BackupEntry): Promise<Buffer> {
  const file = await open(join(backup, path));
  try {
    const now = await file.stat();
    if (now.ino !== info.ino || now.size !== info.size || now.mtimeMs !== info.mtimeMs) {
      throw new Error("Profile backup changed while it was being read");
    }
    return await file.readFile();
  } finally {
    await file.close();
  }
}

/** Decoded as a page's `fetch` would, so that a byte order mark hides nothing from the check. */
async function readDocument(backup: string, entry: BackupEntry): Promise<unknown> {
  return parseJson(new TextDecoder().decode(await readChecked(backup, entry)));
}

/** Returns the name of the backup's companion. */
async function readProfileBackupManifest(backup: string): Promise<string> {
  const path = PROFILE_BACKUP_MANIFEST_FILE;
  const info = await whenMissing(lstat(join(backup, path)), null);
  // Most likely the user has chosen the folder above or below a backup.
  if (!info) throw new Failure("no-backup", { fault: "user" });
  const isUsable = info.isFile() && info.size <= PROFILE_BACKUP_MANIFEST_MAX_BYTES;
  return petNameOfManifest(isUsable ? await readDocument(backup, { path, info }) : null);
}

/** Every entry to copy, folders before what they hold. It fails for anything that a backup must not contain. */
async function checkProfileBackupTree(backup: string): Promise<BackupEntry[]> {
  const entries: BackupEntry[] = [];
  const total = { files: 0, folders: 0, bytes: 0, documentBytes: 0 };

  async function visit(folder: string): Promise<void> {
    for (const name of await readdir(join(backup, folder))) {
      // These mean a step into another folder, a drive or a hidden stream on some systems.
      if (/[\\:]/.test(name)) throw new Error("Invalid profile entry path");
      const path = join(folder, name);
      const info = await lstat(join(backup, path));
      if (info.isSymbolicLink()) throw new Error("Profile backups cannot contain symbolic links");
      if (!info.isFile() && !info.isDirectory()) throw new Error("Profile backups can contain only files and folders");
      if (path === PROFILE_BACKUP_MANIFEST_FILE || isUnfinishedWork(name)) continue;

      const size = info.isFile() ? info.size : 0;
      total[info.isFile() ? "files" : "folders"] += 1;
      total.bytes += size;
      if (isDocument(name)) total.documentBytes += size;
      const tooMany = Math.max(total.files, total.folders) > PROFILE_BACKUP_MAX_FILES;
      const tooMuch = total.bytes > PROFILE_BACKUP_MAX_BYTES || total.documentBytes > PROFILE_BACKUP_MAX_DOCUMENT_BYTES;
      if (tooMany || tooMuch || size > maxBytesOf(name)) {
        throw new Error("Profile backup is too large");
      }

      const entry = { path, info };
      entries.push(entry);
      if (info.isDirectory()) await visit(path);
      // The notebook holds nothing but the user's own words.
      else if (isDocument(name) && path !== PET_MEMORY_FILE && refersOutside(await readDocument(backup, entry))) {
        throw new Error("Profile backups cannot refer to outside addresses");
      }
    }
  }

  await visit("");
  return entries;
}

async function copyProfileBackupTree(backup: string, entries: readonly BackupEntry[], target: string): Promise<void> {
  for (const entry of entries) {
    if (entry.info.isDirectory()) await makeFolder(join(target, entry.path));
    else await createFile(join(target, entry.path), await readChecked(backup, entry));
  }
}

async function stopPaidWork(path: string, stop: (document: unknown) => unknown): Promise<void> {
  const document = await readStoredJson(path, DOCUMENT_MAX_BYTES);
  if (document.state === "read") await writeFileAtomic(path, documentText(stop(document.value)));
}

/** Makes a backup folder a new, active companion. The whole folder is checked before anything is written. */
export async function importProfileBackup(profiles: PetProfileStore, backup: string): Promise<PetProfileSnapshot> {
  const name = await readProfileBackupManifest(backup);
  const entries = await checkProfileBackupTree(backup);
  return profiles.importPet(name, async (storageRoot) => {
    await copyProfileBackupTree(backup, entries, storageRoot);
    await stopPaidWork(join(storageRoot, VIDEO_TASKS_FOLDER, VIDEO_TASK_INDEX_FILE), stopVideoTasks);
    await stopPaidWork(join(storageRoot, PHOTO_JOB_FILE), holdPhotoJob);
  });
}
