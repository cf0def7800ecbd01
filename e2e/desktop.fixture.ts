import { basename, join } from "node:path";
import { afterAll, expect, onTestFinished } from "vitest";
import { type Desktop, type DesktopOptions, startDesktop } from "./desktop";

/** Calls `end` when the running test is over, and tells more about a failure. */
function watchTest(desktop: Desktop, end: (failed: boolean) => unknown): void {
  onTestFinished(async ({ task }) => {
    const failed = task.result?.state === "fail";
    if (failed) {
      // A test may have several desktops.
      const name = `${task.name.replace(/\W+/g, "-")}-${basename(desktop.folder)}.png`;
      const path = join(import.meta.dirname, "..", "out", "e2e", name);
      await desktop.page.screenshot({ path }).catch(() => {});
      console.log(`The desktop at the failure: ${path}\nThe main process said:\n${desktop.output}`);
      console.log(`The pages said:\n${desktop.pageWarnings.join("\n")}`);
    }
    await end(failed);
    expect(desktop.pageErrors).toEqual([]);
  });
}

/** A desktop for the running test. It ends with the test, which also fails when a page threw an uncaught error. */
export async function openDesktop(options?: DesktopOptions): Promise<Desktop> {
  const desktop = await startDesktop(options);
  watchTest(desktop, () => desktop.close());
  return desktop;
}

/** One desktop for all tests of a file, which call the result for it. After a failure the next test gets a new one. */
export function shareDesktop(options?: DesktopOptions): () => Promise<Desktop> {
  let shared: Desktop | undefined;
  const end = async () => {
    await shared?.close();
    shared = undefined;
  };
  afterAll(end);
  return async () => {
    shared ??= await startDesktop(options);
    watchTest(shared, (failed) => failed && end());
    return shared;
  };
}
