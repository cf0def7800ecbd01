import { createHash } from "node:crypto";
import { createReadStream } from "node:fs";
import { lstat } from "node:fs/promises";
import { join } from "node:path";
import { isDeepStrictEqual } from "node:util";
import { z } from "zod";
import { writeJsonAtomic } from "../../shell/main/store/atomic-file";
import { readStoredJson } from "../../shell/main/store/stored-file";

/** No action's folder can have this name. */
const DIGESTS_FILE = ".digests.json";
const DIGESTS_MAX_BYTES = 64 * 1024;

/** The stamp changes whenever a file is touched, and a copy has another one. */
const digestSchema = z.object({ stamp: z.string(), sha256: z.string() });
const digestsSchema = z.record(z.string(), digestSchema);
type Digest = z.infer<typeof digestSchema>;
/** By a file's path in its folder. */
type Digests = Record<string, Digest>;

interface ExpectedFile {
  path: string;
  byteLength: number;
}

async function readDigests(folder: string): Promise<Digests> {
  const file = await readStoredJson(join(folder, DIGESTS_FILE), DIGESTS_MAX_BYTES).catch(() => null);
  return (file?.state === "read" && digestsSchema.safeParse(file.value).data) || {};
}

/** Null unless it is a regular file of that size. It fails when the file is missing. */
async function digestOf(path: string, byteLength: number, known: Digest | undefined): Promise<Digest | null> {
  const info = await lstat(path, { bigint: true });
  if (!info.isFile() || Number(info.size) !== byteLength) return null;
  const stamp = [info.ino, info.size, info.mtimeNs, info.ctimeNs].join();
  if (known?.stamp === stamp) return known;

  const hash = createHash("sha256");
  for await (const chunk of createReadStream(path)) hash.update(chunk);
  return { stamp, sha256: hash.digest("hex") };
}

/**
 * The digests of large files. They are kept beside the files, and one is read again only when it has been touched, so
 * that neither a start nor a menu waits for gigabytes.
 */
export class FileDigests {
  readonly #known = new Map<string, Digests>();

  /** Returns the digests of those files that are there, with the expected size. Calls for one folder must not overlap. */
  async of(folder: string, files: readonly ExpectedFile[]): Promise<Digests> {
    const known = this.#known.get(folder) ?? (await readDigests(folder));
    const digests: Digests = {};
    for (const { path, byteLength } of files) {
      const digest = await digestOf(join(folder, path), byteLength, known[path]).catch(() => null);
      if (digest) digests[path] = digest;
    }
    this.#known.set(folder, digests);
    // Without the file the next start only takes longer.
    if (!isDeepStrictEqual(digests, known)) await writeJsonAtomic(join(folder, DIGESTS_FILE), digests).catch(() => {});
    return digests;
  }

  /** Has all files of the folder read again, whatever their stamps say. */
  forget(folder: string): void {
    this.#known.set(folder, {});
  }
}
