import { mkdirSync, readdirSync, renameSync, statSync, writeFileSync } from "node:fs";
import { dirname, join, posix } from "node:path";

/** The project's folder. All paths in the pipeline start here and use forward slashes. */
export const ROOT = join(import.meta.dirname, "../..");

/** The file itself, or every file in and below the folder, in the same order on every system. */
export function filesAt(root: string, path: string): string[] {
  if (!statSync(join(root, path)).isDirectory()) return [path];
  const names = readdirSync(join(root, path)).sort();
  return names.flatMap((name) => filesAt(root, posix.join(path, name)));
}

/** Nobody ever reads half a file, not even after the run was interrupted. */
export function writeWhole(path: string, content: Uint8Array | string): void {
  const temporary = `${path}.${process.pid}.tmp`;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(temporary, content);
  renameSync(temporary, path);
}
