import { readFile } from "node:fs/promises";
import type { Desktop } from "../e2e/desktop";

/** The private memory of the browser's largest page process, which holds the pet window and the desk. Linux only. */
export async function pageMemoryMb({ page }: Desktop): Promise<number> {
  await page.requestGC();
  const session = await page.context().browser()!.newBrowserCDPSession();
  const { processInfo } = await session.send("SystemInfo.getProcessInfo");
  const sizes = processInfo
    .filter(({ type }) => type === "renderer")
    .map(async ({ id }) => {
      const status = await readFile(`/proc/${id}/status`, "utf8");
      return [...status.matchAll(/^Rss(?:Anon|Shmem):\s+(\d+)/gm)].reduce((sum, [, kb]) => sum + Number(kb) / 1024, 0);
    });
  return Math.max(...(await Promise.all(sizes)));
}
