import { readFile } from "node:fs/promises";
import type { IncomingMessage } from "node:http";
import { BrowserWindow } from "../electron/browser-window";
import { protocol } from "../electron/protocol";
import { desk } from "./desk-link";
import { asSchemeRequest, notFound } from "./http-adapter";
import { pageAddresses } from "./page-addresses";

const script = (source: string) => new Response(source, { headers: { "Content-Type": "text/javascript" } });

/** A window's preload script, with the renderer's `electron` module as all that it can require. */
export async function preloadResponse(windowId: number): Promise<Response> {
  const window = BrowserWindow.fromId(windowId);
  // Closed while its page still loads. Electron ends such a page; the desk may take a moment to.
  if (!window) return script("window.stop();");
  const source = window.preloadPath ? await readFile(window.preloadPath, "utf8") : "";
  return script(`((require) => {\n${source}\n})(takeElectronRequire());`);
}

/** A worker is started through these two lines, so that it understands the custom schemes too. */
function workerStart(kind: string, { pathname, search }: URL): string {
  const scripts = ["/.desktop/worker.js", pathname + search].map((path) => JSON.stringify(path));
  return kind === "module" ? scripts.map((path) => `import ${path};`).join("") : `importScripts(${scripts});`;
}

/** What the main process answers for an address of its pages, made fit for a frame of the desk. */
export async function appPageResponse(url: URL, request: IncomingMessage): Promise<Response> {
  if (!pageAddresses.appOrigin) return notFound();

  const workerKind = url.searchParams.get("desktop-worker");
  const own = new URL(url);
  if (workerKind) own.search = url.search.replace(/[?&]desktop-worker=.*/, "");

  const response = await protocol.respond(asSchemeRequest(pageAddresses.forApp(own.href), request));
  const headers = new Headers(response.headers);
  const policy = headers.get("Content-Security-Policy");
  if (policy) headers.set("Content-Security-Policy", withSchemeServer(policy));
  if (workerKind) {
    await response.body?.cancel();
    headers.delete("Content-Length");
    headers.set("Content-Type", "text/javascript");
    return new Response(workerStart(workerKind, own), { headers });
  }
  if (!headers.get("Content-Type")?.startsWith("text/html")) {
    return new Response(response.body, { status: response.status, headers });
  }
  headers.delete("Content-Length");
  const page = (await response.text()).replace("<head>", '<head><script src="/.desktop/frame.js"></script>');
  return new Response(page, { status: response.status, headers });
}

/** Where a policy allows a custom scheme, it allows the server that stands in for it. */
function withSchemeServer(policy: string): string {
  const { base, names } = desk.state.schemes;
  return names.reduce((text, name) => text.replaceAll(`${name}:`, new URL(base).origin), policy);
}
