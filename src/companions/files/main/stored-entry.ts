// How a file or a folder of a companion is read, and what becomes of one that is of no use: it is never deleted.
import { Failure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import { exists, moveAside, readStoredFile, readStoredJson } from "../../../shell/main/store/stored-file";
import { membersOf } from "../../../shell/records";
import { toPngDataUrl } from "./data-url";

const log = logFor("companions");

export interface EntryFormat<Value> {
  /** What the log calls it. */
  description: string;
  /** Returns null for content that is of no use. It fails when the disk does. */
  load(path: string): Promise<Value | null>;
}

class NewerVersionError extends Failure {
  constructor(message: string) {
    super("newer-version", { message, fault: "user" });
  }
}

/** For `load`: a JSON file's value, or null when it has none. */
export async function loadJson(path: string, maxBytes: number, schemaVersion: number): Promise<unknown> {
  const file = await readStoredJson(path, maxBytes);
  if (file.state !== "read") return null;
  const stored = membersOf(file.value).schemaVersion;
  if (typeof stored === "number" && stored > schemaVersion) {
    throw new NewerVersionError(`Schema ${stored} is newer than this app supports`);
  }
  return file.value;
}

/** The chunk that ends every PNG: no content, its name and its checksum. */
const PNG_END = Buffer.from("0000000049454e44ae426082", "hex");

/**
 * For `load`: a picture as a data URL, or null when it is missing, empty or too large. A page could not draw one that
 * was cut short, and the companion would be invisible.
 */
export async function loadPng(path: string, maxBytes: number): Promise<string | null> {
  const file = await readStoredFile(path, maxBytes);
  return file.state === "read" && file.value.includes(PNG_END) ? toPngDataUrl(file.value) : null;
}

/** For `load`: what a parser makes of stored content, or null where it refuses it. */
export function parsedOrNull<Value>(parse: () => Value): Value | null {
  try {
    return parse();
  } catch {
    return null;
  }
}

async function loadOrMoveAside<Value>(path: string, format: EntryFormat<Value>): Promise<Value | null> {
  if (!(await exists(path))) return null;
  const value = await format.load(path);
  if (value === null) {
    log.warn(`Ignoring invalid or oversized ${format.description}: ${path}`);
    await moveAside(path);
  }
  return value;
}

/** Never fails: what can't be read is absent. What a newer version wrote stays in its place for that version. */
export function readEntry<Value>(path: string, format: EntryFormat<Value>): Promise<Value | null> {
  return loadOrMoveAside(path, format).catch((error) => {
    log.warn(`Unable to read ${format.description}: ${path}`, error);
    return null;
  });
}

/** Whether an entry is there and of no use, to this version or a newer one. It changes nothing, and fails when the disk does. */
export async function isDamaged(path: string, format: EntryFormat<unknown>): Promise<boolean> {
  if (!(await exists(path))) return false;
  try {
    return (await format.load(path)) === null;
  } catch (error) {
    if (error instanceof NewerVersionError) return false;
    throw error;
  }
}

/** Call before an entry is replaced: one that the user never got to see is moved aside instead of being lost. */
export async function preserveIfUnusable(path: string, format: EntryFormat<unknown>): Promise<void> {
  try {
    await loadOrMoveAside(path, format);
  } catch (error) {
    if (!(error instanceof NewerVersionError)) throw error;
    await moveAside(path);
  }
}
