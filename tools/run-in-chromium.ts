// For measurements and pictures that need a real page (WebGL, workers) but not the application around it.
import { once } from "node:events";
import { createReadStream, existsSync } from "node:fs";
import { mkdtemp, rm } from "node:fs/promises";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { extname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { build } from "vite";
import { packagedModels } from "../scripts/models/packaged-models.mjs";
import { CONTENT_TYPES } from "../src/shell/main/file-response";
import { launchChromium } from "./chromium";

const PUBLIC_FOLDER = fileURLToPath(new URL("../public", import.meta.url));

async function bundle(entry: URL, outDir: string, hasModels: boolean): Promise<void> {
  await build({
    configFile: false,
    publicDir: false,
    logLevel: "error",
    plugins: hasModels ? [packagedModels()] : [],
    worker: { format: "es" },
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

function serve(folder: string, files: ReadonlyMap<string, Buffer>) {
  return createServer(({ url = "/" }, response) => {
    const { pathname } = new URL(url, "http://127.0.0.1");
    if (pathname === "/") return response.setHeader("Content-Type", "text/html").end("<!doctype html>");
    response.setHeader("Content-Type", CONTENT_TYPES[extname(pathname)] ?? "application/octet-stream");
    if (files.has(pathname)) return response.end(files.get(pathname));
    const path = [folder, PUBLIC_FOLDER].map((root) => join(root, pathname)).find(existsSync);
    return path ? createReadStream(path).pipe(response) : response.writeHead(404).end();
  }).listen(0, "127.0.0.1");
}

type Exports = Record<string, (...args: never[]) => unknown>;

/**
 * Bundles a module and opens an empty page for it, which finds the packaged pictures, and with `hasModels` the
 * packaged models, where the application's pages do. It has no content security policy.
 */
export async function openInChromium<Module extends Exports>(entry: URL, { hasModels = false } = {}) {
  const folder = await mkdtemp(join(tmpdir(), "page-"));
  const browser = await launchChromium();
  const files = new Map<string, Buffer>();
  const server = serve(folder, files);
  const close = async () => {
    await browser.close();
    server.close();
    await rm(folder, { recursive: true });
  };
  try {
    await Promise.all([once(server, "listening"), bundle(entry, folder, hasModels)]);
    const page = await browser.newPage();
    await page.goto(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
    /** Calls one of the module's exports. Arguments and result must be plain data. */
    const call = <Name extends keyof Module & string>(name: Name, ...args: Parameters<Module[Name]>) =>
      page.evaluate<Awaited<ReturnType<Module[Name]>>>(
        `import("/entry.js").then((module) => module.${name}(...${JSON.stringify(args)}))`,
      );
    return { page, call, close, /** Further files that the page finds, by path. */ files };
  } catch (error) {
    await close();
    throw error;
  }
}

/** Calls a module's export `run` in a page of its own, and returns the result. */
export async function runInChromium<Run extends (...args: never[]) => unknown>(
  entry: URL,
  ...args: Parameters<Run>
): Promise<Awaited<ReturnType<Run>>> {
  const { call, close } = await openInChromium<{ run: Run }>(entry);
  return call("run", ...args).finally(close);
}
