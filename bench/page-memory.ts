import { readFile } from "node:fs/promises";
import type { Desktop } from "../e2e/desktop";

/** Each with the processor time that it has taken so far, in seconds. */
export async function browserProcesses({ page }: Desktop): Promise<{ id: number; type: string; cpuTime: number }[]> {
  const session = await page.context().browser()!.newBrowserCDPSession();
  const { processInfo } = await session.send("SystemInfo.getProcessInfo");
  await session.detach();
  return processInfo;
}

/** The private memory of the browser's largest page process, which holds the pet window and the desk. Linux only. */
export async function largestPageMb(desktop: Desktop): Promise<number> {
  const sizes = (await browserProcesses(desktop))
    .filter(({ type }) => type === "renderer")
    .map(async ({ id }) => {
      // The process of a page that has just been left may be gone by now.
      const status = await readFile(`/proc/${id}/status`, "utf8").catch(() => "");
      return [...status.matchAll(/^Rss(?:Anon|Shmem):\s+(\d+)/gm)].reduce((sum, [, kb]) => sum + Number(kb) / 1024, 0);
    });
  return Math.max(...(await Promise.all(sizes)));
}

/** The same without its garbage. */
export async function pageMemoryMb(desktop: Desktop): Promise<number> {
  await desktop.page.requestGC();
  return largestPageMb(desktop);
}
