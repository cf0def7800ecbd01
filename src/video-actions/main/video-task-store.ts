/*
 * Keeps an index of video generation tasks and a folder of pictures for each task, which are
 * checked when they are read back. Reading parses the index and lays over it the changes that the
 * disk has refused. Creating and updating read the index again inside the folder's write, so a
 * decision rests on what is there at that moment. A refused update is held in memory and tried
 * again later, except for the one that comes just before an order is sent. An index that doesn't
 * parse stops reads and changes alike until a repair puts it aside.
 */
import { randomUUID } from "node:crypto";
import { EventEmitter } from "node:events";
import { join } from "node:path";
import {
  VIDEO_TASK_INDEX_FILE,
  VIDEO_TASK_INDEX_MAX_BYTES,
  VIDEO_TASKS_FOLDER,
} from "../../companions/files/companion-files";
import { bufferToDataUrl } from "../../companions/files/main/data-url";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { logFor } from "../../shell/log";
import { sha256Of } from "../../shell/main/digest";
import { documentText, move, writeFileAtomic } from "../../shell/main/store/atomic-file";
import { swapEntries } from "../../shell/main/store/folder-swap";
import { LateWrites } from "../../shell/main/store/late-writes";
import { readStoredFile, readStoredJson } from "../../shell/main/store/stored-file";
import { membersOf } from "../../shell/records";
import type { UltraVideoErrorCode } from "../records/video-failures";
import { ULTRA_VIDEO_MAX_IMAGE_BYTES, type UltraVideoGenerationRequest } from "../records/video-requests";
import {
  isOpenVideoTask,
  MAX_VIDEO_TASKS,
  parseVideoTask,
  parseVideoTaskIndex,
  type UltraVideoTask,
} from "../records/video-task";
import { newVideoActionId } from "./new-action";
import { nowOrLater, StoreFolder } from "./store-folder";
import { decodePicture, decodePng } from "./stored-pictures";
import { failWith, UltraVideoTaskStoreError } from "./video-errors";

const log = logFor("video");

const DAMAGED_INDEX_FILE = "tasks.damaged.json";
/**
 * The name tells no image type, as the type is stored in the task and goes into the data URL from
 * there.
 */
const SOURCE_FILE = "source-image.bin";
const REFERENCE_FILE = "reference.png";

/**
 * What is left of a request goes into the stored record almost as it is, so a field added to this
 * type reaches parseVideoTask too.
 */
export type VideoOrder = Omit<UltraVideoGenerationRequest, "cloudConsent" | "rightsConfirmed"> &
  Pick<UltraVideoTask, "firstCreation">;

/**
 * The fields that a change may touch. The prompts, ids and picture digests stay as queuedTask set
 * them, and updatedAt is set by updateVideoTask itself.
 */
export type TaskChange = Partial<Pick<UltraVideoTask, "status" | "providerTaskId" | "resultActionId" | "issueCode">>;

const readIndexFile = (folder: string) =>
  readStoredJson(join(folder, VIDEO_TASK_INDEX_FILE), VIDEO_TASK_INDEX_MAX_BYTES);

async function readIndex(folder: string): Promise<UltraVideoTask[]> {
  const file = await readIndexFile(folder);
  // No file yet means no tasks, so the first order can create the index.
  if (file.state === "missing") return [];
  // False for a file that is there but can't be read, and empty when the parser refuses its
  // content. Both end in the one code that repairVideoTasks looks for.
  const index = file.state === "read" && parseVideoTaskIndex(file.value);
  if (!index) throw new UltraVideoTaskStoreError("ultra-video-task-index-invalid");
  return index.tasks;
}

/** The tasks of a damaged index that can still be read. */
async function soundTasks(folder: string): Promise<UltraVideoTask[]> {
  const file = await readIndexFile(folder);
  const { tasks } = membersOf(file.state === "read" ? file.value : null);
  // A task that the parser refuses adds nothing: of two entries, one with the unknown status
  // "lost", the other is kept.
  const sound = Array.isArray(tasks) ? tasks.flatMap((task) => parseVideoTask(task) ?? []) : [];
  // Tasks that are sound one by one may still be refused together. Then the list is empty, rather
  // than one that the next read would reject.
  return parseVideoTaskIndex({ schemaVersion: 1, tasks: sound })?.tasks ?? [];
}

/**
 * The code for an invalid index has to come through unchanged, since repairVideoTasks tells damage
 * from a failed read by it.
 */
const readTasks = (folder: string) =>
  readIndex(folder).catch(failWith(UltraVideoTaskStoreError, "ultra-video-task-index-read-failed"));

function indexText(tasks: readonly UltraVideoTask[]): string {
  const text = documentText({ schemaVersion: 1, tasks });
  // Counts bytes, not characters, against the limit that also holds for reading: a longer index
  // could be written, but not read again.
  if (Buffer.byteLength(text) > VIDEO_TASK_INDEX_MAX_BYTES)
    throw new UltraVideoTaskStoreError("ultra-video-task-index-too-large");
  return text;
}

/**
 * Returns the very object from the list, which updateVideoTask needs to find its place with
 * indexOf.
 */
