import { mkdirSync, mkdtempSync, rmdirSync } from "node:fs";
import { join } from "node:path";

/** Why nothing can be stored in a folder, or null. At once, for a start that must decide what it is. */
export function storageErrorOf(folder: string): unknown {
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    rmdirSync(mkdtempSync(join(folder, ".probe-")));
    return null;
  } catch (error) {
    return error;
  }
}
