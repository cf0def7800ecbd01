import { readdir, readFile } from "node:fs/promises";
import { join, relative, sep } from "node:path";
import { PHOTO_ASSETS_DIR, PHOTO_JOB_FILE, PHOTO_JOB_MAX_BYTES } from "../../../companions/files/companion-files";
import type { CompanionFolder } from "../../../companions/profiles/main/companion-folder";
import { logFor } from "../../../shell/log";
import { documentText, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { type FolderContent, swapEntries } from "../../../shell/main/store/folder-swap";
import { readStoredJson, usableSize } from "../../../shell/main/store/stored-file";
import { PACK_MANIFEST_FILE, PHOTO_ACTION_FOLDER } from "../packs";
import { type PhotoProductionJob, photoJobSchema } from "../photo-job";

const log = logFor("photo");

const MANIFEST_MAX_BYTES = 512 * 1024;
const UNREADABLE = "Unable to read photo production job";

export function encodePhotoJob(job: PhotoProductionJob): string {
  if (!photoJobSchema.safeParse(job).success) throw new TypeError("Invalid photo production job");
  const text = documentText(job);
  if (Buffer.byteLength(text) > PHOTO_JOB_MAX_BYTES)
    throw new RangeError("Photo production job exceeds the size limit");
  return text;
}

async function loadJob(folder: string): Promise<PhotoProductionJob | null> {
  const file = await readStoredJson(join(folder, PHOTO_JOB_FILE), PHOTO_JOB_MAX_BYTES);
  if (file.state === "missing") return null;
  const job = file.state === "read" ? photoJobSchema.safeParse(file.value).data : undefined;
  if (!job) log.warn(UNREADABLE);
  return job ?? null;
}

export interface JobChange {
  job: PhotoProductionJob;
  /** By their paths in the job's asset folder. They are written first, so that the job never names a missing file. */
  files?: FolderContent;
}

/**
 * One companion's job, whichever companion is on the desktop later. Changes take turns with all other work on its
 * folder, so what a run delivers late finds its job gone, and leaves no file behind.
 */
export class PhotoJobStore {
  readonly #folder: CompanionFolder;
  readonly #onStored: (job: PhotoProductionJob | null) => void;

  constructor(folder: CompanionFolder, onStored: (job: PhotoProductionJob | null) => void) {
    this.#folder = folder;
    this.#onStored = onStored;
  }

  /** Never fails: a job that can't be read is none. */
  readPhotoProductionJob(): Promise<PhotoProductionJob | null> {
    return this.#folder.read(loadJob).catch((error) => {
      log.warn(UNREADABLE, error);
      return null;
    });
  }

  /**
   * Stores what `change` makes of the job; null leaves it alone. Returns the job as it is then, if there is one.
   * @param tellsAnyway the windows learn of the change, and the call succeeds, even when the disk refuses it
   */
  change(
    change: (job: PhotoProductionJob, at: string) => JobChange | null,
    { tellsAnyway = false } = {},
  ): Promise<PhotoProductionJob | null> {
    return this.#folder.write(async (folder) => {
      const stored = await loadJob(folder);
      const changed = stored && change(stored, new Date().toISOString());
      if (!changed) return stored;
      const { job, files = [] } = changed;
      const text = encodePhotoJob(job);
      try {
        for (const [path, content] of files)
          await writeFileAtomic(join(folder, PHOTO_ASSETS_DIR, job.jobId, path), content);
        await writeFileAtomic(join(folder, PHOTO_JOB_FILE), text);
      } catch (error) {
        if (!tellsAnyway) throw error;
        log.warn("The state of the photo production job could not be stored:", error);
      }
      this.#onStored(job);
      return job;
    });
  }

  /** The same for a run, which knows its job. Returns null when that one has been discarded or replaced. */
  async changeJob(
    jobId: string,
    change: (job: PhotoProductionJob, at: string) => JobChange | null,
    options?: { tellsAnyway: boolean },
  ): Promise<PhotoProductionJob | null> {
    const job = await this.change((stored, at) => (stored.jobId === jobId ? change(stored, at) : null), options);
    return job?.jobId === jobId ? job : null;
  }

  /** Removes the job and its assets as one change. Returns whether there was one. */
  discardStoredPhotoJob(): Promise<boolean> {
    return this.#folder.write(async (folder) => {
      if (!(await loadJob(folder))) return false;
      await swapEntries(folder, { [PHOTO_JOB_FILE]: null, [PHOTO_ASSETS_DIR]: null });
      this.#onStored(null);
      return true;
    });
  }

  readAsset({ jobId }: PhotoProductionJob, path: string): Promise<Buffer> {
    return this.#folder.read((folder) => readFile(join(folder, PHOTO_ASSETS_DIR, jobId, path)));
  }

  /** The paths, with slashes, of all files within a folder of the job's assets. */
  listAssets({ jobId }: PhotoProductionJob, path: string): Promise<string[]> {
    return this.#folder.read(async (folder) => {
      const root = join(folder, PHOTO_ASSETS_DIR, jobId, path);
      const files = (await readdir(root, { recursive: true, withFileTypes: true })).filter((entry) => entry.isFile());
      return files.map(({ parentPath, name }) => relative(root, join(parentPath, name)).replaceAll(sep, "/")).sort();
    });
  }

  /** Never fails. */
  hasActionManifest({ jobId }: PhotoProductionJob): Promise<boolean> {
    return this.#folder
      .read((folder) =>
        usableSize(join(folder, PHOTO_ASSETS_DIR, jobId, PHOTO_ACTION_FOLDER, PACK_MANIFEST_FILE), MANIFEST_MAX_BYTES),
      )
      .then(Boolean, () => false);
  }
}
