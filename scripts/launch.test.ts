/*
 * Pins down how command-line arguments become Electron's switches and environment. splitSwitches
 * parts them first, and its `own` half feeds both electronEnvironment and incompleteSwitch.
 * adviceFor stands apart: it turns error output and a path into advice.
 */
import { resolve } from "node:path";
import { expect, it } from "vitest";
import { adviceFor, electronEnvironment, incompleteSwitch, splitSwitches } from "./launch.mjs";

it("hands Electron the switches that are not its own, and no variable that would make it plain Node", () => {
  const { own, electron } = splitSwitches(["--no-sandbox", "--user-data", "mine", "--port=0", "--disable-gpu"]);
  expect(electron).toEqual(["--no-sandbox", "--disable-gpu"]);
  expect(electronEnvironment({ ELECTRON_RUN_AS_NODE: "1", DISPLAY: ":0" }, own)).toEqual({
    DISPLAY: ":0",
    HOBNEST_USER_DATA_DIR: resolve("mine"),
  });
});

// A switch that follows is no value: in the second row --user-data is incomplete because --no-open
// comes next, whereas the 0 after --port in the last row counts.
it.each([
  [["--port"], "--port"],
  [["--browser", "--user-data", "--no-open"], "--user-data"],
  [["--port="], "--port"],
  [["--browser", "--port", "0", "--user-data=mine"], undefined],
])("finds the switch without its value in %j", (args, incomplete) => {
  expect(incompleteSwitch(splitSwitches(args).own)).toBe(incomplete);
});

it("says how to mend a refused sandbox, and only then", () => {
  expect(adviceFor("The SUID sandbox helper binary is not configured", "dist/electron")).toContain("chmod 4755");
  expect(adviceFor("libgtk-3.so.0: cannot open", "dist/electron")).not.toContain("chmod");
});
