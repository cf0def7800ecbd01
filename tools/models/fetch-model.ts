import { createHash } from "node:crypto";
import { mkdir, stat, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
import { buildThenMove } from "../../src/shell/main/store/atomic-file";
import type { KnownFile, ModelSource } from "./model-sources";
import { readZipMember } from "./zip-member";

interface Fetching {
  /** 0..1. */
  onProgress?(share: number): void;
  /** How long the server may be silent. */
  patienceMs?: number;
}

function checked(content: Buffer, { bytes, sha256 }: KnownFile): Buffer {
  if (content.length !== bytes) throw new Error(`It has ${content.length} bytes instead of ${bytes}`);
  if (createHash("sha256").update(content).digest("hex") !== sha256)
    throw new Error("Its SHA-256 is not the known one");
  return content;
}

async function download({ url, bytes }: ModelSource, { onProgress, patienceMs = 60_000 }: Fetching): Promise<Buffer> {
  const giveUp = new AbortController();
  const watch = setTimeout(() => giveUp.abort(new Error("The server has fallen silent")), patienceMs);
  try {
    const response = await fetch(url, { signal: giveUp.signal });
    if (!response.ok || !response.body) throw new Error(`HTTP ${response.status}`);
    const content = Buffer.alloc(bytes);
    const reader = response.body.getReader();
    let length = 0;
    for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
      if (length + chunk.value.length > bytes) throw new Error(`It has more than ${bytes} bytes`);
      content.set(chunk.value, length);
      length += chunk.value.length;
      watch.refresh();
      onProgress?.(length / bytes);
    }
    return content.subarray(0, length);
  } finally {
    clearTimeout(watch);
    giveUp.abort();
  }
}

/** By its size alone: only a checked file gets that name, and hashing them all would cost every start a second. */
export async function isFetched(source: ModelSource, path: string): Promise<boolean> {
  return (await stat(path).catch(() => null))?.size === (source.member ?? source).bytes;
}

/** The file appears at `path` whole and checked, or not at all. */
export async function fetchModel(source: ModelSource, path: string, fetching: Fetching = {}): Promise<void> {
  const content = checked(await download(source, fetching), source);
  const { member } = source;
  const model = member ? checked(readZipMember(content, member.pathEnd), member) : content;
  // It is no user's own: other accounts may start the application from the same folder.
  await mkdir(dirname(path), { recursive: true });
  await buildThenMove(path, (temporaryPath) => writeFile(temporaryPath, model, { flush: true }));
}
