import { existsSync, mkdirSync, mkdtempSync, rmdirSync } from "node:fs";
import { join } from "node:path";

/** Why nothing can be stored in a folder, or null. It answers at once, for a start that must decide what it is. */
export function storageErrorOf(folder: string): unknown {
  try {
    // Not with its parents: for some paths Node would try that for good.
    if (!existsSync(folder)) mkdirSync(folder, { mode: 0o700 });
    rmdirSync(mkdtempSync(join(folder, ".probe-")));
    return null;
  } catch (error) {
    return error;
  }
}
