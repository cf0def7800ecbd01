// What the commands share. Only Node's own modules may be used here: nothing else is installed yet.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

export const ROOT = join(import.meta.dirname, "..");

/** Runs a program in the project's folder, shows its output, and returns its exit code. */
export function run(command, args, options = {}) {
  return spawnSync(command, args, { cwd: ROOT, stdio: "inherit", ...options }).status ?? 1;
}

/** The arguments with which Node runs one of the project's TypeScript programs. */
export const typeScriptProgram = (file, args = []) => ["--import", "tsx", file, ...args];

/** Installs the dependencies unless those of the present lock file are there already. */
export function ensureInstalled() {
  const stamp = join(ROOT, "node_modules", ".installed");
  const lock = createHash("sha256")
    .update(readFileSync(join(ROOT, "package-lock.json")))
    .digest("hex");
  if (existsSync(stamp) && readFileSync(stamp, "utf8") === lock) return;

  console.log("Installing the dependencies …");
  // On Windows npm is a batch file, which only a shell can start.
  const status = run("npm", ["ci", "--include=dev", "--loglevel=error"], { shell: process.platform === "win32" });
  if (status !== 0) process.exit(status);
  writeFileSync(stamp, lock);
}
