/*
 * Puts a fake opener first in the PATH, which records its arguments, then checks both what it was
 * given and the page behind that path.
 */
import { chmodSync, existsSync, readFileSync, statSync } from "node:fs";
import { delimiter, join } from "node:path";
import { expect, it, vi } from "vitest";
import { put } from "../../src/companions/main/stores.fixture";
import { temporaryFolder } from "../../src/shell/main/store/store.fixture";
import { openInBrowser } from "./open-browser";

const SECRET_ADDRESS = "http://127.0.0.1:41730/desktop/secret/";

it.skipIf(process.platform !== "linux")("shows the desk's address to no other account of the computer", async () => {
  const folder = temporaryFolder();
  const heard = join(folder, "arguments");
  // The rename makes the file appear only once complete, since the poll below looks just for its
  // existence.
  put(join(folder, "xdg-open"), `#!/bin/sh\necho "$@" > "${heard}.new" && mv "${heard}.new" "${heard}"`);
  chmodSync(join(folder, "xdg-open"), 0o700);
  vi.stubEnv("PATH", folder + delimiter + process.env.PATH);

  // Writing into the missing folder fails, which moves on to the second one.
  openInBrowser(SECRET_ADDRESS, [join(folder, "missing"), folder]);
  await expect.poll(() => existsSync(heard)).toBe(true);
  const page = readFileSync(heard, "utf8").trim();
  expect(page).not.toContain("secret");
  // The mask covers the bits of group and others.
  expect(statSync(page).mode & 0o077).toBe(0);
  // Another instance must not lead the first one's browser astray.
  openInBrowser("http://127.0.0.1:41731/desktop/other/", [folder]);
  expect(readFileSync(page, "utf8")).toContain(`url=${SECRET_ADDRESS}`);
});
