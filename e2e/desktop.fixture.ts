import { join } from "node:path";
import { expect, onTestFinished } from "vitest";
import { type Desktop, type DesktopOptions, startDesktop } from "./desktop";

/** A desktop for the running test. It ends with the test, which also fails when a page threw an uncaught error. */
export async function openDesktop(options?: DesktopOptions): Promise<Desktop> {
  const desktop = await startDesktop(options);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === "fail") {
      const path = join(import.meta.dirname, "..", "out", "e2e", `${task.name.replace(/\W+/g, "-")}.png`);
      await desktop.page.screenshot({ path }).catch(() => {});
      console.log(`The desktop at the failure: ${path}\nThe main process said:\n${desktop.output}`);
    }
    await desktop.close();
    expect(desktop.pageErrors).toEqual([]);
  });
  return desktop;
}
