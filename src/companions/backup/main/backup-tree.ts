import type { Stats } from "node:fs";
import { lstat, open, readdir } from "node:fs/promises";
import { join } from "node:path";
import { setImmediate as nextTurn } from "node:timers/promises";
import { Failure } from "../../../shell/failure";
import { checkDecodedSize, PNG_HEADER_BYTES, sizeOfPng } from "../../../shell/image-size";
import { isUnfinishedWork } from "../../../shell/main/store/atomic-file";
import { PET_MEMORY_FILE } from "../../files/companion-files";
import type { profileRefusals } from "../../profiles/profile-texts";
import {
  isDocument,
  isForeignAddress,
  loadableStrings,
  maxBytesOf,
  PROFILE_BACKUP_MAX_DOCUMENT_BYTES,
  PROFILE_BACKUP_MAX_FILES,
} from "../backup-content";
import { PROFILE_BACKUP_MANIFEST_FILE } from "../backup-manifest";

/** How long the windows may wait for the main process while it reads somebody else's file. */
const TURN_MS = 10;

/** A file or folder of a backup, as it was when it was checked. */
export interface BackupEntry {
  /** Relative to the backup folder. */
  path: string;
  info: Stats;
}

/**
 * The first `byteCount` bytes of a checked file, or all. It fails when something else, a link for one, has taken the
 * file's place since.
 */
export async function readChecked(backup: string, { path, info }: BackupEntry, byteCount?: number): Promise<Buffer> {
  const file = await open(join(backup, path));
  try {
    const now = await file.stat();
    if (now.ino !== info.ino || now.size !== info.size || now.mtimeMs !== info.mtimeMs) {
      throw new Error("Profile backup changed while it was being read");
    }
    if (byteCount === undefined) return await file.readFile();
    const { buffer, bytesRead } = await file.read(Buffer.alloc(byteCount), 0, byteCount, 0);
    return buffer.subarray(0, bytesRead);
  } finally {
    await file.close();
  }
}

/** Decoded as a page's `fetch` would, so that a byte order mark hides nothing from the check. */
export async function readDocument(backup: string, entry: BackupEntry): Promise<string> {
  return new TextDecoder().decode(await readChecked(backup, entry));
}

async function refersOutside(json: string): Promise<boolean> {
  let turnStart = performance.now();
  for (const text of loadableStrings(json)) {
    if (isForeignAddress(text)) return true;
    if (performance.now() - turnStart < TURN_MS) continue;
    await nextTurn();
    turnStart = performance.now();
  }
  return false;
}

const unfit = (code: keyof typeof profileRefusals, message: string, file: string) =>
  new Failure(code, { message, values: { file }, fault: "user" });
const tooLarge = (file: string) => unfit("backup-too-large", "Profile backup is too large", file);

/** A small file can unpack into gigabytes, for as long as its companion is shown. */
async function checkPicture(backup: string, entry: BackupEntry): Promise<void> {
  const size = sizeOfPng(await readChecked(backup, entry, PNG_HEADER_BYTES));
  // Under this name a page would take any other kind of picture too.
  if (!size) throw damagedBackup(entry.path);
  if (checkDecodedSize(size)) throw tooLarge(entry.path);
}

export const damagedBackup = (...files: string[]) =>
  new Failure("backup-damaged", {
    message: "Profile backup is damaged",
    values: { files: files.join(", ") },
    fault: "user",
  });

/**
 * The notebook is a list of nothing but the user's own words, so they may mention any address. One that was cut off
 * would be put aside when it is first opened.
 */
async function checkNotebook(backup: string, entry: BackupEntry): Promise<void> {
  const json = (await readDocument(backup, entry)).trim();
  if (!json.startsWith("[") || !json.endsWith("]")) throw damagedBackup(entry.path);
}

/** Every entry to copy, folders before what they hold. It fails for anything that a backup must not contain. */
export async function checkProfileBackupTree(backup: string): Promise<BackupEntry[]> {
  const entries: BackupEntry[] = [];
  const total = { files: 0, folders: 0, documentBytes: 0 };

  async function visit(folder: string): Promise<void> {
    for (const name of await readdir(join(backup, folder))) {
      // These mean a step into another folder, a drive or a hidden stream on some systems.
      const path = join(folder, name);
      if (/[\\:]/.test(name)) throw damagedBackup(path);
      const info = await lstat(join(backup, path));
      if (!info.isFile() && !info.isDirectory()) {
        throw unfit("backup-special-file", "Profile backups can contain only files and folders", path);
      }
      if (path === PROFILE_BACKUP_MANIFEST_FILE || isUnfinishedWork(name)) continue;

      total[info.isFile() ? "files" : "folders"] += 1;
      if (info.isFile() && isDocument(name)) total.documentBytes += info.size;
      const isTooMuch =
        Math.max(total.files, total.folders) > PROFILE_BACKUP_MAX_FILES ||
        total.documentBytes > PROFILE_BACKUP_MAX_DOCUMENT_BYTES;
      if (isTooMuch || (info.isFile() && info.size > maxBytesOf(name))) throw tooLarge(path);

      const entry = { path, info };
      entries.push(entry);
      if (info.isDirectory()) await visit(path);
      else if (/\.png$/i.test(name)) await checkPicture(backup, entry);
      else if (path === PET_MEMORY_FILE) await checkNotebook(backup, entry);
      else if (isDocument(name) && (await refersOutside(await readDocument(backup, entry)))) {
        throw unfit("backup-foreign-address", "Profile backups cannot refer to outside addresses", path);
      }
    }
  }

  await visit("");
  return entries;
}
