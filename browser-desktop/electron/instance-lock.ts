import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { accessSync, constants, mkdirSync, realpathSync, rmSync } from "node:fs";
import { createServer } from "node:net";
import { join } from "node:path";

const KNOCK = 'require("net").connect(process.argv[1], () => process.exit(0)).on("error", () => process.exit(1))';

/** Tells whoever starts the application what keeps it from taking its lock. */
export class LockError extends Error {}

function isRefused(folder: string): boolean {
  try {
    accessSync(folder, constants.W_OK | constants.X_OK);
    return false;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === "EACCES";
  }
}

function lockError(reason: string, ownFolder: string, userData: string): LockError {
  const refused = [ownFolder, userData].filter(isRefused).map((folder) => `"${folder}"`);
  if (refused.length === 0) return new LockError(`The lock in "${ownFolder}" can't be taken: ${reason}`);
  return new LockError(
    `Another account owns the companion's files, most likely since a start with "sudo". To take them back:\n  sudo chown -R "$(id -un)" ${refused.join(" ")}`,
  );
}

/**
 * A local socket named after the user-data folder. It lies among no temporary files, where another account could take
 * its place.
 */
function socketFor(userData: string, ownFolder: string): { folder: string; name: string } {
  // Some hashes read as a number, which Node would take for a port.
  const name = `lock-${createHash("sha256").update(realpathSync(userData)).digest("hex").slice(0, 16)}`;
  if (process.platform === "win32") return { folder: ".", name: `\\\\.\\pipe\\browser-desktop-${name}` };
  mkdirSync(ownFolder, { recursive: true, mode: 0o700 });
  return { folder: ownFolder, name };
}

/** A socket's whole path may have only a hundred characters, which a long home folder takes up alone. */
function runWithin<Result>(folder: string, run: () => Result): Result {
  const before = process.cwd();
  process.chdir(folder);
  try {
    return run();
  } finally {
    process.chdir(before);
  }
}

function listenAlone(userData: string, ownFolder: string, onSecondInstance: () => void): boolean {
  const { folder, name } = socketFor(userData, ownFolder);
  // Listening on a local socket succeeds or fails at once, although the failure is reported later.
  const listens = () => {
    const server = createServer((visitor) => {
      visitor.destroy();
      onSecondInstance();
    }).on("error", () => {});
    return runWithin(folder, () => server.listen({ path: name, exclusive: true }).listening);
  };
  const removeSocket = () => process.platform !== "win32" && rmSync(join(folder, name), { force: true });

  if (!listens()) {
    // The answer is needed now, and Node can wait for a connection only in another process.
    if (spawnSync(process.execPath, ["-e", KNOCK, name], { cwd: folder }).status === 0) return false;
    removeSocket();
    if (!listens()) throw new Error("no socket can be opened there");
  }
  process.on("exit", removeSocket);
  return true;
}

/**
 * Takes the lock of a user-data folder, or tells the process that holds it and returns false. As in Electron, nobody gets
 * it for a folder that can't be made. The lock is a listening socket, so a process that was killed holds it no longer.
 */
export function takeInstanceLock(userData: string, ownFolder: string, onSecondInstance: () => void): boolean {
  try {
    mkdirSync(userData, { recursive: true });
  } catch {
    return false;
  }
  try {
    const isFirst = listenAlone(userData, ownFolder, onSecondInstance);
    if (!isFirst) console.log("The companion is running already, and has been asked to show itself.");
    return isFirst;
  } catch (error) {
    throw lockError((error as Error).message, ownFolder, userData);
  }
}
