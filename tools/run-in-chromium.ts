// For measurements and pictures that need a real page (WebGL, workers) but not the application around it.
import { existsSync } from "node:fs";
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { build } from "vite";
import { launchChromium } from "./chromium";

/** Nothing listens there: every request is answered from the disk. */
const ORIGIN = "http://127.0.0.1";
const PUBLIC_FOLDER = fileURLToPath(new URL("../public", import.meta.url));

async function bundle(entry: URL, outDir: string): Promise<void> {
  await build({
    configFile: false,
    publicDir: false,
    logLevel: "error",
    build: {
      outDir,
      minify: false,
      rolldownOptions: {
        input: fileURLToPath(entry),
        preserveEntrySignatures: "strict",
        output: { entryFileNames: "entry.js" },
      },
    },
  });
}

/**
 * Bundles a module, calls its export `run` in an empty page and gives the result. Arguments and result must be plain
 * data. The page finds the packaged pictures where the application's pages do.
 */
export async function runInChromium<Run extends (...args: never[]) => unknown>(
  entry: URL,
  ...args: Parameters<Run>
): Promise<Awaited<ReturnType<Run>>> {
  const folder = await mkdtemp(join(tmpdir(), "page-"));
  const browser = await launchChromium(["--enable-unsafe-swiftshader"]);
  try {
    await bundle(entry, folder);
    const context = await browser.newContext();
    await context.route(`${ORIGIN}/**`, (route) => {
      const { pathname } = new URL(route.request().url());
      if (pathname === "/") return route.fulfill({ contentType: "text/html", body: "<!doctype html>" });
      const path = [folder, PUBLIC_FOLDER].map((root) => join(root, pathname)).find(existsSync);
      return route.fulfill(path ? { path } : { status: 404 });
    });
    const page = await context.newPage();
    await page.goto(ORIGIN);
    return await page.evaluate(`import("/entry.js").then(({ run }) => run(...${JSON.stringify(args)}))`);
  } finally {
    await browser.close();
    await rm(folder, { recursive: true });
  }
}
