/*
 * Makes a new companion out of a backup folder. The manifest yields the name and the tree check
 * yields the list of entries; both come before `importPet`, whose callback then fills the new
 * storage folder from that same list. The look is judged on the copy, and the last two steps
 * rewrite the copied task index and photo job, so the backup itself is not written to.
 */
import { lstat } from "node:fs/promises";
import { join } from "node:path";
import { Failure } from "../../../shell/failure";
import { createFile, documentText, makeFolder, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { readStoredJson, whenMissing } from "../../../shell/main/store/stored-file";
import { parseJson } from "../../../shell/records";
import {
  DOCUMENT_MAX_BYTES,
  PHOTO_JOB_FILE,
  VIDEO_TASK_INDEX_FILE,
  VIDEO_TASKS_FOLDER,
} from "../../files/companion-files";
import { damagedPartsOfLook } from "../../files/main/damaged-look";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { PetProfileSnapshot } from "../../profiles/pet-profile";
import { holdPhotoJob, stopVideoTasks } from "../backup-content";
import { PROFILE_BACKUP_MANIFEST_FILE, PROFILE_BACKUP_MANIFEST_MAX_BYTES, petNameOfManifest } from "../backup-manifest";
import { type BackupEntry, checkProfileBackupTree, damagedBackup, readChecked, readDocument } from "./backup-tree";

/** Returns the name of the backup's companion. */
async function readProfileBackupManifest(backup: string): Promise<string> {
  const path = PROFILE_BACKUP_MANIFEST_FILE;
  // `lstat` does not follow a link, so a linked manifest is no plain file and ends as damaged,
  // like one that is too large.
  const info = await whenMissing(lstat(join(backup, path)), null);
  // Most likely the user has chosen the folder above or below a backup.
  if (!info) throw new Failure("no-backup", { fault: "user" });
  const isUsable = info.isFile() && info.size <= PROFILE_BACKUP_MANIFEST_MAX_BYTES;
  const name = petNameOfManifest(isUsable ? parseJson(await readDocument(backup, { path, info })) : null);
  if (name === null) throw damagedBackup(path);
  return name;
}

async function copyProfileBackupTree(backup: string, entries: readonly BackupEntry[], target: string): Promise<void> {
  // One after another in the order of the check, which lists a folder before its contents, so that
  // each parent exists when its files are made.
  for (const entry of entries) {
    if (entry.info.isDirectory()) await makeFolder(join(target, entry.path));
    else await createFile(join(target, entry.path), await readChecked(backup, entry));
  }
}

async function stopPaidWork(path: string, stop: (document: unknown) => unknown): Promise<void> {
  const document = await readStoredJson(path, DOCUMENT_MAX_BYTES);
  // Without a document that could be read there is nothing to rewrite, and the import goes on.
  if (document.state === "read") await writeFileAtomic(path, documentText(stop(document.value)));
}

/** Makes a backup folder a new, active companion. The whole folder is checked before anything is written. */
export async function importProfileBackup(profiles: PetProfileStore, backup: string): Promise<PetProfileSnapshot> {
  const name = await readProfileBackupManifest(backup);
  const entries = await checkProfileBackupTree(backup);
  return profiles.importPet(name, async (storageRoot) => {
    await copyProfileBackupTree(backup, entries, storageRoot);
    // On the copy, because reading brings what an earlier version wrote up to date.
    const damaged = await damagedPartsOfLook(storageRoot);
    if (damaged.length > 0) throw damagedBackup(...damaged);
    await stopPaidWork(join(storageRoot, VIDEO_TASKS_FOLDER, VIDEO_TASK_INDEX_FILE), stopVideoTasks);
    await stopPaidWork(join(storageRoot, PHOTO_JOB_FILE), holdPhotoJob);
  });
}
