import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { mkdirSync, realpathSync, rmSync } from "node:fs";
import { createServer } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";

const KNOCK = 'require("net").connect(process.argv[1], () => process.exit(0)).on("error", () => process.exit(1))';

/** A local socket named after the folder; not inside it, because a socket's path must be short. */
function socketOf(userData: string): string {
  mkdirSync(userData, { recursive: true });
  const name = `browser-desktop-${createHash("sha256").update(realpathSync(userData)).digest("hex").slice(0, 16)}`;
  return process.platform === "win32" ? `\\\\.\\pipe\\${name}` : join(tmpdir(), name);
}

/**
 * Takes the lock of a user-data folder, or tells the process that holds it and answers false.
 * The lock is a listening socket, so a process that was killed holds it no longer.
 */
export function takeInstanceLock(userData: string, onSecondInstance: () => void): boolean {
  const path = socketOf(userData);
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
    if (spawnSync(process.execPath, ["-e", KNOCK, path]).status === 0) return false;
    removeSocket();
    if (!listens()) return false;
  }
  process.on("exit", removeSocket);
  return true;
}
