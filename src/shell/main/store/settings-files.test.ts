/*
 * Checks that a failed write surfaces only in the log and that a read from the same place yields
 * null.
 */
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, it, vi } from "vitest";
import { SettingsFiles } from "./settings-files";
import { temporaryFolder } from "./store.fixture";

it("never fails, but logs what could not be stored", async () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const folder = join(temporaryFolder(), "a file");
  // A plain file stands where the folder should be, so nothing below it can be stored.
  writeFileSync(folder, "");
  const files = new SettingsFiles(() => folder);
  await files.writeSettingsFile("size.json", { scale: 2 });
  expect(await files.readSettingsFile("size.json")).toBeNull();
  expect(log).toHaveBeenCalledWith(expect.stringContaining("size.json"), expect.any(Error));
});
