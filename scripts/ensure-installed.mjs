// Only Node's own modules may be used here.
import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { inProjectTurn, ROOT } from "./project.mjs";

const isWindows = process.platform === "win32";
const COMMAND = "npm ci --include=dev --loglevel=error";

/** Whether the packages of the lock file are all there. npm lists what it has installed beside it, when it has finished. */
export function isInstalled(root) {
  const packagesIn = (lockFile) => JSON.parse(readFileSync(join(root, lockFile), "utf8")).packages;
  if (!existsSync(join(root, "node_modules/.package-lock.json"))) return false;
  const installed = packagesIn("node_modules/.package-lock.json");
  const { "": _project, ...wanted } = packagesIn("package-lock.json");
  return Object.entries(wanted).every(([path, { version, optional }]) => {
    // Most of the optional ones are for other systems.
    if (!installed[path]) return optional;
    return installed[path].version === version && existsSync(join(root, path, "package.json"));
  });
}

/**
 * Returns npm's exit code. An interrupted npm would go on for a minute and then remove the packages, even those that a
 * new start has installed meanwhile. So it is killed, and never outlives this command.
 */
async function install() {
  // On Windows npm is a batch file: only a shell can start it, and killing that would spare npm. Node warns of arguments
  // beside a shell, so that gets the whole command.
  const [program, ...args] = isWindows ? [COMMAND] : COMMAND.split(" ");
  const npm = spawn(program, args, { cwd: ROOT, stdio: "inherit", shell: isWindows });
  const interrupt = () => isWindows || npm.kill("SIGKILL");
  const signals = ["SIGINT", "SIGTERM", "SIGHUP"];
  for (const signal of signals) process.on(signal, interrupt);
  const [status] = await once(npm, "exit");
  for (const signal of signals) process.off(signal, interrupt);
  return status ?? 1;
}

/** Installs the dependencies unless all those of the present lock file are there. */
export const ensureInstalled = () =>
  inProjectTurn(async () => {
    if (isInstalled(ROOT)) return;
    console.log("Installing the dependencies …");
    const status = await install();
    if (status !== 0) process.exit(status);
  });
