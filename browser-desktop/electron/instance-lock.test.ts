/*
 * Runs the instance lock against real folders and sockets: taking it, being turned away, the
 * advice given when it can't be reached, and an awkward folder name.
 */
import { createHash } from "node:crypto";
import { chmodSync, chownSync, mkdirSync, readdirSync, realpathSync, statSync } from "node:fs";
import { join } from "node:path";
import { expect, it, vi } from "vitest";
import { temporaryFolder } from "../../src/shell/main/store/store.fixture";
import { takeInstanceLock } from "./instance-lock";

// Windows keeps its pipes in no folder.
it.skipIf(process.platform === "win32")("keeps its lock where no other account can take it first", async () => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  // Longer than a socket's path may be.
  const ownFolder = join(temporaryFolder(), "own".repeat(40));
  const userData = temporaryFolder();
  const onSecondInstance = vi.fn();

  expect(takeInstanceLock(userData, ownFolder, onSecondInstance)).toBe(true);
  // No bit for group or others may be set: 0o700 & 0o077 is 0.
  expect([readdirSync(ownFolder).length, statSync(ownFolder).mode & 0o077]).toEqual([1, 0]);
  expect(takeInstanceLock(userData, ownFolder, vi.fn())).toBe(false);
  // The second call blocks this process while it knocks, so the server can hear the visitor only
  // once the event loop runs again.
  await expect.poll(() => onSecondInstance.mock.calls.length).toBe(1);
});

/**
 * Has to match the way the lock is named after the user-data folder, or the next tests would
 * prepare the wrong path.
 */
const hashOf = (path: string) => createHash("sha256").update(path).digest("hex").slice(0, 16);

it.skipIf(process.platform === "win32")("tells how to take back a lock that another account has left", () => {
  const [ownFolder, userData] = [temporaryFolder(), realpathSync.native(temporaryFolder())];
  const lock = join(ownFolder, `lock-${hashOf(userData)}`);
  mkdirSync(lock, { mode: 0 });
  const isRoot = process.getuid?.() === 0;
  // Nothing is refused to root.
  if (isRoot) {
    // The lock folder itself stays with root, so the account assumed next owns everything but
    // that.
    for (const folder of [ownFolder, userData]) chownSync(folder, 65534, 65534);
    process.seteuid?.(65534);
  }
  try {
    expect(() => takeInstanceLock(userData, ownFolder, vi.fn())).toThrow(`"${ownFolder}" "${userData}"`);
  } finally {
    if (isRoot) process.seteuid?.(0);
    // Else nobody but root could remove it.
    chmodSync(lock, 0o700);
  }
});

it("takes the lock of a folder whose hash reads as a number", () => {
  const parent = realpathSync.native(temporaryFolder());
  let userData = parent;
  // Tries paths until the 16 hex digits are all decimal, or otherwise parse as a number, such as
  // digits around a single "e".
  for (let index = 0; Number.isNaN(Number(hashOf(userData))); index++) userData = join(parent, `${index}`);
  expect(takeInstanceLock(userData, join(parent, "own"), vi.fn())).toBe(true);
});
