import { createHash } from "node:crypto";
import { mkdirSync } from "node:fs";
import { connect, createServer } from "node:net";
import { dirname } from "node:path";
import { atSocket, leavePlace, listenAlone, removeSocket } from "./listen-alone.mjs";

const NOTICE_AFTER_MS = 1000;

/** The other process has just stopped listening. */
const PASSING = new Set(["ENOENT", "ECONNRESET"]);

function placeFor(path) {
  if (process.platform === "win32") return `\\\\.\\pipe\\${createHash("sha256").update(path).digest("hex")}`;
  mkdirSync(dirname(path), { recursive: true });
  return path;
}

/** Resolves when the process that listens at `socket` stops, or at once to the reason why there is none. */
async function whenReleased(socket) {
  const notice = setTimeout(() => console.log("Waiting for another command …"), NOTICE_AFTER_MS);
  const holder = atSocket(socket, connect).resume();
  let reason;
  holder.on("error", ({ code }) => {
    reason = code;
  });
  await new Promise((resolve) => holder.on("close", resolve));
  clearTimeout(notice);
  return reason;
}

/** Resolves to what ends the turn. */
async function takeTurn(server, path) {
  const place = placeFor(path);
  for (let other = listenAlone(server, place); other; other = listenAlone(server, place)) {
    const reason = await whenReleased(other);
    // A killed process leaves its socket behind.
    if (reason === "ECONNREFUSED") removeSocket(other);
    else if (reason && !PASSING.has(reason)) throw new Error(`Nobody can be waited for there: ${reason}`);
  }
  return () => leavePlace(server, place);
}

/**
 * Runs `work` while no other process runs any under the same `path`. Who listens there has the turn, so a process that
 * was killed has it no longer.
 */
export async function inTurn(path, work) {
  const waiting = new Set();
  const server = createServer((other) => waiting.add(other.on("error", () => {}))).on("error", () => {});
  // Where no socket can be opened, as in a folder that can only be read, everybody works at once.
  const endTurn = await takeTurn(server, path).catch(() => () => {});
  try {
    return await work();
  } finally {
    endTurn();
    for (const other of waiting) other.destroy();
  }
}
