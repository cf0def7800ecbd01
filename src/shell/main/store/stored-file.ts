import { randomUUID } from "node:crypto";
import type { Dirent } from "node:fs";
import { lstat, readdir, readFile, rename, stat } from "node:fs/promises";
import { basename, dirname } from "node:path";
import { parseJson } from "../../records";

/** Returns `fallback` where `work` fails only because a file or folder does not exist. */
export async function whenMissing<Result, Fallback>(
  work: Promise<Result>,
  fallback: Fallback,
): Promise<Result | Fallback> {
  try {
    return await work;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === "ENOENT") return fallback;
    throw error;
  }
}

export async function exists(path: string): Promise<boolean> {
  return (await whenMissing(lstat(path), null)) !== null;
}

/** The entries of a folder; none when it does not exist. */
export function listFolder(path: string): Promise<Dirent[]> {
  return whenMissing(readdir(path, { withFileTypes: true }), []);
}

/** The size of a regular file of 1 to `maxBytes` bytes, else null. It fails when the file is missing. */
export async function usableSize(path: string, maxBytes: number): Promise<number | null> {
  const info = await stat(path);
  return info.isFile() && info.size > 0 && info.size <= maxBytes ? info.size : null;
}

/** What lies at a path. "corrupt" speaks of the content; a disk that fails to answer is an error instead. */
export type Stored<Value> = { state: "read"; value: Value } | { state: "missing" } | { state: "corrupt" };

/** Reads a file. One that is empty, larger than `maxBytes` or no regular file is corrupt. */
export async function readStoredFile(path: string, maxBytes: number): Promise<Stored<Buffer>> {
  const size = await whenMissing(usableSize(path, maxBytes), "missing" as const);
  if (size === "missing") return { state: "missing" };
  return size === null ? { state: "corrupt" } : { state: "read", value: await readFile(path) };
}

export async function readStoredJson(path: string, maxBytes: number): Promise<Stored<unknown>> {
  const file = await readStoredFile(path, maxBytes);
  if (file.state !== "read") return file;
  const value = parseJson(file.value.toString("utf8"));
  return value === undefined ? { state: "corrupt" } : { state: "read", value };
}

/** The usual name for a bad file: its own, followed by the reason, the time and a UUID. */
export function asidePath(path: string, reason: "corrupt" | "invalid" | "unreadable"): string {
  return `${path}.${reason}-${Date.now()}-${randomUUID()}`;
}

/** Takes a bad file out of the way without deleting it. One that has vanished meanwhile is fine. */
export async function moveAside(path: string, to = asidePath(path, "corrupt")): Promise<void> {
  await whenMissing(rename(path, to), null);
}

/** Whether a file was moved aside, and nothing has taken its place since. */
export async function wasMovedAside(path: string): Promise<boolean> {
  const names = (await listFolder(dirname(path))).map(({ name }) => name);
  return !names.includes(basename(path)) && names.some((name) => name.startsWith(`${basename(path)}.`));
}
