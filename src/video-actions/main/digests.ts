import { createHash } from "node:crypto";
import { createReadStream } from "node:fs";
import { lstat } from "node:fs/promises";

/** The digests of large files. A file is read again only when it has been touched, so a menu need not wait for it. */
export class FileDigests {
  readonly #known = new Map<string, { stamp: string; sha256: string }>();

  /** Null unless it is a regular file of that size. It fails when the file is missing. */
  async of(path: string, byteLength: number): Promise<string | null> {
    const info = await lstat(path, { bigint: true });
    if (!info.isFile() || Number(info.size) !== byteLength) return null;
    const stamp = [info.ino, info.size, info.mtimeNs, info.ctimeNs].join();
    const known = this.#known.get(path);
    if (known?.stamp === stamp) return known.sha256;

    const hash = createHash("sha256");
    for await (const chunk of createReadStream(path)) hash.update(chunk);
    const sha256 = hash.digest("hex");
    this.#known.set(path, { stamp, sha256 });
    return sha256;
  }
}
