// What the commands share. Only Node's own modules may be used here: nothing else is installed yet.
import { spawnSync } from "node:child_process";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { inTurn } from "./in-turn.mjs";

export const ROOT = join(dirname(fileURLToPath(import.meta.url)), "..");

export function isNodeOlderThan(major, minor) {
  const [ownMajor, ownMinor] = process.versions.node.split(".").map(Number);
  return ownMajor < major || (ownMajor === major && ownMinor < minor);
}

function refuse(reason) {
  console.error(reason);
  process.exit(1);
}

// Every command loads this module before those that would fail without a word on why.
if (isNodeOlderThan(20, 19)) refuse(`This needs Node 20.19 or newer; here is ${process.version}.`);
if (/[#?]/.test(ROOT)) refuse(`Rename or move ${ROOT}: nothing can be built in a folder with "#" or "?" in its path.`);

/** Runs a program in the project's folder, shows its output, and returns its exit code. */
export function run(command, args, options = {}) {
  return spawnSync(command, args, { cwd: ROOT, stdio: "inherit", ...options }).status ?? 1;
}

/** The arguments with which Node runs one of the project's TypeScript programs. */
export const typeScriptProgram = (file, args = []) => ["--import", "tsx", file, ...args];

/** For what two commands must not do at once: to install, and to build. */
export const inProjectTurn = (work) => inTurn(join(ROOT, "out", ".turn"), work);
