import { randomUUID } from "node:crypto";
import { mkdir, rename, rm, writeFile } from "node:fs/promises";
import { basename, dirname, join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";

const RENAME_PAUSES_MS: readonly number[] = [20, 60, 180, 540];

export type FileContent = string | Uint8Array;

/** A hidden name beside `path` that nothing else uses. */
export function temporarySibling(path: string): string {
  return join(dirname(path), `.${basename(path)}.${process.pid}.${randomUUID()}.tmp`);
}

/** The id of the process that made a `temporarySibling`; null for any other name. */
export function writerOfTemporary(name: string): number | null {
  const [, pid] = /^\..+\.(\d+)\.[0-9a-f-]{36}\.tmp$/.exec(name) ?? [];
  return pid ? Number(pid) : null;
}

/** Whether a name in a folder belongs to a write in progress, or to one that a crash cut short. */
export const isUnfinishedWork = (name: string) => /^\..+\.(tmp|bak)$/i.test(name);

/** Creates a folder and its missing parents, for the owner only. */
export async function makeFolder(path: string): Promise<void> {
  // Windows refuses to make the root of a drive even though it is there, and an export may well go to one.
  if (dirname(path) !== path) await mkdir(path, { recursive: true, mode: 0o700 });
}

/** Creates a file for the owner only and flushes it to the disk. It fails when the name is taken. */
export function createFile(path: string, content: FileContent): Promise<void> {
  return writeFile(path, content, { flag: "wx", mode: 0o600, flush: true });
}

/** Removes a file or a folder with all it holds; a missing one is fine. */
export function remove(path: string): Promise<void> {
  return rm(path, { recursive: true, force: true });
}

/** Removes what is no longer needed. A failure is dropped, so that it can't hide the outcome of the work itself. */
export function discard(path: string): Promise<void> {
  return remove(path).catch(() => {});
}

/** Renames. On Windows a virus scanner holds a new file for a moment, so a refusal is given a few more tries. */
export async function move(from: string, to: string, pausesMs = RENAME_PAUSES_MS): Promise<void> {
  try {
    await rename(from, to);
  } catch (error) {
    const [pauseMs, ...later] = pausesMs;
    if (pauseMs === undefined || !["EPERM", "EBUSY"].includes((error as NodeJS.ErrnoException).code ?? "")) throw error;
    await delay(pauseMs);
    await move(from, to, later);
  }
}

/** Lets `build` make a file or a folder under a temporary name, and moves it to `path` only once it is whole. */
export async function buildThenMove(path: string, build: (temporaryPath: string) => Promise<void>): Promise<void> {
  const temporaryPath = temporarySibling(path);
  await makeFolder(dirname(path));
  try {
    await build(temporaryPath);
    await move(temporaryPath, path);
  } catch (error) {
    await discard(temporaryPath);
    throw error;
  }
}

/** Replaces a file, creating its folder when needed. A failure or a crash leaves the earlier file as it was. */
export function writeFileAtomic(path: string, content: FileContent): Promise<void> {
  return buildThenMove(path, (temporaryPath) => createFile(temporaryPath, content));
}

/** Writes JSON indented by two spaces, without a final newline. */
export function writeJsonAtomic(path: string, value: unknown): Promise<void> {
  return writeFileAtomic(path, JSON.stringify(value, null, 2));
}

/** The text of a stored document: JSON indented by two spaces, with a final newline. */
export const documentText = (value: unknown) => `${JSON.stringify(value, null, 2)}\n`;
