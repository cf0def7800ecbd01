import { spawn } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { setImmediate } from "node:timers/promises";
import { expect, it } from "vitest";
import { temporaryFolder } from "../src/shell/main/store/store.fixture";
import { inTurn } from "./in-turn.mjs";

it("lets one work at a time, whatever becomes of the others", async () => {
  const path = join(temporaryFolder(), "turn");
  let atWork = 0;
  const work = async () => {
    expect(++atWork).toBe(1);
    await setImmediate();
    atWork--;
  };
  const failing = inTurn(path, () => work().then(() => Promise.reject(new Error("failed"))));
  const others = Promise.all([inTurn(path, work), inTurn(path, work)]);
  await expect(failing).rejects.toThrow("failed");
  await others;
});

it("gives the turn of a killed process to the next", async () => {
  const path = join(temporaryFolder(), "turn");
  const program = `
    import { inTurn } from ${JSON.stringify(new URL("in-turn.mjs", import.meta.url).href)};
    await inTurn(${JSON.stringify(path)}, () => new Promise(() => console.log("at work")));`;
  const holder = spawn(process.execPath, ["--input-type=module", "--eval", program]);
  await once(holder.stdout, "data");
  holder.kill("SIGKILL");
  await once(holder, "exit");
  expect(await inTurn(path, async () => "done")).toBe("done");
});
