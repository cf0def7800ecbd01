import { basename, join } from "node:path";
import type { Browser } from "playwright-core";
import { afterAll, expect, onTestFinished } from "vitest";
import { type Desktop, type DesktopOptions, launchBrowser, startDesktop } from "./desktop";

/** The worker's browsers that show no desktop. To start one takes as long as to start the application. */
const freeBrowsers: Browser[] = [];

/** Desktops that are open at the same time have a browser each, since in one they would slow each other down. */
async function openInBrowser(given?: DesktopOptions): Promise<Desktop> {
  const options = { isShown: false, ...given };
  if (options.hasWebGL === false) return startDesktop(options);
  const free = freeBrowsers.pop();
  const browser = free?.isConnected() ? free : await launchBrowser();
  const desktop = await startDesktop({ browser, ...options });
  desktop.page.context().once("close", () => freeBrowsers.push(browser));
  return desktop;
}

/** Calls `end` when the running test is over, and tells more about a failure. */
function watchTest(desktop: Desktop, end: (failed: boolean) => unknown): void {
  onTestFinished(async ({ task }) => {
    const failed = task.result?.state === "fail" || desktop.pageErrors.length > 0;
    if (failed) {
      // A test may have several desktops.
      const name = `${task.name.replace(/\W+/g, "-")}-${basename(desktop.folder)}.png`;
      const path = join(import.meta.dirname, "..", "out", "e2e", name);
      await desktop.page.screenshot({ path, style: "body { opacity: 1 !important }" }).catch(() => {});
      console.log(`The desktop at the failure: ${path}\nThe main process said:\n${desktop.output}`);
      console.log(`The pages said:\n${desktop.pageWarnings.join("\n")}`);
    }
    await end(failed);
    expect(desktop.pageErrors).toEqual([]);
  });
}

/** A desktop for the running test. It ends with the test, which also fails when a page threw an uncaught error. */
export async function openDesktop(options?: DesktopOptions): Promise<Desktop> {
  const desktop = await openInBrowser(options);
  watchTest(desktop, () => desktop.close());
  return desktop;
}

/**
 * One desktop for all tests of a file or `describe`, which call the result for it. `prepare` brings it to where they
 * begin. After a failure, or when the application has ended, the next test gets a new one.
 */
export function shareDesktop(
  options?: DesktopOptions,
  prepare?: (desktop: Desktop) => Promise<unknown>,
): () => Promise<Desktop> {
  let shared: Desktop | undefined;
  const end = async () => {
    await shared?.close();
    shared = undefined;
  };
  afterAll(end);
  return async () => {
    const isNew = !shared?.isRunning;
    if (isNew) await end();
    shared ??= await openInBrowser(options);
    watchTest(shared, (failed) => failed && end());
    if (isNew) await prepare?.(shared);
    return shared;
  };
}
