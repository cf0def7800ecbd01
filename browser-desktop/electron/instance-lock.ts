import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { mkdirSync, realpathSync, rmSync } from "node:fs";
import { createServer } from "node:net";
import { join } from "node:path";

const KNOCK = 'require("net").connect(process.argv[1], () => process.exit(0)).on("error", () => process.exit(1))';

/**
 * A local socket named after the folder. Not inside it, because a socket's path must be short; and not among everybody's
 * temporary files, where another account could take its place.
 */
function socketOf(userData: string, ownFolder: string): string {
  const name = createHash("sha256").update(realpathSync(userData)).digest("hex").slice(0, 16);
  if (process.platform === "win32") return `\\\\.\\pipe\\browser-desktop-${name}`;
  mkdirSync(ownFolder, { recursive: true, mode: 0o700 });
  return join(ownFolder, name);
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
  const path = socketOf(userData, ownFolder);
  // Listening on a local socket succeeds or fails at once, although the failure is reported later.
  const listens = () =>
    createServer((visitor) => {
      visitor.destroy();
      onSecondInstance();
    })
      .on("error", () => {})
      .listen({ path, exclusive: true }).listening;
  const removeSocket = () => process.platform !== "win32" && rmSync(path, { force: true });

  if (!listens()) {
    // The answer is needed now, and Node can wait for a connection only in another process.
    if (spawnSync(process.execPath, ["-e", KNOCK, path]).status === 0) {
      console.log("The companion is running already, and has been asked to show itself.");
      return false;
    }
    removeSocket();
    if (!listens()) return false;
  }
  process.on("exit", removeSocket);
  return true;
}
