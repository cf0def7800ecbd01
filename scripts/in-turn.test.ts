/*
 * Checks that `inTurn` lets one piece of work run at a time under a path, and that a turn is
 * passed on when its work fails or its process is killed. Rivals within this process share a
 * counter that exposes any overlap, and the killed holder is a real child process.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { readdirSync } from "node:fs";
import { dirname, join } from "node:path";
import { setImmediate } from "node:timers/promises";
import { expect, it } from "vitest";
import { temporaryFolder } from "../src/shell/main/store/store.fixture";
import { inTurn } from "./in-turn.mjs";

/** Fails as soon as two are at work. */
function loneWork() {
  let atWork = 0;
  return async () => {
    expect(++atWork).toBe(1);
    // Gives the others a chance to start while this one is counted; without the pause, an overlap
    // could never show.
    await setImmediate();
    atWork--;
  };
}

it("lets one work at a time, whatever becomes of the others", async () => {
  const path = join(temporaryFolder(), "turn");
  const work = loneWork();
  // It rejects only after its work is counted out, so the other two test whether a failure still
  // ends the turn.
  const failing = inTurn(path, () => work().then(() => Promise.reject(new Error("failed"))));
  const others = Promise.all([inTurn(path, work), inTurn(path, work)]);
  await expect(failing).rejects.toThrow("failed");
  await others;
});

const IN_TURN = JSON.stringify(new URL("in-turn.mjs", import.meta.url).href);

type Holder = [version: string, program: (path: string) => string];

/** It listened at the path itself. Windows has no such sockets, and it never ran there. */
const EARLIER_VERSION: Holder = [
  "an earlier version",
  (path) => `import net from "node:net"; net.createServer().listen(${path}, () => console.log("at work"));`,
];

it.each<Holder>([
  [
    "this version",
    (path) =>
      `import { inTurn } from ${IN_TURN}; await inTurn(${path}, () => new Promise(() => console.log("at work")));`,
  ],
  ...(process.platform === "win32" ? [] : [EARLIER_VERSION]),
])("gives the turn of a killed process of %s to one of those who want it next", async (_, program) => {
  const path = join(temporaryFolder(), "turn");
  const holder = spawn(process.execPath, ["--input-type=module", "--eval", program(JSON.stringify(path))]);
  // The holder prints once it has the turn. Killed any earlier, it might leave nothing to take
  // over.
  await once(holder.stdout, "data");
  holder.kill("SIGKILL");
  await once(holder, "exit");
  const work = loneWork();
  await Promise.all([inTurn(path, work), inTurn(path, work), inTurn(path, work)]);
  // Neither the dead holder's socket nor those of its three successors may stay behind.
  expect(readdirSync(dirname(path))).toEqual([]);
});
