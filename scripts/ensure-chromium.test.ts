/*
 * Checks that a browser whose program file exists, but was never completely unpacked, is fetched
 * again. A child process plants such a file and calls `fetchChromium`, while a local server stands
 * in for the download host and records what it is asked for.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { expect, it, onTestFinished } from "vitest";
import { temporaryFolder } from "../src/shell/main/store/store.fixture";

/**
 * The planted file has no `INSTALLATION_COMPLETE` beside it, the mark that `fetchChromium` looks
 * for. A check for the file alone would be content with it.
 */
const PROGRAM = `
  import { mkdirSync, writeFileSync } from "node:fs";
  import { dirname } from "node:path";
  import { chromium } from "playwright-core";
  import { fetchChromium } from ${JSON.stringify(new URL("ensure-chromium.mjs", import.meta.url).href)};
  mkdirSync(dirname(chromium.executablePath()), { recursive: true });
  writeFileSync(chromium.executablePath(), "half a program", { mode: 0o755 });
  fetchChromium();`;

it("fetches a browser again whose unpacking was interrupted", async () => {
  const asked: (string | undefined)[] = [];
  const host = createServer(({ url }, response) => {
    asked.push(url);
    response.writeHead(404).end();
  }).listen(0, "127.0.0.1");
  onTestFinished(() => void host.close());
  await once(host, "listening");
  const address = `http://127.0.0.1:${(host.address() as AddressInfo).port}`;
  // The child gets its own browser folder, so a browser already installed for the user is neither
  // found nor touched.
  const env = {
    ...process.env,
    PLAYWRIGHT_BROWSERS_PATH: temporaryFolder(),
    PLAYWRIGHT_DOWNLOAD_HOST: address,
    PLAYWRIGHT_CHROMIUM_DOWNLOAD_HOST: address,
    NO_PROXY: "127.0.0.1",
  };
  const fetching = spawn(process.execPath, ["--input-type=module", "--eval", PROGRAM], {
    cwd: import.meta.dirname,
    env,
    stdio: "ignore",
  });
  await once(fetching, "exit");
  // Every request is answered with 404, so the fetch can't succeed. The request itself is the
  // proof, and the child's exit code doesn't matter.
  expect(asked).toContainEqual(expect.stringContaining("chrom"));
});
