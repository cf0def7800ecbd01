// A backup may come from anybody: what its files may hold, and what must not go on running after an import.
import { replaceControlCharacters } from "../../shell/plain-text";
import { membersOf, parseJson } from "../../shell/records";
import { ASSET_SCHEME } from "../files/asset-url";
import * as files from "../files/companion-files";

export const PROFILE_BACKUP_MAX_FILES = 20_000;
/** The most that all JSON files together may take. */
export const PROFILE_BACKUP_MAX_DOCUMENT_BYTES = 32 * files.MIB;

const FILE_LIMITS = new Map([
  [files.PET_RIG_FILE, files.RIG_DOCUMENT_MAX_BYTES],
  [files.CHARACTER_PROJECT_FILE, files.CHARACTER_PROJECT_MAX_BYTES],
  [files.PET_FACE_FILE, files.FACE_IMAGE_MAX_BYTES],
  [files.PET_IMAGE_FILE, files.PET_IMAGE_MAX_BYTES],
  [files.PHOTO_JOB_FILE, files.PHOTO_JOB_MAX_BYTES],
  [files.VIDEO_TASK_INDEX_FILE, files.VIDEO_TASK_INDEX_MAX_BYTES],
]);

/** Names are compared in lower case, because some file systems do so too. */
export const isDocument = (fileName: string) => fileName.toLowerCase().endsWith(".json");

/** The most that this application would ever write under a file name. */
export function maxBytesOf(fileName: string): number {
  const ofItsKind = isDocument(fileName) ? files.DOCUMENT_MAX_BYTES : files.VIDEO_MAX_BYTES;
  return FILE_LIMITS.get(fileName.toLowerCase()) ?? ofItsKind;
}

/** Members that hold somebody's own words. They are shown and never loaded, so they may mention any address. */
const PROSE_MEMBERS = new Set([
  "name",
  "displayName",
  "prompt",
  "negativePrompt",
  "message",
  "videoName",
  "originalFileName",
  "warnings",
]);

const ADDRESS_WITH_HOST = /^((https?|wss?|ftp|file|blob|javascript):|([a-z][a-z0-9+.-]*:)?[/\\]{2})/;
const CLIMBING_PATH = /(^|[/\\])(\.|%2e){2}([/\\]|$)/;

/** Whether a text would lead a page outside the companion's own folder and the packaged pictures. */
export function isForeignAddress(text: string): boolean {
  // Browsers skip tabs and line breaks inside an address, and blanks around it.
  const address = replaceControlCharacters(text, "").trim().toLowerCase();
  return CLIMBING_PATH.test(address) || (ADDRESS_WITH_HOST.test(address) && !address.startsWith(`${ASSET_SCHEME}://`));
}

/** Where the string that begins at `start` of a JSON text ends. */
function endOfString(json: string, start: number): number {
  for (let end = start; ; ) {
    end = json.indexOf('"', end + 1);
    if (end < 0) return json.length;
    let escapes = 0;
    while (json[end - 1 - escapes] === "\\") escapes++;
    if (escapes % 2 === 0) return end;
  }
}

/**
 * All strings of a JSON text that may be taken for addresses, one by one. It is not parsed: a few megabytes of brackets
 * would hold up whoever does that for seconds.
 */
export function* loadableStrings(json: string): Generator<string> {
  let isProse = false;
  for (let from = 0; ; ) {
    const start = json.indexOf('"', from);
    if (start < 0) return;
    // Prose is a text or a list of texts.
    if (isProse && /[\]{}]/.test(json.slice(from, start))) isProse = false;
    const end = endOfString(json, start);
    from = end + 1;
    const raw = json.slice(start + 1, end);
    const text = raw.includes("\\") ? String(parseJson(`"${raw}"`) ?? raw) : raw;
    while (/\s/.test(json.charAt(from))) from++;
    if (json[from] === ":") isProse = PROSE_MEMBERS.has(text);
    else if (!isProse) yield text;
  }
}

/** The statuses of video tasks that a start takes up again, at the user's expense. */
const RESUMED_STATUSES: readonly unknown[] = ["queued", "submitting", "generating", "downloading"];

/** A task index in which those tasks are stopped: paused where the cloud already has them, else cancelled. */
export function stopVideoTasks(index: unknown): unknown {
  const { tasks } = membersOf(index);
  if (!Array.isArray(tasks)) return index;
  const stop = (task: unknown) => {
    const members = membersOf(task);
    if (!RESUMED_STATUSES.includes(members.status)) return task;
    return { ...members, status: members.providerTaskId ? "paused" : "cancelled" };
  };
  return { ...membersOf(index), tasks: tasks.map(stop) };
}

/** A photo job that sends nothing to the cloud until this user has agreed to it. */
export const holdPhotoJob = (job: unknown) => ({ ...membersOf(job), awaitsConsent: true });