function taskOf(tasks: readonly UltraVideoTask[], jobId: string): UltraVideoTask {
  const task = tasks.find((stored) => stored.jobId === jobId);
  if (!task) throw new UltraVideoTaskStoreError("ultra-video-task-not-found");
  return task;
}

/** The task that makes room. That of a finished first action stays: it brings a character back without a new video. */
function oldestFinished(tasks: readonly UltraVideoTask[]): UltraVideoTask {
  // New tasks are appended and updates keep their place, so the first match is the one created
  // earliest, not the one unchanged for longest.
  const task = tasks.find((old) => !isOpenVideoTask(old) && !(old.firstCreation && old.status === "ready"));
  if (!task) throw new UltraVideoTaskStoreError("ultra-video-task-limit-reached");
  return task;
}

function queuedTask(order: VideoOrder): { task: UltraVideoTask; files: Map<string, Buffer> } {
  // The data URLs are taken out here, so that the index holds only digests of the pictures.
  const { sourceImageDataUrl, characterReferenceDataUrl, negativePrompt = null, ...wishes } = order;
  // With the digest of the first frame, these make up dedupeKey. JSON.stringify keeps the order of
  // the keys, so another order there would no longer match the keys already stored.
  const { prompt, durationSeconds, displayName, loop } = wishes;
  const source = decodePicture(sourceImageDataUrl);
  const reference = characterReferenceDataUrl ? decodePng(characterReferenceDataUrl) : null;
  const sourceDigest = sha256Of(source.buffer);
  const now = new Date().toISOString();
  // The order's fields come first, so that those set below win over any of the same name.
  const task = parseVideoTask({
    ...wishes,
    schemaVersion: 1,
    jobId: `job-${randomUUID()}`,
    actionId: newVideoActionId(),
    status: "queued",
    negativePrompt,
    sourceImageMimeType: source.mimeType,
    sourceImageSha256: sourceDigest,
    referenceImageSha256: reference && sha256Of(reference),
    dedupeKey: sha256Of(JSON.stringify({ sourceDigest, prompt, negativePrompt, durationSeconds, displayName, loop })),
    providerTaskId: null,
    resultActionId: null,
    issueCode: null,
    createdAt: now,
    updatedAt: now,
  });
  if (!task) throw new UltraVideoTaskStoreError("ultra-video-task-invalid");
  const files = new Map([[SOURCE_FILE, source.buffer]]);
  if (reference) files.set(REFERENCE_FILE, reference);
  return { task, files };
}

async function readPicture(path: string, sha256: string, codeWhenCorrupt: UltraVideoErrorCode): Promise<Buffer> {
  const file = await readStoredFile(path, ULTRA_VIDEO_MAX_IMAGE_BYTES);
  // A file that can't be read and one with other bytes than the task was made with get the same
  // code.
  if (file.state !== "read" || sha256Of(file.value) !== sha256) {
    throw new UltraVideoTaskStoreError(codeWhenCorrupt, { isRetryFree: false });
  }
  return file.value;
}

/** The active companion's generations: an index, and a folder with the pictures of each. An invalid index is left as it is. */
export class VideoTaskStore extends EventEmitter<{ changed: [task: UltraVideoTask] }> {
  readonly #folder: StoreFolder;
  /** Changes that the disk has refused. They hold in this process. */
  readonly #unwritten = new Map<string, UltraVideoTask>();
  /**
   * Kept by job id, though each retry writes the whole index: the first to succeed leaves the
   * others nothing to do.
   */
  readonly #lateWrites = new LateWrites();

  constructor(profiles: PetProfileStore) {
    super();
    this.#folder = new StoreFolder(profiles, VIDEO_TASKS_FOLDER);
  }

  /** Whether the way to a video that is paid for would be lost with the process, though the disk had another chance. */
  async wouldBeLost(): Promise<boolean> {
    // Comes first because a write that succeeds now empties #unwritten, and the answer is then no.
    await this.#lateWrites.tryAgain();
    return [...this.#unwritten.values()].some(({ providerTaskId }) => providerTaskId);
  }

  /** The latest change first. */
  async listVideoTasks(): Promise<UltraVideoTask[]> {
    await this.#lateWrites.tryAgain();
    const tasks = await this.#folder.read((folder) => this.#read(folder));
    // Sorts the new array that #read has built. The file keeps the order of creation, on which
    // oldestFinished depends.
    return tasks.sort((a, b) => Date.parse(b.updatedAt) - Date.parse(a.updatedAt));
  }

  async readVideoTask(jobId: string): Promise<UltraVideoTask> {
    return taskOf(await this.#folder.read((folder) => this.#read(folder)), jobId);
  }

  /** Goes on with the tasks that can still be read. A damaged index is only put aside. */
  repairVideoTasks(): Promise<void> {
    return this.#folder.write(async (folder) => {
      // A read that fails for another reason counts as undamaged, so a disk that is out of reach
      // for a moment doesn't cost the index.
      const isDamaged = await readTasks(folder).then(
        () => false,
        ({ code }) => code === "ultra-video-task-index-invalid",
      );
      if (!isDamaged) return;
      // Made before the move: if it fails, the index is still in its place.
      const text = indexText(await soundTasks(folder));
      const path = join(folder, VIDEO_TASK_INDEX_FILE);
      await move(path, join(folder, DAMAGED_INDEX_FILE));
      await writeFileAtomic(path, text);
    });
  }

