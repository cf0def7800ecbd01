import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { accessSync, constants, mkdirSync, realpathSync } from "node:fs";
import { createServer } from "node:net";
import { join } from "node:path";
import { atSocket, leavePlace, listenAlone, removeSocket } from "../../scripts/listen-alone.mjs";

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

function lockError(error: NodeJS.ErrnoException, ownFolder: string, userData: string): LockError {
  // Of a process that was killed its lock may be all that is refused, but its account has written in both folders.
  const isLockRefused = error.code === "EACCES" && error.syscall === "scandir";
  if (!isLockRefused && ![ownFolder, userData].some(isRefused)) {
    return new LockError(`The lock in "${ownFolder}" can't be taken: ${error.message}`);
  }
  return new LockError(
    `Another account owns the companion's files, most likely since a start with "sudo". To take them back:\n  sudo chown -R "$(id -un)" "${ownFolder}" "${userData}"`,
  );
}

/**
 * Named after the user-data folder, and among no temporary files, where another account could take it first. On Windows
 * only `native` gives the folder's own name, however its letters were typed.
 */
function placeFor(userData: string, ownFolder: string): string {
  const name = `lock-${createHash("sha256").update(realpathSync.native(userData)).digest("hex").slice(0, 16)}`;
  if (process.platform === "win32") return `\\\\.\\pipe\\browser-desktop-${name}`;
  mkdirSync(ownFolder, { recursive: true, mode: 0o700 });
  return join(ownFolder, name);
}

/** The answer is needed now, and Node can wait for a connection only in another process. */
const isAlive = (socket: string) =>
  atSocket(socket, (path: string) => spawnSync(process.execPath, ["-e", KNOCK, path])).status === 0;

function isFirst(userData: string, ownFolder: string, onSecondInstance: () => void): boolean {
  const place = placeFor(userData, ownFolder);
  const server = createServer((visitor) => {
    visitor.destroy();
    onSecondInstance();
  }).on("error", () => {});
  for (let other = listenAlone(server, place); other; other = listenAlone(server, place)) {
    if (isAlive(other)) return false;
    removeSocket(other);
  }
  process.on("exit", () => leavePlace(server, place));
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
    if (isFirst(userData, ownFolder, onSecondInstance)) return true;
    console.log("The companion is running already, and has been asked to show itself.");
    return false;
  } catch (error) {
    throw lockError(error as NodeJS.ErrnoException, ownFolder, userData);
  }
}
