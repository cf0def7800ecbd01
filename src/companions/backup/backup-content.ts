// A backup may come from anybody: what its files may hold, and what must not go on running after an import.
import { replaceControlCharacters } from "../../shell/plain-text";
import { membersOf } from "../../shell/records";
import { ASSET_SCHEME } from "../files/asset-url";
import * as files from "../files/companion-files";

export const PROFILE_BACKUP_MAX_FILES = 20_000;
export const PROFILE_BACKUP_MAX_BYTES = 2 * 1024 * files.MIB;
/** Of all JSON files together: they are parsed and searched in the main process, which does nothing else meanwhile. */
export const PROFILE_BACKUP_MAX_DOCUMENT_BYTES = 32 * files.MIB;

const FILE_LIMITS = new Map([
  [files.PET_RIG_FILE, files.RIG_DOCUMENT_MAX_BYTES],
  [files.CHARACTER_PROJECT_FILE, files.CHARACTER_PROJECT_MAX_BYTES],
  [files.PET_FACE_FILE, files.FACE_IMAGE_MAX_BYTES],
  [files.PET_IMAGE_FILE, files.PET_IMAGE_MAX_BYTES],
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

function isForeignAddress(text: string): boolean {
  // Browsers skip tabs and line breaks inside an address, and blanks around it.
  const address = replaceControlCharacters(text, "").trim().toLowerCase();
  return CLIMBING_PATH.test(address) || (ADDRESS_WITH_HOST.test(address) && !address.startsWith(`${ASSET_SCHEME}://`));
}

/** Whether a document points at anything outside the companion's own folder and the packaged pictures. */
export function refersOutside(document: unknown): boolean {
  // A list instead of recursion, so that no depth of nesting can exhaust the stack.
  const pending = [document];
  while (pending.length > 0) {
    const value = pending.pop();
    if (typeof value === "string" && isForeignAddress(value)) return true;
    if (typeof value !== "object" || value === null) continue;
    // Making keys for the places of a long list would take most of the time.
    if (Array.isArray(value)) for (const member of value) pending.push(member);
    else for (const [key, member] of Object.entries(value)) if (!PROSE_MEMBERS.has(key)) pending.push(member);
  }
  return false;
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