  /** The first frame, as a data URL. */
  readSourceImage({ jobId, sourceImageSha256, sourceImageMimeType }: UltraVideoTask): Promise<string> {
    return this.#folder.read(async (folder) => {
      const path = join(folder, jobId, SOURCE_FILE);
      const bytes = await readPicture(path, sourceImageSha256, "ultra-video-task-source-corrupt");
      return bufferToDataUrl(bytes, sourceImageMimeType);
    });
  }

  async readReferenceImage({ jobId, referenceImageSha256 }: UltraVideoTask): Promise<Buffer | null> {
    // Null means that the order came without a reference. One that is recorded but can't be read,
    // or has changed, throws instead.
    if (!referenceImageSha256) return null;
    return this.#folder.read((folder) =>
      readPicture(join(folder, jobId, REFERENCE_FILE), referenceImageSha256, "ultra-video-task-reference-corrupt"),
    );
  }

  /** Returns the new task, or the one that has the same request id or is still making the same video. */
  async createVideoTask(order: VideoOrder): Promise<UltraVideoTask> {
    const { task, files } = queuedTask(order);
    // A request id also matches a finished task, so a repeated request gets its old job. The same
    // content matches only an open one, so it can be ordered again after a cancellation.
    const isTwin = (other: UltraVideoTask) =>
      other.requestId === task.requestId || (other.dedupeKey === task.dedupeKey && isOpenVideoTask(other));
    const created = await this.#folder.write(async (folder) => {
      const tasks = await this.#read(folder);
      const twin = tasks.find(isTwin);
      if (twin) return twin;
      // At the limit one task goes for the one that comes. If none may go, this throws before
      // anything on the disk has changed.
      const dropped = tasks.length >= MAX_VIDEO_TASKS ? oldestFinished(tasks) : null;
      await swapEntries(folder, {
        ...(dropped && { [dropped.jobId]: null }),
        [task.jobId]: files,
        [VIDEO_TASK_INDEX_FILE]: indexText([...tasks.filter((kept) => kept !== dropped), task]),
      });
      // The list came from #read, so the index just written holds the refused changes as well. A
      // dropped task is in the list too, and its change is forgotten with it.
      this.#forgetUnwritten(tasks);
      return task;
    });
    this.emit("changed", created);
    return created;
  }

  /** Lets `decide` look at the task as it is stored, with no other change in between. Null from it changes nothing. */
  updateVideoTask(jobId: string, decide: (task: UltraVideoTask) => TaskChange | null): Promise<UltraVideoTask> {
    const { owner } = this.#folder;
    return this.#folder.write(async (folder) => {
      const tasks = await this.#read(folder);
      const stored = taskOf(tasks, jobId);
      // Runs inside the write and isn't awaited, so it has to answer at once. If it throws,
      // nothing is written.
      const change = decide(stored);
      if (!change) return stored;
      // The parser sees only the merged record, not the status it came from: a change is refused
      // when its result is no valid task.
      const task = parseVideoTask({ ...stored, ...change, updatedAt: nowOrLater(stored.updatedAt) });
      if (!task) throw new UltraVideoTaskStoreError("ultra-video-task-invalid-transition");
      const text = indexText(tasks.with(tasks.indexOf(stored), task));
      try {
        await writeFileAtomic(join(folder, VIDEO_TASK_INDEX_FILE), text);
        this.#forgetUnwritten(tasks);
      } catch (error) {
        // An order must be on the disk before it is sent.
        if (task.status === "submitting") throw error;
        log.warn("A video task is kept in memory, since the disk refuses it:", error);
        // From here on #read returns this version, and the caller goes on as if it were stored.
        this.#unwritten.set(jobId, task);
        // The retry reads the index anew instead of writing the text from above, which could undo
        // changes made since.
        this.#lateWrites.keep(jobId, () => this.#folder.write((tasksFolder) => this.#writeLate(tasksFolder), owner));
      }
      this.emit("changed", task);
      return task;
    });
  }

  async #read(folder: string): Promise<UltraVideoTask[]> {
    const tasks = await readTasks(folder);
    return tasks.map((task) => this.#unwritten.get(task.jobId) ?? task);
  }

  async #writeLate(folder: string): Promise<void> {
    const tasks = await this.#read(folder);
    // Another write may have carried the change to the disk already.
    if (!tasks.some(({ jobId }) => this.#unwritten.has(jobId))) return;
    await writeFileAtomic(join(folder, VIDEO_TASK_INDEX_FILE), indexText(tasks));
    this.#forgetUnwritten(tasks);
  }

  #forgetUnwritten(written: readonly UltraVideoTask[]): void {
    for (const { jobId } of written) this.#unwritten.delete(jobId);
  }
}
