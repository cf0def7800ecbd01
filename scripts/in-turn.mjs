import { createHash } from "node:crypto";
import { once } from "node:events";
import { mkdirSync, rmSync } from "node:fs";
import { connect, createServer } from "node:net";
import { dirname, relative } from "node:path";

const NOTICE_AFTER_MS = 1000;

/** The other process has just stopped listening. */
const PASSING = new Set(["ENOENT", "ECONNRESET"]);

/** Windows keeps local sockets in no folder. Elsewhere their paths may have only a hundred characters. */
function socketFor(path) {
  if (process.platform === "win32") return `\\\\.\\pipe\\${createHash("sha256").update(path).digest("hex")}`;
  mkdirSync(dirname(path), { recursive: true });
  return relative(process.cwd(), path);
}

/** Resolves when the process that listens at `socket` stops, or at once to the reason why there is none. */
async function whenReleased(socket) {
  const notice = setTimeout(() => console.log("Waiting for another command …"), NOTICE_AFTER_MS);
  const holder = connect(socket).resume();
  let reason;
  holder.on("error", ({ code }) => {
    reason = code;
  });
  await new Promise((resolve) => holder.on("close", resolve));
  clearTimeout(notice);
  return reason;
}

async function takeTurn(server, path) {
  const socket = socketFor(path);
  while (!server.listening) {
    try {
      await once(server.listen(socket), "listening");
    } catch (error) {
      if (error.code !== "EADDRINUSE") throw error;
      const reason = await whenReleased(socket);
      // A killed process leaves its socket behind.
      if (reason === "ECONNREFUSED") rmSync(socket, { force: true });
      else if (reason && !PASSING.has(reason)) throw error;
    }
  }
}

/**
 * Runs `work` while no other process runs any under the same `path`. Who listens there has the turn, so a process that
 * was killed has it no longer.
 */
export async function inTurn(path, work) {
  const waiting = new Set();
  const server = createServer((other) => waiting.add(other.on("error", () => {})));
  // Where no socket can be opened, as in a folder that can only be read, everybody works at once.
  await takeTurn(server, path).catch(() => {});
  try {
    return await work();
  } finally {
    server.close();
    for (const other of waiting) other.destroy();
  }
}
