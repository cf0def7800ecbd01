// Keeps a place for one process at a time by a local socket, which nobody holds any longer once its process is killed. Only
// Node's own modules may be used here.
import { lstatSync, mkdtempSync, readdirSync, renameSync, rmdirSync, rmSync } from "node:fs";
import { basename, dirname, join, relative } from "node:path";

/** Windows keeps local sockets in no folder, and none outlives its process. There a place is the name of a pipe. */
const HAS_PIPES = process.platform === "win32";
/** What a folder can't be moved to: another one with something in it, and a file. */
const IS_TAKEN = new Set(["ENOTEMPTY", "EEXIST", "ENOTDIR"]);

/** Calls `use` with a short path to a socket: a longer one than a hundred characters is refused. */
export function atSocket(socket, use) {
  if (HAS_PIPES) return use(socket);
  const before = process.cwd();
  const folder = dirname(dirname(socket));
  process.chdir(folder);
  try {
    return use(relative(folder, socket));
  } finally {
    process.chdir(before);
  }
}

/** This succeeds or fails at once, although the failure is reported later. */
const listens = (server, socket) => atSocket(socket, (path) => server.listen({ path, exclusive: true }).listening);

function socketAt(place) {
  try {
    const [name] = readdirSync(place);
    return name && join(place, name);
  } catch (error) {
    if (error.code === "ENOENT") return undefined;
    // Earlier versions listened at the place itself.
    if (error.code === "ENOTDIR") return place;
    throw error;
  }
}

/**
 * Lets `server` listen at a place where nobody else does. Otherwise returns the socket that is there. If its process is
 * dead, `removeSocket` clears the place for another try.
 *
 * A place is a folder with one socket in it. Each server brings its own, of a new name, and moves it there, which the system
 * allows only while nothing else is in it. So whoever clears a dead socket away can't hit that of a quicker process.
 */
export function listenAlone(server, place) {
  if (HAS_PIPES) return listens(server, place) ? undefined : place;
  for (;;) {
    const other = socketAt(place);
    if (other) return other;
    const folder = mkdtempSync(`${place}-`);
    try {
      if (!listens(server, join(folder, basename(folder)))) throw new Error("no socket can be opened there");
      renameSync(folder, place);
      return undefined;
    } catch (error) {
      server.close();
      rmSync(folder, { recursive: true, force: true });
      if (!IS_TAKEN.has(error.code)) throw error;
    }
  }
}

export function removeSocket(socket) {
  if (HAS_PIPES) throw new Error("no pipe can be opened there");
  if (!lstatSync(socket, { throwIfNoEntry: false })?.isDirectory()) rmSync(socket, { force: true });
}

/** Lets go of the place where `server` listens. */
export function leavePlace(server, place) {
  if (!HAS_PIPES) {
    rmSync(join(place, basename(server.address())), { force: true });
    try {
      rmdirSync(place);
    } catch {
      // The next one is there already.
    }
  }
  server.close();
}
