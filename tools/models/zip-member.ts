/*
 * Looks a file up in the directory at the end of a zip archive, then follows its entry to the
 * data, which it inflates if needed. The whole archive has to be in memory.
 */
import { inflateRawSync } from "node:zlib";

const DIRECTORY_END = Buffer.from("PK\x05\x06", "latin1");
const DEFLATED = 8;

/** Unpacks one file of a zip archive that is known to be sound. The numbers are the format's field offsets. */
export function readZipMember(archive: Buffer, pathEnd: string): Buffer {
  const end = archive.lastIndexOf(DIRECTORY_END);
  let entry = archive.readUInt32LE(end + 16);
  for (let left = archive.readUInt16LE(end + 10); left > 0; left--) {
    const pathLength = archive.readUInt16LE(entry + 28);
    if (archive.toString("utf8", entry + 46, entry + 46 + pathLength).endsWith(pathEnd)) {
      const header = archive.readUInt32LE(entry + 42);
      // Both lengths are read from the local header, as its extra field may differ in length from
      // the directory's.
      const start = header + 30 + archive.readUInt16LE(header + 26) + archive.readUInt16LE(header + 28);
      const packed = archive.subarray(start, start + archive.readUInt32LE(entry + 20));
      return archive.readUInt16LE(entry + 10) === DEFLATED ? inflateRawSync(packed) : packed;
    }
    entry += 46 + pathLength + archive.readUInt16LE(entry + 30) + archive.readUInt16LE(entry + 32);
  }
  throw new Error(`The archive holds no ${pathEnd}`);
}
