import { join, sep } from "node:path";
import type { CustomScheme } from "electron";
import { FETCHED_MODELS_PATH, GONE } from "../fetched-files";
import { fileResponse } from "./file-response";

/** A scheme of our own, because root-relative pictures, `fetch`, workers and pixel reads fail on file addresses. */
export const APP_SCHEME = {
  scheme: "hobnest-app",
  privileges: { standard: true, secure: true, supportFetchAPI: true, stream: true, codeCache: true },
} satisfies CustomScheme;

const PACKAGED_PAGE = new URL(`${APP_SCHEME.scheme}://page/index.html`);

/** Pages run only the application's own code and talk to no server, but for the one that reloads them in development. */
function contentSecurityPolicy(developmentServer: URL | null): string {
  const hotReload = developmentServer && { sockets: ` ws://${developmentServer.host}`, scripts: " 'unsafe-inline'" };
  return [
    `default-src 'self' hobnest-asset: data: blob:${hotReload?.sockets ?? ""}`,
    `script-src 'self' 'wasm-unsafe-eval'${hotReload?.scripts ?? ""}`,
    "style-src 'self' 'unsafe-inline'",
    "object-src 'none'",
  ].join("; ");
}

interface ModelsFolder {
  path: string;
  /** Nothing is fetched into it any more. */
  isComplete: boolean;
}

/** The one page that every application window shows: where it is, and which addresses count as it. */
export class AppPage {
  readonly #folders: readonly string[];
  readonly #developmentServer: URL | null;
  readonly #models: ModelsFolder | undefined;

  /**
   * `folders` hold the built page and the packaged pictures; they are served as one tree. A development server takes
   * their place behind the same addresses, so that the page has the same origin and rights as in a build.
   * The fetched models always come from their own folder.
   */
  constructor(folders: readonly string[], developmentServerUrl?: string, models?: ModelsFolder) {
    this.#models = models;
    this.#folders = folders;
    this.#developmentServer = developmentServerUrl ? new URL(developmentServerUrl) : null;
  }

  /** The pet window has no route. */
  addressOf(route?: string): string {
    return route ? `${PACKAGED_PAGE.href}#${route}` : PACKAGED_PAGE.href;
  }

  isAppPageUrl(address: string): boolean {
    if (!URL.canParse(address)) return false;
    const url = new URL(address);
    // Node gives every address of a custom scheme the origin "null", so the parts are compared one by one.
    return (["protocol", "host", "pathname"] as const).every((part) => url[part] === PACKAGED_PAGE[part]);
  }

  /** Electron writes an origin with a final slash. */
  isPageOrigin(origin: string): boolean {
    return origin.replace(/\/$/, "") === `${PACKAGED_PAGE.protocol}//${PACKAGED_PAGE.host}`;
  }

  /** The handler of `APP_SCHEME`. */
  async serve(request: Request): Promise<Response> {
    const url = new URL(request.url);
    const policy = { "Content-Security-Policy": contentSecurityPolicy(this.#developmentServer) };
    const isModel = url.pathname.startsWith(FETCHED_MODELS_PATH);
    if (this.#developmentServer && !isModel) {
      const { body, status, headers } = await fetch(this.#developmentServer.origin + url.pathname + url.search);
      return new Response(body, { status, headers: { ...policy, "Content-Type": headers.get("Content-Type") ?? "" } });
    }
    const folders = isModel ? [this.#models?.path] : this.#folders;
    for (const folder of url.host === PACKAGED_PAGE.host ? folders : []) {
      const path = folder && pathInside(folder, url.pathname.slice(isModel ? FETCHED_MODELS_PATH.length : 0));
      const response = path && (await fileResponse(path, request, policy));
      if (response) return response;
    }
    const status = isModel && this.#models?.isComplete ? GONE : 404;
    return new Response("Not found", { status, headers: policy });
  }
}

function pathInside(folder: string, pathname: string): string | null {
  try {
    const path = join(folder, decodeURIComponent(pathname));
    return path.startsWith(folder + sep) ? path : null;
  } catch {
    return null;
  }
}
